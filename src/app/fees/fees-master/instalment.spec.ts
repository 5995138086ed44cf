/*
 * Pins down how an instalment gets its position from the typed order, its own place or the rows.
 */
import { installmentPosition } from './instalment';

const ROWS = [
  { id: 7, position: 2 },
  { id: 8, position: 5 },
];

// Id 99 is in no row, so with nothing typed it goes after the highest position: 5 + 1 = 6.
it.each([
  { typed: 3, edited: null, position: 3 },
  { typed: 2.7, edited: null, position: 2 },
  { typed: 0, edited: 7, position: 1 },
  { typed: -3, edited: null, position: 1 },
  { typed: null, edited: null, position: 6 },
  { typed: null, edited: 7, position: 2 },
  { typed: null, edited: 99, position: 6 },
])('an order of $typed, editing $edited, becomes $position', ({ typed, edited, position }) => {
  expect(installmentPosition(typed, ROWS, edited)).toBe(position);
});

it('the first instalment is number 1', () => {
  expect(installmentPosition(null, [], null)).toBe(1);
});
