/*
 * Checks that time is split into whole units, rounded down, and never negative.
 */
import { timeLeft } from './countdown';

// The first case is 26 h 3 min 4.5 s, hence 1, 2, 3, 4.
it.each([
  [(((24 + 2) * 60 + 3) * 60 + 4.5) * 1000, [1, 2, 3, 4]],
  [999, [0, 0, 0, 0]],
  [0, [0, 0, 0, 0]],
  [-90_061_000, [0, 0, 0, 0]],
])('%i ms before the moment leave %j', (milliseconds, left) => {
  // Compares by position, so timeLeft must keep its keys in the order days to seconds.
  expect(Object.values(timeLeft(milliseconds))).toEqual(left);
});
