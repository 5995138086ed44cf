/*
 * Finds teaching staff among the `users` records. One path starts from a line holding a
 * `teacher_user_id` and gives a small view of the person, or null; the other starts from an id and
 * refuses with 422 unless the account has the teacher role.
 */
import { refuse } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';
import type { User } from './accounts.ts';

interface TeacherAccount {
  name: string;
  email: string;
  profile?: { first_name: string; last_name: string };
}

/** Who gives a subject in a class, as other records name a person. */
export function teacherOf(line: object, school: School) {
  // The role is not looked at here: whichever account the line points to is named, with undefined
  // first and last names when it has no profile.
  const teacher = school.get<TeacherAccount>('users', (line as Fields)['teacher_user_id']);
  if (!teacher) return null;
  const { id, name, email, profile } = teacher;
  return { id, name, email, first_name: profile?.first_name, last_name: profile?.last_name };
}

export interface HrProfile {
  first_name: string;
  last_name: string;
  contract_type: 'fixed' | 'hourly' | 'hybrid';
  base_salary_cents: number | null;
  hourly_rate_cents: number | null;
  phone?: string | null;
  hire_date?: string | null;
  is_active: boolean;
}

export type Teacher = Row<User & { profile?: HrProfile | null }>;

/** As payrolls name them. */
export const nameOfTeacher = ({ name, profile }: Pick<Teacher, 'name' | 'profile'>): string =>
  [profile?.first_name, profile?.last_name].filter(Boolean).join(' ') || name;

export const teachersOf = (school: School) => school.list<Teacher>('users', { role: 'teacher' });

export function teacherById(school: School, id: unknown): Teacher {
  const teacher = school.get<Teacher>('users', id);
  // An unknown id and an account of another role end in the same refusal.
  return teacher?.role === 'teacher' ? teacher : refuse(422, "Cet enseignant n'existe pas.");
}
