import { enrollmentOf } from '../../src/app/school-data/academic.model.ts';
import type { Row, School } from '../server/store.ts';
import { runningYear, yearsOf } from './years.ts';

export interface Enrollment {
  user_id: number;
  vadovo_class_id: number;
  vadovo_year_id: number;
  status: string;
  enrolled_on: string | null;
  /** The day on which somebody came back who had left during the year. */
  back_on?: string;
  created_at: string;
}

export interface SchoolClass {
  name: string;
  code: string | null;
  vadovo_year_id: number;
}

/** Parallel classes share a name. */
export const classLabel = (group: Pick<SchoolClass, 'name' | 'code'> | undefined): string =>
  group?.code ? `${group.name} (${group.code})` : (group?.name ?? '');

export const hasLeft = ({ status }: Pick<Enrollment, 'status'>) => status === 'withdrawn';

/** Who is in the class, or was to the end of its year. */
export const classSize = (school: School, vadovo_class_id: number): number =>
  school.list<Enrollment>('enrollments', { vadovo_class_id }).filter((line) => !hasLeft(line))
    .length;

/** The year's class that a pupil has not left. */
export const stayIn = (school: School, user_id: number, vadovo_year_id: unknown) =>
  school
    .list<Enrollment>('enrollments', { user_id, vadovo_year_id })
    .find((line) => !hasLeft(line));

/** The running year's enrolment first; whoever has none is where they were last, or will be. */
function presentFirst(school: School) {
  const running = runningYear(school)?.id;
  const places = new Map(yearsOf(school).map(({ id }, place) => [id, place]));
  const place = ({ vadovo_year_id }: Enrollment) => places.get(vadovo_year_id) ?? -1;
  return (enrollments: readonly Row<Enrollment>[]) => {
    const present = enrollmentOf(enrollments, running);
    const others = enrollments
      .filter((line) => line !== present)
      .sort((a, b) => place(b) - place(a) || b.id - a.id);
    return present ? [present, ...others] : others;
  };
}

/** A pupil's enrolments, the present one first. `status` leaves out those of another state. */
export function enrollmentsOf(school: School, user_id: number, status?: string) {
  const own = school.list<Enrollment>('enrollments', { user_id, ...(status && { status }) });
  return presentFirst(school)(own);
}

/** Tells the class of one pupil or, for lists, of each: in a year if one is given, else the present one. */
export function classFinder(school: School, pupilId?: number) {
  const sorted = presentFirst(school);
  const classes = new Map(school.list<SchoolClass>('vadovo-classes').map((row) => [row.id, row]));
  const enrollments = Map.groupBy(
    school.list<Enrollment>('enrollments', pupilId ? { user_id: pupilId } : {}),
    ({ user_id }) => user_id,
  );
  return (user_id: number, yearId?: number | null): Row<SchoolClass> | undefined => {
    const own = enrollments.get(user_id) ?? [];
    const line = yearId ? enrollmentOf(own, yearId) : sorted(own)[0];
    return line && classes.get(line.vadovo_class_id);
  };
}
