import { isDay, refuse } from '../server/section.ts';
import type { School } from '../server/store.ts';
import { utcDay } from './dates.ts';
import type { Enrollment, SchoolClass } from './pupil-classes.ts';

export const STATUSES = ['present', 'late', 'absent', 'half_day', 'excused'] as const;

export interface AttendanceRecord {
  enrollment_id: number;
  student_user_id: number;
  vadovo_class_id: number;
  attendance_date: string;
  status: (typeof STATUSES)[number];
  notes: string | null;
}

/** How often somebody was there; who came late was there, too, and half a day is half. */
export function attendanceFigures(records: readonly { status: string }[]) {
  const count = (status: string) => records.filter((record) => record.status === status).length;
  const [present, late, absent, half_day] = STATUSES.map(count);
  const total_records = records.length;
  const attendance_percent = total_records
    ? Math.round(((present + late + half_day / 2) / total_records) * 100)
    : 0;
  return { attendance_percent, present, late, absent, half_day, total_records };
}

/**
 * Who stands on the roll of a day: those who had come by then. Where nobody had, the school is entering
 * days from before it used the application, and all stand on it.
 */
export function onRollOf<Person>(
  date: string,
  people: readonly Person[],
  since: (person: Person) => string | null | undefined,
): readonly Person[] {
  const there = people.filter((person) => (since(person) ?? '').slice(0, 10) <= date);
  return there.length ? there : people;
}

/** The day of a roll that is being saved: nobody knows today who will come tomorrow. */
export function rollDay(value: unknown): string {
  const date = String(value);
  if (!isDay(date)) refuse(422, 'Le jour manque.');
  if (date > utcDay()) refuse(422, 'Ce jour est encore à venir.');
  return date;
}

export function checkYear(school: School, classId: number, date: string): void {
  const yearId = school.get<SchoolClass>('vadovo-classes', classId)?.vadovo_year_id;
  const year = school.get<{ starts_on: string; ends_on: string }>('vadovo-years', yearId);
  if (year && (date < year.starts_on || date > year.ends_on))
    refuse(422, "Ce jour n'est pas dans l'année scolaire de la classe.");
}

export const enrolled = (school: School, vadovo_class_id: number) =>
  school.list<Enrollment>('enrollments', { vadovo_class_id });

export const ATTENDANCES = ['present', 'late', 'absent', 'excused'] as const;

export interface Attendance {
  teacher_user_id: number;
  attendance_date: string;
  status: (typeof ATTENDANCES)[number];
}
