import {
  afterNextRender,
  booleanAttribute,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
  ViewEncapsulation,
  viewChild,
} from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { TranslatePipe } from '@ngx-translate/core';
import { overlaysInside } from './inside-overlay';
import { Notice, NoticeComponent } from './notice.component';
import { PressBesideDirective } from './press-beside.directive';
import { ScreenWriteService } from './screen-write.service';

const FIELD =
  ".modal-body :is(input:not([type='checkbox'], [type='radio'], [type='file']), select, textarea):enabled";

/**
 * A dialog in the browser's own `<dialog>`: Escape, focus and the inert page come with it, and what
 * was typed survives closing. With `submitText` it is a form with the two usual buttons.
 *
 *   <button type="button" (click)="add.open()">Add</button>
 *   <app-dialog #add heading="Add class" submitText="Save" [busy]="saving()" [notice]="outcome()" (submitted)="save(add)">
 *     ...fields...
 *   </app-dialog>
 *
 * While it is `busy`, nothing in its body can be changed: the answer is about what was sent.
 * Own buttons instead: `<ng-container dialogFoot>...</ng-container>` and no `submitText`.
 * `strict` closes by the dialog's own buttons only, and with `held` not even by them while it is `busy`;
 * `noEscape` still lets a press beside the dialog close it.
 * `noCross` takes the cross away, `size` is sm, md, lg or xl, and `frame` takes Bootstrap's classes for
 * another place or width: '' stands near the top and scrolls as a whole, 'modal-fullscreen' fills the window. `blocked` disables the submit button alone.
 * `atOnce` opens a dialog as soon as it is drawn: put it into an `@if` and each opening begins afresh.
 * `label` names a dialog that has its title in its own body, or in a head with more than a title:
 * `<div dialogHead class="flex-grow-1"><h2 class="modal-title h5">…</h2>…</div>`.
 */
@Component({
  selector: 'app-dialog',
  imports: [NgTemplateOutlet, NoticeComponent, PressBesideDirective, TranslatePipe],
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
  readonly frame = input('modal-dialog-centered modal-dialog-scrollable');
  readonly noCross = input(false, { transform: booleanAttribute });
  readonly strict = input(false, { transform: booleanAttribute });
  readonly noEscape = input(false, { transform: booleanAttribute });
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
  protected readonly ignoresEscape = computed(() => this.strict() || this.noEscape());

  /** The screen's writes: each opening is an attempt of its own. */
  private readonly writes = inject(ScreenWriteService, { optional: true });

  constructor() {
    afterNextRender(() => this.atOnce() && this.open());
  }

  open(): void {
    const dialog = this.dialog().nativeElement;
    if (dialog.open) return;
    // A menu gives the focus back to its button before it is asked where to return later.
    document.activeElement?.closest<HTMLElement>('[popover]')?.hidePopover();
    this.writes?.begin();
    dialog.showModal();
    // On a phone the keyboard would cover half of what has just opened.
    const field = matchMedia('(pointer: fine)').matches && dialog.querySelector<HTMLElement>(FIELD);
    (field || dialog).focus();
  }

  close(): void {
    this.dialog().nativeElement.close();
  }

  /** Somebody closes it. What it is sending goes on, and the frame tells the end. */
  dismiss(): void {
    this.leave();
    this.close();
  }

  protected leave(): void {
    if (this.writes?.busy()) this.writes.begin();
  }

  protected submit(event: Event): void {
    event.preventDefault();
    if (!this.busy() && !this.blocked()) this.submitted.emit();
  }

  /** Inputs for files send a `cancel` of their own, which bubbles. */
  protected cancel(event: Event): void {
    if (event.target !== event.currentTarget) return;
    if (this.ignoresEscape()) event.preventDefault();
    else this.leave();
  }

  /** The browser lets a second Escape through whatever `cancel` says. */
  protected escape(event: Event): void {
    if (this.ignoresEscape()) event.preventDefault();
  }
}
