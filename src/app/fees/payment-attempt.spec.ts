import { PAID_IN_FUTURE } from './fees.model';
import { paymentObjection } from './payment-attempt';
import { withWaitingMoney } from './waiting-payments.service';
import { StudentFee } from './fees.model';

const line = (id: number, remaining_cents: number) =>
  ({ id, student_user_id: 7, due_date: `2026-0${id}-01`, remaining_cents }) as StudentFee;
const waiting = (feeId: number, amount_cents: number) => ({
  id: 'w',
  refusal: null,
  feeId,
  amount_cents,
});

beforeEach(() => vi.useFakeTimers({ now: new Date('2026-03-05T10:00:00Z') }));
afterEach(() => vi.useRealTimers());

describe('a payment, at the desk and in the grid', () => {
  it.each([
    ['what remains', 900_00, '2026-03-05', null],
    ['a day to come', 900_00, '2026-03-06', PAID_IN_FUTURE],
    ['more than remains', 900_01, '2026-03-05', /dépasse le reste à payer \(900 GNF\)/],
  ])('takes or refuses %s', (_, amount_cents, paid_at, objection) => {
    const said = paymentObjection({ amount_cents, paid_at }, [line(1, 900_00)]);
    if (objection === null) expect(said).toBeNull();
    else expect(said).toMatch(objection);
  });

  it.each([
    ['the part that waits', 400_00, 500_00, null],
    ['a franc more', 400_00, 501_00, /\(500 GNF\)/],
    ['a line covered by what waits', 900_00, 1_00, /déjà intégralement payée/],
  ])('counts %s', (_, waits, amount_cents, objection) => {
    const fees = withWaitingMoney([line(1, 900_00)], [waiting(1, waits)]);
    const said = paymentObjection({ amount_cents, paid_at: '2026-03-05' }, fees);
    if (objection === null) expect(said).toBeNull();
    else expect(said).toMatch(objection);
  });

  it('spreads over all open lines, and no further', () => {
    const fees = [line(1, 300_00), line(2, -50_00), line(3, 200_00)];
    const pay = (amount_cents: number) =>
      paymentObjection({ amount_cents, paid_at: '2026-03-05' }, fees, true);
    expect(pay(500_00)).toBeNull();
    expect(pay(500_01)).toMatch(/total restant dû \(500 GNF\)/);
  });
});
