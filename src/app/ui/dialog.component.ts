import {
  afterNextRender,
  booleanAttribute,
  Component,
  ElementRef,
  input,
  output,
  ViewEncapsulation,
  viewChild,
} from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { TranslatePipe } from '@ngx-translate/core';
import { overlaysInside } from './inside-overlay';
import { Notice, NoticeComponent } from './notice.component';

/**
 * A dialog in the browser's own `<dialog>`: Escape, focus and the inert page come with it, and what
 * was typed survives closing. With `submitText` it is a form with the two usual buttons.
 *
 *   <button type="button" (click)="add.open()">Add</button>
 *   <app-dialog #add heading="Add class" submitText="Save" [busy]="saving()" [notice]="outcome()" (submitted)="save(add)">
 *     ...fields...
 *   </app-dialog>
 *
 * Own buttons instead: `<ng-container dialogFoot>...</ng-container>` and no `submitText`.
 * `strict` closes by the dialog's own buttons only, and with `held` not even by them while it is `busy`;
 * `noCross` takes the cross away, `size` is sm, md, lg or xl. `blocked` disables the submit button alone.
 * `atOnce` opens a dialog as soon as it is drawn: put it into an `@if` and each opening begins afresh.
 * `label` names a dialog that has its title in its own body, or in a head with more than a title:
 * `<div dialogHead class="flex-grow-1"><h2 class="modal-title h5">…</h2>…</div>`.
 */
@Component({
  selector: 'app-dialog',
  imports: [NgTemplateOutlet, NoticeComponent, TranslatePipe],
  providers: [overlaysInside],
  encapsulation: ViewEncapsulation.None,
  templateUrl: './dialog.component.html',
  styles: `
    dialog.modal {
      max-width: none;
      max-height: none;
      padding: 0;
      border: 0;
      background: none;
    }
    dialog.modal[open] {
      display: block;
    }
    dialog.modal::backdrop {
      background: rgb(0 0 0 / 50%);
    }
    html:has(dialog.modal[open]) {
      overflow: hidden;
    }
  `,
})
export class DialogComponent {
  readonly heading = input('');
  readonly label = input('');
  readonly size = input<'sm' | 'md' | 'lg' | 'xl'>('md');
  readonly noCross = input(false, { transform: booleanAttribute });
  readonly strict = input(false, { transform: booleanAttribute });
  readonly atOnce = input(false, { transform: booleanAttribute });
  readonly held = input(false, { transform: booleanAttribute });
  readonly notice = input<Notice | null>();
  readonly submitText = input('');
  readonly cancelText = input('');
  readonly busy = input(false);
  readonly blocked = input(false);
  readonly submitted = output();
  readonly closed = output();

  private readonly dialog = viewChild.required<ElementRef<HTMLDialogElement>>('dialog');
  private pressedBeside = false;

  constructor() {
    afterNextRender(() => this.atOnce() && this.open());
  }

  open(): void {
    const dialog = this.dialog().nativeElement;
    if (dialog.open) return;
    dialog.showModal();
    dialog.focus();
  }

  close(): void {
    this.dialog().nativeElement.close();
  }

  protected submit(event: Event): void {
    event.preventDefault();
    if (!this.busy() && !this.blocked()) this.submitted.emit();
  }

  /** Inputs for files send a `cancel` of their own, which bubbles. */
  protected cancel(event: Event): void {
    if (this.strict() && this.isBeside(event)) event.preventDefault();
  }

  /** The browser lets a second Escape through whatever `cancel` says. */
  protected escape(event: Event): void {
    if (this.strict()) event.preventDefault();
  }

  protected press(event: Event): void {
    this.pressedBeside = this.isBeside(event);
  }

  /** A text selected with the pointer may end beside the dialog: only a press that began there closes it. */
  protected release(event: Event): void {
    if (this.pressedBeside && this.isBeside(event) && !this.strict()) this.close();
  }

  private isBeside(event: Event): boolean {
    return event.target === this.dialog().nativeElement;
  }
}
