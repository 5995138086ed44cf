import { afterNextRender, DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Asks for the next portion of a long list while its end is near the screen. The function tells
 * whether it drew anything.
 *
 *   <div [appEndInView]="drawMore"></div>
 */
@Directive({ selector: '[appEndInView]' })
export class EndInViewDirective {
  readonly appEndInView = input.required<() => boolean>();

  constructor() {
    const end = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      const observer = new IntersectionObserver(
        ([{ isIntersecting }]) => {
          if (!isIntersecting || !this.appEndInView()()) return;
          // Watching anew reports again if the end is still in view after the new rows.
          observer.unobserve(end);
          setTimeout(() => observer.observe(end));
        },
        { rootMargin: '800px' },
      );
      observer.observe(end);
      destroyed.onDestroy(() => observer.disconnect());
    });
  }
}
