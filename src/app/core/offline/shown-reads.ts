import { HttpEvent, HttpRequest, HttpResponse } from '@angular/common/http';
import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { Observable, tap } from 'rxjs';
import { Freshness } from './freshness';
import { NetworkService } from './network.service';
import { clock, givenAt } from './own-write';
import { RENEWS } from './request-marks';

interface Shown {
  givenAt: number;
  /** Asked for since, and nobody has answered. */
  isLeft: boolean;
}

/**
 * What the page has read. Where the server tells it no more, it may lack what this device has recorded since,
 * and somebody would enter that a second time: the frame says so.
 */
@Injectable({ providedIn: 'root' })
export class ShownReads {
  private readonly freshness = inject(Freshness);
  private readonly network = inject(NetworkService);
  private readonly shown = signal<ReadonlyMap<string, Shown>>(new Map());

  readonly mayLack = computed(() =>
    [...this.shown()].some(
      ([url, { givenAt, isLeft }]) =>
        (isLeft || this.network.isOffline()) && this.freshness.recordedAt(url) > givenAt,
    ),
  );

  constructor() {
    let path = '';
    inject(Router)
      .events.pipe(takeUntilDestroyed())
      .subscribe((event) => {
        if (!(event instanceof NavigationEnd)) return;
        const [now] = event.urlAfterRedirects.split('?');
        if (now !== path) this.shown.set(new Map());
        path = now;
      });
  }

  follow(
    request: HttpRequest<unknown>,
    events: Observable<HttpEvent<unknown>>,
  ): Observable<HttpEvent<unknown>> {
    const { urlWithParams: url, context } = request;
    const askedAt = clock();
    let isAnswered = false;
    const note = (change: Partial<Shown>) => {
      const before = this.shown().get(url) ?? { givenAt: 0, isLeft: false };
      this.shown.update((shown) => new Map(shown).set(url, { ...before, ...change }));
    };
    const end = () => !isAnswered && this.shown().has(url) && note({ isLeft: true });
    return events.pipe(
      tap({
        next: (event) => {
          if (!(event instanceof HttpResponse)) return;
          const at = givenAt(event, askedAt);
          isAnswered = at >= askedAt;
          // Of a renewal the server's own answer may still come.
          note({ givenAt: at, isLeft: !isAnswered && !context.get(RENEWS) });
        },
        error: end,
        complete: end,
      }),
    );
  }
}
