/*
 * Tests when a payment is refused, and when it counts as a repetition of one left unconfirmed.
 * Most cases call `paymentObjection` directly with fee lines; only the unconfirmed payment needs
 * the injector, with stubs and a signal of writes that the test fills. Amounts are hundredths, so
 * 900_00 is 900 francs.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { AuthService } from '../core/auth.service';
import { OwnWrite } from '../core/offline/own-write';
import { SINGLE } from '../core/offline/request-marks';
import { WriteRecord } from '../core/offline/write-record';
import { PAID_IN_FUTURE, StudentFee } from './fees.model';
import { injectPaymentAttempt, paymentObjection } from './payment-attempt';
import { withWaitingMoney } from './waiting-payments.service';

/**
 * The id also serves as the month of the due date, so it must stay between 1 and 9.
 */
const line = (id: number, remaining_cents: number) =>
  ({ id, student_user_id: 7, due_date: `2026-0${id}-01`, remaining_cents }) as StudentFee;
const waiting = (feeId: number, amount_cents: number) => ({
  id: 'w',
  refusal: null,
  feeId,
  amount_cents,
});

// The future is judged against today's date, so the clock stands still: 5 March is today, 6 March
// is to come.
beforeEach(() => vi.useFakeTimers({ now: new Date('2026-03-05T10:00:00Z') }));
afterEach(() => vi.useRealTimers());

describe('a payment, at the desk and in the grid', () => {
  it.each([
    ['what remains', 900_00, '2026-03-05', null],
    ['a day to come', 900_00, '2026-03-06', PAID_IN_FUTURE],
    ['more than remains', 900_01, '2026-03-05', /dépasse le reste à payer \(900 GNF\)/],
  ])('takes or refuses %s', (_, amount_cents, paid_at, objection) => {
    // One hundredth too much is enough: 900_01 exceeds the open 900_00.
    const said = paymentObjection({ amount_cents, paid_at }, [line(1, 900_00)]);
    if (objection === null) expect(said).toBeNull();
    else expect(said).toMatch(objection);
  });

  it.each([
    ['the part that waits', 400_00, 500_00, null],
    ['a franc more', 400_00, 501_00, /\(500 GNF\)/],
    ['a line covered by what waits', 900_00, 1_00, /déjà intégralement payée/],
  ])('counts %s', (_, waits, amount_cents, objection) => {
    // With 400_00 waiting, 500_00 of 900_00 is open: 500_00 passes and 501_00 does not. With
    // 900_00 waiting nothing is open, and the settled text comes before any comparison of amounts.
    const fees = withWaitingMoney([line(1, 900_00)], [waiting(1, waits)]);
    const said = paymentObjection({ amount_cents, paid_at: '2026-03-05' }, fees);
    if (objection === null) expect(said).toBeNull();
    else expect(said).toMatch(objection);
  });

  // What counts is the rise of the paid sum. From 100 000 to 350 000 it has grown by the
  // unconfirmed 250 000, so that payment may be booked already; 700 000 to 949 999,99 falls one
  // hundredth short and is a retry.
  it.each([
    [100_000_00, 350_000_00, 'equal'],
    [100_000_00, 100_000_00, 'retry'],
    [0, 250_000_00, 'equal'],
    [700_000_00, 949_999_99, 'retry'],
  ])('of 250 000 unconfirmed on %i, then paid %i, an equal one is: %s', (before, now, expected) => {
    const writes = signal<OwnWrite[]>([]);
    TestBed.configureTestingModule({
      providers: [
        { provide: AuthService, useValue: { owner: signal('7/1') } },
        { provide: TranslateService, useValue: { instant: () => '' } },
        { provide: WriteRecord, useValue: { writes, isUnread: () => false } },
      ],
    });
    // `inject` works only in this context; the function it returns can be called outside it.
    const attempt = TestBed.runInInjectionContext(injectPaymentAttempt);
    const payment = { amount_cents: 250_000_00, payment_method: 'cash', paid_at: '2026-03-05' };
    const take = (paid_cents: number) =>
      attempt(
        { ...payment, reference: null },
        [{ ...line(1, 900_000_00), paid_cents }],
        { id: 7, name: 'Awa' },
        {},
      );
    // The first attempt only supplies the mark of its request, which comes back as a write of
    // unclear state for the second to meet.
    const single = take(before).context.get(SINGLE);
    writes.set([{ ...single, single, state: 'unclear', sentAt: 1 } as OwnWrite]);
    const { isRetry, doubt } = take(now);
    expect(isRetry ? 'retry' : doubt?.is).toBe(expected);
  });

  it('spreads over all open lines, and no further', () => {
    // The negative line counts as 0, so 300 and 200 leave 500 open, not 450.
    const fees = [line(1, 300_00), line(2, -50_00), line(3, 200_00)];
    const pay = (amount_cents: number) =>
      paymentObjection({ amount_cents, paid_at: '2026-03-05' }, fees, true);
    expect(pay(500_00)).toBeNull();
    expect(pay(500_01)).toMatch(/total restant dû \(500 GNF\)/);
  });
});
