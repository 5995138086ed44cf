/*
 * Checks the repayment rules and the reading of a typed month. Each row of a table is one case,
 * and its plan is built with the same functions that the form calls.
 */
import {
  deduction,
  isMonth,
  monthOf,
  RepaymentPlan,
  withAmount,
  withCount,
  withType,
} from './repayment-plan';

const START: RepaymentPlan = { amount: 1_000_000, type: 'single_payroll', count: 1, monthly: null };

describe('how a loan is taken back', () => {
  // Leaving the single deduction turns the count from 1 to 3, so 1 000 000 gives 333 333 a month.
  const loan = withType(START, 'installments');

  it.each([
    ['in three parts unless told otherwise', loan, 3, 333_333],
    ['in as many as were chosen', withCount(loan, 4), 4, 250_000],
    ['in whole months', withCount(loan, 2.5), 2, 500_000],
    ['in one when the count is emptied', withCount(loan, null), 1, 1_000_000],
    ['another amount', withAmount(loan, 600_000), 3, 200_000],
    ['an advance again', withType(loan, 'single_payroll'), 1, 1_000_000],
    ['the advance changes', withAmount(START, 70_000), 1, 70_000],
    ['a typed deduction stands', { ...loan, monthly: 400_000 }, 3, 400_000],
    ['until the plan changes', withAmount({ ...loan, monthly: 400_000 }, 900_000), 3, 300_000],
    ['an emptied deduction', { ...loan, monthly: null }, 3, 333_333],
  ])('%s', (_, plan, count, monthly) => {
    // Goes through `deduction`, not `plan.monthly`, so that an emptied field is covered too.
    expect([plan.count, deduction(plan)]).toEqual([count, monthly]);
  });
});

it.each([
  ['2027-01', '2027-01'],
  ['01/2027', '2027-01'],
  [' 1 / 2027 ', '2027-01'],
  ['12-2027', '2027-12'],
  ['13/2027', null],
  ['01/27', null],
  ['15/01/2027', null],
  ['janvier', null],
])('reads "%s" as the month %s', (typed, month) => {
  // `monthOf` does not reject anything: "13/2027" becomes "2027-13", and only `isMonth` turns it
  // down.
  const read = monthOf(typed);
  expect(isMonth(read) ? read : null).toBe(month);
});
