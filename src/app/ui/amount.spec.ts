/*
 * Holds reading and writing of amounts to each other: what a person may type, what is refused with
 * NaN, and what must survive the round trip.
 */
import { readAmount, writeAmount } from './amount';

describe('typed amounts', () => {
  it.each([
    ['', null],
    ['  ', null],
    ['0', 0],
    ['900000', 900_000],
    ['900 000', 900_000],
    ['1\u202f250\u00a0000', 1_250_000],
    ['120.000', 120_000],
    ['120,000', 120_000],
    ['1.200.000', 1_200_000],
    ['12,75', 12.75],
    ['12.5', 12.5],
    ['1.200,50', 1200.5],
    ['120.', 120],
    ['-5 000', -5000],
  ])('reads "%s" as %s', (text, francs) => expect(readAmount(text)).toBe(francs));

  // In "12 50" a blank needs three digits after it, and only a point or comma may begin a
  // fraction.
  it.each(['abc', '12 50', '1.20.000', '0.500', '5 000 GNF', '1e6', '--5', ',5'])(
    'takes "%s" for no amount',
    (text) => expect(readAmount(text)).toBeNaN(),
  );

  it.each([0, -5000, 12.75, 1_250_000])('reads back what it wrote for %d', (francs) =>
    expect(readAmount(writeAmount(francs))).toBe(francs),
  );
});
