/*
 * Checks that a tuition is split without losing a franc, that parts fall due three months apart,
 * and which problem of the form is named first.
 */
import { InstallmentFormLine, splitEqually, tuitionProblem } from './tuition-plan';

// The first part takes the rest: 100 000 in 3 has a base of 33 333, so the first is 100 000 - 66
// 666 = 33 334.
it.each([
  { amount: 100_000, count: 3, parts: [33_334, 33_333, 33_333] },
  { amount: 150_000, count: 4, parts: [37_500, 37_500, 37_500, 37_500] },
  { amount: 1, count: 2, parts: [1, 0] },
])('$amount in $count parts', ({ amount, count, parts }) => {
  expect(splitEqually(amount, count).map(({ amount_xof }) => amount_xof)).toEqual(parts);
});

// A day the month lacks runs over into the next: 31 August plus three months is 31 November, so 1
// December. The second row, late in the evening, pins the reckoning to UTC.
it.each([
  ['2026-08-31T10:00:00Z', ['2026-08-31', '2026-12-01', '2027-03-03']],
  ['2026-10-05T23:30:00Z', ['2026-10-05', '2027-01-05', '2027-04-05']],
])('from %s on, parts are due %j', (today, days) => {
  expect(splitEqually(3, 3, new Date(today)).map(({ due_date }) => due_date)).toEqual(days);
});

const line = (fields: Partial<InstallmentFormLine> = {}): InstallmentFormLine => ({
  label: 'Tranche 1',
  amount_xof: 50_000,
  due_date: '2026-10-05',
  ...fields,
});
const FORM = { yearId: 1, feeTypeId: 1, amount: 100_000, classCount: 2, installments: null };

// In the last row the parts add up, so the sum check lets them through. The first incomplete part
// has a label but no date, hence the message about the date.
it.each([
  ['one payment', {}, null],
  ['parts that add up', { installments: [line(), line()] }, null],
  ['no class', { classCount: 0 }, 'au moins une classe'],
  ['a negative amount', { amount: -1 }, 'un montant valide'],
  ['a schedule without parts', { installments: [] }, 'au moins une tranche'],
  ['parts that fall short', { installments: [line()] }, /50.000\) ne correspond pas .*\(100.000\)/],
  [
    'a date missing before a label',
    { installments: [line({ due_date: '' }), line({ label: ' ' })] },
    "une date d'échéance",
  ],
])('%s', (_, fields, problem) => {
  const text = tuitionProblem({ ...FORM, ...fields });
  if (problem === null) expect(text).toBeNull();
  else expect(text).toMatch(problem);
});
