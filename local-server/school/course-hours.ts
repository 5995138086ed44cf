/*
 * Finds the lessons that a teacher gives or gave and the days on which they count as theirs. When
 * a lesson changes hands, `withFormerTeacher` notes in the line who gave it until yesterday.
 * `lessonsOfTeacher` combines that note with the school years into a period, which `isTaughtOn`
 * tests for a date.
 */
import { type Call, refuse } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';
import { day, daysAfter } from './dates.ts';
import type { SchoolClass } from './pupil-classes.ts';
import type { Year } from './years.ts';

export interface ClassSubject {
  vadovo_class_id: number;
  subject_id: number;
  teacher_user_id: number | null;
  weekly_hours: number | string | null;
  /** Who gave it before, and the last day on which they did. */
  former_teachers?: { teacher_user_id: number; until: string }[];
}

export const weeklyHours = ({ weekly_hours }: ClassSubject) => Number(weekly_hours) || 0;

/** Keeps who gave a lesson until yesterday, when somebody else takes it over. */
export function withFormerTeacher(line: Fields, before?: Row<ClassSubject>): Fields {
  const { teacher_user_id, former_teachers = [] } = before ?? {};
  // The comparison is strict, so `line` must carry the id as a number even when it stays the same,
  // or the teacher is noted as a former one.
  if (!teacher_user_id || teacher_user_id === line['teacher_user_id']) return line;
  return {
    ...line,
    former_teachers: [...former_teachers, { teacher_user_id, until: day(-1) }],
  };
}

/** A lesson with the days for which its hours are this teacher's: its year's, for a replaced one those before. */
export type Lesson = Row<ClassSubject> & {
  taught_from: string | null;
  taught_until: string | null;
};

/** A year lasts until the next one begins, holidays included. */
function daysOfYears(school: School) {
  const years = school
    .list<Year>('vadovo-years')
    .sort((a, b) => a.starts_on.localeCompare(b.starts_on));
  return new Map(
    years.map(({ id, starts_on }, n) => {
      // With years that begin on 2023-09-01 and 2024-09-15, the first ends on 2024-09-14. It has
      // no beginning, and the last year no end, so that no day falls outside.
      const next = years[n + 1]?.starts_on;
      return [id, { from: n ? starts_on : null, until: next ? daysAfter(next, -1) : null }];
    }),
  );
}

export function lessonsOfTeacher(school: School, teacher: number): Lesson[] {
  const years = daysOfYears(school);
  return school.list<ClassSubject>('class-subjects').flatMap((line) => {
    const isOwn = line.teacher_user_id === teacher;
    const former = line.former_teachers?.findLast(
      ({ teacher_user_id }) => teacher_user_id === teacher,
    );
    if (!isOwn && !former) return [];
    const group = school.get<SchoolClass>('vadovo-classes', line.vadovo_class_id);
    const year = years.get(group?.vadovo_year_id ?? 0);
    // Whoever gives the lesson now is bound by the year alone. For a former teacher the earlier
    // end counts: 2024-02-10 rather than 2024-09-14.
    const ends = [year?.until, isOwn ? null : former?.until].filter((date) => date != null);
    const taught_until = ends.sort()[0] ?? null;
    return [{ ...line, taught_from: year?.from ?? null, taught_until }];
  });
}

/**
 * Dates are compared as text: '' comes before them and '9' after, so a missing limit shuts no day
 * out.
 */
export const isTaughtOn = ({ taught_from, taught_until }: Lesson, date: string) =>
  date >= (taught_from ?? '') && date <= (taught_until ?? '9');

export interface CourseLog {
  class_subject_id: number;
  teacher_user_id: number;
  session_date: string;
  hours: number;
  notes: string | null;
  status: 'pending' | 'validated' | 'rejected';
}

export function lineView(school: School, line: Row<ClassSubject> | undefined) {
  return {
    ...line,
    vadovo_class: school.get('vadovo-classes', line?.vadovo_class_id),
    subject: school.get('subjects', line?.subject_id),
  };
}

export function pendingLog(call: Call): Row<CourseLog> {
  const log = call.school.get<CourseLog>('teacher-course-logs', call.id) ?? refuse(404);
  if (log.status !== 'pending') refuse(422, 'Ce cours est déjà jugé.');
  return log;
}
