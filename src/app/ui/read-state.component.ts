import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FailedReads, ReadState } from '../core/read-state';

/** "Réessayer": asks once more for all that this page could not read. */
@Component({
  selector: 'app-read-again',
  imports: [TranslatePipe],
  template: `
    <button type="button" class="btn btn-sm btn-outline-primary" (click)="reads.again()">
      {{ 'start.again' | translate }}
    </button>
  `,
})
export class ReadAgainComponent {
  protected readonly reads = inject(FailedReads);
}

/**
 * Stands where a read has nothing to show, and says why: it is on its way, it failed, or there is none.
 * In a table it is `app-table-state`.
 *
 *   @for (notice of read.value(); track notice.id) { … }
 *   @empty { <app-read-state [of]="read" failed="Impossible de charger…" empty="Aucune annonce." /> }
 *
 * Where `app-notice` tells of the failure, leave `failed` out. What is more than a sentence stands inside:
 * `<app-read-state [of]="read"><i class="ti ti-clipboard"></i> Aucun devoir.</app-read-state>`.
 */
@Component({
  selector: 'app-read-state',
  host: { class: 'd-block' },
  imports: [ReadAgainComponent, TranslatePipe],
  template: `
    @if (of().isAwaited()) {
      <span class="spinner-border spinner-border-sm me-2" aria-hidden="true"></span>
      {{ loading() || ('common.loading' | translate) }}
    } @else if (of().hasFailed() && failed()) {
      <span class="text-danger me-2" role="alert">{{ failed() }}</span>
      <app-read-again />
    } @else if (of().isEmpty([])) {
      <ng-content>{{ empty() || ('common.noRecords' | translate) }}</ng-content>
    } @else {
      —
    }
  `,
})
export class ReadStateComponent {
  readonly of = input.required<ReadState>();
  readonly loading = input('');
  readonly failed = input<string | null>('');
  readonly empty = input('');
}
