import type { Row, School } from '../server/store.ts';
import type { User } from './accounts.ts';
import { daysOfPeriod, type Period } from './periods.ts';
import { type Enrollment, hasLeft } from './pupil-classes.ts';
import {
  type ClassSubject,
  effectiveRubric,
  type Mark,
  type Rubric,
  WITHOUT_RUBRIC,
} from './rubrics.ts';

/** A subject of a class as a report card shows it. */
export interface CardSubject {
  id: number;
  name: string;
  code: string | null;
  coefficient: number | string;
  teacher_name: string | null;
  rubric: Pick<Rubric, 'name' | 'fallback_policy' | 'components'>;
}

export interface CardPupil {
  id: number;
  user_id: number;
  name: string;
}

interface ClassThen {
  subjects: CardSubject[];
  pupils: CardPupil[];
}

/** Tells whether a pupil's enrolment, or a class's subject, has marks in the term. */
interface Marked {
  pupil: (id: number) => boolean;
  subject: (id: number) => boolean;
}

function classNow(school: School, vadovo_class_id: number, marked: Marked): ClassThen {
  const subjects = school.list<ClassSubject>('class-subjects', { vadovo_class_id }).map((line) => {
    const subject = school.get<{ name: string; code: string | null }>('subjects', line.subject_id);
    return {
      id: line.id,
      name: subject?.name ?? '',
      code: subject?.code ?? null,
      coefficient: line.coefficient,
      teacher_name: school.get<User>('users', line.teacher_user_id)?.name ?? null,
      rubric: effectiveRubric(school, line) ?? WITHOUT_RUBRIC,
    };
  });
  const pupils = school
    .list<Enrollment>('enrollments', { vadovo_class_id })
    .filter((line) => !hasLeft(line) || marked.pupil(line.id))
    .map(({ id, user_id }) => ({
      id,
      user_id,
      name: school.get<User>('users', user_id)?.name ?? '',
    }));
  return { subjects, pupils };
}

/**
 * A class as the cards of a term show it. A finished term keeps the one that it ended with, and whoever
 * and whatever has got marks in it since.
 */
export function classInTerm(
  school: School,
  vadovo_class_id: number,
  period: Row<Period>,
  marked: Marked,
): ClassThen {
  const now = classNow(school, vadovo_class_id, marked);
  const place = { assessment_period_id: period.id, vadovo_class_id };
  const then =
    daysOfPeriod(school, period).isFinished && school.find<ClassThen>('finished-classes', place);
  if (!then) return now;
  const late = <T extends { id: number }>(kept: T[], all: T[], isMarked: (id: number) => boolean) =>
    all.filter(({ id }) => isMarked(id) && !kept.some((one) => one.id === id));
  // A name that was corrected is right everywhere.
  const nameNow = new Map(now.pupils.map(({ id, name }) => [id, name]));
  return {
    subjects: [...then.subjects, ...late(then.subjects, now.subjects, marked.subject)],
    pupils: [...then.pupils, ...late(then.pupils, now.pupils, marked.pupil)].map((pupil) => ({
      ...pupil,
      name: nameNow.get(pupil.id) ?? pupil.name,
    })),
  };
}

/**
 * Comes before every change of who learns and teaches what, and how it counts: cards that were handed out
 * stay what they are.
 */
export function keepFinishedTerms(school: School): void {
  const kept = new Set(
    school
      .list<{ assessment_period_id: number }>('finished-terms')
      .map(({ assessment_period_id }) => assessment_period_id),
  );
  for (const period of school.list<Period>('assessment-periods')) {
    const assessment_period_id = period.id;
    const { isFinished } = daysOfPeriod(school, period);
    if (isFinished === kept.has(assessment_period_id)) continue;
    if (!isFinished) {
      // The next term was taken back: this one runs again.
      for (const resource of ['finished-terms', 'finished-classes'])
        school.removeAll(resource, { assessment_period_id });
      continue;
    }
    school.create('finished-terms', { assessment_period_id });
    const marks = school.list<Mark>('marks', { assessment_period_id });
    for (const [classId, own] of Map.groupBy(marks, (mark) => mark.vadovo_class_id))
      keepClass(school, period, classId, own);
  }
}

function keepClass(
  school: School,
  { id: assessment_period_id }: Row<Period>,
  vadovo_class_id: number,
  marks: readonly Mark[] = [],
): void {
  const pupils = new Set(marks.map(({ enrollment_id }) => enrollment_id));
  const marked = { pupil: (id: number) => pupils.has(id), subject: () => true };
  const now = classNow(school, vadovo_class_id, marked);
  school.create('finished-classes', { assessment_period_id, vadovo_class_id, ...now });
}

/** Comes before marks: a class that has none in a finished term gets its cards only now. */
export function beginLateCards(school: School, period: Row<Period>, vadovo_class_id: number): void {
  const term = { assessment_period_id: period.id };
  if (!school.find('finished-terms', term)) return;
  if (!school.find('finished-classes', { ...term, vadovo_class_id }))
    keepClass(school, period, vadovo_class_id);
}

/** Only when a leader asks for it does a corrected coefficient change the cards of a finished term. */
export function takeOverCoefficients(school: School, where: Partial<Record<string, number>>): void {
  for (const { id, subjects } of school.list<ClassThen>('finished-classes', where))
    school.change('finished-classes', id, {
      subjects: subjects.map((subject) => ({
        ...subject,
        coefficient:
          school.get<ClassSubject>('class-subjects', subject.id)?.coefficient ??
          subject.coefficient,
      })),
    });
}
