/*
 * Checks that a step by month, week or day lands on the right date across a month or year end,
 * leap February included.
 */
import { changeDateByView } from './custom-calendar.component';

it.each([
  ['month', -1, '2025-03-31', '2025-02-28'],
  ['month', 1, '2024-01-31', '2024-02-29'],
  ['week', 1, '2025-12-29', '2026-01-05'],
  ['day', -1, '2025-03-01', '2025-02-28'],
] as const)('a %s later or earlier (%i) than %s is %s', (view, direction, from, to) => {
  const date = changeDateByView(view, new Date(`${from}T12:00`), direction);
  expect(date).toEqual(new Date(`${to}T12:00`));
});
