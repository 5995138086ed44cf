import {
  afterNextRender,
  Directive,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
} from '@angular/core';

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
    const injector = inject(Injector);
    let focused: Element | null = null;
    effect(() => {
      const isHeld = this.appHeld();
      if (isHeld) focused = host.contains(document.activeElement) ? document.activeElement : null;
      host.inert = isHeld;
      if (isHeld || !focused) return;
      // Its button is enabled again only once the page is drawn.
      const giveBack = () => {
        const isFocusLost = document.activeElement === document.body;
        if (isFocusLost && focused instanceof HTMLElement) focused.focus();
        focused = null;
      };
      afterNextRender(giveBack, { injector });
    });
  }
}
