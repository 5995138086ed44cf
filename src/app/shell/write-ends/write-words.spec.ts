/*
 * Checks the words that name a write and the rule for which writes count as money. Both tests
 * build only the fields that the functions read, hence the casts, and put apiUrl before each path
 * because the functions cut that prefix off.
 */
import { apiUrl } from '../../../environments/environment';
import { OwnWrite } from '../../core/offline/own-write';
import { isMoney, writeWords } from './write-words';

// Book amounts are whole francs, while the first payment of an enrolment is in hundredths: 50 000
// 000 / 100 gives 500 000 GNF.
it.each([
  ['/invoices/7', { party_name: 'Mairie', total_cents: 300_000 }, 'Mairie · 300 000 GNF'],
  ['/account-transactions', { label: 'Craies', amount_cents: 5_000 }, 'Craies · 5 000 GNF'],
  ['/students', { first_name: 'Awa', last_name: 'Bah' }, 'Awa Bah'],
  [
    '/accounting/quick-student-enrollment',
    { first_name: 'Awa', initial_payment_cents: 50_000_000 },
    'Inscription de Awa · 500 000 GNF',
    { words: 'Inscription de Awa' },
  ],
])('names what was written to %s', (path, body, detail, single?: object) => {
  const words = writeWords({ url: apiUrl + path, body, single } as unknown as OwnWrite);
  // Makes every kind of space a plain one, as number formatting may use non-breaking ones.
  expect(words.detail.replace(/\s/g, ' ')).toBe(detail);
});

const paid = { status: 'paid', total_cents: 300_000 };
// In the first case 5 / 100 rounds to 0 francs, so it counts as money only by being a POST to a
// payment address.
it.each([
  ['POST', '/student-fees/4/payments', { amount_cents: 5 }, true],
  ['POST', '/students/9/payment-allocation', { amount_cents: 120_000_000 }, true],
  ['POST', '/invoices', paid, true],
  ['PATCH', '/invoices/7', { ...paid, typed_fields: ['status'] }, true],
  ['PATCH', '/invoices/7', { ...paid, typed_fields: ['notes'] }, false],
  ['POST', '/invoices', { ...paid, status: 'pending' }, false],
  ['POST', '/teacher-payrolls/3/pay', { net_amount_cents: 900_000 }, true],
  ['DELETE', '/account-transactions/7', null, true],
  ['PATCH', '/students/9', { last_name: 'Bah' }, false],
  ['POST', '/vadovo-fees', { amount_cents: 5 }, false],
])('asks before %s %s with %j is thrown away: %s', (method, path, body, expected) => {
  expect(isMoney({ method, url: apiUrl + path, body } as OwnWrite)).toBe(expected);
});
