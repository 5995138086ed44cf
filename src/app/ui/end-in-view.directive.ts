import { afterRenderEffect, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Asks for the next portion of a long list while its end is near the screen. The function tells
 * whether it drew anything.
 *
 *   <div [appEndInView]="drawMore" [endOf]="rows()"></div>
 *
 * `endOf` names the list where another one may take its place: its end may be in view from the start.
 */
@Directive({ selector: '[appEndInView]' })
export class EndInViewDirective {
  readonly appEndInView = input.required<() => boolean>();
  readonly endOf = input<unknown>();

  constructor() {
    const end = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let observer: IntersectionObserver | undefined;
    afterRenderEffect(() => {
      this.endOf();
      observer ??= new IntersectionObserver(
        ([{ isIntersecting }]) => {
          if (isIntersecting && this.appEndInView()()) setTimeout(watch);
        },
        { rootMargin: '800px' },
      );
      watch();
    });
    // Watching anew reports again if the end is still in view after the new rows.
    const watch = () => {
      observer?.unobserve(end);
      observer?.observe(end);
    };
    inject(DestroyRef).onDestroy(() => {
      observer?.disconnect();
      observer = undefined;
    });
  }
}
