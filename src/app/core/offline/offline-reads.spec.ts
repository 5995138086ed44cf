/*
 * Sends one read of the same address through `OfflineReads` per row and compares the bodies it
 * emits, in order. A row sets the request's marks, a made-up server and whether somebody presses
 * meanwhile; the store holds the same copy each time. The outcome rests on the order in time: the
 * pause before the copy ends at 5 ms, the press comes at 35, the answer at 60, and a silent line
 * is given up at 200.
 */
import { HttpContext, HttpErrorResponse, HttpRequest, HttpResponse } from '@angular/common/http';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { lastValueFrom, map, NEVER, Observable, switchMap, throwError, timer, toArray } from 'rxjs';
import { AuthService } from '../auth.service';
import { NetworkService } from './network.service';
import { OFFLINE_PAUSES } from './offline-pauses';
import { OfflineReads } from './offline-reads';
import { answersOnce, behindScreens, GOOD_SINCE } from './request-marks';
import { OfflineStore } from './offline-store';

const URL = '/api/marks?class_subject_id=5';
const late = timer(60);
const answered = late.pipe(map(() => new HttpResponse({ status: 200, body: 'news' })));
const cutOff = late.pipe(switchMap(() => throwError(() => new HttpErrorResponse({ status: 0 }))));
/**
 * Angular delivers a 304 as an error, so the confirmed copy comes by way of `copyInstead`.
 */
const unchanged = late.pipe(
  switchMap(() => throwError(() => new HttpErrorResponse({ status: 304 }))),
);
const plain = () => new HttpContext();
/**
 * The copy was read at 1: a limit of 0.5 lets it stand alone, a limit of 2 sends the read on to
 * the server.
 */
const cameBack = (goodSince: number) => () => new HttpContext().set(GOOD_SINCE, goodSince);

it.each([
  ['an old copy, then the news', plain, answered, false, ['copy', 'news']],
  ['the news whatever is pressed meanwhile', plain, answered, true, ['copy', 'news']],
  ['a form nothing but the news, whoever presses meanwhile', answersOnce, answered, true, ['news']],
  ['a form the copy when the line is cut', answersOnce, cutOff, true, ['copy']],
  ['a form the copy when nobody ever answers', answersOnce, NEVER, false, ['copy']],
  ['what is shown already no older copy', behindScreens, cutOff, false, []],
  ['it the copy that the server confirms', behindScreens, unchanged, false, ['copy']],
  [
    'whoever comes back what another window has just read',
    cameBack(0.5),
    answered,
    false,
    ['copy'],
  ],
  ['whoever comes back the news about an old copy', cameBack(2), answered, false, ['copy', 'news']],
])(
  'gives %s',
  async (_case, context, server: Observable<HttpResponse<string>>, isPressed, seen) => {
    // Its owner must equal both the signed-in one and the one given to `read`, or `findCopy`
    // yields null.
    const copy = { key: `GET:${URL}`, url: URL, data: 'copy', cachedAt: 1, owner: '1/' };
    TestBed.configureTestingModule({
      providers: [
        { provide: AuthService, useValue: { owner: signal('1/'), isUncertain: () => false } },
        { provide: NetworkService, useValue: { isOffline: () => false } },
        {
          provide: OfflineStore,
          useValue: {
            reply: async () => copy,
            keepReply: async () => undefined,
            confirmReply: async () => undefined,
          },
        },
        { provide: OFFLINE_PAUSES, useValue: { copy: 5, outdatedCopy: 5, answer: 200 } },
      ],
    });
    const request = new HttpRequest('GET', URL, { context: context() });
    // A busy machine would let the press and the answer fall together.
    vi.useFakeTimers();
    const answers = TestBed.inject(OfflineReads).read(request, () => server, '1/');
    if (isPressed) setTimeout(() => dispatchEvent(new Event('pointerdown')), 35);
    // A read that ends without a body becomes an empty array here; `lastValueFrom` alone would
    // reject.
    const bodies = answers.pipe(
      map((event) => (event as HttpResponse<string>).body),
      toArray(),
    );
    const shown = lastValueFrom(bodies);
    // The async form lets the store's promises settle between timers.
    await vi.advanceTimersByTimeAsync(300);
    vi.useRealTimers();
    expect(await shown).toEqual(seen);
  },
);
