/*
 * Holds the editable values of a rubric, totals its weights and builds the body that is sent. Each
 * field starts from the given rubric, or from a default when there is none. The same builder runs
 * over the current values and over the known ones, so a caller can compare two bodies of the same
 * shape.
 */
import { computed } from '@angular/core';
import { ComponentType } from '../../school-data/pedagogy.model';
import { RecordForm, recordForm, RecordSource } from '../../ui/record-form';
import { GradingRubric, RubricBody, RubricScope } from '../grading.model';

export interface FormComponent {
  name: string;
  type: ComponentType;
  /**
   * May be text or null while it is being typed; weightOf turns it into a number for the total and
   * the body.
   */
  weight_percentage: number | string | null;
  is_mandatory: boolean;
  max_score: number;
}

const component = (
  name: string,
  type: ComponentType,
  weight_percentage: number,
  is_mandatory = false,
): FormComponent => ({ name, type, weight_percentage, is_mandatory, max_score: 20 });

/**
 * Functions, not arrays, so each use gets fresh parts and a change cannot leak into the preset.
 * The weights of each one add up to 100.
 */
export const PRESETS = {
  standard: () => [
    component('Présence & Assiduité', 'attendance', 10),
    component('Devoirs & TP', 'homework', 20),
    component('Évaluations continues', 'evaluation', 30),
    component('Examen / Composition', 'exam', 40, true),
  ],
  continuousEval: () => [
    component('Évaluations continues (Contrôles)', 'evaluation', 50),
    component('Examen de synthèse', 'exam', 50, true),
  ],
  examOnly: () => [component('Examen / Composition unique', 'exam', 100, true)],
};

/** What the dialog holds, over the rubric that is being changed. */
export function rubricForm(rubric: RecordSource<GradingRubric>) {
  const name = recordForm(rubric, (known) => known?.name ?? 'Barème personnalisé');
  const scopeType = recordForm(rubric, (known) => known?.scope_type ?? 'vadovo_default');
  const fallbackPolicy = recordForm(rubric, (known) => known?.fallback_policy ?? 'dynamic');
  const vadovoClassId = recordForm(rubric, (known) => known?.vadovo_class_id ?? null);
  const subjectId = recordForm(rubric, (known) => known?.subject_id ?? null);
  const description = recordForm(rubric, (known) => known?.description ?? '');
  const components = recordForm(
    rubric,
    (known): readonly FormComponent[] => known?.components.map(typedPart) ?? PRESETS.standard(),
  );

  /** In hundredths of a percent, so that 33.33, 33.33 and 33.34 make a whole. */
  const totalWeight = computed(() => {
    // Rounding to four decimals takes away what binary fractions add, as in 0.1 + 0.2 + 99.7.
    const total = components().reduce((sum, part) => sum + weightOf(part), 0);
    return Math.round(total * 10_000) / 10_000;
  });

  const bodyOf = (valueOf: <F>(field: RecordForm<F>) => F): RubricBody => {
    const scope_type = valueOf(scopeType);
    // Three results: null for a scope that is not chosen, the id for the chosen one, and undefined
    // if that has no id yet. With scope subject and no subject picked, the class id is null and
    // subject_id drops out of the JSON.
    const idFor = (scope: RubricScope, id: number | null) =>
      scope_type === scope ? (id ?? undefined) : null;
    return {
      name: valueOf(name).trim(),
      scope_type,
      fallback_policy: valueOf(fallbackPolicy),
      vadovo_class_id: idFor('vadovo_class', valueOf(vadovoClassId)),
      subject_id: idFor('subject', valueOf(subjectId)),
      description: valueOf(description).trim() || null,
      components: valueOf(components).map((part, index) => ({
        ...part,
        name: part.name.trim(),
        weight_percentage: weightOf(part),
        position: index + 1,
      })),
    };
  };

  // The sum must lie less than 0.01 from 100: 99.995 passes, 99.99 and 100.01 do not. The tiny
  // 1e-9 keeps a difference of exactly 0.01 on the refused side.
  return {
    name,
    scopeType,
    fallbackPolicy,
    vadovoClassId,
    subjectId,
    components,
    totalWeight,
    isWeightValid: computed(() => Math.abs(totalWeight() - 100) < 0.01 - 1e-9),
    // Other weights are not lowered: a whole of 100 becomes 110 and is invalid until somebody
    // adjusts it.
    addComponent: () =>
      components.update((parts) => [...parts, component('Nouvelle composante', 'custom', 10)]),
    // The place is an index in the current list; one outside it changes nothing.
    changeComponent: (place: number, fields: Partial<FormComponent>) =>
      components.update((parts) =>
        parts.map((part, n) => (n === place ? { ...part, ...fields } : part)),
      ),
    removeComponent: (place: number) =>
      components.update((parts) => parts.filter((_, n) => n !== place)),
    body: () => bodyOf((field) => field()),
    known: () => bodyOf((field) => field.known()),
  };
}

/**
 * Leaves out id and position, which the body does not take from the server. "40.00" becomes 40,
 * and a max_score of 0 or one that is no number becomes 20.
 */
const typedPart = (part: GradingRubric['components'][number]): FormComponent => ({
  name: part.name,
  type: part.type,
  weight_percentage: Number(part.weight_percentage),
  is_mandatory: !!part.is_mandatory,
  max_score: Number(part.max_score) || 20,
});

/**
 * Null, empty text and text that is no number count as 0, so the total does not turn into NaN.
 */
const weightOf = (part: FormComponent) => Number(part.weight_percentage) || 0;
