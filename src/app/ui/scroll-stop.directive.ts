import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';

/**
 * What may be larger than its room: the keyboard stops there to scroll it, and passes where nothing scrolls.
 *
 *   <div class="table-responsive" appScrollStop>
 */
@Directive({ selector: '[appScrollStop]' })
export class ScrollStopDirective {
  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const sizes = new ResizeObserver(() => {
      if (host.scrollWidth > host.clientWidth || host.scrollHeight > host.clientHeight)
        host.tabIndex = 0;
      else host.removeAttribute('tabindex');
    });
    sizes.observe(host);
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
  }
}
