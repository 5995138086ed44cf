/*
 * Writes attendance rows for the classes of the running year, from sixty days ago up to today. The
 * children of one parent get the whole span, everybody else the last thirty days. Statuses are
 * computed from the pupil's place and the day, so they form a fixed pattern, and enrolments and
 * parent links must be there first.
 */
import { enrolled, STATUSES } from '../school/attendance.ts';
import { utcDay } from '../school/dates.ts';
import { runningYear } from '../school/years.ts';
import type { School } from '../server/store.ts';

/** A month of school days, and for one family the weeks before; today's roll is taken in part. */
export function seedAttendance(school: School): void {
  const vadovo_year_id = runningYear(school)?.id;
  const parent_user_id = school.find('parent-links', {})?.['parent_user_id'];
  const family = school
    .list<{ student_user_id: number }>('parent-links', { parent_user_id })
    .map((link) => link.student_user_id);
  for (const { id: vadovo_class_id } of school.list('vadovo-classes', { vadovo_year_id })) {
    const pupils = enrolled(school, vadovo_class_id).map((enrollment) => ({
      vadovo_class_id,
      enrollment_id: enrollment.id,
      student_user_id: enrollment.user_id,
    }));
    const known = pupils.filter((pupil) => family.includes(pupil.student_user_id));
    for (let ago = 60; ago >= 0; ago--) {
      const attendance_date = utcDay(-ago);
      // A date without a time is read as UTC, so the weekday must be taken in UTC too; local time
      // could shift it by a day.
      const weekday = new Date(attendance_date).getUTCDay();
      // Today is kept even on a weekend, so that there is a roll for it whenever the seed runs.
      if (ago && (weekday === 0 || weekday === 6)) continue;
      // Up to day 31 back only the chosen family, then the whole class, and today the first half:
      // slice cuts a fraction, so of nine pupils four are recorded.
      const recorded = ago > 30 ? known : pupils.slice(0, ago ? undefined : pupils.length / 2);
      recorded.forEach((pupil, n) => {
        // Runs from 0 to 18. Below 14 the index into STATUSES is negative and finds nothing, which
        // means present; 14 and up pick a status, or present again past the end of the list. Pupil
        // 1 two days ago gives 17 and so entry 3.
        const chance = (n * 7 + ago * 5) % 19;
        const status = !ago && n === 2 ? 'excused' : (STATUSES[chance - 14] ?? 'present');
        const notes = status === 'excused' ? 'Certificat médical' : null;
        school.create('student-attendances', { ...pupil, attendance_date, status, notes });
      });
    }
  }
}
