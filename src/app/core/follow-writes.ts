import { DestroyRef, effect, inject, isDevMode, untracked } from '@angular/core';
import { defer, Observable, tap } from 'rxjs';
import { askedBy, Asker, nobodysRequests } from './asker';
import { ComingBack } from './coming-back';
import { NetworkService } from './offline/network.service';
import { clock } from './offline/own-write';
import { ShownReads } from './offline/shown-reads';
import { WriteRecord } from './offline/write-record';
import { Today } from './today';
import { tellUnusable } from './unusable-reply';

/**
 * Calls `renew` when a write has changed what a read shows, whoever sent it: this screen, one that is
 * gone, the queue, another window. So it does for a page left open overnight, the next morning, and when
 * somebody comes back to it: then others may have written, and an answer that any window has had since
 * `goodSince` will do. The addresses are those that the read asked for, so no client names them. Make the
 * read through the function that this gives; `isRenewal` when its last answer still stands. What somebody
 * else has read already is named by `families`.
 */
export function followWrites(renew: (goodSince?: number) => void, families = new Set<string>()) {
  const record = inject(WriteRecord);
  const network = inject(NetworkService);
  const today = inject(Today);
  const back = inject(ComingBack);
  const shown = inject(ShownReads);
  inject(DestroyRef).onDestroy(() => shown.settle(families));
  let begun = families.size ? clock() : Infinity;
  let asker: Asker = {};

  effect(() => {
    const newDay = today.since();
    const changedAt = Math.max(record.changedAt(families), families.size && newDay);
    // Back on the line, a read that had no answer is made again.
    const canTell = network.isOnline() || asker.showsWaiting;
    const oldBefore = back.oldBefore();
    if (canTell && changedAt > begun) untracked(() => renew());
    else if (network.isOnline() && asker.ages && oldBefore > begun)
      untracked(() => renew(oldBefore));
  });

  const following = <T>(
    read: () => Observable<T>,
    isRenewal: boolean,
    goodSince?: number,
  ): Observable<T> =>
    defer(() => {
      const before = begun;
      let isAnswered = false;
      begun = clock();
      const nobodys = nobodysRequests();
      const unanswered = () => isAnswered || (begun = Math.min(before, begun));
      const who: Asker = (asker = { families, isRenewal, goodSince });
      return askedBy(who, read).pipe(
        tap({
          next: () => {
            isAnswered = network.isOnline();
            if (isDevMode() && !who.asks && nobodysRequests() > nobodys)
              console.warn('No write renews this read: put `stillAsked` behind what it waits for.');
          },
          error: (error: unknown) => {
            unanswered();
            if (error instanceof TypeError || error instanceof SyntaxError)
              tellUnusable([...families].join(', '), error);
          },
          complete: unanswered,
        }),
      );
    });
  /** The screen shows already what has just changed. */
  const settle = () => {
    begun = clock();
    shown.settle(families, true);
  };
  return Object.assign(following, { settle });
}
