import { Directive, ElementRef, inject, input } from '@angular/core';

const MARGIN = 8;

/**
 * A panel above everything else, beside the element that it belongs to and never outside the screen.
 * Put it on an element with `popover`; `app-menu` and the date-range field are made of it.
 */
@Directive({
  selector: '[appFloating]',
  host: {
    class: 'dropdown-menu',
    '[style.visibility]': "'hidden'",
    '(toggle)': 'place($event)',
  },
})
export class FloatingDirective {
  private readonly panel = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly appFloating = input.required<HTMLElement>();
  readonly alignEnd = input(false);

  protected place(event: Event): void {
    const { style, offsetWidth, offsetHeight } = this.panel;
    // Invisible until it stands in its place.
    if ((event as ToggleEvent).newState === 'closed') {
      style.visibility = 'hidden';
      return;
    }
    const { documentElement } = this.panel.ownerDocument;
    const beside = this.appFloating().getBoundingClientRect();
    const left = this.alignEnd() ? beside.right - offsetWidth : beside.left;
    const rightmost = documentElement.clientWidth - offsetWidth - MARGIN;
    const fitsBelow = beside.bottom + offsetHeight + MARGIN < documentElement.clientHeight;
    const above = Math.max(beside.top - offsetHeight, MARGIN);
    style.left = `${Math.max(Math.min(left, rightmost), MARGIN) + scrollX}px`;
    style.top = `${(fitsBelow || beside.top < offsetHeight ? beside.bottom : above) + scrollY}px`;
    style.visibility = 'visible';
  }
}
