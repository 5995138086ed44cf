/*
 * Pins the two ring shares: the reviewed percentage stays uncapped, as 120 shows, while the rest
 * stops at 0, and no submissions give 0 and 100; greetings change at hours 12 and 18.
 */
import { greetingLabel, reviewShares, TeacherStats } from './teacher-dashboard.model';

const stats = (submissions_total: number | undefined, homework_reviewed_percent: number) =>
  ({ submissions_total, homework_reviewed_percent }) as TeacherStats;

it.each([
  [stats(8, 75), [75, 25]],
  [stats(8, 120), [120, 0]],
  [stats(0, 75), [0, 100]],
  [stats(undefined, 75), [0, 100]],
])('shares the ring of %o', (given, shares) => {
  expect(reviewShares(given)).toEqual(shares);
});

it('greets by the hour', () => {
  const greetings = [11, 12, 17, 18].map((hour) => greetingLabel(hour).split('greeting')[1]);
  expect(greetings).toEqual(['Morning', 'Afternoon', 'Afternoon', 'Evening']);
});
