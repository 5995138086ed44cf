/*
 * Shows two selects and a button, and emits the chosen person's id and relationship on submit. It
 * sends nothing itself: the host performs the write, feeds its progress back through `busy` and
 * `linking`, and calls `clear()` when the link is made. Until then the choice stays, so a refused
 * link can be tried again.
 */
import { Component, input, output, signal } from '@angular/core';
import { PAGE } from '../ui/page';

interface FamilyLinkChoice {
  id: number;
  label: string;
}

/**
 * Chooses the other end of a family link and the relationship. Texts and labels are keys, or stand as they are.
 * `clear()` empties it once the link is made.
 */
@Component({
  selector: 'app-family-link-form',
  imports: [PAGE],
  template: `
    <form
      class="row g-3 align-items-end"
      [inert]="busy()"
      (ngSubmit)="submitted.emit({ id: +personId(), relationship: relationship() })"
    >
      <app-field class="col-md-5" [label]="texts().person | translate">
        <select name="person" [disabled]="loading() || !people().length" [(ngModel)]="personId">
          <option value="">{{ texts().choose | translate }}</option>
          @for (person of people(); track person.id) {
            <option [value]="person.id">{{ person.label }}</option>
          }
        </select>
      </app-field>
      <app-field class="col-md-4" [label]="texts().relationship | translate">
        <select name="relationship" [(ngModel)]="relationship">
          @for (option of relationships(); track option.value) {
            <option [value]="option.value">{{ option.label | translate }}</option>
          }
        </select>
      </app-field>
      <div class="col-md-3">
        <button
          type="submit"
          class="btn btn-primary"
          [disabled]="busy() || loading() || !personId()"
        >
          {{ linking() ? '…' : (texts().link | translate) }}
        </button>
      </div>
    </form>
  `,
})
export class FamilyLinkFormComponent {
  readonly people = input.required<readonly FamilyLinkChoice[]>();
  readonly relationships = input.required<readonly { value: string; label: string }[]>();
  readonly texts = input.required<Record<'person' | 'choose' | 'relationship' | 'link', string>>();
  readonly loading = input(false);
  /**
   * Any write in progress makes the whole form inert; `linking` merely swaps the button's text for
   * "…", so removing a link can block the form without looking like an addition.
   */
  readonly busy = input(false);
  readonly linking = input(false);
  readonly submitted = output<{ id: number; relationship: string }>();

  /**
   * Option values are strings, with '' for no choice, which keeps the button disabled. On submit
   * "12" becomes the number 12.
   */
  protected readonly personId = signal('');
  /**
   * May still be '' on submit, as the button depends on the person alone.
   */
  protected readonly relationship = signal('');

  clear(): void {
    this.personId.set('');
    this.relationship.set('');
  }
}
