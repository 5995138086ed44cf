import { HttpEvent, HttpRequest, HttpResponse } from '@angular/common/http';
import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { Observable, tap } from 'rxjs';
import { AuthService } from '../auth.service';
import { Freshness } from './freshness';
import { NetworkService } from './network.service';
import { clock, givenAt } from './own-write';
import { RENEWS } from './request-marks';

/** Who asked; see `Asker`. */
interface Reader {
  readonly families?: ReadonlySet<string>;
}

interface Shown {
  url: string;
  who: Reader;
  givenAt: number;
  /** Asked for since, and nobody has answered. */
  isLeft: boolean;
}

const addressOf = (url: string) => url.split('?')[0];

/**
 * What the page has read. Where the server tells it no more, it may lack what this device has recorded since,
 * and somebody would enter that a second time: the frame says so.
 */
@Injectable({ providedIn: 'root' })
export class ShownReads {
  private readonly auth = inject(AuthService);
  private readonly freshness = inject(Freshness);
  private readonly network = inject(NetworkService);
  private readonly shown = signal<readonly Shown[]>([]);

  readonly mayLack = computed(() =>
    this.shown().some(
      ({ url, givenAt, isLeft }) =>
        (isLeft || this.network.isOffline()) && this.recordedAt(url) > givenAt,
    ),
  );

  constructor() {
    let path = '';
    inject(Router)
      .events.pipe(takeUntilDestroyed())
      .subscribe((event) => {
        if (!(event instanceof NavigationEnd)) return;
        const [now] = event.urlAfterRedirects.split('?');
        if (now !== path) this.shown.set([]);
        path = now;
      });
  }

  private recordedAt(url: string): number {
    return this.freshness.recordedAt(url, this.auth.owner());
  }

  /** The read that fills these families is over, or `isUpToDate`: its screen has taken in what it wrote. */
  settle(families: ReadonlySet<string>, isUpToDate = false): void {
    this.shown.update((shown) =>
      shown.flatMap((one) => {
        if (one.who.families !== families) return one;
        return isUpToDate ? { ...one, givenAt: clock(), isLeft: false } : [];
      }),
    );
  }

  follow(
    request: HttpRequest<unknown>,
    events: Observable<HttpEvent<unknown>>,
    who: Reader,
  ): Observable<HttpEvent<unknown>> {
    const { urlWithParams: url, context } = request;
    const askedAt = clock();
    let isAnswered = false;
    const isThis = (one: Shown) => one.who.families === who.families && one.url === url;
    // Another pupil or another page of the list has taken the place of the one before.
    const isReplaced = (one: Shown) =>
      one.who.families === who.families && one.who !== who && addressOf(one.url) === addressOf(url);
    const note = (now: Pick<Shown, 'givenAt' | 'isLeft'>) =>
      this.shown.update((shown) => [
        ...shown.filter((one) => !isThis(one) && !isReplaced(one)),
        { url, who, ...now },
      ]);
    // An answer that another read has just had is as good, as long as it lacks nothing.
    const isGood = (at: number) => at >= Math.min(askedAt, this.recordedAt(url));
    const end = () => {
      const before = this.shown().find(isThis);
      if (isAnswered || !before) return;
      // Where the copy is shown already, the server's "unchanged" brings nothing new.
      const givenAt = Math.max(before.givenAt, this.freshness.lastRead(`GET:${url}`) ?? 0);
      note({ givenAt, isLeft: !isGood(givenAt) });
    };
    return events.pipe(
      tap({
        next: (event) => {
          if (!(event instanceof HttpResponse)) return;
          const at = givenAt(event, askedAt);
          isAnswered = isGood(at);
          // Of a renewal the server's own answer may still come.
          note({ givenAt: at, isLeft: !isAnswered && !context.get(RENEWS) });
        },
        error: end,
        complete: end,
      }),
    );
  }
}
