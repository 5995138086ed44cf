/*
 * Checks that a receipt printed again shows the balances of the day of payment, though `reprint`
 * is given the fee lines and payments as they are now. The first tests take later payments, fees
 * and discount changes back out. The last two cover what happens when a line or the other parts of
 * a spread payment are missing: the sheet then states the payment alone and marks the balance as
 * unknown.
 */
import { PaymentTrace } from './fees.model';
import { reprint } from './reprint';

/**
 * `first` is the id of the payment that a spread amount began with; without it the payment stands
 * alone.
 */
const payment = (id: number, fee: number | null, amount: number, first?: number): PaymentTrace => ({
  id,
  student_user_id: 7,
  student_name: 'Aïssatou Diallo',
  student_fee_id: fee,
  fee_label: `Frais ${fee}`,
  amount_cents: amount,
  payment_method: 'cash',
  channel: 'accounting_desk',
  paid_at: '2026-03-05',
  reference: null,
  paid_together_id: first ?? null,
});
const line = (id: number, paid_cents: number) => ({
  id,
  label: `Frais ${id}`,
  total_cents: 1000,
  paid_cents,
  remaining_cents: 1000 - paid_cents,
});
// 400 alone, then 900 spread over two lines, then 50 more.
const payments = [payment(4, 2, 50), payment(3, 2, 300, 2), payment(2, 1, 600), payment(1, 1, 400)];
const lines = [line(1, 1000), line(2, 350)];

describe('a receipt printed again', () => {
  it.each([
    [3, { amountCents: 900, paymentId: 2, hasPdf: false }, [1000, 300]],
    [2, { amountCents: 900, paymentId: 2, hasPdf: false }, [1000, 300]],
    [1, { amountCents: 400, paymentId: 1, hasPdf: true }, [400, 0]],
    [4, { amountCents: 50, paymentId: 4, hasPdf: true }, [1000, 350]],
  ])('says of payment %i what it said that day', (id, expected, paid) => {
    const trace = payments.find((one) => one.id === id) ?? payments[0];
    const sheet = reprint(trace, lines, payments);
    expect(sheet).toMatchObject(expected);
    expect(sheet.fees.map(({ paid_cents }) => paid_cents)).toEqual(paid);
    expect(sheet.fees.every((fee) => fee.paid_cents + fee.remaining_cents === 1000)).toBe(true);
  });

  it('leaves out what came later: next year, a new fee, another discount', () => {
    // Times are compared as text, which works because they share one format from year down to
    // minute.
    const [october, march] = ['2026-10-05T09:00', '2027-03-01T09:00'];
    const paid = { ...payment(1, 1, 400), created_at: october };
    const own = (id: number, vadovo_year_id: number, created_at: string) => ({
      ...line(id, id === 1 ? 400 : 0),
      created_at,
      vadovo_fee: { vadovo_year_id },
    });
    // Today 300 is owed after a discount of 300. In October the discount was 100, so the sheet
    // must say 300 + 300 - 100 = 500.
    const discounted = {
      ...own(1, 1, october),
      remaining_cents: 300,
      discount_cents: 300,
      discount_changes: [
        { changed_at: october, discount_cents: 100, name: 'Fratrie' },
        { changed_at: march, discount_cents: 300, name: 'Bourse' },
      ],
    };
    const now = [discounted, own(2, 1, october), own(3, 1, march), own(4, 2, october)];
    const { fees } = reprint(paid, now, [paid]);
    expect(fees.map(({ id, remaining_cents }) => [id, remaining_cents])).toEqual([
      [1, 500],
      [2, 1000],
    ]);
    expect(fees[0]).toMatchObject({ discount_cents: 100, discount: { name: 'Fratrie' } });
  });

  it('states the payment and no balance once its line is gone', () => {
    const sheet = reprint(payments[1], [line(1, 1000)], payments);
    expect(sheet).toMatchObject({ amountCents: 900, isBalanceUnknown: true });
    expect(sheet.fees.map(({ paid_cents }) => paid_cents)).toEqual([300, 600]);
  });

  it('names its sheet when the other parts cannot be read', () => {
    // With no payments to read, only the 300 of this part is known. The number in the label is
    // made from the first part's id, 2, and the month paid.
    expect(reprint(payments[1], lines, [])).toMatchObject({
      amountCents: 300,
      isBalanceUnknown: true,
      fees: [{ label: 'Frais 2 (partie du reçu RC2603-000002)' }],
    });
  });
});
