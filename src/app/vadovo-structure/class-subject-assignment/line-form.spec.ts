/*
 * Runs each typed value through both readers: without a positive number the coefficient becomes 1,
 * while hours keep 0 and -2.
 */
import { coefficientOf, optionalNumber } from './line-form';

it.each([
  ['', 1, null],
  [null, 1, null],
  ['abc', 1, null],
  [Infinity, 1, null],
  [0, 1, 0],
  [-2, 1, -2],
  [0.5, 0.5, 0.5],
  ['2.50', 2.5, 2.5],
])('reads %j as coefficient %j and hours %j', (typed, coefficient, hours) => {
  expect(coefficientOf(typed)).toBe(coefficient);
  expect(optionalNumber(typed)).toBe(hours);
});
