/*
 * Checks which enrollment counts as a pupil's class for a given year, using one small list for all
 * the cases.
 */
import { enrollmentOf } from './academic.model';

it.each([
  ['the year asked for, not the latest', 2, 1],
  ['one that runs before one that has ended', 3, 3],
  ['one that has ended, if it is the only one', 4, 5],
  ['none of another year', 9, undefined],
  ['none without a year', undefined, undefined],
])('tells the class of a pupil: %s', (_case, yearId, id) => {
  const enrolled = (id: number, vadovo_year_id: number, status = 'active') => ({
    id,
    vadovo_year_id,
    status,
  });
  // Year 3 has an active entry between two withdrawn ones, so picking simply the first or the last
  // would fail.
  const enrollments = [
    enrolled(1, 2),
    enrolled(2, 3, 'withdrawn'),
    enrolled(3, 3),
    enrolled(4, 3, 'withdrawn'),
    enrolled(5, 4, 'completed'),
  ];
  expect(enrollmentOf(enrollments, yearId)?.id).toBe(id);
});
