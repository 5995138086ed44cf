import {
  afterRenderEffect,
  ApplicationRef,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
} from '@angular/core';

/**
 * Asks for the next portion of a long list while its end is near the screen, and for all of it before
 * the page is printed. The function tells whether it drew anything.
 *
 *   <div [appEndInView]="drawMore" [endOf]="rows()"></div>
 *
 * `endOf` names the list where another one may take its place: its end may be in view from the start.
 */
@Directive({ selector: '[appEndInView]', host: { '(window:beforeprint)': 'drawAll()' } })
export class EndInViewDirective {
  readonly appEndInView = input.required<() => boolean>();
  readonly endOf = input<unknown>();
  private readonly application = inject(ApplicationRef);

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

  /** The browser takes the page as it stands when this very event ends. */
  protected drawAll(): void {
    let isPartial = false;
    while (this.appEndInView()()) isPartial = true;
    if (isPartial) this.application.tick();
  }
}
