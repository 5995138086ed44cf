/*
 * Draws an edit and a delete button and turns each click into an event without a value. It changes
 * nothing itself, so the parent must know which entry the buttons belong to.
 */
import { Component, input, output } from '@angular/core';

/** The two small buttons on a card: `<app-sample-edit-delete name="VAT" (edit)="..." (remove)="..." />`. */
@Component({
  selector: 'app-sample-edit-delete',
  host: { class: 'd-inline-flex gap-1' },
  template: `
    <button
      type="button"
      class="btn btn-sm btn-icon btn-outline-light"
      [attr.aria-label]="'Edit ' + name()"
      (click)="edit.emit()"
    >
      <i class="ti ti-edit" aria-hidden="true"></i>
    </button>
    <button
      type="button"
      class="btn btn-sm btn-icon btn-outline-light"
      [attr.aria-label]="'Delete ' + name()"
      (click)="remove.emit()"
    >
      <i class="ti ti-trash" aria-hidden="true"></i>
    </button>
  `,
})
export class EditDeleteComponent {
  /**
   * Only for the labels, as the buttons show just icons: 'VAT' gives 'Edit VAT' and 'Delete VAT'.
   */
  readonly name = input.required<string>();
  readonly edit = output();
  readonly remove = output();
}
