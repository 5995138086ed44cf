import { isDay, refuse } from '../server/section.ts';
import type { School } from '../server/store.ts';
import { utcDay } from './dates.ts';
import type { SchoolClass } from './pupil-classes.ts';

export const STATUSES = ['present', 'late', 'absent', 'half_day', 'excused'] as const;

export interface AttendanceRecord {
  enrollment_id: number;
  student_user_id: number;
  vadovo_class_id: number;
  attendance_date: string;
  status: (typeof STATUSES)[number];
  notes: string | null;
}

/** How often somebody was there; who came late was there, too. */
export function attendanceFigures(records: readonly { status: string }[]) {
  const count = (status: string) => records.filter((record) => record.status === status).length;
  const [present, late, absent, half_day] = STATUSES.map(count);
  const total_records = records.length;
  const attendance_percent = total_records
    ? Math.round(((present + late) / total_records) * 100)
    : 0;
  return { attendance_percent, present, late, absent, half_day, total_records };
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
  school.list<{ user_id: number; status: string }>('enrollments', { vadovo_class_id });

export const ATTENDANCES = ['present', 'late', 'absent', 'excused'] as const;

export interface Attendance {
  teacher_user_id: number;
  attendance_date: string;
  status: (typeof ATTENDANCES)[number];
}
