/*
 * Asks before a deletion and leaves the deleting to the screen that uses it. The screen calls
 * `open()`, the confirm button emits `confirmed`, and the dialog's own `closed` is handed on.
 */
import { booleanAttribute, Component, input, output, viewChild } from '@angular/core';
import { DialogComponent } from './dialog.component';
import { Notice } from './notice.component';

/**
 * Speaks of several items, so a screen that deletes a single row passes its own `text`.
 */
export const MARKED_ITEMS =
  'You want to delete all the marked items, this cant be undone once you delete.';

/**
 * The question before a deletion. It closes when confirmed, or with `staysOpen` when the screen says so.
 *
 *   <button type="button" (click)="remove.open()">Delete</button>
 *   <app-confirm-delete #remove (confirmed)="delete(row)" />
 */
@Component({
  selector: 'app-confirm-delete',
  imports: [DialogComponent],
  template: `
    <app-dialog size="sm" noCross [label]="heading()" [notice]="notice()" (closed)="closed.emit()">
      <div class="text-center">
        <i class="ti ti-trash-x fs-1 text-danger" aria-hidden="true"></i>
        <h2 class="h4 mt-2">{{ heading() }}</h2>
        <p>{{ text() }}</p>
        <div class="d-flex justify-content-center gap-2">
          <button type="button" class="btn btn-light" (click)="dismiss()">
            {{ cancelText() }}
          </button>
          <button type="button" class="btn btn-danger" [disabled]="busy()" (click)="confirm()">
            {{ confirmText() }}
          </button>
        </div>
      </div>
    </app-dialog>
  `,
})
export class ConfirmDeleteComponent {
  readonly heading = input('Confirm Deletion');
  readonly text = input(MARKED_ITEMS);
  readonly cancelText = input('Cancel');
  readonly confirmText = input('Yes, Delete');
  /**
   * With this set, confirming leaves the dialog open: the screen can show `busy` or a `notice`
   * meanwhile, and calls `close()` itself when it is done.
   */
  readonly staysOpen = input(false, { transform: booleanAttribute });
  /**
   * Disables the confirm button only; cancelling stays possible.
   */
  readonly busy = input(false);
  readonly notice = input<Notice | null>();
  readonly confirmed = output();
  readonly closed = output();

  private readonly dialog = viewChild.required(DialogComponent);

  open(): void {
    this.dialog().open();
  }

  close(): void {
    this.dialog().close();
  }

  protected dismiss(): void {
    this.dialog().dismiss();
  }

  protected confirm(): void {
    // Closing comes first, so a listener that opens this dialog again does not have it closed
    // right after.
    if (!this.staysOpen()) this.close();
    this.confirmed.emit();
  }
}
