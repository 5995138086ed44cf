import { PersonName } from './teacher.model';

/** One subject taught in one class. */
export interface ClassSubject {
  id: number;
  vadovo_class_id: number;
  subject_id: number;
  /** Some replies write the number as text. */
  coefficient: number | string;
  weekly_hours: number | string | null;
  teacher_user_id: number | null;
  subject?: { name: string; code?: string | null };
  teacher?: PersonName | null;
  vadovo_class?: { name: string; code?: string | null };
  /** The first and the last day of which this teacher may declare hours, if the server knows them. */
  taught_from?: string | null;
  taught_until?: string | null;
}

export interface ClassSubjectChanges {
  coefficient: number;
  weekly_hours: number | null;
  teacher_user_id: number | null;
}

export interface NewClassSubject extends ClassSubjectChanges {
  vadovo_class_id: number;
  subject_id: number;
}

export interface AssessmentPeriod {
  id: number;
  vadovo_year_id: number;
  name: string;
  is_current: boolean;
}

export type ComponentType = 'evaluation' | 'exam' | 'homework' | 'custom' | 'attendance';

export interface Mark {
  enrollment_id: number;
  grading_component_id: number | null;
  grading_component?: { name: string; type: ComponentType } | null;
  component_type: ComponentType | null;
  value: number | string | null;
  comment: string | null;
}

export interface MarkFilter {
  vadovo_class_id?: number | null;
  class_subject_id?: number | null;
  enrollment_id?: number | null;
  assessment_period_id?: number | null;
  grading_component_id?: number | null;
  component_type?: ComponentType | null;
}

/** What one press records: the marks of one component, or of one type where there is no rubric. */
export interface MarksSave {
  assessment_period_id: number;
  class_subject_id: number;
  marks: readonly MarkEntry[];
  grading_component_id?: number | null;
  component_type?: ComponentType;
}

export interface MarkEntry {
  enrollment_id: number;
  value: number;
  comment: string | null;
  /** Which of both was typed, and what the page showed there before: the other one stays as others have left it. */
  typed_fields?: readonly ('value' | 'comment')[];
  seen_value?: number | null;
  seen_comment?: string | null;
}

export const isPossibleMark = (value: number) => value >= 0 && value <= 20;

interface ReportCardComponent {
  component_id: number;
  name: string;
  nominal_weight: number;
  raw_value: number | null;
  is_active: boolean;
  details?: string | null;
}

export interface ReportCardLine {
  class_subject_id: number;
  subject_name: string;
  subject_code: string | null;
  teacher_name: string | null;
  coefficient: number;
  value: number | null;
  product: number | null;
  rank: number | null;
  comment: string | null;
  coverage_percentage: number;
  is_blocked: boolean;
  transparency_note: string | null;
  components_detail: ReportCardComponent[];
}

/** One pupil's report card for one period; the average is out of 20. */
export interface ReportCard {
  enrollment_id: number;
  student_name: string;
  class_name: string;
  period_name: string;
  average: number | null;
  rank: number | null;
  class_size: number;
  total_coefficient: number;
  /** Missing when everything is covered. */
  overall_coverage_percentage?: number | null;
  is_blocked: boolean;
  transparency_summary: string | null;
  lines: ReportCardLine[];
}

/** What a pupil sees of their own results. */
export interface MyReportCard {
  report_card: ReportCard | null;
  periods: { id: number; name: string; is_current: boolean }[];
  vadovo_years: { id: number; label: string }[];
  annual_summary: {
    period_id: number;
    period_name: string;
    is_current: boolean;
    average: number | null;
    rank: number | null;
    class_size: number;
  }[];
  enrollment: { vadovo_year_id: number; vadovo_year_label: string; class_name: string } | null;
  selected_period_id: number | null;
}

export interface HomeworkChanges {
  title: string | null;
  /** Formulas in TeX and light markdown: shown through `app-math-text`. */
  description: string | null;
  /** Lists may add the time of day to both days. */
  assigned_on: string;
  due_on: string | null;
  attachment_url: string | null;
  is_published: boolean;
}

export interface NewHomework extends HomeworkChanges {
  vadovo_class_id: number;
  class_subject_id: number;
}

export interface Homework extends NewHomework {
  id: number;
  vadovo_class?: { name: string; code?: string | null };
  class_subject?: { subject?: { name: string } };
  creator?: PersonName | null;
  my_submission?: HomeworkSubmission | null;
  child_submissions?: HomeworkSubmission[];
}

export interface HomeworkFilter {
  vadovo_year_id?: number | null;
  vadovo_class_id?: number | null;
  class_subject_id?: number | null;
}

export interface HomeworkGenerationRequest {
  class_subject_id: number;
  theme: string | null;
  count: number | null;
  difficulty: 'facile' | 'moyen' | 'difficile';
  instructions: string | null;
}

export interface HomeworkSubmission {
  id: number;
  body_text: string | null;
  attachment_url: string | null;
  /** `corrected` or `failed`; anything else waits for its correction. */
  status: string;
  /** Out of 20; some replies write grades as text. */
  ai_grade: number | string | null;
  ai_feedback: string | null;
  teacher_grade: number | string | null;
  teacher_comment: string | null;
  teacher_reviewed: boolean;
  /** Of the last hand-in: it tells one copy from the next. */
  submitted_at?: string;
  student?: PersonName | null;
}

export interface SubmissionReview {
  teacher_grade: number | null;
  teacher_comment: string | null;
  /** Of the copy that was read: the validation is for no other. */
  submitted_at?: string;
}
