import { Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, fromEvent, interval, merge, timeInterval } from 'rxjs';
import { clock } from './offline/own-write';

/** What was read so short a time ago is not asked for again. */
const YOUNG = 60_000;

/** Somebody comes back to this window, or the device wakes: others may have written since. */
@Injectable({ providedIn: 'root' })
export class ComingBack {
  private readonly before = signal(0);
  /** By `clock()`: answers from before then are old. 0 until somebody comes back. */
  readonly oldBefore = this.before.asReadonly();

  constructor() {
    const isShown = () => document.visibilityState === 'visible';
    const hasSlept = interval(YOUNG).pipe(
      timeInterval(),
      filter((tick) => tick.interval > 2 * YOUNG),
    );
    merge(fromEvent(document, 'visibilitychange'), fromEvent(window, 'focus'), hasSlept)
      .pipe(filter(isShown), takeUntilDestroyed())
      .subscribe(() => this.before.set(clock() - YOUNG));
  }
}
