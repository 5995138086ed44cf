/*
 * Pins down how `waitingCash` decides which of this device's writes moved cash on a day that the
 * journal does not show. Small builders make writes and journal lines, and `francsOf` reduces the
 * result to signed amounts, with "?" on those the journal may already hold. The table covers which
 * requests count and in what unit; the later tests cover matching against lines, repetitions and
 * deletions.
 */
import { apiUrl } from '../../../environments/environment';
import { OwnWrite } from '../../core/offline/own-write';
import { CashMovement } from '../accounting.model';
import { waitingCash } from './waiting-cash';

const DAY = '2026-03-02';

/**
 * `sent` is spread last and can override any default. The path doubles as the id, so tests with
 * several writes to one path give them ids of their own.
 */
const write = (path: string, body: object, sent: Partial<OwnWrite> = {}) =>
  ({
    id: path,
    url: apiUrl + path,
    method: 'POST',
    state: 'waiting',
    body,
    single: { words: 'Paiement de 100 000 GNF pour Awa Bah', onTopOf: [] },
    ...sent,
  }) as OwnWrite;
/**
 * 10 000 000 in the body is 100 000 francs, since payments of fees are sent in hundredths; the
 * journal lines below are in whole francs.
 */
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

/** "?": the journal may hold it. */
const francsOf = (writes: OwnWrite[], movements: CashMovement[] = [], shown: OwnWrite[] = []) =>
  waitingCash(writes, { day: DAY, movements }, new Map(shown.map((one) => [one, one]))).map(
    ({ francs, mayBeHeld }) => (mayBeHeld ? `${francs}?` : francs),
  );

// A row without a third value expects no cash of the day: another method, another day, no date, or
// an invoice edit whose typed fields are just the notes. The unit depends on the address: 500_000
// for fees means 5000 francs, while 15_000 for an account transaction stays 15000. Amounts may
// also arrive as text, like '700'.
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

it('each line of the journal speaks for one payment, first for those that are known to be there', () => {
  // `sentAt` matters: a payment that never left can't be in the journal, which the last
  // expectation of this group shows.
  const sent = (id: string, more: Partial<OwnWrite> = {}) => payment({ id, sentAt: 1, ...more });
  const [first, second] = [sent('a'), sent('b')];
  const recorded = sent('c', { state: 'recorded' });
  const [part, rest, whole, larger] = [40_000, 60_000, 100_000, 400_000].map((amount_cents) =>
    line({ amount_cents }),
  );
  // One line of 100 000 can stand for one of the two payments, so the first is doubtful and the
  // second surely waits.
  expect(francsOf([first, second], [whole])).toEqual(['100000?', 100_000]);
  // The parts of 40 000 and 60 000 add up to a second 100 000, so both payments may be there.
  expect(francsOf([first, second], [whole, part, rest])).toEqual(['100000?', '100000?']);
  // The recorded payment claims the line first, though it comes second in the list, and nothing is
  // left for the other.
  expect(francsOf([first, recorded], [whole])).toEqual([100_000]);
  expect(francsOf([first, recorded], [whole, part, rest])).toEqual(['100000?']);
  // Neither 400 000, 40 000 nor their sum makes 100 000, so no line speaks for the payment.
  expect(francsOf([first], [larger, part])).toEqual([100_000]);
  expect(francsOf([payment()], [part, rest])).toEqual([100_000]);

  const body = { ...(first.body as object), reference: 'CARNET-8' };
  const numbered = line({ amount_cents: 100_000, reference: 'CARNET-8' });
  // The same reference on both sides settles the match, and the payment vanishes instead of
  // staying doubtful.
  expect(francsOf([sent('d', { body })], [numbered])).toEqual([]);

  const expense = write('/account-transactions', {
    type: 'expense',
    amount_cents: 5,
    transacted_at: DAY,
  });
  // A write that the page already shows among its lines is not reported a second time.
  expect(francsOf([expense], [], [expense])).toEqual([]);
});

it('a payment and its confirmed repetition are one movement, a second payment is another', () => {
  const single = (key: string, onTopOf: string[] = [], more = {}) => ({
    ...{ id: '', key, onTopOf, words: 'Paiement de 100 000 GNF pour Awa Bah' },
    ...more,
  });
  const first = payment({ id: 'a', state: 'unclear', sentAt: 1, single: single('cash') });
  // `onTopOf` names the first payment, so the pair is linked; the key then decides whether it is a
  // repetition or a second payment.
  const again = (key: string, more: Partial<OwnWrite> = {}) =>
    payment({ id: 'b', sentAt: 1, single: single(key, ['a']), ...more });
  const held = line({ amount_cents: 100_000 });
  // Linked under a different key, the two count once. Two expectations further on, the same key
  // makes them two payments of 100 000.
  expect(francsOf([first, again('other reference')])).toEqual([100_000]);
  // The recorded repetition takes the line of the journal and settles the first payment along with
  // it.
  expect(francsOf([first, again('other reference', { state: 'recorded' })], [held])).toEqual([]);
  expect(francsOf([first, again('cash')])).toEqual([100_000, 100_000]);
  // After a reload nobody knows what came on top.
  const decided = { ...first, single: single('cash', [], { isDecided: true }) };
  expect(francsOf([decided])).toEqual(['100000?']);
});

it('an entry that is being deleted goes back, and what never left and does not wait is no cash', () => {
  const entry = line({ source_type: 'expense', source_id: 7, direction: 'out', amount_cents: 900 });
  const removal = { ...write('/account-transactions/7', {}), method: 'DELETE' };
  // The entry took 900 out, so its deletion is expected as plus 900.
  expect(francsOf([removal], [entry])).toEqual([900]);
  // Neither payment has a `sentAt`, and neither is in the waiting state, so both are left out.
  expect(francsOf([payment({ state: 'unclear' }), payment({ state: 'recorded' })])).toEqual([]);
});
