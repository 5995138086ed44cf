import { HttpContext, provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../auth.service';
import { anotherWrite, SingleWriteService } from './single-write.service';

describe('SingleWriteService', () => {
  let writes: SingleWriteService;
  let server: HttpTestingController;
  const owner = signal('7/1');

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: AuthService, useValue: { owner } },
      ],
    });
    writes = TestBed.inject(SingleWriteService);
    server = TestBed.inject(HttpTestingController);
  });

  const press = (body: object, url = '/payments', context?: HttpContext) => {
    const subscription = writes.post(url, body, context).subscribe({ error: () => undefined });
    const request = server.expectOne(url);
    return { request, id: request.request.headers.get('X-Sync-Id'), subscription };
  };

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
    if (status === 0) first.request.error(new ProgressEvent('error'));
    else first.request.flush({}, { status, statusText: 'answer' });
    const other = press({ amount_cents: 6 });
    const elsewhere = press({ amount_cents: 5 }, '/withdrawals');
    const again = press({ amount_cents: 5 });

    expect(again.id === first.id).toBe(keeps);
    expect(new Set([first.id, other.id, elsewhere.id]).size).toBe(3);
  });

  it('gives a second payment that looks like an unconfirmed one its own id', () => {
    const first = press({ amount_cents: 5 });
    first.request.flush(null, { status: 504, statusText: 'answer' });
    const second = press({ amount_cents: 5 }, '/payments', anotherWrite());
    second.request.flush(null, { status: 504, statusText: 'answer' });
    expect(second.id).not.toBe(first.id);
    expect(press({ amount_cents: 5 }).id).toBe(second.id);
  });

  it('never takes the payment of the next person for a retry', () => {
    const first = press({ amount_cents: 5 });
    first.request.flush(null, { status: 504, statusText: 'answer' });
    owner.set('8/2');
    expect(press({ amount_cents: 5 }).id).not.toBe(first.id);
    owner.set('7/1');
    expect(press({ amount_cents: 5 }).id).toBe(first.id);
  });

  it('goes on when the screen has gone', () => {
    const { request, subscription } = press({ amount_cents: 5 });
    subscription.unsubscribe();
    expect(request.cancelled).toBe(false);
  });
});
