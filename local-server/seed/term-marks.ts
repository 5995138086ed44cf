/*
 * Writes marks for both kinds of school. In the main school seedTerms decides which class subjects
 * and periods are filled and hands seedMarks a rule for the gaps; seedMarks then walks lines,
 * components and pupils. seedRevisions needs no rubric and writes its marks directly by kind.
 * Marks are computed from ids and places, so they depend on the order in which classes, subjects,
 * periods and pupils were created.
 */
import { beginLateCards } from '../school/finished-terms.ts';
import type { Period } from '../school/periods.ts';
import type { Enrollment } from '../school/pupil-classes.ts';
import { type Component, effectiveRubric } from '../school/rubrics.ts';
import type { ClassSubject } from '../sections/term-marks.ts';
import type { Row, School } from '../server/store.ts';
import { pick } from './people.ts';

const COMMENTS = ['Bon travail', 'Doit participer davantage', 'En progrès', 'Peut mieux faire'];

/** A mark for each pupil and typed component; `isMissing` leaves gaps. */
function seedMarks(
  school: School,
  period: number,
  lines: Row<ClassSubject>[],
  isMissing: (line: Row<ClassSubject>, pupil: number, component: Component) => boolean,
): void {
  const term = school.get<Period>('assessment-periods', period);
  for (const line of lines) {
    const { vadovo_class_id } = line;
    // Comes before the marks of the line are written, and once per subject, so a class passes
    // through it several times for the same term.
    if (term) beginLateCards(school, term, vadovo_class_id);
    // Marks for attendance are not typed in, so those components are left out. A line without a
    // rubric gets no marks.
    const typed = effectiveRubric(school, line)?.components.filter((c) => c.type !== 'attendance');
    const pupils = school.list<Enrollment>('enrollments', { vadovo_class_id });
    for (const component of typed ?? [])
      pupils.forEach((pupil, n) => {
        if (isMissing(line, n, component)) return;
        const chance = pupil.id * 7 + line.subject_id * 5 + component.id * 3 + period * 2;
        // Between 7 and 18.5 in quarters. The middle part depends on the enrolment alone, so a
        // strong pupil is strong in every subject. Enrolment 3 with chance 36 gives 7 + 1 + 17 / 4
        // = 12.25.
        const value = 7 + ((pupil.id * 11) % 8) + (chance % 19) / 4;
        // When chance is a multiple of five the value is stored as text with two decimals, so
        // readers must accept numbers and strings. A multiple of seven brings a comment.
        school.create('marks', {
          enrollment_id: pupil.id,
          vadovo_class_id,
          class_subject_id: line.id,
          assessment_period_id: period,
          grading_component_id: component.id,
          component_type: component.type,
          value: chance % 5 ? value : value.toFixed(2),
          comment: chance % 7 ? null : pick(COMMENTS, chance),
        });
      });
  }
}

/** First term complete, second running with a few gaps, third empty; and the end of last year. */
export function seedTerms(school: School): void {
  // Taken by position: the last period of the former year, then the first two of this one.
  const [last, first, second] = school.list<Period>('assessment-periods');
  // The first, third and fourth class; the second is skipped on purpose by the empty place.
  const [{ id: best }, , unmarked, strict] = school.list('vadovo-classes');
  const former = school.find('vadovo-classes', { vadovo_year_id: last.vadovo_year_id });
  const subjects = school.list<{ name: string }>('subjects').slice(0, 5);
  // Read before the lines of the former class are created below. Read later, the list would
  // include them, and the former class would get marks for this year's terms.
  const lines = school.list<ClassSubject>('class-subjects');
  const formerLines = subjects.map((subject, n) =>
    school.create<ClassSubject>('class-subjects', {
      vadovo_class_id: former?.id,
      subject_id: subject.id,
      coefficient: n < 2 ? 4 : 2,
      weekly_hours: null,
      teacher_user_id: null,
    }),
  );
  const complete = () => false;
  seedMarks(school, last.id, formerLines, complete);
  seedMarks(school, first.id, lines, complete);

  // Only the first five subjects are known here; any other gives undefined, which equals none of
  // the names tested below.
  const subjectOf = ({ subject_id }: ClassSubject) =>
    subjects.find(({ id }) => id === subject_id)?.name;
  // Three gaps: one pupil of the first class lacks the mathematics exam, the third class has no
  // chemistry homework, and the fourth no physics exam. All other marks are written.
  seedMarks(school, second.id, lines, (line, pupil, { type }) => {
    const subject = subjectOf(line);
    if (line.vadovo_class_id === best)
      return subject === 'Mathématiques' && type === 'exam' && pupil === 5;
    if (line.vadovo_class_id === unmarked.id) return subject === 'Chimie' && type === 'homework';
    return line.vadovo_class_id === strict.id && subject === 'Physique' && type === 'exam';
  });
  // One of the late teachers can only be written to.
  const physics = lines.find(
    (line) => line.vadovo_class_id === strict.id && subjectOf(line) === 'Physique',
  );
  // This is the teacher whose exam marks are missing in the fourth class. The same teacher may
  // have other classes, and the phone is gone there too.
  if (physics?.teacher_user_id) school.change('users', physics.teacher_user_id, { phone: null });
}

/** Marks of each usual kind, for everybody but the last pupil. */
export function seedRevisions(school: School): void {
  const periods = school.list<Period>('assessment-periods').slice(0, 2);
  const [group] = school.list('vadovo-classes');
  const subject = school.create('subjects', {
    name: 'Mathématiques',
    code: 'MATH',
    type: 'Sciences',
    description: null,
    is_active: true,
  });
  const line = school.create('class-subjects', {
    vadovo_class_id: group.id,
    subject_id: subject.id,
    coefficient: 1,
    weekly_hours: 4,
    teacher_user_id: null,
  });
  // Four active pupils leave three with marks; the last has none in either period.
  const pupils = school
    .list('enrollments', { vadovo_class_id: group.id, status: 'active' })
    .slice(0, -1);
  // Two periods, three kinds and three pupils make 18 marks. The length of the kind's name shifts
  // the value: the third pupil's evaluation is 11 + 4 + 10 / 4 = 17.5, the exam 16. With no
  // grading component, the kind alone tells what a mark is for.
  for (const period of periods)
    for (const component_type of ['evaluation', 'exam', 'homework'])
      pupils.forEach((pupil, n) =>
        school.create('marks', {
          enrollment_id: pupil.id,
          vadovo_class_id: group.id,
          class_subject_id: line.id,
          assessment_period_id: period.id,
          grading_component_id: null,
          component_type,
          value: 11 + n * 2 + component_type.length / 4,
          comment: null,
        }),
      );
}
