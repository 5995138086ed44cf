/*
 * Slides a panel in from a chosen edge, using a native dialog that its owner opens and closes
 * through `open()` and `close()`. The element holds the real state and `isOpen` follows it:
 * `open()` sets the signal, and the dialog's `close` event clears it. The styles are not
 * encapsulated, because one rule has to reach the `html` element to stop the page from scrolling.
 */
import {
  Component,
  computed,
  ElementRef,
  input,
  signal,
  ViewEncapsulation,
  viewChild,
} from '@angular/core';
import { PressBesideDirective } from '../../ui/press-beside.directive';

/**
 * A panel that slides in from an edge of the window: the browser's own `<dialog>` with Bootstrap's
 * look, so that it ends with its page. While it is open, the page is `locked` (dimmed), `scrolls`
 * (dimmed as well) or stays `usable`.
 */
@Component({
  selector: 'app-side-panel',
  imports: [PressBesideDirective],
  encapsulation: ViewEncapsulation.None,
  host: { '(document:keydown.escape)': 'close()' },
  template: `
    <dialog
      #dialog
      [class]="'offcanvas offcanvas-' + edge()"
      [class.show]="isOpen()"
      [class.locks]="page() === 'locked'"
      [class.text-bg-dark]="dark()"
      [attr.aria-label]="heading()"
      (appPressBeside)="close()"
      (close)="isOpen.set(false)"
    >
      <div class="offcanvas-header">
        <h2 class="offcanvas-title h5" [class.text-white]="dark()">{{ heading() }}</h2>
        <button
          type="button"
          class="btn btn-icon btn-sm ms-auto"
          aria-label="Close"
          [class.text-white]="dark()"
          (click)="close()"
        >
          <i class="ti ti-circle-x fs-4" aria-hidden="true"></i>
        </button>
      </div>
      <div class="offcanvas-body"><ng-content /></div>
    </dialog>
  `,
  styles: `
    dialog.offcanvas {
      max-height: none;
      margin: 0;
      padding: 0;
      border: 0;
      transition:
        transform 0.3s ease-in-out,
        visibility 0.3s;
    }
    dialog.offcanvas-start,
    dialog.offcanvas-end {
      height: 100%;
    }
    dialog.offcanvas-start {
      inset-inline: 0 auto;
    }
    dialog.offcanvas-end {
      inset-inline: auto 0;
    }
    dialog.offcanvas-top,
    dialog.offcanvas-bottom {
      top: auto;
      width: 100%;
    }
    dialog.offcanvas-top {
      top: 0;
      bottom: auto;
    }
    dialog.offcanvas::backdrop {
      background: rgb(0 0 0 / 50%);
    }
    html:has(dialog.locks[open]) {
      overflow: hidden;
    }
  `,
})
export class SidePanelComponent {
  readonly heading = input.required<string>();
  readonly edge = input<'start' | 'end' | 'top' | 'bottom'>('start');
  /**
   * `locked` and `scrolls` both open a modal dialog. They differ only in the class `locks`, which
   * hides the overflow of the page.
   */
  readonly page = input<'locked' | 'scrolls' | 'usable'>('locked');
  readonly dark = input(false);
  /**
   * Puts the class `show` on the dialog. Setting it from outside would change that class but not
   * open or close the element.
   */
  readonly isOpen = signal(false);

  private readonly dialog = viewChild.required<ElementRef<HTMLDialogElement>>('dialog');
  private readonly element = computed(() => this.dialog().nativeElement);

  open(): void {
    // `show()` gives no backdrop and leaves the page within reach, while `showModal()` makes the
    // rest inert. The choice is made on opening, so a later change of `page` does not turn one
    // kind into the other.
    if (this.page() === 'usable') this.element().show();
    else this.element().showModal();
    this.isOpen.set(true);
  }

  /**
   * Leaves `isOpen` to the `close` event, so that a dialog closed by the browser ends in the same
   * state. On a closed dialog the call does nothing, which matters because Escape anywhere in the
   * document reaches each panel. That listener is needed for `usable`, as a dialog opened with
   * `show()` does not react to Escape by itself.
   */
  close(): void {
    this.element().close();
  }
}
