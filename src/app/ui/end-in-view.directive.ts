import {
  afterRenderEffect,
  ApplicationRef,
  DestroyRef,
  Directive,
  ElementRef,
  inject,
  input,
} from '@angular/core';

/** Draws the next portion and tells whether there was one; see `inPortions`. */
export interface DrawMore {
  (): boolean;
  /** Rows may come when the end of their list has long been in view. */
  readonly drawn: () => unknown;
}

/**
 * Asks for the next portion of a long list while its end is near the screen, and for all of it before
 * the page is printed.
 *
 *   <div [appEndInView]="entries.drawMore"></div>
 */
@Directive({
  selector: '[appEndInView]',
  // A box that scrolls by itself may end a part of a pixel before its content does.
  host: { style: 'position: relative; top: -2px', '(window:beforeprint)': 'drawAll()' },
})
export class EndInViewDirective {
  readonly appEndInView = input.required<DrawMore>();
  private readonly application = inject(ApplicationRef);

  constructor() {
    const end = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let observer: IntersectionObserver | undefined;
    afterRenderEffect(() => {
      this.appEndInView().drawn();
      observer ??= new IntersectionObserver(
        // A busy phone tells several states at once, and only the last one holds.
        (states) => states.at(-1)?.isIntersecting && this.appEndInView()(),
        // Boxes that scroll by themselves know the second one only; on the page both add up.
        { rootMargin: '400px', scrollMargin: '400px' },
      );
      // Watching anew reports again if the end is still in view after the new rows.
      observer.unobserve(end);
      observer.observe(end);
    });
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
