/*
 * Checks how waiting payments and discounts change what is still open on fee lines. The first
 * cases call `withWaitingMoney` directly, through `left`, with waiting entries written by hand.
 * The later ones put a stub in the place of `WriteRecord`, so that stored writes also pass through
 * the service's reading of their address, body and state. All amounts are small whole numbers that
 * can be followed by hand.
 */
import { TestBed } from '@angular/core/testing';
import { OwnWrite } from '../core/offline/own-write';
import { WriteRecord } from '../core/offline/write-record';
import { Discount, StudentFee } from './fees.model';
import { WaitingPaymentsService, withWaitingMoney } from './waiting-payments.service';

/**
 * No line has a `vadovo_fee`, so year starts are equal and the due date alone decides the order of
 * a spread.
 */
const line = (id: number, due_date: string | null, remaining_cents: number, paid_cents = 0) =>
  ({
    ...{ id, due_date, remaining_cents, paid_cents, student_user_id: 7, discount_cents: 0 },
    total_cents: remaining_cents + paid_cents,
  }) as StudentFee;
const LINES = [line(1, null, 50), line(2, '2026-01-10', 90), line(3, '2025-10-10', 90)];
const DISCOUNTS = [
  { id: 1, type: 'percent', value: 10 },
  { id: 2, type: 'fixed', value: 500 },
] as Discount[];

/**
 * The key `amount_cents` is what makes an entry a payment and not a discount, so it has to be
 * there even at 0.
 */
const payment = (money: object) => ({ id: '', refusal: null, amount_cents: 0, ...money });
/**
 * Results come in the order of the lines passed in, not in the order in which money was spread.
 */
const left = (lines: readonly StudentFee[], waiting: Parameters<typeof withWaitingMoney>[1]) =>
  withWaitingMoney(lines, waiting, DISCOUNTS).map(({ remaining_cents }) => remaining_cents);

it.each([
  ['nothing waits', [], [50, 90, 90]],
  ['one line', [{ feeId: 2, amount_cents: 90 }], [50, 0, 90]],
  ['spread by due date', [{ studentId: 7, amount_cents: 200 }], [30, 0, 0]],
  [
    'both, in their order',
    [
      { feeId: 3, amount_cents: 60 },
      { studentId: 7, amount_cents: 100 },
    ],
    [50, 20, 0],
  ],
  ['more than is owed', [{ feeId: 1, amount_cents: 70 }], [0, 90, 90]],
  ['another pupil', [{ studentId: 8, amount_cents: 70 }], [50, 90, 90]],
])('what may still be taken when there waits: %s', (_, payments, expected) => {
  expect(left(LINES, payments.map(payment))).toEqual(expected);
});

// The line shows 40 as paid. Starting from 0, a payment of 40 explains that sum and is dropped;
// starting from 40 it would need 80, so it still counts. Of two equal ones the first explains the
// 40 and the second counts.
it.each([
  ['is read with the lines', [{ feeId: 1, amount_cents: 40, paidBefore: 0 }], 60],
  ['is not there yet', [{ feeId: 1, amount_cents: 40, paidBefore: 40 }], 20],
  ['is one of two', Array(2).fill({ feeId: 1, amount_cents: 40, paidBefore: 0 }), 20],
  ['was spread', [{ studentId: 7, amount_cents: 40, paidBefore: 0 }], 60],
])('a payment that may be recorded is taken off once when it %s', (_, payments, expected) => {
  expect(left([line(1, null, 60, 40)], payments.map(payment))).toEqual([expected]);
});

it('a recorded payment counts until the lines include it, and hides no equal one', () => {
  const write = (id: string, state: OwnWrite['state'], more: Partial<OwnWrite> = {}) =>
    ({
      ...{ id, state, method: 'POST', url: '/api/student-fees/1/payments', recorded: 0 },
      ...{ body: { amount_cents: 40 }, ...more },
    }) as OwnWrite;
  const feeLines = [line(1, null, 60, 40)];
  const recorded = write('a', 'recorded', { endedAt: 20, feeLines });
  // Several calls run within one test, and a module that has already injected something can't be
  // configured again, hence the reset.
  const remaining = (writes: OwnWrite[], lines: StudentFee[]) => {
    TestBed.resetTestingModule().configureTestingModule({
      providers: [{ provide: WriteRecord, useValue: { writes: () => writes } }],
    });
    const waiting = TestBed.inject(WaitingPaymentsService);
    return waiting.laidOver(waiting.known(lines))[0].remaining_cents;
  };
  const older = { ...line(1, null, 100), given_at: 10 };
  const newer = { ...line(1, null, 60, 40), given_at: 30 };
  // Read at 30, after the write ended at 20, this line wins over the copy kept with the write. The
  // recorded payment isn't taken off either, so the full 100 is open again.
  const takenBack = { ...line(1, null, 100), given_at: 30 };
  expect(remaining([recorded], [older])).toBe(60);
  expect(remaining([recorded], [newer])).toBe(60);
  expect(remaining([recorded], [takenBack])).toBe(100);
  // Whichever copy is shown, the recorded payment accounts for the 40 paid, and the equal one
  // behind it brings 60 down to 20.
  for (const lines of [[older], [newer]]) {
    expect(remaining([recorded, write('b', 'waiting')], lines)).toBe(20);
    expect(remaining([recorded, write('b', 'waiting', { sentAt: 1 })], lines)).toBe(20);
  }
});

// The total is 1000, so a tenth is 100. After a payment of 600 only 300 are open, and the fixed
// 500 is cut to that. Taking a discount back adds its 100 to the 800 again. Id 9 is not in the
// list, so its entry is skipped.
it.each([
  ['alone', [{ feeId: 1, discountId: 1 }], 800],
  [
    'after a payment: only what is still open',
    [payment({ feeId: 1, amount_cents: 600 }), { feeId: 1, discountId: 2 }],
    0,
  ],
  [
    'taken back',
    [
      { feeId: 1, discountId: 1 },
      { feeId: 1, discountId: null },
    ],
    900,
  ],
  ['nobody knows its size', [{ feeId: 1, discountId: 9 }], 900],
])('a discount that waits counts: %s', (_, waiting, expected) => {
  expect(left([line(1, null, 900, 100)], waiting)).toEqual([expected]);
});

it('a discount that may be recorded marks its line until that shows it', () => {
  const unclear = [{ feeId: 1, discountId: 1, isUnclear: true }];
  // The mark depends on comparing names. Without them both sides would be undefined, and the line
  // would count as already showing the discount.
  const named = DISCOUNTS.map((discount) => ({ ...discount, name: `Remise ${discount.id}` }));
  const [before] = withWaitingMoney([line(1, null, 900, 100)], unclear, named);
  expect(before).toMatchObject({ remaining_cents: 900, has_waiting_discount: true });
  const shown = { ...line(1, null, 800, 100), discount: named[0] };
  expect(withWaitingMoney([shown], unclear, named)[0].has_waiting_discount).toBe(false);
});

it.each<[OwnWrite['state'], number, number]>([
  ['waiting', 60, 90],
  // The money was taken, but nothing grants the discount any more.
  ['unclear', 60, 100],
  ['refused', 100, 100],
])('of a line of 100, a payment of 40 and a tenth off that are %s leave %i and %i', (...row) => {
  const [state, afterPayment, afterDiscount] = row;
  const remaining = (url: string, body: object) => {
    const writes = () => [{ id: 'a', url, method: 'POST', body, state, recorded: 0 }];
    TestBed.resetTestingModule().configureTestingModule({
      providers: [{ provide: WriteRecord, useValue: { writes } }],
    });
    const waiting = TestBed.inject(WaitingPaymentsService);
    return waiting.laidOver([line(1, null, 100)], DISCOUNTS)[0].remaining_cents;
  };
  // The address alone tells a payment from a discount, so both calls differ only in its ending and
  // in the body.
  expect(remaining('/api/student-fees/1/payments', { amount_cents: 40 })).toBe(afterPayment);
  expect(remaining('/api/student-fees/1/discount', { discount_id: 1 })).toBe(afterDiscount);
});
