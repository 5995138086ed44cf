/*
 * Records marks, lists them, and serves report cards and the audit of missing marks. A mark is
 * accepted only if the rubric of its period counts it, and listing moves marks of an earlier
 * rubric to the component they count for now. Class access comes from the caller's own classes,
 * while parents are narrowed to their children's cards. The audit also feeds the reminders, so
 * teachers are notified about the same gaps that the audit shows.
 */
import { LEADERS, type Profile } from '../school/accounts.ts';
import { beginLateCards, classInTerm, takeOverCoefficients } from '../school/finished-terms.ts';
import type { Period } from '../school/periods.ts';
import { childrenOf, nameOnSheet, stillEnrolled } from '../school/pupils.ts';
import { classCards, gradingAudit, myReportCard } from '../school/report-cards.ts';
import {
  effectiveRubric,
  knownComponents,
  type Mark,
  marksByComponent,
} from '../school/rubrics.ts';
import { newestOf } from '../school/seen.ts';
import { classesOf } from '../school/timetable.ts';
import { type Call, refuse, type Section } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

/**
 * A subject as taught in one class. `teacher_user_id` is null when nobody is assigned, and then no
 * teacher passes the ownership checks below.
 */
export interface ClassSubject {
  vadovo_class_id: number;
  subject_id: number;
  coefficient: number;
  teacher_user_id: number | null;
}

/**
 * What the caller sends for one pupil; subject, period and component are given once for the whole
 * batch.
 */
type Entry = Pick<Mark, 'enrollment_id' | 'value' | 'comment'>;

/**
 * Looks in the query first and then in the body, so GET and POST routes can share it. It either
 * yields a period or ends the call.
 */
const findPeriod = ({ school, query, body }: Call) =>
  school.get<Period>(
    'assessment-periods',
    query['assessment_period_id'] ?? body['assessment_period_id'],
  ) ?? refuse(422, "Cette période n'existe pas.");

function auditOf(call: Call) {
  const period = findPeriod(call);
  const asked = Number(call.query['vadovo_class_id']);
  // Only classes of the period's own school year are audited. A missing class parameter gives NaN
  // and leaves them all in.
  const classes = classesOf(call).filter(
    ({ id, vadovo_year_id }) =>
      vadovo_year_id === period.vadovo_year_id && (!asked || id === asked),
  );
  // Teachers see the subjects they give themselves; other roles see every subject of these
  // classes.
  const isTheirs = (line: { teacher_user_id: number | null }) =>
    call.user.role !== 'teacher' || line.teacher_user_id === call.user.id;
  return gradingAudit(call.school, period, classes, isTheirs);
}

/** A mark that no component of the term's rubric takes would be lost on every report card. */
function uncountedIn(school: School, line: Row<ClassSubject>, period: Row<Period>) {
  // The rubric concerns the class as a whole, so neither pupils nor subjects are filtered out.
  const all = { pupil: () => true, subject: () => true };
  const { subjects } = classInTerm(school, line.vadovo_class_id, period, all);
  const components = subjects.find(({ id }) => id === line.id)?.rubric.components ?? [];
  const known = knownComponents(school);
  // Returned as a function so that the rubric is read once for a batch and then applied to each
  // mark.
  return (mark: Mark, ofPupil: Mark[]) => {
    // `includes` compares object identity: the mark must be the very object contained in
    // `ofPupil`, as a copy with equal values would be refused.
    if ([...marksByComponent(ofPupil, components, known).values()].includes(mark)) return;
    const name = known.get(mark.grading_component_id ?? 0)?.name;
    const part = name ? `« ${name} »` : 'ce type de note';
    refuse(422, `Le barème de la période (${period.name}) ne compte pas ${part}.`);
  };
}

/**
 * One mark per enrolment, subject, period and component, or type where there is no component. Of a mark that
 * stands, an entry changes only what was typed.
 */
function recordMarks(call: Call): { data: Row<Mark>[]; left_out: string[]; overtaken: string[] } {
  const { school, user, body } = call;
  const period = findPeriod(call);
  const line = school.get<ClassSubject>('class-subjects', body['class_subject_id']);
  if (!line) return refuse(422, "Cette matière n'est pas enseignée dans la classe.");
  // Leaders may enter marks for any subject, a teacher only for their own.
  if (user.role === 'teacher' && line.teacher_user_id !== user.id)
    refuse(403, 'Vous ne donnez pas cette matière.');
  // Zero, empty or unreadable component ids all become null, the one value that stands for "no
  // component".
  const about = {
    vadovo_class_id: line.vadovo_class_id,
    class_subject_id: line.id,
    assessment_period_id: period.id,
    grading_component_id: Number(body['grading_component_id']) || null,
    component_type: (body['component_type'] ?? null) as Mark['component_type'],
  };
  // With component 4, the type is ignored. Without a component, the type has to match as well, so
  // two types can stand side by side for one pupil.
  const isSame = (mark: Mark) =>
    mark.grading_component_id === about.grading_component_id &&
    (about.grading_component_id !== null || mark.component_type === about.component_type);
  // Read once and grouped by enrolment, so the loop below does not query the store for each pupil.
  const marks = Map.groupBy(
    school.list<Mark>('marks', {
      class_subject_id: line.id,
      assessment_period_id: period.id,
    }),
    (mark) => mark.enrollment_id,
  );
  beginLateCards(school, period, line.vadovo_class_id);
  const refuseUncounted = uncountedIn(school, line, period);
  const given = (body['marks'] ?? []) as Entry[];
  const { entries, left_out } = stillEnrolled(school, line.vadovo_class_id, given);
  const overtaken: string[] = [];
  const data = entries.map((entry) => {
    // The negated range also catches NaN, which fails both comparisons. 0 and 20 themselves are
    // allowed.
    const { enrollment_id, value, comment } = entry;
    if (typeof value !== 'number' || !(value >= 0 && value <= 20))
      refuse(422, 'Une note doit être comprise entre 0 et 20.');
    const own = marks.get(enrollment_id) ?? [];
    const known = own.find(isSame);
    // The mark as it would stand after saving, built for the rubric check before anything is
    // stored.
    const mark = { ...known, ...about, enrollment_id, value, comment: comment ?? null };
    // The new version replaces the standing one among the pupil's marks; with both present, they
    // would compete for the same component.
    refuseUncounted(mark, [...own.filter((one) => one !== known), mark]);
    const { changes, isOvertaken } = newestOf(['value', 'comment'], entry, known, user.id);
    if (isOvertaken) overtaken.push(nameOnSheet(school, entry));
    // A standing mark receives only the changes found by newestOf, so a value or comment outside
    // them is kept. A new mark starts from the full entry.
    return known
      ? school.change<Mark>('marks', known.id, { ...about, ...changes })
      : school.create<Mark>('marks', { ...mark, ...changes });
  });
  return { data, left_out, overtaken };
}

/** Marks of a former rubric stand under the component that they count for now, as on the report card. */
function underRubric(school: School, marks: Row<Mark>[]): Row<Mark>[] {
  const known = knownComponents(school);
  // Maps the id of a mark to the component that it counts for today.
  const now = new Map<number, number>();
  for (const [id, ofSubject] of Map.groupBy(marks, (mark) => mark.class_subject_id)) {
    const line = school.get<ClassSubject>('class-subjects', id);
    const components = line && effectiveRubric(school, line)?.components;
    // Without a subject line or a rubric there is nothing to translate into, and the marks keep
    // their component.
    if (!components) continue;
    // Marks are assigned per pupil and period, or those of one pupil would take the place of
    // another's. The space keeps the ids apart: "1 23" is not "12 3".
    const byPupil = Map.groupBy(
      ofSubject,
      (mark) => `${mark.enrollment_id} ${mark.assessment_period_id}`,
    );
    // Marks recorded by type alone keep null as their component.
    for (const own of byPupil.values())
      for (const [component, mark] of marksByComponent(own, components, known))
        if (mark.grading_component_id !== null) now.set(mark.id, component);
  }
  // Returns copies; the stored marks keep the component they were entered with.
  return marks.map((mark) => ({
    ...mark,
    grading_component_id: now.get(mark.id) ?? mark.grading_component_id,
  }));
}

/**
 * Returns the number of teachers, not of notifications: one teacher with three pending subjects
 * counts once.
 */
function remind(call: Call): number {
  const { school, body } = call;
  const period = findPeriod(call);
  // An empty or missing list means all late teachers. Ids of teachers who are not late have no
  // effect.
  const asked = (body['teacher_ids'] ?? []) as number[];
  const teachers = auditOf(call).late_teachers.filter(
    ({ teacher_id }) => !asked.length || asked.includes(teacher_id),
  );
  for (const { teacher_id, pending_subjects } of teachers) {
    // Profiles are listed from `school(0)`, not from this school's own records, so the school id
    // has to be part of the filter.
    const profiles = school.store.school(0).list<Profile>('profiles', {
      user_id: teacher_id,
      role: 'teacher',
      vadovo_id: school.id,
    });
    // One for each subject, and each leads to its marks.
    for (const { class_subject_id, class_name, subject_name } of pending_subjects.toReversed()) {
      const message = `Des notes manquent pour le ${period.name} : ${subject_name} (${class_name}).`;
      // The address must lead to one exact sheet. The class id is looked up through the subject
      // line, and URLSearchParams takes care of the encoding.
      const sheet = new URLSearchParams({
        vadovo_year_id: `${period.vadovo_year_id}`,
        vadovo_class_id: `${school.get<ClassSubject>('class-subjects', class_subject_id)?.vadovo_class_id}`,
        class_subject_id: `${class_subject_id}`,
        assessment_period_id: `${period.id}`,
      });
      const data = { message, route: `/examinations/marks-entry?${sheet}` };
      for (const { id } of profiles)
        school.create('notifications', { profile_id: id, read: false, data });
    }
  }
  return teachers.length;
}

export default {
  routes(api) {
    api.get('/marks', (call) => {
      call.only([...LEADERS, 'teacher']);
      const { school, query } = call;
      // The classes open to the caller limit the list twice: asking for a foreign class gives 403,
      // and the filter below covers requests that name no class.
      const own = new Set(classesOf(call).map(({ id }) => id));
      if (query['vadovo_class_id'] && !own.has(Number(query['vadovo_class_id']))) refuse(403);
      const where: Fields = {};
      // Query values are text while the ids are numbers, hence the conversion. Absent fields are
      // left out so that they do not narrow the list.
      for (const field of [
        'vadovo_class_id',
        'class_subject_id',
        'enrollment_id',
        'assessment_period_id',
        'grading_component_id',
      ])
        if (query[field]) where[field] = Number(query[field]);
      if (query['component_type']) where['component_type'] = query['component_type'];
      const marks = school
        .list<Mark>('marks', where)
        .filter((mark) => own.has(mark.vadovo_class_id));
      // The component is attached after the translation, so that it belongs to the id shown beside
      // it.
      const data = underRubric(school, marks).map((mark) => ({
        ...mark,
        grading_component: school.get('grading-components', mark.grading_component_id) ?? null,
      }));
      return { data };
    });

    api.post('/marks/bulk', (call) => {
      call.only([...LEADERS, 'teacher']);
      return recordMarks(call);
    });

    api.get('/report-cards/mine', (call) => {
      call.only(['student']);
      const { school, user, query } = call;
      const [year, period] = [query['vadovo_year_id'], query['assessment_period_id']].map(Number);
      return { data: myReportCard(school, user.id, year, period) };
    });

    api.get('/report-cards/class', (call) => {
      const { school, user, query } = call;
      const classId = Number(query['vadovo_class_id']);
      // A function, so that the cards are put together only once the caller's role has been dealt
      // with.
      const cards = () => classCards(school, classId, findPeriod(call).id);
      // A child's former classes are theirs, too.
      if (user.role === 'parent') {
        const children = childrenOf(call);
        return { data: cards().filter((card) => children.includes(card.user_id)) };
      }
      // Students have their own route for their card. Everyone else needs the class among their
      // own.
      if (user.role === 'student' || !classesOf(call).some(({ id }) => id === classId)) refuse(403);
      return { data: cards() };
    });

    api.get('/grading-audit', (call) => {
      call.only([...LEADERS, 'teacher']);
      return { data: auditOf(call) };
    });

    api.post('/grading-audit/notify-teachers', (call) => {
      call.only(LEADERS);
      return { message: `Rappel envoyé à ${remind(call)} enseignant(s).` };
    });

    api.post('/grading-audit/recalculate', (call) => {
      call.only(LEADERS);
      const { school, body } = call;
      const vadovo_class_id = Number(body['vadovo_class_id']);
      // Without a class id the spread of NaN adds nothing, and the call covers the whole period.
      takeOverCoefficients(school, {
        assessment_period_id: findPeriod(call).id,
        ...(vadovo_class_id && { vadovo_class_id }),
      });
      return { message: 'Moyennes et bulletins recalculés.' };
    });
  },
} satisfies Section;
