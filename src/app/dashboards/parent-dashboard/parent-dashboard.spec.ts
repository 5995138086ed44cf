/*
 * Checks the parent page's helpers with plain objects: marks turned into whole per cent and a
 * verdict, the choice of fees still due, and the icon picked from a fee's label.
 */
import { ParentFeeLine } from '../../fees/parent-portal.model';
import { dueFeesOf, feeIcon, markPercent, passStatus } from './parent-dashboard.model';

// A maximum of 0 counts as 20, so 12 gives 60; 12.5 of 20 is 62.5 and rounds up to 63.
it.each([
  [{ value: 12, max_value: 0 }, 60, 'Admis'],
  [{ value: 9 }, 45, 'Échec'],
  [{ value: '10.00', max_value: 20 }, 50, 'Admis'],
  [{ value: 12.5, max_value: 20 }, 63, 'Admis'],
  [{ value: 0 }, 0, 'Échec'],
  [{ value: null }, null, '—'],
])('the mark %o is %s percent: %s', (line, percent, status) => {
  expect(markPercent(line)).toBe(percent);
  expect(passStatus(line).text).toBe(status);
});

it('counts as due what is open and still owed', () => {
  const fee = (id: number, status: ParentFeeLine['status'], remaining_cents: number) =>
    ({ id, label: '', due_date: null, status, remaining_cents }) as ParentFeeLine;
  // Fee 1 is closed though 5 is left, fee 2 is open with nothing left: each fails one condition.
  const fees = [fee(1, 'paid', 5), fee(2, 'overdue', 0), fee(3, 'partial', 5), fee(4, 'unpaid', 5)];
  expect(dueFeesOf({ fees }).map(({ id }) => id)).toEqual([3, 4]);
});

// A label that names both transport and canteen takes the bus.
it.each([
  ['Transport et cantine', 'ti-bus-stop'],
  ['Livres', 'ti-books'],
  ['CANTINE', 'ti-tools-kitchen-2'],
  ['Scolarité', 'ti-report-money'],
])('%s has the icon %s', (label, icon) => {
  expect(feeIcon(label)).toBe(icon);
});
