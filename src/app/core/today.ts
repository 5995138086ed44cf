import { effect, inject, Injectable, signal, untracked, WritableSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, interval, merge } from 'rxjs';
import { clock } from './offline/own-write';

/**
 * The day of this moment in UTC, as the server counts: take it for "today" in what is sent to the server or
 * compared with its days. `toIsoDay(new Date())` is the day on the wall beside the person.
 */
export const todayUtc = () => new Date().toISOString().slice(0, 10);

/** The same day for a page that stays open overnight: a phone keeps one for days. */
@Injectable({ providedIn: 'root' })
export class Today {
  private readonly now = signal(
    { day: todayUtc(), since: 0 },
    { equal: (a, b) => a.day === b.day },
  );
  readonly day = () => this.now().day;
  /** When it began, by `clock()`; 0 for the day on which the application was started. */
  readonly since = () => this.now().since;

  constructor() {
    merge(interval(60_000), fromEvent(document, 'visibilitychange'))
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.now.set({ day: todayUtc(), since: clock() }));
  }
}

/**
 * The day that a page is about: today's until somebody chooses another, and the next morning that one's. What
 * was filled in for it and is `unsaved` stays where it belongs until it is saved.
 */
export function chosenDay(unsaved = () => false): WritableSignal<string> {
  const today = inject(Today).day;
  let followed = today();
  const chosen = signal(followed);
  effect(() => {
    const now = today();
    if (unsaved()) return;
    if (untracked(chosen) === followed) chosen.set(now);
    followed = now;
  });
  return chosen;
}
