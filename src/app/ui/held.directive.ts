import { afterEveryRender, Directive, effect, ElementRef, inject, input } from '@angular/core';

/**
 * Closes a part of the page while something is being sent: nothing in it can be pressed or changed.
 * The keyboard finds its place again afterwards.
 *
 *   <form [appHeld]="sending()">
 */
@Directive({ selector: '[appHeld]' })
export class HeldDirective {
  readonly appHeld = input.required<boolean>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let focused: Element | null = null;
    effect(() => {
      const isHeld = this.appHeld();
      if (isHeld) focused = host.contains(document.activeElement) ? document.activeElement : null;
      host.inert = isHeld;
    });
    // Its button may be enabled again only after the next drawing, or once new figures are read.
    afterEveryRender(() => {
      if (!focused || host.inert || focused.matches(':disabled')) return;
      const isFocusLost = document.activeElement === document.body;
      // Without scrolling: an answer may have been brought into view meanwhile.
      if (isFocusLost && focused instanceof HTMLElement) focused.focus({ preventScroll: true });
      focused = null;
    });
  }
}
