import type { Row, School } from '../server/store.ts';

export type ComponentType = 'attendance' | 'homework' | 'evaluation' | 'exam' | 'custom';

export interface Component {
  id: number;
  name: string;
  type: ComponentType;
  weight_percentage: number;
  is_mandatory: boolean;
  max_score: number;
  position: number;
}

export interface Rubric {
  name: string;
  scope_type: 'vadovo_default' | 'vadovo_class' | 'subject' | 'level';
  fallback_policy: 'dynamic' | 'strict';
  vadovo_class_id: number | null;
  subject_id: number | null;
  level_id?: number | null;
  components: Component[];
  updated_at: string;
}

export interface Mark {
  enrollment_id: number;
  vadovo_class_id: number;
  class_subject_id: number;
  assessment_period_id: number;
  grading_component_id: number | null;
  component_type: ComponentType | null;
  /** Some are kept as text ("12.50"). */
  value: number | string;
  comment: string | null;
}

export interface ClassSubject {
  vadovo_class_id: number;
  subject_id: number;
  coefficient: number | string;
  teacher_user_id: number | null;
}

/** What a mark is made of where the school has no rubric. No mark hangs on these ids. */
export const WITHOUT_RUBRIC: Pick<Row<Rubric>, 'name' | 'fallback_policy' | 'components'> = {
  name: '',
  fallback_policy: 'dynamic',
  components: (
    [
      ['Évaluation continue / Contrôle', 'evaluation', 30],
      ['Composition / Examen', 'exam', 40],
      ['Devoir de maison / TP', 'homework', 20],
    ] as const
  ).map(([name, type, weight_percentage], index) => ({
    id: -1 - index,
    name,
    type,
    weight_percentage,
    is_mandatory: false,
    max_score: 20,
    position: index + 1,
  })),
};

/** Of a component that any rubric has ever had. */
interface KnownComponent {
  name: string;
  type: ComponentType;
  /** Taken out of its rubric by hand: its marks count for nothing else. */
  is_removed?: boolean;
}

type NewComponent = Omit<Component, 'id'>;

/** The class's rubric, else the subject's, the level's or the school's own; of several the one saved last. */
export function effectiveRubric(school: School, line: ClassSubject): Row<Rubric> | undefined {
  const level_id = school.get<{ level_id: number }>(
    'vadovo-classes',
    line.vadovo_class_id,
  )?.level_id;
  const rubrics = school
    .list<Rubric>('grading-rubrics')
    .sort((a, b) => a.updated_at.localeCompare(b.updated_at) || a.id - b.id);
  const scopes: ((rubric: Rubric) => boolean)[] = [
    (r) => r.scope_type === 'vadovo_class' && r.vadovo_class_id === line.vadovo_class_id,
    (r) => r.scope_type === 'subject' && r.subject_id === line.subject_id,
    (r) => r.scope_type === 'level' && r.level_id === level_id,
    (r) => r.scope_type === 'vadovo_default',
  ];
  return scopes.map((applies) => rubrics.findLast(applies)).find(Boolean);
}

/**
 * The application sends a rubric's components without ids, but marks hang on them: each keeps the id of
 * the former one with its name, else of one that comes back, else of the next of its type. Never by place
 * alone, or taking the first one out would move every mark.
 */
export function withIds(
  school: School,
  after: NewComponent[],
  before: readonly Component[] = [],
): Component[] {
  const left: Row<KnownComponent>[] = [...before];
  const used = school.list<Rubric>('grading-rubrics').flatMap(({ components }) => components);
  const gone = school
    .list<KnownComponent>('grading-components')
    .filter(({ id }) => ![...used, ...before].some((component) => component.id === id));
  const ids = new Map<NewComponent, number>();
  for (const [pool, isSame] of [
    [left, (a, b) => a.name === b.name && a.type === b.type],
    [left, (a, b) => a.name === b.name],
    [gone, (a, b) => a.name === b.name && a.type === b.type],
    [left, (a, b) => a.type === b.type],
  ] as [Row<KnownComponent>[], (a: KnownComponent, b: KnownComponent) => boolean][])
    for (const component of after) {
      const index = ids.has(component) ? -1 : pool.findIndex((one) => isSame(one, component));
      if (index >= 0) ids.set(component, pool.splice(index, 1)[0].id);
    }
  for (const { id } of left) school.change('grading-components', id, { is_removed: true });
  return after.map((component) => {
    const { name, type } = component;
    const known = ids.get(component);
    const fields = { name, type, is_removed: false };
    const { id } = known
      ? school.change('grading-components', known, fields)
      : school.create('grading-components', fields);
    return { ...component, id };
  });
}

/**
 * Which of a pupil's marks in a subject counts for each component: its own, else one typed without a
 * component, else that of a former rubric's component of its name and type, or at least of its type.
 */
export function marksByComponent<T extends Mark>(
  marks: readonly T[],
  components: readonly Component[],
  known: ReadonlyMap<number, KnownComponent>,
): Map<number, T> {
  const counted = new Map<number, T>();
  for (const { id, type } of components) {
    const mark =
      marks.find((one) => one.grading_component_id === id) ??
      marks.find((one) => one.grading_component_id === null && one.component_type === type);
    if (mark) counted.set(id, mark);
  }
  let former = marks
    .flatMap((mark) => {
      const id = mark.grading_component_id;
      const component = id !== null && !components.some((one) => one.id === id) && known.get(id);
      return component ? [{ mark, component }] : [];
    })
    .reverse();
  for (const isLike of [
    (a: KnownComponent, b: Component) => a.name === b.name && a.type === b.type,
    (a: KnownComponent, b: Component) => !a.is_removed && a.type === b.type,
  ])
    for (const component of components) {
      const found = former.find((one) => isLike(one.component, component));
      if (!found) continue;
      former = former.filter((one) => !isLike(one.component, component));
      if (!counted.has(component.id)) counted.set(component.id, found.mark);
    }
  return counted;
}

export const knownComponents = (school: School): ReadonlyMap<number, KnownComponent> =>
  new Map(school.list<KnownComponent>('grading-components').map((one) => [one.id, one]));
