/*
 * Expects `currentEnrollments` to give one enrolment per pupil, keyed by user id.
 */
import { currentEnrollments, Enrollment } from './enrollment.model';

describe('current enrolments', () => {
  const enrolled = (id: number, user_id: number, vadovo_year_id: number, status = 'active') =>
    ({ id, user_id, vadovo_year_id, status, vadovo_class_id: 1 }) satisfies Enrollment;

  it('keeps the running enrolment of the latest year for each pupil', () => {
    const current = currentEnrollments([
      enrolled(1, 10, 2),
      enrolled(2, 10, 3),
      enrolled(3, 10, 3),
      enrolled(4, 10, 4, 'withdrawn'),
      enrolled(5, 11, 4, 'Active'),
      enrolled(6, 12, 1),
    ]);
    // Enrolments 2 and 3 share year 3 and the first stays. Pupil 11 is absent because 'Active'
    // isn't 'active'.
    expect([...current].map(([pupil, { id }]) => [pupil, id])).toEqual([
      [10, 2],
      [12, 6],
    ]);
  });
});
