import { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { defer, Observable } from 'rxjs';
import { familyOf, standsFor } from './offline/families';
import { ANSWERS_ONCE, GOOD_SINCE, RENEWS, WAITING } from './offline/request-marks';
import { ShownReads } from './offline/shown-reads';

/** Who stands behind the requests that one piece of a screen sends (their initiator), see `askedBy`. */
export interface Asker {
  /** Fills with what is read: a write to any of it makes the screen's read outdated. */
  readonly families?: Set<string>;
  /** Becomes true with the first request. */
  asks?: boolean;
  /** The screen shows an answer already: no older one may take its place. */
  readonly isRenewal?: boolean;
  /** An answer from since then does, see `GOOD_SINCE`. */
  readonly goodSince?: number;
  /** Becomes true when it is worth reading again for what others may have written. */
  ages?: boolean;
  /** Becomes true when what waits on the device lies over the answer: without a network too, it may change. */
  showsWaiting?: boolean;
  /** What its writes are about, where the fields that they send don't name it. */
  readonly called?: string;
  /** The entry of the queue that one of its writes has become. */
  kept?: string;
  /** Whether an answer to a write would still be seen where it was sent. */
  readonly isHeard?: () => boolean;
}

let asker: Asker | null = null;
let nobodys = 0;

/** Requests leave in the turn in which somebody subscribes, so that turn tells who asks. */
function during<T>(who: Asker | null, work: () => T): T {
  const before = asker;
  asker = who;
  try {
    return work();
  } finally {
    asker = before;
  }
}

/** The requests behind `source`, and those that follow from their answers, are `who`'s. */
export function askedBy<T>(who: Asker, source: () => Observable<T>): Observable<T> {
  return new Observable((subscriber) => during(who, () => defer(source).subscribe(subscriber)));
}

/**
 * For a read that waits for something else before it asks: without this nobody would know whose request it is.
 *
 *   timer(300).pipe(stillAsked, switchMap(() => this.http.get(url)))
 */
export function stillAsked<T>(source: Observable<T>): Observable<T> {
  return new Observable((subscriber) => {
    const who = asker;
    return source.subscribe({
      next: (value) => during(who, () => subscriber.next(value)),
      error: (error: unknown) => during(who, () => subscriber.error(error)),
      complete: () => during(who, () => subscriber.complete()),
    });
  });
}

export const currentAsker = (): Asker | null => asker;
/** How many requests have left for which nobody stands. */
export const nobodysRequests = () => nobodys;

/** The first step of the chain, where nothing has been waited for yet. */
export const askerInterceptor: HttpInterceptorFn = (request, next) => {
  const who = asker;
  if (!who) {
    nobodys++;
    return next(request);
  }
  who.asks = true;
  if (request.method === 'GET' && !request.context.get(ANSWERS_ONCE)) {
    who.families?.add(familyOf(request.url));
    who.showsWaiting ||= !!request.context.get(WAITING);
    who.ages ||= standsFor(request.url) < Infinity;
    request.context.set(RENEWS, !!who.isRenewal);
    request.context.set(GOOD_SINCE, who.goodSince ?? Infinity);
    if (who.families) return inject(ShownReads).follow(request, stillAsked(next(request)), who);
  }
  return stillAsked(next(request));
};
