import { Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ReadState } from '../core/read-state';
import { Today } from '../core/today';
import { AppDatePipe } from './date.pipes';
import { EndInViewDirective } from './end-in-view.directive';
import { inPortions } from './in-portions';
import { ReadStateComponent } from './read-state.component';
import { RowKeysDirective } from './row-keys.directive';
import { BadgeColor, StatusBadgeComponent } from './status-badge.component';

export interface RollLine<Status extends string = string> {
  readonly id: number;
  readonly name: string;
  readonly matricule?: string | null;
  readonly status: Status;
}

/** All texts may be keys. */
export interface RollTexts<Status extends string = string> {
  readonly person: string;
  /** Without it there is no such column. */
  readonly matricule?: string;
  readonly status: string;
  readonly save: string;
  /** What stands before a status on its badge, where that alone is no text. */
  readonly badges?: string;
  readonly choices: readonly { status: Status; text: string; look: BadgeColor }[];
  readonly colors: Readonly<Record<Status, BadgeColor>>;
}

/**
 * A roll to be filled in. Each person is one stop of the keyboard: ← → choose the status, ↑ ↓ the person.
 * Without lines, `of` and `empty` say why.
 *
 *   <app-roll
 *     [lines]="lines()" [of]="sheet" empty="Aucun enseignant enregistré." [texts]="texts"
 *     [day]="day()" [busy]="write.busy()" (said)="say($event)" (save)="save()"
 *   />
 */
@Component({
  selector: 'app-roll',
  imports: [
    AppDatePipe,
    EndInViewDirective,
    ReadStateComponent,
    RowKeysDirective,
    StatusBadgeComponent,
    TranslatePipe,
  ],
  host: { class: 'd-block' },
  templateUrl: './roll.component.html',
  styleUrl: './roll.component.scss',
})
export class RollComponent<Status extends string> {
  readonly lines = input.required<readonly RollLine<Status>[]>();
  readonly texts = input.required<RollTexts<Status>>();
  readonly of = input.required<ReadState>();
  readonly empty = input.required<string>();
  readonly day = input.required<string>();
  readonly busy = input.required<boolean>();
  readonly said = output<{ id: number; status: Status }>();
  readonly save = output();

  /** Any other status, "excused", is heard with the name. */
  protected isOffered({ status }: RollLine<Status>): boolean {
    return this.texts().choices.some((choice) => choice.status === status);
  }

  protected readonly portions = inPortions(this.lines, this.day);
  private readonly today = inject(Today).day;
  protected readonly isOfToday = computed(() => this.day() === this.today());
}
