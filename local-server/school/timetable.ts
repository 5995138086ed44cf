/*
 * Reads the weekly lesson slots of a school and checks whether a slot or a change of teacher fits
 * among them. A slot names no teacher itself: it points to a class-subject line, and subject and
 * teacher are looked up through that. Both checks gather the overlapping slots of the same school
 * year first and then share one test for the teacher. Nothing is written here; a conflict ends in
 * a refusal with 422.
 */
import { type Call, refuse } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';
import { OFFICE } from './accounts.ts';
import { enrollmentsOf, type SchoolClass } from './pupil-classes.ts';
import { childrenOf } from './pupils.ts';

/** Of a week, which begins on Monday here. */
const DAY_NAMES: Readonly<Record<string, string>> = {
  monday: 'lundi',
  tuesday: 'mardi',
  wednesday: 'mercredi',
  thursday: 'jeudi',
  friday: 'vendredi',
  saturday: 'samedi',
  sunday: 'dimanche',
};

/**
 * The order matters: `lessonsOf` uses the place in this list as the weekday, with Monday at 0.
 */
export const DAYS = Object.keys(DAY_NAMES);

export interface Slot {
  vadovo_class_id: number;
  class_subject_id: number;
  day_of_week: string;
  /**
   * Start and end are compared as text, which follows the clock only if hours are padded: "08:00"
   * comes before "10:00", but "8:00" would come after it.
   */
  starts_at: string;
  ends_at: string;
  room: string | null;
}

export interface Line {
  vadovo_class_id: number;
  subject_id: number;
  teacher_user_id: number | null;
}

/** All classes for the office, else those in which the caller teaches, learns or has a child. */
export function classesOf(call: Call): Row<SchoolClass>[] {
  const { school, user } = call;
  const classes = school.list<SchoolClass>('vadovo-classes');
  if (OFFICE.includes(user.role)) return classes;
  const own =
    user.role === 'teacher'
      ? school.list<Line>('class-subjects', { teacher_user_id: user.id })
      : childrenOf(call).flatMap((user_id) => enrollmentsOf(school, user_id, 'active').slice(0, 1));
  // A teacher with two subjects in one class yields its id twice; the set and the filter below
  // give the class once, in the order of the list.
  const ids = new Set(own.map((row) => row.vadovo_class_id));
  return classes.filter((schoolClass) => ids.has(schoolClass.id));
}

export function slotView(slot: Row<Slot>, school: School) {
  const line = school.get<Line>('class-subjects', slot.class_subject_id);
  const subject = school.get<{ name: string; code: string | null }>('subjects', line?.subject_id);
  const teacher = school.get<{ name: string }>('users', line?.teacher_user_id);
  return {
    ...slot,
    subject_name: subject?.name ?? '',
    subject_code: subject?.code ?? null,
    teacher_name: teacher?.name ?? null,
  };
}

/** A class's lessons by the hour, of one day or of the week. */
export function lessonsOf(school: School, vadovo_class_id: number, date?: Date) {
  // `getDay` counts from Sunday as 0, so Monday 1 becomes (1 + 6) % 7 = 0 and Sunday becomes 6.
  // Without a date this stays undefined and adds no condition below.
  const day_of_week = date && DAYS[(date.getDay() + 6) % 7];
  return school
    .list<Slot>('class-timetables', { vadovo_class_id, ...(day_of_week && { day_of_week }) })
    .sort((a, b) => a.starts_at.localeCompare(b.starts_at))
    .map((slot) => slotView(slot, school));
}

/** The lessons of the same school year that overlap this one. */
function overlapping(slot: Slot, school: School, id?: number): Row<Slot>[] {
  const yearOf = (classId: number) =>
    school.get<SchoolClass>('vadovo-classes', classId)?.vadovo_year_id;
  const year = yearOf(slot.vadovo_class_id);
  // Both comparisons are strict, so 08:00–09:00 and 09:00–10:00 do not overlap. A slot being
  // changed passes its `id`, or it would collide with its own stored row.
  return school
    .list<Slot>('class-timetables', { day_of_week: slot.day_of_week })
    .filter(
      (other) =>
        other.id !== id &&
        other.ends_at > slot.starts_at &&
        slot.ends_at > other.starts_at &&
        yearOf(other.vadovo_class_id) === year,
    );
}

function checkTeacher(teacher: unknown, others: readonly Row<Slot>[], school: School): void {
  const taken = others.find(
    ({ class_subject_id }) =>
      school.get<Line>('class-subjects', class_subject_id)?.teacher_user_id === teacher,
  );
  // Lines without a teacher match one another on null, so `teacher` is tested too: lessons nobody
  // gives yet may share an hour.
  if (!teacher || !taken) return;
  const { name, code } = school.get<SchoolClass>('vadovo-classes', taken.vadovo_class_id) ?? {};
  const where = [name, code].filter(Boolean).join(' ');
  refuse(
    422,
    `L'enseignant a déjà cours à cette heure : ${where}, ${DAY_NAMES[taken.day_of_week]} à ${taken.starts_at}.`,
  );
}

/** A subject that gets another teacher keeps its lessons: they must be free for all of them. */
export function checkLessonsOf(class_subject_id: number, teacher: unknown, school: School): void {
  for (const slot of school.list<Slot>('class-timetables', { class_subject_id }))
    checkTeacher(teacher, overlapping(slot, school, slot.id), school);
}

/** A class, and a teacher, can only be in one lesson at a time. */
export function checkSlot(slot: Slot, school: School, id?: number): void {
  const line = school.get<Line>('class-subjects', slot.class_subject_id);
  // A line that does not exist is refused here as well, since undefined equals no class id.
  if (line?.vadovo_class_id !== slot.vadovo_class_id)
    refuse(422, "Cette matière n'est pas enseignée dans la classe.");
  if (!DAYS.includes(slot.day_of_week)) refuse(422, "Ce jour n'existe pas.");
  if (slot.ends_at <= slot.starts_at) refuse(422, 'La fin du créneau doit suivre son début.');
  const others = overlapping(slot, school, id);
  if (others.some(({ vadovo_class_id }) => vadovo_class_id === slot.vadovo_class_id))
    refuse(422, 'La classe a déjà cours à cette heure.');
  checkTeacher(line.teacher_user_id, others, school);
}
