/*
 * Computes report cards, yearly results and an audit of missing marks from the stored marks,
 * attendance and rubrics. `gradeBook` collects a class's data for one period, `cardLine` works out
 * one subject for one pupil, and `classCards` joins the lines into averages and ranks. A rank
 * needs the whole class, so even a single pupil's card is picked out of a full `classCards` run.
 * The yearly results build on the same cards, while the audit goes back to the grade book and
 * counts marks instead of averaging them.
 */
import { enrollmentOf } from '../../src/app/school-data/academic.model.ts';
import type { Row, School } from '../server/store.ts';
import type { User } from './accounts.ts';
import { daysOfPeriod, type Period, periodsOf, periodView, runningPeriod } from './periods.ts';
import { type CardSubject, classInTerm } from './finished-terms.ts';
import { classLabel, type Enrollment, hasLeft, type SchoolClass } from './pupil-classes.ts';
import {
  type ClassSubject,
  type Component,
  knownComponents,
  type Mark,
  marksByComponent,
} from './rubrics.ts';
import { runningYear, yearsOf } from './years.ts';

/** Turns marks into report cards, at each read: nothing of them is stored. Marks are out of 20. */

const hundredths = (value: number) => Math.round(Number((value * 100).toFixed(6))) / 100;
/**
 * An empty list gives 0, so whoever divides by a sum has to rule that out first.
 */
const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);
/**
 * Attendance is worked out from the daily records; marks for the other components are entered by
 * hand.
 */
const isTyped = ({ type }: Component) => type !== 'attendance';

/** A class in one period: its pupils, its subjects with their rubrics, and every mark. */
function gradeBook(school: School, vadovo_class_id: number, period: Row<Period>) {
  const all = school.list<Mark>('marks', { vadovo_class_id, assessment_period_id: period.id });
  // The key is the enrolment and the class subject with a space between; `marksOf` below has to
  // build it the same way.
  const marks = Map.groupBy(all, (mark) => `${mark.enrollment_id} ${mark.class_subject_id}`);
  // Who and what has marks in this period is passed on to `classInTerm`, which puts together the
  // pupils and subjects of the book.
  const pupilIds = new Set(all.map(({ enrollment_id }) => enrollment_id));
  const subjectIds = new Set(all.map(({ class_subject_id }) => class_subject_id));
  const presence = new Map<number, { present: number; days: number }>();
  const records = school.list<{ enrollment_id: number; attendance_date: string; status: string }>(
    'student-attendances',
    { vadovo_class_id },
  );
  // The records cover the class's whole time, so those outside the days of this period are skipped
  // below.
  const own = daysOfPeriod(school, period);
  for (const { enrollment_id, attendance_date, status } of records) {
    if (!own.includes(attendance_date)) continue;
    const { present, days } = presence.get(enrollment_id) ?? { present: 0, days: 0 };
    // Any other status adds nothing to `present`, yet its day still counts: present, late, half a
    // day and one absence make 2.5 of 4 days.
    const part = { present: 1, late: 1, half_day: 0.5 }[status] ?? 0;
    presence.set(enrollment_id, { present: present + part, days: days + 1 });
  }
  const known = knownComponents(school);
  return {
    marks,
    ...classInTerm(school, vadovo_class_id, period, {
      pupil: (id) => pupilIds.has(id),
      subject: (id) => subjectIds.has(id),
    }),
    /** A pupil's marks in a subject, by the component that each counts for. */
    marksOf: (pupil: number, { id, rubric }: CardSubject) =>
      marksByComponent(marks.get(`${pupil} ${id}`) ?? [], rubric.components, known),
    /** Days present, late ones and halves included, of the days recorded. */
    presence: (pupil: number) => presence.get(pupil),
  };
}

type GradeBook = ReturnType<typeof gradeBook>;

/**
 * One subject on one pupil's card. Components without a value are left out and the others share
 * the whole weight, unless a strict rubric lacks a mandatory one.
 */
function cardLine(book: GradeBook, pupil: number, subject: CardSubject) {
  const { fallback_policy, components } = subject.rubric;
  const marks = book.marksOf(pupil, subject);
  const parts = components.map((component) => {
    const days = book.presence(pupil);
    const mark = isTyped(component) ? marks.get(component.id) : undefined;
    // Presence is scaled to 20, so 2.5 of 4 days give 12.5. An entry has at least one day, so
    // nothing is divided by zero. No mark or no record becomes null below, whereas a mark of 0
    // stays a value and counts.
    const value = isTyped(component)
      ? mark && Number(mark.value)
      : days && (20 * days.present) / days.days;
    return { component, mark, days, value: value === undefined ? null : hundredths(value) };
  });
  const known = parts.filter((part) => part.value !== null);
  const missing = parts.filter((part) => part.value === null);
  // Attendance without any record blocks too if it is mandatory, because `missing` is not limited
  // to typed components.
  const is_blocked =
    fallback_policy === 'strict' && missing.some(({ component }) => component.is_mandatory);
  // Having been there is a part of a mark, but none by itself.
  const isMarked = known.some(({ component }) => isTyped(component)) || !components.some(isTyped);
  const weight = sum(known.map(({ component }) => component.weight_percentage));
  // Dividing by the weight actually present makes up for what is missing: 12 at weight 50 and 15
  // at 30, with 20 still open, give 1050 / 80 = 13.125, rounded to 13.13. A weight of zero gives
  // no value instead of a division by zero.
  const value =
    is_blocked || !isMarked || !weight
      ? null
      : hundredths(
          sum(known.map((part) => (part.value ?? 0) * part.component.weight_percentage)) / weight,
        );
  // A coefficient that is absent, zero or not a number counts as 1.
  const coefficient = Number(subject.coefficient) || 1;
  // The weights of a rubric need not add up to 100: coverage is measured against their own sum. In
  // the example above it is 80 %.
  const whole = sum(components.map((component) => component.weight_percentage)) || 1;
  const coverage_percentage = isMarked ? hundredths((100 * weight) / whole) : 0;
  const without = missing.map(({ component }) => component.name).join(', ');
  // `comment` is taken from the last component, in the order of the rubric, whose mark has one.
  // `rank` stays null on a line, since `classCards` ranks only whole cards.
  return {
    class_subject_id: subject.id,
    subject_name: subject.name,
    subject_code: subject.code,
    teacher_name: subject.teacher_name,
    coefficient,
    value,
    product: value === null ? null : hundredths(value * coefficient),
    rank: null,
    comment: known.findLast(({ mark }) => mark?.comment)?.mark?.comment ?? null,
    coverage_percentage,
    is_blocked,
    transparency_note: is_blocked
      ? `Calcul bloqué, note manquante : ${without}.`
      : missing.length
        ? `Sans note : ${without}. Calculé sur ${coverage_percentage} % du barème.`
        : null,
    components_detail: parts.map(({ component, value, days }) => ({
      component_id: component.id,
      name: component.name,
      nominal_weight: component.weight_percentage,
      raw_value: value,
      is_active: value !== null,
      details:
        value === null
          ? 'Pas encore de note'
          : isTyped(component)
            ? null
            : `${days?.present.toLocaleString('fr-FR')} jours de présence sur ${days?.days}`,
    })),
  };
}

export type ReportCard = ReturnType<typeof classCards>[number];

/** The cards of a class, best average first; none for a period without marks. */
export function classCards(school: School, classId: number, periodId: number) {
  const period = school.get<Period>('assessment-periods', periodId);
  if (!period) return [];
  const book = gradeBook(school, classId, period);
  if (!book.marks.size) return [];
  const class_name = classLabel(school.get<SchoolClass>('vadovo-classes', classId));
  const period_name = period.name;
  const cards = book.pupils.map((pupil) => {
    const lines = book.subjects.map((subject) => cardLine(book, pupil.id, subject));
    // Subjects without a value drop out of both the sum and `total_coefficient`, so they do not
    // pull the average down: 13.13 with coefficient 2 and 10 with 3 give 56.26 / 5, which is
    // 11.25.
    const marked = lines.filter((line) => line.value !== null);
    // A single blocked subject withholds the whole average, and with it the rank.
    const blocked = lines.filter((line) => line.is_blocked);
    const total_coefficient = sum(marked.map((line) => line.coefficient));
    // Unlike the average, coverage takes in the subjects without marks as well. 80 % with
    // coefficient 2 and 100 % with 3 make 92 %.
    const coverage = hundredths(
      sum(lines.map((line) => line.coverage_percentage * line.coefficient)) /
        (sum(lines.map((line) => line.coefficient)) || 1),
    );
    return {
      enrollment_id: pupil.id,
      user_id: pupil.user_id,
      student_name: pupil.name,
      class_name,
      period_name,
      average:
        blocked.length || !marked.length
          ? null
          : hundredths(sum(marked.map((line) => line.product ?? 0)) / total_coefficient),
      rank: null as number | null,
      class_size: book.pupils.length,
      total_coefficient,
      overall_coverage_percentage: coverage,
      is_blocked: blocked.length > 0,
      transparency_summary: blocked.length
        ? `Moyenne bloquée : une note obligatoire manque (${blocked.map((line) => line.subject_name).join(', ')}).`
        : coverage < 99.9
          ? `Moyenne calculée sur ${coverage} % du barème ; les composantes sans note sont laissées de côté.`
          : 'Toutes les composantes du barème sont notées.',
      lines,
    };
  });
  // A missing average sorts as -1, below a real 0, so those cards come last. Equal averages are
  // put in order of name.
  cards.sort(
    (a, b) =>
      (b.average ?? -1) - (a.average ?? -1) || a.student_name.localeCompare(b.student_name, 'fr'),
  );
  // Relies on the sorting above: the first card with the same average gives the rank, so 15, 14,
  // 14, 12 become 1, 2, 2, 4. Cards without an average keep null.
  for (const card of cards)
    if (card.average !== null)
      card.rank = cards.findIndex(({ average }) => average === card.average) + 1;
  return cards;
}

/** A pupil's own card with everything they can choose; unasked, the running year and period. */
export function myReportCard(school: School, user_id: number, yearId?: number, periodId?: number) {
  // Enrolments that ended in withdrawal are kept here, so the pupil can still choose those years.
  const enrollments = school.list<Enrollment>('enrollments', { user_id });
  const years = yearsOf(school).filter((year) =>
    enrollments.some((line) => line.vadovo_year_id === year.id),
  );
  // A requested year in which the pupil had no enrolment gives nothing rather than another year.
  // Without a request it is the running year, or else the last of their own in the order of
  // `yearsOf`.
  const year = yearId
    ? years.find(({ id }) => id === yearId)
    : (years.find(({ id }) => id === runningYear(school)?.id) ?? years.at(-1));
  const enrollment = enrollmentOf(enrollments, year?.id);
  const periods = periodsOf(school, year?.id ?? 0).map((period) => periodView(school, period));
  // A `periodId` that is not of this year falls back to the running period.
  const selected =
    periods.find(({ id }) => id === periodId) ?? (year && runningPeriod(school, year.id));
  // The annual summary needs the card of every period, not just the selected one. Each is computed
  // from its whole class, which makes this the costly step.
  const cards = periods.map((period) => ({
    period,
    card: cardOf(school, user_id, period),
  }));
  return {
    enrollment:
      enrollment && year
        ? {
            vadovo_year_id: year.id,
            vadovo_year_label: year.label,
            class_name: classLabel(
              school.get<SchoolClass>('vadovo-classes', enrollment.vadovo_class_id),
            ),
          }
        : null,
    vadovo_years: years.map(({ id, label }) => ({ id, label })),
    periods: periods.map(({ id, name, is_current }) => ({ id, name, is_current })),
    selected_period_id: selected?.id ?? null,
    report_card: cards.find(({ period }) => period.id === selected?.id)?.card ?? null,
    annual_summary: cards.map(({ period, card }) => ({
      period_id: period.id,
      period_name: period.name,
      is_current: period.is_current,
      average: card?.average ?? null,
      rank: card?.rank ?? null,
      class_size: card?.class_size ?? 0,
    })),
  };
}

/** How the pupils of each marked year do: each counts with the mean of the terms that gave an average. */
export function yearResults(school: School) {
  // Lists for each period the classes that have marks in it, so that the loop below computes cards
  // for those alone.
  const classes = new Map<number, Set<number>>();
  for (const { assessment_period_id: period, vadovo_class_id } of school.list<Mark>('marks'))
    classes.set(period, (classes.get(period) ?? new Set()).add(vadovo_class_id));
  return yearsOf(school).flatMap(({ id: vadovo_year_id }) => {
    const marked = periodsOf(school, vadovo_year_id)
      .flatMap(({ id }) => [...(classes.get(id) ?? [])].map((group) => ({ id, group })))
      .flatMap(({ id, group }) => classCards(school, group, id))
      .flatMap(({ user_id, average }) => (average === null ? [] : { user_id, average }));
    // Averages are grouped by user, not by enrolment, so the terms of a pupil who changed class
    // still come together. Terms of 12 and 9 give 10.5.
    const averages = [...Map.groupBy(marked, ({ user_id }) => user_id).values()].map(
      (terms) => sum(terms.map(({ average }) => average)) / terms.length,
    );
    // A year without any average is left out, which also keeps the divisions below from dividing
    // by zero.
    if (!averages.length) return [];
    // The unrounded mean is compared: terms of 9.99 and 10 give 9.995, which does not pass. With
    // two of three passing, the percentage is 66.7.
    const passed = averages.filter((average) => average >= 10).length;
    return {
      vadovo_year_id,
      average: hundredths(sum(averages) / averages.length),
      success_percent: Math.round((1000 * passed) / averages.length) / 10,
    };
  });
}

/**
 * One pupil's card, or nothing while they have no mark in the period. Whoever has changed class since has
 * it from the former one.
 */
export function cardOf(
  school: School,
  user_id: number,
  { id: assessment_period_id, vadovo_year_id }: Row<Pick<Period, 'vadovo_year_id'>>,
): ReportCard | null {
  // Only enrolments with a mark in this very period remain. After a change of class the new one
  // has none for an earlier period, so the former class is found.
  const marked = school
    .list<Enrollment>('enrollments', { user_id, vadovo_year_id })
    .filter(({ id }) => school.find('marks', { enrollment_id: id, assessment_period_id }));
  const place = enrollmentOf(marked, vadovo_year_id);
  const cards = place ? classCards(school, place.vadovo_class_id, assessment_period_id) : [];
  // Matched by enrolment, so the card belongs to the place chosen above.
  return cards.find((card) => card.enrollment_id === place?.id) ?? null;
}

/** Which marks are missing, over the subjects that `isAudited` keeps. */
export function gradingAudit(
  school: School,
  period: Row<Period>,
  classes: readonly Row<SchoolClass>[],
  isAudited: (line: ClassSubject) => boolean = () => true,
) {
  // Keyed by teacher, so that somebody with gaps in several classes or subjects appears once, with
  // all of them listed.
  const late = new Map<number, LateTeacher>();
  // Counts single marks over all classes. The overall rate therefore weighs a large class more
  // than a small one, instead of averaging the percentages of the classes.
  let [filled, wanted] = [0, 0];

  const all = classes.map((schoolClass) => {
    const book = gradeBook(school, schoolClass.id, period);
    // What is missing can be typed only by who teaches now, for those who are still there.
    const lines = new Map(
      school
        .list<ClassSubject>('class-subjects', { vadovo_class_id: schoolClass.id })
        .filter(isAudited)
        .map((line) => [line.id, line]),
    );
    const places = school.list<Enrollment>('enrollments', { vadovo_class_id: schoolClass.id });
    const present = new Set(places.filter((line) => !hasLeft(line)).map(({ id }) => id));
    // Those who have left are dropped from the counts too; otherwise marks that nobody will type
    // would keep a subject incomplete.
    const pupils = book.pupils.filter(({ id }) => present.has(id));
    let [classFilled, classWanted] = [0, 0];
    const audited = book.subjects.filter(({ id }) => lines.has(id));
    const subjects = audited.map((subject) => {
      const { rubric } = subject;
      const teacher = school.get<User>('users', lines.get(subject.id)?.teacher_user_id);
      const marked = pupils.map(({ id }) => book.marksOf(id, subject));
      // Attendance is left out of the count because there is no mark to type for it.
      const typed = rubric.components.filter(isTyped).map((component) => ({
        component,
        count: marked.filter((marks) => marks.has(component.id)).length,
      }));
      // A component is missing as soon as one pupil lacks its mark. Without pupils nothing is
      // missing.
      const missing = typed.filter(({ count }) => count < pupils.length);
      const found = sum(typed.map(({ count }) => count));
      // One mark is wanted for each typed component and pupil: 3 components and 20 pupils make 60,
      // and 45 found are 75 %.
      const all = typed.length * pupils.length;
      classFilled += found;
      classWanted += all;
      // A gap in a subject without a teacher lowers the rates but appears in nobody's list. The
      // entry is stored before it is filled, which works because the map holds the same object.
      if (missing.length && teacher) {
        const entry = late.get(teacher.id) ?? lateTeacher(teacher);
        late.set(teacher.id, entry);
        entry.missing_components_count += missing.length;
        entry.pending_subjects.push({
          class_subject_id: subject.id,
          class_name: classLabel(schoolClass),
          subject_name: subject.name,
          missing_components: missing.map(({ component }) => component.name),
        });
      }
      // One pupil without a mandatory mark is enough to show the subject as blocked. Attendance
      // plays no part here, unlike in `cardLine`.
      const isBlocked =
        rubric.fallback_policy === 'strict' &&
        missing.some(({ component }) => component.is_mandatory);
      return {
        class_subject_id: subject.id,
        subject_name: subject.name,
        teacher_name: teacher?.name ?? '',
        rubric_name: rubric.name,
        components_status: rubric.components.map((component) => {
          // `typed` keeps the rubric's own component objects, so they can be compared by identity.
          // An undefined count means attendance, for which the pupils with recorded days are
          // counted; a count of 0 is a real answer and stays.
          const count = typed.find((one) => one.component === component)?.count;
          const known = pupils.filter(({ id }) => book.presence(id)).length;
          return {
            component_id: component.id,
            name: component.name,
            weight_percentage: component.weight_percentage,
            has_data: (count ?? known) > 0,
            details:
              count === undefined
                ? `calculée pour ${known} élève(s) sur ${pupils.length}`
                : `${count} note(s) sur ${pupils.length}`,
          };
        }),
        completeness_percentage: share(found, all),
        is_ready: !missing.length,
        status: !missing.length ? 'ready' : isBlocked ? 'blocked' : 'incomplete',
      };
    });
    filled += classFilled;
    wanted += classWanted;
    return {
      class_id: schoolClass.id,
      class_name: classLabel(schoolClass),
      student_count: pupils.length,
      subject_count: subjects.length,
      completeness_percentage: share(classFilled, classWanted),
      is_ready: subjects.every((subject) => subject.is_ready),
      subjects,
    };
  });

  // A class without pupils or subjects has nothing to be typed.
  const found = all.filter((entry) => entry.student_count && entry.subject_count);
  // The classes dropped above add nothing to `filled` or `wanted`, as without pupils or subjects
  // both counts are 0. The overall rate and these lists therefore cover the same classes.
  const subjects = found.flatMap((entry) => entry.subjects);
  const ready = subjects.filter((subject) => subject.is_ready).length;
  return {
    overall_completeness_rate: share(filled, wanted),
    total_classes: found.length,
    total_subjects: subjects.length,
    ready_subjects_count: ready,
    incomplete_subjects_count: subjects.length - ready,
    late_teachers_count: late.size,
    classes: found,
    late_teachers: [...late.values()],
  };
}

interface LateTeacher {
  teacher_id: number;
  teacher_name: string;
  email: string;
  phone: string;
  pending_subjects: {
    class_subject_id: number;
    class_name: string;
    subject_name: string;
    missing_components: string[];
  }[];
  /**
   * Counts components in each subject, not single marks: one component that ten pupils lack adds
   * 1.
   */
  missing_components_count: number;
}

/**
 * Starts a teacher's entry with a list of its own; `gradingAudit` then adds to it and to the
 * count.
 */
const lateTeacher = ({ id, name, email, phone }: Row<User>): LateTeacher => ({
  teacher_id: id,
  teacher_name: name,
  email,
  phone: phone ?? '',
  pending_subjects: [],
  missing_components_count: 0,
});

/** Percent to a tenth, rounded down: only what is whole may read 100. */
const share = (part: number, whole: number) =>
  whole ? Math.floor((1000 * part) / whole) / 10 : 100;
