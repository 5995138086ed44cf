import { afterEveryRender, Directive, ElementRef, inject } from '@angular/core';

/**
 * A part of the page whose buttons go with what they do, such as a row that is deleted. The keyboard goes
 * on from the part, not from the top of the page.
 *
 *   <section appKeepsPlace>
 */
@Directive({
  selector: '[appKeepsPlace]',
  host: { tabindex: '-1', '(focusin)': 'focused = $event.target' },
})
export class KeepsPlaceDirective {
  protected focused: EventTarget | null = null;

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterEveryRender(() => {
      if (!(this.focused instanceof Node) || this.focused.isConnected || host.inert) return;
      this.focused = null;
      // Without scrolling: an answer may have been brought into view meanwhile.
      if (document.activeElement === document.body) host.focus({ preventScroll: true });
    });
  }
}
