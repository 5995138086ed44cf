/*
 * Checks that a write which must count once keeps its id while nobody knows how it ended, and when
 * a screen has to ask before it sends another. `SingleWriteService` and `WriteRecord` are the real
 * ones; the signed-in person, the queue and the server are replaced. A press goes through `post`
 * and the interceptor, the test chooses the answer, and the `X-Sync-Id` of a later press shows
 * what was remembered.
 */
import { HttpContext, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { inject, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../auth.service';
import { OWN_WRITE } from './request-marks';
import { SyncQueue } from './sync-queue';
import { SingleWrite, SingleWriteService } from './single-write.service';
import { WriteRecord } from './write-record';

describe('SingleWriteService', () => {
  let writes: SingleWriteService;
  let server: HttpTestingController;
  const owner = signal('7/1');

  beforeEach(() => {
    owner.set('7/1');
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(
          withInterceptors([
            (request, next) => {
              // The same record that the service reads: without `follow` here, `attempt` would
              // find no earlier press to compare with.
              const record = inject(WriteRecord);
              return record.follow(request, (sent) => {
                const write = sent.context.get(OWN_WRITE);
                if (write) record.markSent(write);
                return next(sent);
              });
            },
          ]),
        ),
        provideHttpClientTesting(),
        { provide: AuthService, useValue: { owner } },
        {
          provide: SyncQueue,
          useValue: {
            all: () => [],
            send: () => undefined,
            dropSuperseded: () => undefined,
            settle: () => undefined,
          },
        },
      ],
    });
    writes = TestBed.inject(SingleWriteService);
    server = TestBed.inject(HttpTestingController);
  });

  const press = (body: object, url = '/payments', context?: HttpContext) => {
    const subscription = writes.post(url, body, context).subscribe({ error: () => undefined });
    // `expectOne` takes the request out of the open ones, so a test may leave several presses to
    // one address unanswered.
    const request = server.expectOne(url);
    const answer = (status: number) =>
      status === 0
        ? request.error(new ProgressEvent('error'))
        : request.flush({}, { status, statusText: 'answer' });
    return { request, answer, id: request.request.headers.get('X-Sync-Id'), subscription };
  };

  // A success or a refusal ends the id; silence or a server error leaves the outcome open and
  // keeps it. `post` compares address and body, so 6 instead of 5, or the same 5 sent to
  // `/withdrawals`, gets an id of its own.
  it.each([
    [200, false],
    [202, false],
    [401, false],
    [422, false],
    [0, true],
    [500, true],
    [504, true],
  ])('after an answer %i, the next press keeps its id: %s', (status, keeps) => {
    const first = press({ amount_cents: 5 });
    first.answer(status);
    const other = press({ amount_cents: 6 });
    const elsewhere = press({ amount_cents: 5 }, '/withdrawals');
    const again = press({ amount_cents: 5 });

    expect(again.id === first.id).toBe(keeps);
    expect(new Set([first.id, other.id, elsewhere.id]).size).toBe(3);
  });

  it('keeps the id of each unclear write, whatever is recorded beside it', () => {
    const [one, two] = [press({ amount_cents: 5 }), press({ amount_cents: 6 })];
    one.answer(502);
    two.answer(502);
    press({ amount_cents: 7 }).answer(200);
    expect([press({ amount_cents: 6 }).id, press({ amount_cents: 5 }).id]).toEqual([
      two.id,
      one.id,
    ]);
  });

  // Each of the others differs from the first in one thing: the label, the text of the file or its
  // `lastModified`. The last press builds a new form with equal values, and gets the first id.
  it('tells forms apart by their fields and their file', () => {
    const form = (label: string, text: string, lastModified = 1) => {
      const form = new FormData();
      form.append('label', label);
      form.append('attachment', new File([text], 'facture.pdf', { lastModified }));
      return form;
    };
    const first = press(form('Craies', 'a'));
    first.answer(504);
    const others = [form('Papier', 'a'), form('Craies', 'ab'), form('Craies', 'a', 2)];
    const ids = others.map((other) => press(other).id);
    expect(new Set([first.id, ...ids]).size).toBe(4);
    expect(press(form('Craies', 'a')).id).toBe(first.id);
  });

  // The 401 refuses the retry but says nothing about the first try, which may have been recorded
  // before its 504.
  it('keeps the id when the session ends before a retry is looked at', () => {
    const first = press({ amount_cents: 5 });
    first.answer(504);
    press({ amount_cents: 5 }).answer(401);
    expect(press({ amount_cents: 5 }).id).toBe(first.id);
  });

  it('never takes the payment of the next person for a retry', () => {
    const first = press({ amount_cents: 5 });
    first.answer(504);
    owner.set('8/2');
    expect(press({ amount_cents: 5 }).id).not.toBe(first.id);
    owner.set('7/1');
    expect(press({ amount_cents: 5 }).id).toBe(first.id);
  });

  // `post` subscribes to the call itself and hands the screen a ReplaySubject, so unsubscribing
  // leaves the request running.
  it('goes on when the screen has gone', () => {
    const { request, subscription } = press({ amount_cents: 5 });
    subscription.unsubscribe();
    expect(request.cancelled).toBe(false);
  });

  describe('after an unclear answer', () => {
    const form = {};
    const payment: SingleWrite = {
      content: 300,
      about: 'Awa',
      words: '300 for Awa',
      form,
      recorded: 1,
    };
    const send = (write: SingleWrite) => press({}, '/payments', writes.attempt(write).context);

    // The first try has `recorded: 1`, so with 2 the write counts as shown: 2 - 1 >= 1. From the
    // same form it is still a retry; from a new form it may be a second payment, hence `equal`.
    // Where the content differs, the same `about` gives `different`, another one `new`.
    it.each<[string, Partial<SingleWrite>, string]>([
      ['the same press', {}, 'retry'],
      ['the same press, once the list shows it', { recorded: 2 }, 'retry'],
      ['the same typed anew', { form: {} }, 'retry'],
      ['the same typed anew, once the list shows it', { form: {}, recorded: 2 }, 'equal'],
      ['a changed one', { content: 400 }, 'different'],
      ['one for somebody else', { content: 400, about: 'Mory' }, 'new'],
    ])('%s', (_, change, expected) => {
      const first = send(payment);
      first.answer(504);
      const write = { ...payment, words: 'second', ...change };
      const { isRetry, doubt } = writes.attempt(write);
      expect(isRetry ? 'retry' : (doubt?.is ?? 'new')).toBe(expected);
      if (doubt) expect(doubt).toMatchObject({ first: '300 for Awa', second: 'second' });
      expect(send(write).id === first.id).toBe(isRetry);
    });

    // The refused 400 settles nothing, so the question stays. Once it is recorded, with the first
    // in its `onTopOf`, 500 raises no doubt, yet the first is still unclear and keeps its id.
    it('asks until a different one is recorded on top, and still knows the first', () => {
      const first = send(payment);
      first.answer(504);
      const other = { ...payment, content: 400 };
      send(other).answer(422);
      expect(writes.attempt(other).doubt?.is).toBe('different');
      send(other).answer(200);
      expect(writes.attempt({ ...payment, content: 500 }).doubt).toBeNull();
      expect(send(payment).id).toBe(first.id);
    });

    // Attempted before the first payment is sent, so its `onTopOf` is empty, and its success
    // decides nothing about the 300.
    it('still asks when only a write sent beside it was recorded', () => {
      const beside = writes.attempt({ ...payment, content: 400 });
      send(payment).answer(504);
      press({}, '/payments', beside.context).answer(200);
      expect(writes.attempt({ ...payment, content: 500 }).doubt?.is).toBe('different');
    });
  });
});
