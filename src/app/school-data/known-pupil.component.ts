import { HttpErrorResponse } from '@angular/common/http';
import { Component, input, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { routes } from '../core/route-names';
import { formatGnf, Hundredths } from '../ui/money';

/** The pupil whom the server recognises in a child that is entered anew. */
export interface KnownPupil {
  readonly id: number;
  readonly name: string;
  /** Not in a class of that year: a re-enrolment brings them back. */
  readonly left: boolean;
  /** Recorded for that year. */
  readonly paid_cents: Hundredths;
}

/** Counter and admission mean the same child by it, whatever else was typed. */
export function childKey(child: {
  first_name?: unknown;
  last_name?: unknown;
  birth_date?: unknown;
}) {
  const words = [child.last_name, child.first_name, child.birth_date].join(' ');
  const plain = words.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
  return `child ${plain.trim().replace(/\s+/g, ' ')}`;
}

/** The pupil that a refusal names. */
export function knownPupil(error: unknown): KnownPupil | null {
  const reply = error instanceof HttpErrorResponse ? (error.error as unknown) : null;
  return (reply as { pupil?: KnownPupil } | null)?.pupil ?? null;
}

/** Beside such a refusal: leads to the pupil, or lets somebody say that it is another child. */
@Component({
  selector: 'app-known-pupil',
  imports: [RouterLink, TranslatePipe],
  host: { role: 'status' },
  template: `
    @if (pupil(); as known) {
      <div class="alert alert-info d-flex flex-wrap align-items-center gap-2">
        @if (known.paid_cents) {
          <span>{{
            'academic.knownPupil.paid' | translate: { amount: gnf(known.paid_cents) }
          }}</span>
        }
        @if (known.left) {
          <a
            class="btn btn-primary"
            [routerLink]="routes.studentPromotion"
            [queryParams]="{ search: known.name }"
            >{{ 'academic.knownPupil.reenrol' | translate: known }}</a
          >
        } @else {
          <a class="btn btn-primary" [routerLink]="[routes.studentDetails, known.id]">{{
            'academic.knownPupil.open' | translate: known
          }}</a>
        }
        <button type="button" class="btn btn-light" (click)="another.emit()">
          {{ 'academic.knownPupil.another' | translate }}
        </button>
      </div>
    }
  `,
})
export class KnownPupilComponent {
  readonly pupil = input<KnownPupil | null>();
  readonly another = output();

  protected readonly routes = routes;
  protected readonly gnf = formatGnf;
}
