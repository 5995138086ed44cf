import { LEADERS, type Profile } from '../school/accounts.ts';
import type { Enrollment } from '../school/pupils.ts';
import {
  classCards,
  type Component,
  effectiveRubric,
  gradingAudit,
  type Mark,
  myReportCard,
  type Period,
} from '../school/report-cards.ts';
import { type Call, refuse, type Section } from '../server/section.ts';
import { pick } from '../seed/seed.ts';
import type { Fields, Row, School } from '../server/store.ts';
import { childrenOf } from './students.ts';
import { classesOf } from './timetable.ts';

interface ClassSubject {
  vadovo_class_id: number;
  subject_id: number;
  coefficient: number;
  teacher_user_id: number | null;
}

type Entry = Pick<Mark, 'enrollment_id' | 'value' | 'comment'>;

const findPeriod = ({ school, query, body }: Call) =>
  school.get<Period>(
    'assessment-periods',
    query['assessment_period_id'] ?? body['assessment_period_id'],
  ) ?? refuse(422, "Cette période n'existe pas.");

function auditOf(call: Call) {
  const period = findPeriod(call);
  const asked = Number(call.query['vadovo_class_id']);
  const classes = classesOf(call).filter(
    ({ id, vadovo_year_id }) =>
      vadovo_year_id === period.vadovo_year_id && (!asked || id === asked),
  );
  const isTheirs = (line: { teacher_user_id: number | null }) =>
    call.user.role !== 'teacher' || line.teacher_user_id === call.user.id;
  return gradingAudit(call.school, period.id, classes, isTheirs);
}

/** One mark per enrolment, subject, period and component, or type where there is no component. */
function recordMarks(call: Call): Row<Mark>[] {
  const { school, user, body } = call;
  const period = findPeriod(call);
  const line = school.get<ClassSubject>('class-subjects', body['class_subject_id']);
  if (!line) return refuse(422, "Cette matière n'est pas enseignée dans la classe.");
  if (user.role === 'teacher' && line.teacher_user_id !== user.id)
    refuse(403, 'Vous ne donnez pas cette matière.');
  const about = {
    vadovo_class_id: line.vadovo_class_id,
    class_subject_id: line.id,
    assessment_period_id: period.id,
    grading_component_id: Number(body['grading_component_id']) || null,
    component_type: body['component_type'] ?? null,
  };
  const isSame = (mark: Mark) =>
    mark.grading_component_id === about.grading_component_id &&
    (about.grading_component_id !== null || mark.component_type === about.component_type);
  const known = new Map(
    school
      .list<Mark>('marks', { class_subject_id: line.id, assessment_period_id: period.id })
      .filter(isSame)
      .map((mark) => [mark.enrollment_id, mark.id]),
  );
  const pupils = new Set(
    school.list('enrollments', { vadovo_class_id: line.vadovo_class_id }).map(({ id }) => id),
  );
  return ((body['marks'] ?? []) as Entry[]).map(({ enrollment_id, value, comment }) => {
    if (!pupils.has(enrollment_id)) refuse(422, "Un élève n'est pas inscrit dans cette classe.");
    if (typeof value !== 'number' || !(value >= 0 && value <= 20))
      refuse(422, 'Une note doit être comprise entre 0 et 20.');
    const id = known.get(enrollment_id);
    const fields = { ...about, value, comment: comment ?? null };
    return id
      ? school.change<Mark>('marks', id, fields)
      : school.create<Mark>('marks', { enrollment_id, ...fields });
  });
}

function remind(call: Call): number {
  const { school, body } = call;
  const asked = (body['teacher_ids'] ?? []) as number[];
  const teachers = auditOf(call).late_teachers.filter(
    ({ teacher_id }) => !asked.length || asked.includes(teacher_id),
  );
  for (const { teacher_id, pending_subjects } of teachers) {
    const where = pending_subjects.map((one) => `${one.subject_name} (${one.class_name})`);
    const message = `Des notes manquent pour le ${findPeriod(call).name} : ${where.join(', ')}.`;
    for (const profile of school.store.school(0).list<Profile>('profiles', {
      user_id: teacher_id,
      role: 'teacher',
      vadovo_id: school.id,
    }))
      school.create('notifications', {
        profile_id: profile.id,
        read: false,
        data: { message, route: '/examinations/marks-entry' },
      });
  }
  return teachers.length;
}

export default {
  routes(api) {
    api.get('/marks', (call) => {
      call.only([...LEADERS, 'teacher']);
      const { school, query } = call;
      const own = new Set(classesOf(call).map(({ id }) => id));
      if (query['vadovo_class_id'] && !own.has(Number(query['vadovo_class_id']))) refuse(403);
      const where: Fields = {};
      for (const field of [
        'vadovo_class_id',
        'class_subject_id',
        'enrollment_id',
        'assessment_period_id',
        'grading_component_id',
      ])
        if (query[field]) where[field] = Number(query[field]);
      if (query['component_type']) where['component_type'] = query['component_type'];
      const data = school
        .list<Mark>('marks', where)
        .filter((mark) => own.has(mark.vadovo_class_id))
        .map((mark) => ({
          ...mark,
          grading_component: school.get('grading-components', mark.grading_component_id) ?? null,
        }));
      return { data };
    });

    api.post('/marks/bulk', (call) => {
      call.only([...LEADERS, 'teacher']);
      return { data: recordMarks(call) };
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
      if (user.role === 'student' || !classesOf(call).some(({ id }) => id === classId)) refuse(403);
      const cards = classCards(school, classId, findPeriod(call).id);
      if (user.role !== 'parent') return { data: cards };
      const children = childrenOf(call);
      return { data: cards.filter((card) => children.includes(card.user_id)) };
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
      findPeriod(call);
      return { message: 'Moyennes et bulletins recalculés.' };
    });
  },

  /** Sections are seeded by name: by now the pupils of students.ts are enrolled, too. */
  seed(school) {
    if (school.record?.type === 'revision_group') seedRevisions(school);
    else seedTerms(school);
  },
} satisfies Section;

const COMMENTS = ['Bon travail', 'Doit participer davantage', 'En progrès', 'Peut mieux faire'];

/** A mark for each pupil and typed component; `isMissing` leaves gaps. */
function seedMarks(
  school: School,
  period: number,
  lines: Row<ClassSubject>[],
  isMissing: (line: Row<ClassSubject>, pupil: number, component: Component) => boolean,
): void {
  for (const line of lines) {
    const { vadovo_class_id } = line;
    const typed = effectiveRubric(school, line)?.components.filter((c) => c.type !== 'attendance');
    const pupils = school.list<Enrollment>('enrollments', { vadovo_class_id });
    for (const component of typed ?? [])
      pupils.forEach((pupil, n) => {
        if (isMissing(line, n, component)) return;
        const chance = pupil.id * 7 + line.subject_id * 5 + component.id * 3 + period * 2;
        const value = 7 + ((pupil.id * 11) % 8) + (chance % 19) / 4;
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
function seedTerms(school: School): void {
  const [last, first, second] = school.list<Period>('assessment-periods');
  const [{ id: best }, , unmarked, strict] = school.list('vadovo-classes');
  const former = school.find('vadovo-classes', { vadovo_year_id: last.vadovo_year_id });
  const subjects = school.list<{ name: string }>('subjects').slice(0, 5);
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

  const subjectOf = ({ subject_id }: ClassSubject) =>
    subjects.find(({ id }) => id === subject_id)?.name;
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
  if (physics?.teacher_user_id) school.change('users', physics.teacher_user_id, { phone: null });
}

/** Marks of each usual kind, for everybody but the last pupil. */
function seedRevisions(school: School): void {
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
  const pupils = school
    .list('enrollments', { vadovo_class_id: group.id, status: 'active' })
    .slice(0, -1);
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
