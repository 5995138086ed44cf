import { apiUrl } from '../../../environments/environment';
import { OwnWrite } from '../../core/offline/own-write';
import { CashMovement } from '../accounting.model';
import { waitingCash } from './waiting-cash';

const DAY = '2026-03-02';
const NINE = Date.parse(`${DAY}T09:00:00Z`);

const write = (path: string, body: object, sent: Partial<OwnWrite> = {}) =>
  ({
    id: path,
    url: apiUrl + path,
    method: 'POST',
    state: 'waiting',
    body,
    single: { words: 'Paiement de 100 000 GNF pour Awa Bah' },
    ...sent,
  }) as OwnWrite;
const payment = (sent?: Partial<OwnWrite>) =>
  write(
    '/student-fees/4/payments',
    { amount_cents: 10_000_000, payment_method: 'cash', paid_at: DAY },
    sent,
  );
const line = (line: Partial<CashMovement>) =>
  ({
    source_type: 'student_fee_payment',
    direction: 'in',
    is_cash: true,
    label: 'Scolarité',
    party_name: 'Awa Bah',
    ...line,
  }) as CashMovement;

const francsOf = (writes: OwnWrite[], movements: CashMovement[] = [], shown: OwnWrite[] = []) =>
  waitingCash(writes, { day: DAY, movements }, new Map(shown.map((one) => [one, one]))).map(
    ({ francs }) => francs,
  );

it.each([
  [
    '/student-fees/4/payments',
    { amount_cents: 500_000, payment_method: 'cash', paid_at: DAY },
    5000,
  ],
  [
    '/students/9/payment-allocation',
    { amount_cents: 500_000, payment_method: 'wave', paid_at: DAY },
  ],
  ['/account-transactions', { type: 'expense', amount_cents: 15_000, transacted_at: DAY }, -15_000],
  ['/account-transactions', { type: 'income', amount_cents: '700', transacted_at: DAY }, 700],
  ['/account-transactions', { type: 'income', amount_cents: 700, transacted_at: '2026-03-01' }],
  [
    '/loan-disbursements/3/disburse',
    { seen_amount_cents: 2_000_000, payment_method: 'cash', disbursed_at: DAY },
    -20_000,
  ],
  ['/loan-disbursements', { amount_cents: 2_000_000, payment_method: 'cash', disbursed_at: null }],
  [
    '/teacher-payrolls/3/pay',
    { net_amount_cents: 900_000, payment_method: 'cash', paid_at: DAY },
    -900_000,
  ],
  ['/invoices', { status: 'paid', total_cents: 40_000, paid_at: DAY }, 40_000],
  ['/invoices/3', { status: 'paid', total_cents: 9, paid_at: DAY, typed_fields: ['notes'] }],
  [
    '/accounting/quick-student-enrollment',
    {
      initial_payment_cents: 500_000,
      initial_payment_method: 'cash',
      initial_payment_paid_at: DAY,
    },
    5000,
  ],
])('%s with %j moves cash of the day: %s', (path, body, francs?: number) => {
  expect(francsOf([write(path, body)])).toEqual(francs === undefined ? [] : [francs]);
});

it('money that the journal holds is not counted beside it, and each line speaks for one payment', () => {
  const [first, second] = [payment({ sentAt: NINE }), payment({ sentAt: NINE })];
  const [part, rest] = [40_000, 60_000].map((amount_cents) =>
    line({ amount_cents, time: '09:00' }),
  );
  const earlier = line({ amount_cents: 100_000, time: '08:30' });
  expect(francsOf([first, second], [earlier])).toEqual([100_000, 100_000]);
  expect(francsOf([first, second], [earlier, part, rest])).toEqual([100_000]);
  expect(francsOf([payment()], [part, rest])).toEqual([100_000]);

  const expense = write('/account-transactions', {
    type: 'expense',
    amount_cents: 5,
    transacted_at: DAY,
  });
  expect(francsOf([expense], [], [expense])).toEqual([]);
});

it('an entry that is being deleted goes back, and what never left and does not wait is no cash', () => {
  const entry = line({ source_type: 'expense', source_id: 7, direction: 'out', amount_cents: 900 });
  const removal = { ...write('/account-transactions/7', {}), method: 'DELETE' };
  expect(francsOf([removal], [entry])).toEqual([900]);
  expect(francsOf([payment({ state: 'unclear' }), payment({ state: 'recorded' })])).toEqual([]);
});
