import { ComponentType } from '../../school-data/pedagogy.model';
import { FallbackPolicy, GradingRubric, RubricBody, RubricScope } from '../grading.model';

export interface FormComponent {
  name: string;
  type: ComponentType;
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

/** What the dialog holds: a copy, so that closing it leaves the listed rubric as it is. */
export class RubricForm {
  name = 'Barème personnalisé';
  scopeType: RubricScope = 'vadovo_default';
  fallbackPolicy: FallbackPolicy = 'dynamic';
  vadovoClassId: number | null = null;
  subjectId: number | null = null;
  description = '';
  components = PRESETS.standard();
  /** What the rubric itself had. */
  readonly known?: RubricBody;

  constructor(rubric?: GradingRubric) {
    if (!rubric) return;
    this.name = rubric.name;
    this.scopeType = rubric.scope_type;
    this.fallbackPolicy = rubric.fallback_policy;
    this.vadovoClassId = rubric.vadovo_class_id;
    this.subjectId = rubric.subject_id;
    this.description = rubric.description ?? '';
    this.components = rubric.components.map((part) => ({
      name: part.name,
      type: part.type,
      weight_percentage: Number(part.weight_percentage),
      is_mandatory: !!part.is_mandatory,
      max_score: Number(part.max_score) || 20,
    }));
    this.known = this.body();
  }

  /** In hundredths of a percent, so that 33.33, 33.33 and 33.34 make a whole. */
  get totalWeight(): number {
    const total = this.components.reduce((sum, part) => sum + weightOf(part), 0);
    return Math.round(total * 10_000) / 10_000;
  }

  get isWeightValid(): boolean {
    return Math.abs(this.totalWeight - 100) < 0.01 - 1e-9;
  }

  addComponent(): void {
    this.components.push(component('Nouvelle composante', 'custom', 10));
  }

  removeComponent(index: number): void {
    if (this.components.length > 1) this.components.splice(index, 1);
  }

  body(): RubricBody {
    const idFor = (scope: RubricScope, id: number | null) =>
      this.scopeType === scope ? (id ?? undefined) : null;
    return {
      name: this.name.trim(),
      scope_type: this.scopeType,
      fallback_policy: this.fallbackPolicy,
      vadovo_class_id: idFor('vadovo_class', this.vadovoClassId),
      subject_id: idFor('subject', this.subjectId),
      description: this.description.trim() || null,
      components: this.components.map((part, index) => ({
        ...part,
        name: part.name.trim(),
        weight_percentage: weightOf(part),
        position: index + 1,
      })),
    };
  }
}

const weightOf = (part: FormComponent) => Number(part.weight_percentage) || 0;
