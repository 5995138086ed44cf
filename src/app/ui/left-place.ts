import { ViewportScroller } from '@angular/common';
import { afterRenderEffect, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router, Scroll } from '@angular/router';

/**
 * Going back finds a list where it was left. The router scrolls there at once, when the rows of a list
 * that has to be read are not drawn yet; this does it again with each portion until the place is reached.
 *
 *   returnToLeftPlace(inPortions(...));
 */
export function returnToLeftPlace(list: {
  drawn: () => readonly unknown[];
  drawMore: () => boolean;
}): void {
  const scroller = inject(ViewportScroller);
  const left = signal<[number, number] | null>(null);
  inject(Router)
    .events.pipe(takeUntilDestroyed())
    .subscribe((event) => event instanceof Scroll && left.set(event.position));

  afterRenderEffect(() => {
    const place = left();
    if (!place || !list.drawn().length) return;
    scroller.scrollToPosition(place);
    const isReached = scroller.getScrollPosition()[1] >= place[1] - 1;
    if (isReached || !list.drawMore()) left.set(null);
  });
}
