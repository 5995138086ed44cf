import { OwnWrite } from '../core/offline/own-write';
import { ComponentType, Mark, MarkEntry, MarksSave } from '../school-data/pedagogy.model';
import { isMarked } from './report-card.model';

/** What marks are typed for: a component of the rubric, or one of the usual kinds where it has none. */
export interface EvaluationTypeOption {
  readonly id?: number;
  readonly type: ComponentType;
  readonly name: string;
  readonly weight_percentage: number;
  readonly icon: string;
  readonly description: string;
}

export const TYPE_TEXTS: Readonly<
  Record<ComponentType, { label: string; icon: string; description: string }>
> = {
  evaluation: {
    label: 'Évaluation',
    icon: 'ti-notes',
    description: 'Contrôle continu, devoirs sur table et interrogations',
  },
  exam: {
    label: 'Composition',
    icon: 'ti-certificate',
    description: 'Composition trimestrielle ou examen de synthèse',
  },
  homework: { label: 'Devoir', icon: 'ti-book', description: 'Devoirs et travaux pratiques' },
  attendance: {
    label: 'Présence',
    icon: 'ti-calendar-check',
    description: 'Calcul automatique basé sur les présences',
  },
  custom: {
    label: 'Évaluation',
    icon: 'ti-notes',
    description: 'Contrôle continu, devoirs sur table et interrogations',
  },
};

export const DEFAULT_EVALUATION_TYPES: readonly EvaluationTypeOption[] = [
  {
    type: 'evaluation',
    name: 'Évaluation continue / Contrôle',
    weight_percentage: 30,
    icon: 'ti-notes',
    description: 'Interrogations, devoirs surveillés en classe, contrôles continus',
  },
  {
    type: 'exam',
    name: 'Composition / Examen',
    weight_percentage: 40,
    icon: 'ti-certificate',
    description: 'Composition trimestrielle / semestrielle ou examen de fin de période',
  },
  {
    type: 'homework',
    name: 'Devoir de maison / TP',
    weight_percentage: 20,
    icon: 'ti-book',
    description: 'Devoirs à la maison, projets et travaux pratiques',
  },
];

export type Target = Pick<EvaluationTypeOption, 'id' | 'type'>;

/** Whether the save was for this component. */
export const isOf = (save: MarksSave, { id, type }: Target) =>
  (save.grading_component_id ?? null) === (id ?? null) && save.component_type === type;

/** Whether a save for this component writes over the mark. */
const isWrittenOver = (mark: Mark, { id, type }: Target) =>
  id
    ? mark.grading_component_id === id
    : !mark.grading_component_id && mark.component_type === type;

/**
 * The stored mark that the entry field shows: the one a save writes over, else one of the type that belongs
 * to no other component. A mark of no kind at all counts as an evaluation; one of another kind never
 * does, for a save sends every row.
 */
export function matchingMark(marks: readonly Mark[], target: Target): Mark | undefined {
  const { id, type } = target;
  return (
    marks.find((mark) => isWrittenOver(mark, target)) ??
    marks.find((mark) => mark.component_type === type && !(id && mark.grading_component_id)) ??
    marks.find(
      (mark) => !id && type === 'evaluation' && !mark.component_type && !mark.grading_component_id,
    )
  );
}

/** The marks as they are once the save has arrived: one for each pupil and component. */
export function withSaved(marks: readonly Mark[], save: MarksSave): Mark[] {
  const { grading_component_id = null, component_type = 'evaluation' } = save;
  const target = { id: grading_component_id ?? undefined, type: component_type };
  const left = new Map(save.marks.map((entry) => [entry.enrollment_id, entry]));
  const changed = marks.map((mark) => {
    const entry = isWrittenOver(mark, target) && left.get(mark.enrollment_id);
    if (!entry) return mark;
    left.delete(mark.enrollment_id);
    return { ...mark, ...typedIn(entry).said };
  });
  const added = [...left.values()].map(({ enrollment_id, value, comment }) => ({
    enrollment_id,
    value,
    comment,
    grading_component_id,
    component_type,
  }));
  return [...changed, ...added];
}

interface Remarks {
  readonly value: number | null;
  readonly comment: string | null;
}

/** The halves of a line that were typed, and what the page showed there before. */
export interface Typed {
  readonly said: Partial<Remarks>;
  readonly seen: Partial<Remarks>;
}

const HALVES = ['value', 'comment'] as const;

/** What a save says of a pupil. */
export function typedIn(entry: MarkEntry): Typed {
  const { typed_fields = HALVES, seen_value, seen_comment } = entry;
  return {
    said: Object.fromEntries(typed_fields.map((half) => [half, entry[half]])),
    seen: {
      ...(seen_value !== undefined && { value: seen_value }),
      ...(seen_comment !== undefined && { comment: seen_comment }),
    },
  };
}

const isEmptied = (half: unknown) => half ?? '';

/** Whether the line reads like this without being typed again. */
export const reads = (line: Remarks, said: Partial<Remarks>) =>
  HALVES.every((half) => !(half in said) || isEmptied(said[half]) === isEmptied(line[half]));

/**
 * What a save has not brought into the line: it comes back into the fields, to be corrected and saved again. A save
 * that nobody has answered may have arrived; the line then reads no more as it did before.
 */
export function leftBy(
  { entry, state }: { entry: MarkEntry; state: string },
  line: Remarks,
): Typed | undefined {
  const typed = typedIn(entry);
  const isMissing = state === 'unclear' && !reads(line, typed.said) && reads(line, typed.seen);
  return state === 'refused' || isMissing ? typed : undefined;
}

/** One pupil in the grid. */
export interface MarkEntryRow {
  readonly enrollment_id: number;
  readonly student_name: string;
  readonly value: number | null;
  readonly comment: string | null;
  readonly existingMarks: readonly ExistingMark[];
  /** What was typed here and lies over the sheet. */
  readonly typed?: Typed;
  /** What was last saved here, and what became of it. */
  readonly saved?: MarkEntry;
  readonly state?: OwnWrite['state'];
}

interface ExistingMark {
  readonly component_id: number | null;
  readonly component_name: string;
  readonly component_type: ComponentType;
  readonly value: number;
}

/** A pupil of the class, as the enrolments name them. */
export interface EnrolledPupil {
  id: number;
  vadovo_class_id: number;
  status?: string | null;
  name?: string | null;
  student?: {
    first_name?: string | null;
    last_name?: string | null;
    name?: string | null;
  } | null;
}

const ACTIVE = ['', 'active', 'actif', 'enabled'];

export const isEnrollmentActive = ({ status }: EnrolledPupil) =>
  ACTIVE.includes((status ?? '').trim().toLowerCase());

export function pupilName({ id, name, student }: EnrolledPupil): string {
  const names = [student?.first_name ?? '', student?.last_name ?? ''].join(' ').trim();
  return name || names || student?.name || `Élève #${id}`;
}

const byName = new Intl.Collator('fr', { sensitivity: 'base' });

export function toRows(
  pupils: readonly EnrolledPupil[],
  marks: readonly Mark[],
  option: EvaluationTypeOption,
  options: readonly EvaluationTypeOption[],
): MarkEntryRow[] {
  const rows = pupils.map((pupil) => {
    const own = marks.filter((mark) => mark.enrollment_id === pupil.id);
    const current = matchingMark(own, option);
    return {
      enrollment_id: pupil.id,
      student_name: pupilName(pupil),
      value: isMarked(current?.value) ? Number(current.value) : null,
      comment: current?.comment ?? null,
      existingMarks: own.map((mark) => toExistingMark(mark, options)),
    };
  });
  // As the roll call lists them, and the sheet of paper that the marks are copied from.
  return rows.sort((a, b) => byName.compare(a.student_name, b.student_name));
}

/** A mark that waits in the queue carries no name: the rubric knows it. */
function toExistingMark(
  { grading_component_id, grading_component, component_type, value }: Mark,
  options: readonly EvaluationTypeOption[],
): ExistingMark {
  const known = grading_component_id && options.find(({ id }) => id === grading_component_id);
  return {
    component_id: grading_component_id,
    component_name:
      grading_component?.name ||
      (known && known.name) ||
      TYPE_TEXTS[component_type ?? 'evaluation'].label,
    component_type: component_type ?? grading_component?.type ?? 'evaluation',
    value: Number(value),
  };
}

/**
 * The rows that were changed here: the others may be newer on the server, typed by somebody else. Those
 * without a number are not sent: an emptied field leaves the stored mark as it is.
 */
export function toEntries(rows: readonly MarkEntryRow[]): MarkEntry[] {
  return rows.flatMap(({ enrollment_id, value, comment, typed }) =>
    !typed || value === null || !Number.isFinite(value)
      ? []
      : [
          {
            enrollment_id,
            value,
            comment: comment?.trim() || null,
            typed_fields: HALVES.filter((half) => half in typed.said),
            seen_value: typed.seen.value,
            seen_comment: typed.seen.comment,
          },
        ],
  );
}

/** Whose line was typed without a number: their mark was emptied, or there is only a comment. */
export const namesWithoutMark = (rows: readonly MarkEntryRow[]): string =>
  rows
    .filter(
      ({ value, comment, typed }) =>
        typed &&
        !Number.isFinite(value) &&
        (comment?.trim() || typeof typed.seen.value === 'number'),
    )
    .map(({ student_name }) => student_name)
    .join(', ');
