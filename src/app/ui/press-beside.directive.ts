import { Directive, output } from '@angular/core';

/**
 * Tells of a press on the darkened page around a `<dialog>`. A text selected with the pointer may
 * end there: only a press that began there counts.
 *
 *   <dialog #dialog (appPressBeside)="dialog.close()"><div>…</div></dialog>
 */
@Directive({
  selector: 'dialog[appPressBeside]',
  host: { '(pointerdown)': 'press($event)', '(click)': 'release($event)' },
})
export class PressBesideDirective {
  readonly appPressBeside = output();
  private hasBegun = false;

  protected press(event: Event): void {
    this.hasBegun = event.target === event.currentTarget;
  }

  protected release(event: Event): void {
    if (this.hasBegun && event.target === event.currentTarget) this.appPressBeside.emit();
  }
}
