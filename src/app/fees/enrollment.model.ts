import { Enrollment as AcademicEnrollment } from '../school-data/academic.model';
import { Student } from '../students/student.model';
import { Hundredths } from '../ui/money';

/** A pupil in a class for a school year. Only the status "active" counts as running. */
export interface Enrollment extends AcademicEnrollment {
  student?: Student | null;
  vadovo_class?: { name: string; code?: string | null } | null;
  vadovo_year?: { label: string } | null;
}

export interface ReenrollResult {
  user_id: number;
  status: 'promu' | 'deja_inscrit' | 'echec';
  reason?: string | null;
  old_unpaid_cents?: Hundredths;
}

export interface ReenrollPreview {
  rows: unknown[];
  total_old_unpaid_cents: Hundredths;
  students_with_debt_count: number;
}
