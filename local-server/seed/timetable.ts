/*
 * Fills the weekly timetable of up to three classes from their own subject lines, leaving out a
 * class with fewer than eight.
 */
import type { SchoolClass } from '../school/pupil-classes.ts';
import { DAYS, type Line } from '../school/timetable.ts';
import type { School } from '../server/store.ts';

const HOURS = [
  ['08:00', '10:00'],
  ['10:15', '12:15'],
  ['13:00', '15:00'],
];

/** Full weeks for the first classes; no teacher is needed in two of them at once. */
export function seedTimetable(school: School): void {
  const classes = school.list<SchoolClass>('vadovo-classes').slice(0, 3);
  classes.forEach((schoolClass, c) => {
    const lines = school.list<Line>('class-subjects', { vadovo_class_id: schoolClass.id });
    if (lines.length < 8) return;
    DAYS.slice(0, 6).forEach((day_of_week, d) =>
      HOURS.slice(0, d === 5 ? 1 : 3).forEach(([starts_at, ends_at], h) => {
        // The class number shifts the choice, so in one slot the classes stand at different
        // positions: Tuesday-like `d` = 1 with `h` = 2 gives 5, 6 and 7.
        const line = lines[(d * 3 + h + c) % 8];
        school.create('class-timetables', {
          vadovo_class_id: schoolClass.id,
          class_subject_id: line.id,
          day_of_week,
          starts_at,
          ends_at,
          room: h === 2 ? null : `Salle ${c + 1}`,
        });
      }),
    );
  });
}
