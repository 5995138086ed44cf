import { ComponentType } from '../school-data/pedagogy.model';

/** `level` rubrics exist, but no form makes them. */
export type RubricScope = 'vadovo_default' | 'vadovo_class' | 'subject' | 'level';

/** What becomes of a subject's mark while a component has none. */
export type FallbackPolicy = 'dynamic' | 'strict';

/** One weighted part of a subject's mark. */
interface GradingComponent {
  id: number;
  name: string;
  type: ComponentType;
  /** Some replies write the number as text. */
  weight_percentage: number | string;
  is_mandatory: boolean;
  max_score: number;
  position: number;
}

export interface GradingRubric {
  id: number;
  name: string;
  scope_type: RubricScope;
  fallback_policy: FallbackPolicy;
  vadovo_class_id: number | null;
  subject_id: number | null;
  description: string | null;
  vadovo_class?: { name: string } | null;
  subject?: { name: string } | null;
  components: GradingComponent[];
}

/** The class or subject is left out while the scope that needs it has none. */
export interface RubricBody {
  name: string;
  scope_type: RubricScope;
  fallback_policy: FallbackPolicy;
  vadovo_class_id?: number | null;
  subject_id?: number | null;
  description: string | null;
  components: (Omit<GradingComponent, 'id' | 'weight_percentage'> & {
    weight_percentage: number;
  })[];
}

interface GradingComponentStatus {
  component_id: number;
  name: string;
  weight_percentage: number;
  has_data: boolean;
  details: string;
}

interface GradingAuditSubject {
  class_subject_id: number;
  subject_name: string;
  teacher_name: string;
  /** Empty where the school's standard applies. */
  rubric_name: string;
  components_status: GradingComponentStatus[];
  completeness_percentage: number;
  is_ready: boolean;
  /** `blocked` when a strict rubric holds the mark back. */
  status: string;
}

export interface GradingAuditClass {
  class_id: number;
  class_name: string;
  student_count: number;
  subject_count: number;
  completeness_percentage: number;
  is_ready: boolean;
  subjects: GradingAuditSubject[];
}

interface PendingSubject {
  class_subject_id: number;
  class_name: string;
  subject_name: string;
  missing_components: string[];
}

export interface LateTeacher {
  teacher_id: number;
  teacher_name: string;
  email: string;
  phone: string;
  pending_subjects: PendingSubject[];
  missing_components_count: number;
}

/** How complete the marks of one period are. */
export interface GradingAuditSummary {
  overall_completeness_rate: number;
  total_classes: number;
  total_subjects: number;
  ready_subjects_count: number;
  incomplete_subjects_count: number;
  late_teachers_count: number;
  classes: GradingAuditClass[];
  late_teachers: LateTeacher[];
}
