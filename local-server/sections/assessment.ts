/*
 * Manages how pupils are assessed: the periods of a year, the rubrics that weigh marks, and the
 * examinations. Saving a rubric goes through checkRubric, then withIds, which gives its components
 * their ids. Each path that changes or removes a rubric calls keepFinishedTerms beforehand, and a
 * new one must keep that order. Leaders decide on nearly everything; a teacher can open the first
 * period of a year.
 */
import { LEADERS, STAFF } from '../school/accounts.ts';
import { keepFinishedTerms } from '../school/finished-terms.ts';
import { isNameTaken } from '../school/names.ts';
import { type Period, periodsOf, periodView, placePeriod } from '../school/periods.ts';
import {
  type Component,
  type ComponentType,
  effectiveRubric,
  type Rubric,
  withIds,
} from '../school/rubrics.ts';
import type { Year } from '../school/years.ts';
import { isEmpty, refuse, refuseWith, type Section } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';

type NewComponent = Omit<Component, 'id'>;

/**
 * Built by a function declared further down, which works because function declarations are
 * hoisted. The weights add up to 100, as checkRubric demands of a saved rubric.
 */
export const STANDARD = components([
  ['Présence & Assiduité', 'attendance', 10],
  ['Devoirs & TP', 'homework', 20],
  ['Évaluations continues', 'evaluation', 30],
  ['Examen / Composition', 'exam', 40],
]);

export function components(
  parts: [name: string, type: ComponentType, weight: number][],
): NewComponent[] {
  // Positions count from 1 in the order given, marks are out of 20, and only an exam is mandatory.
  return parts.map(([name, type, weight_percentage], index) => ({
    name,
    type,
    weight_percentage,
    is_mandatory: type === 'exam',
    max_score: 20,
    position: index + 1,
  }));
}

/** One, but for schools that once saved several; the last of them counts. */
const standardsOf = (school: School) =>
  school
    .list<Rubric>('grading-rubrics', { scope_type: 'vadovo_default' })
    .sort((a, b) => a.updated_at.localeCompare(b.updated_at));

/**
 * Collects the errors of all fields and refuses them together; for the components, just the first
 * problem is reported.
 */
function checkRubric(fields: Fields): void {
  // A rubric without components has a total of 0 and fails the rule of 100 %.
  const parts = (fields['components'] ?? []) as NewComponent[];
  const weights = parts.map((part) => Number(part.weight_percentage));
  // Weights may have decimals, so the total is compared with a tolerance: 99.995 passes, 99.9 does
  // not. A weight that is no number becomes NaN and fails the range check.
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  const errors: Record<string, string[]> = {};
  if (isEmpty(fields['name'])) errors['name'] = ['Le nom du barème est obligatoire.'];
  if (fields['scope_type'] === 'vadovo_class' && !fields['vadovo_class_id'])
    errors['vadovo_class_id'] = ['Choisissez la classe du barème.'];
  if (fields['scope_type'] === 'subject' && !fields['subject_id'])
    errors['subject_id'] = ['Choisissez la matière du barème.'];
  if (parts.some((part) => isEmpty(part.name)))
    errors['components'] = ['Chaque composante doit avoir un nom.'];
  else if (!weights.every((weight) => weight >= 0 && weight <= 100))
    errors['components'] = ['Un poids doit être compris entre 0 et 100 %.'];
  else if (!(Math.abs(total - 100) < 0.01))
    errors['components'] = ['La somme des pourcentages doit être égale à 100 %.'];
  refuseWith(errors);
}

export function seedRubric(
  school: School,
  name: string,
  fields: Partial<Rubric>,
  parts: NewComponent[],
): void {
  // The given fields may replace any default above them, while the components come from parts
  // alone.
  school.create('grading-rubrics', {
    name,
    scope_type: 'vadovo_default',
    fallback_policy: 'dynamic',
    vadovo_class_id: null,
    subject_id: null,
    description: null,
    ...fields,
    components: withIds(school, parts),
  });
}

export default {
  resources: {
    'assessment-periods': {
      write: [...LEADERS, 'teacher'],
      required: ['name', 'vadovo_year_id'],
      save: (fields, call, before) => {
        // Teachers are in the write list so that they can create; changing a period is for
        // leaders.
        if (before) call.only(LEADERS);
        const { vadovo_year_id } = fields;
        const year = call.school.get<Year>('vadovo-years', vadovo_year_id);
        if (!year) return refuse(422, "Cette année scolaire n'existe pas.");
        // Names need to be unique within their year only, so "Trimestre 1" can return each year.
        if (isNameTaken(call.school.list('assessment-periods', { vadovo_year_id }), fields, before))
          refuse(422, 'Cette année scolaire a déjà une période de ce nom.');
        // Each term ends the one before, for the whole school.
        if (call.user.role === 'teacher' && periodsOf(call.school, year.id).length)
          refuse(403, 'La période suivante est ouverte par la direction.');
        // A new period gets a computed start, which a starts_on in the request replaces. A change
        // leaves the start alone unless it is sent.
        return before ? fields : { starts_on: placePeriod(call.school, year), ...fields };
      },
      // Needed because the write list above also admits teachers.
      remove: (_, call) => call.only(LEADERS),
      view: (period, school) => periodView(school, period as unknown as Row<Period>),
    },
    'grading-rubrics': {
      read: STAFF,
      write: LEADERS,
      save: (fields, { school }, before) => {
        // Checked first, so a refused rubric has no effect on the finished terms.
        checkRubric(fields);
        keepFinishedTerms(school);
        const parts = fields['components'] as NewComponent[];
        // The whole school has one rubric: a second takes the place of the first.
        const replaced =
          fields['scope_type'] === 'vadovo_default'
            ? standardsOf(school).filter(({ id }) => id !== before?.id)
            : [];
        // Source of the former components for withIds: the rubric being edited, or else the last
        // one replaced. If a new standard replaces rubrics 4 and 7, those of 7 are used and both
        // rows go. An edited standard is not in the replaced list, so it does not remove itself.
        const former = (before as Row<Rubric> | undefined) ?? replaced.at(-1);
        const components = withIds(school, parts, former?.components);
        for (const { id } of replaced) school.remove('grading-rubrics', id);
        return { ...fields, components };
      },
      remove: (rubric, { school }) => {
        // Rubrics of a class or subject can go, but the school's own stays.
        if (rubric['scope_type'] === 'vadovo_default')
          refuse(422, "Le barème de l'établissement ne peut pas être supprimé.");
        keepFinishedTerms(school);
      },
      view: (rubric, school) => ({
        ...rubric,
        vadovo_class: school.get('vadovo-classes', rubric['vadovo_class_id']),
        subject: school.get('subjects', rubric['subject_id']),
      }),
    },
    examinations: { read: STAFF, write: LEADERS, required: ['name'] },
  },

  routes(api) {
    api.get('/grading-rubrics/effective', (call) => {
      call.only(STAFF);
      const line = call.school.get('class-subjects', call.query['class_subject_id']);
      if (!line) return refuse(404, "Cette matière n'est pas enseignée dans la classe.");
      return { data: effectiveRubric(call.school, line as never) ?? null };
    });

    api.post('/grading-rubrics/seed-defaults', (call) => {
      call.only(LEADERS);
      const { school } = call;
      keepFinishedTerms(school);
      // The standard that counts is reset in place and keeps its id; a school without one gets a
      // new row.
      const standard = standardsOf(school).at(-1);
      if (!standard) seedRubric(school, "Barème standard de l'école", {}, STANDARD);
      else
        school.change('grading-rubrics', standard.id, {
          fallback_policy: 'dynamic',
          components: withIds(school, STANDARD, standard.components),
        });
      return { data: school.list('grading-rubrics', { scope_type: 'vadovo_default' }) };
    });

    api.get('/examinations/calendar', (call) => {
      call.only(STAFF);
      return { data: call.school.list('examinations') };
    });
  },
} satisfies Section;
