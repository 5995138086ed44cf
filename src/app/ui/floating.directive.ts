import { afterNextRender, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

const MARGIN = 8;

/**
 * A panel above everything else, beside the element that it belongs to and never outside the screen.
 * Put it on an element with `popover`; `app-menu` and the date-range field are made of it.
 */
@Directive({ selector: '[appFloating]', host: { class: 'dropdown-menu' } })
export class FloatingDirective {
  private readonly panel = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly appFloating = input.required<HTMLElement>();
  readonly alignEnd = input(false);

  constructor() {
    // Opening a panel gives it a size, and so does content that arrives later. Placing the closed ones
    // too would lay out a long list once for each of its rows.
    const observer = new ResizeObserver(([{ contentRect }]) => contentRect.width && this.place());
    afterNextRender(() => observer.observe(this.panel));
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }

  private place(): void {
    const { style, offsetWidth, offsetHeight } = this.panel;
    const { clientWidth, clientHeight } = this.panel.ownerDocument.documentElement;
    const beside = this.appFloating().getBoundingClientRect();
    const left = this.alignEnd() ? beside.right - offsetWidth : beside.left;
    const rightmost = clientWidth - offsetWidth - MARGIN;
    const fitsBelow = beside.bottom + offsetHeight + MARGIN <= clientHeight;
    // What the page keeps free at its top is the header's.
    const header =
      parseFloat(getComputedStyle(this.panel.ownerDocument.documentElement).scrollPaddingTop) || 0;
    const fitsAbove = beside.top - offsetHeight >= header;
    const top = fitsBelow || !fitsAbove ? beside.bottom : beside.top - offsetHeight;
    style.left = `${Math.max(Math.min(left, rightmost), MARGIN) + scrollX}px`;
    style.top = `${top + scrollY}px`;
  }
}
