/*
 * Gathers homework and the pupils' copies for the home pages of pupils, parents and teachers, and
 * completes single records for display. Both home-page functions take their rows from
 * homeworkWhere, pass them through homeworkViews for class, subject and creator, and join the
 * copies by homework id. They only read from the store, and lookups are remembered for one call,
 * so the next call sees later changes.
 */
import type { User } from './accounts.ts';
import type { SchoolClass } from './pupil-classes.ts';
import type { Pupil } from './pupils.ts';
import type { Row, School } from '../server/store.ts';

export interface Homework {
  vadovo_class_id: number;
  class_subject_id: number;
  title: string | null;
  description: string | null;
  assigned_on: string;
  due_on: string | null;
  attachment_url: string | null;
  is_published: boolean;
  creator_user_id: number;
}

/** A pupil's copy: one for each homework. */
export interface Submission {
  homework_id: number;
  user_id: number;
  body_text: string | null;
  attachment_url: string | null;
  status: 'corrected' | 'failed';
  ai_grade: number | string | null;
  ai_feedback: string | null;
  teacher_grade: number | string | null;
  teacher_comment: string | null;
  teacher_reviewed: boolean;
  /** Changes with every hand-in, and with nothing else. */
  submitted_at: string;
}

export const COPIES = 'homework-submissions';

interface Line {
  subject_id: number;
  teacher_user_id: number | null;
}

type Profile = Record<string, unknown>;

/** As other records name a person. */
function personOf(school: School, id: number) {
  const user = school.get<User & { profile?: Profile; student_profile?: Profile }>('users', id);
  if (!user) return null;
  // One profile is used whole: if student_profile exists but has no first_name, the result is null
  // and profile is not asked. With neither, both names are null, while name and email still come
  // from the user.
  const { first_name = null, last_name = null } = user.student_profile ?? user.profile ?? {};
  return { first_name, last_name, name: user.name, email: user.email };
}

/** Completes homework for display; what many share is looked up once. */
export function homeworkViews(school: School, rows: readonly Row<Homework>[]) {
  // Thirty homeworks of one class read that class once. The test is has and not the value, so that
  // a record that was not found is remembered as well and not looked up again for each row.
  const remembered = <T>(read: (id: number) => T) => {
    const known = new Map<number, T>();
    return (id: number): T => {
      if (!known.has(id)) known.set(id, read(id));
      return known.get(id) as T;
    };
  };
  const classOf = remembered((id) => school.get<SchoolClass>('vadovo-classes', id));
  // A homework names a line of the timetable, so its subject takes two steps; either record can be
  // missing.
  const subjectOf = remembered((id) => {
    const line = school.get<Line>('class-subjects', id);
    return school.get<{ name: string }>('subjects', line?.subject_id);
  });
  const creatorOf = remembered((id) => personOf(school, id));
  return rows.map((row) => ({
    ...row,
    vadovo_class: classOf(row.vadovo_class_id),
    class_subject: { subject: subjectOf(row.class_subject_id) },
    creator: creatorOf(row.creator_user_id),
  }));
}

export const submissionView = (school: School, copy: Row<Submission>) => ({
  ...copy,
  student: personOf(school, copy.user_id),
});

/**
 * Compares b with a for descending order. Days are compared as text, so they must be written year
 * first; on the same day, homework 8 comes before homework 5.
 */
const newestFirst = (a: Row<Homework>, b: Row<Homework>) =>
  b.assigned_on.localeCompare(a.assigned_on) || b.id - a.id;

export const homeworkWhere = (school: School, where: Partial<Homework>) =>
  school.list<Homework>('homeworks', where).sort(newestFirst);

/** Rows on a card of a home page. */
const SHOWN = 10;

/** For the home pages of a pupil and the parents: the newest that the class was given, and all that has no copy yet. */
export function homeworkOfPupil(school: School, user_id: number, vadovo_class_id = 0) {
  const copies = new Map(
    school.list<Submission>(COPIES, { user_id }).map((copy) => [copy.homework_id, copy]),
  );
  const rows = homeworkWhere(school, { vadovo_class_id, is_published: true });
  const given = homeworkViews(school, rows).map((row) => ({
    id: row.id,
    title: row.title,
    subject_name: row.class_subject.subject?.name ?? null,
    teacher_name: row.creator?.name ?? null,
    due_on: row.due_on,
    copy: copies.get(row.id),
  }));
  // Both lists start from the full one: of 14 homeworks with copies for the newest 12, newest
  // shows 10 and toHandIn the 2 oldest, which a filter after the cut would lose.
  return { newest: given.slice(0, SHOWN), toHandIn: given.filter(({ copy }) => !copy) };
}

/** What a teacher has set in these lines of the timetable, and the copies that came back. */
export function homeworkOfTeacher(school: School, lineIds: readonly number[]) {
  // Each line's homework arrives sorted, but joined line after line it no longer is, hence the
  // second sort.
  const rows = lineIds
    .flatMap((class_subject_id) => homeworkWhere(school, { class_subject_id }))
    .sort(newestFirst);
  const given = homeworkViews(school, rows).map((row) => {
    const copies = school.list<Submission & { updated_at: string }>(COPIES, {
      homework_id: row.id,
    });
    const waiting = copies.filter((copy) => !copy.teacher_reviewed);
    const title = row.title || row.class_subject.subject?.name || '';
    const { name: class_name = null, code: class_code = null } = row.vadovo_class ?? {};
    return { row, copies, waiting, title, class_name, class_code };
  });
  const copies = given.flatMap((one) => one.copies);
  const waiting = given.flatMap((one) => one.waiting);
  // The figures cover everything, the lists are cut: the 5 newest homeworks and the 10 copies that
  // have waited longest by updated_at. With 8 copies of which 3 wait, 1 - 3/8 gives 62.5, rounded
  // to 63 per cent; without copies it is 0, as the division would yield NaN.
  return {
    stats: {
      submissions_to_review: waiting.length,
      homework_reviewed_percent: copies.length
        ? Math.round((1 - waiting.length / copies.length) * 100)
        : 0,
      submissions_total: copies.length,
      homeworks_published: rows.filter((row) => row.is_published).length,
    },
    recent_homeworks: given.slice(0, 5).map(({ row, class_name, class_code, ...own }) => ({
      id: row.id,
      title: row.title,
      subject_name: row.class_subject.subject?.name ?? null,
      class_name,
      class_code,
      due_on: row.due_on,
      submissions_count: own.copies.length,
      pending_review_count: own.waiting.length,
    })),
    pending_reviews: given
      .flatMap(({ waiting: own, title, class_name, class_code }) =>
        own.map(({ id, user_id, ai_grade, status, updated_at }) => ({
          id,
          since: updated_at,
          student_name: school.get<Pupil>('users', user_id)?.name ?? '',
          homework_title: title,
          class_name,
          class_code,
          ai_grade,
          status: status === 'failed' ? 'Échec correction' : 'À valider',
        })),
      )
      .sort((a, b) => a.since.localeCompare(b.since) || a.id - b.id)
      .slice(0, SHOWN),
  };
}
