import { Enrollment as AcademicEnrollment } from '../school-data/academic.model';
import { Student } from '../students/student.model';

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
  old_unpaid_cents?: number;
}

export interface ReenrollPreview {
  rows: unknown[];
  total_old_unpaid_cents: number;
  students_with_debt_count: number;
}

/** Each pupil's running enrolment of the latest school year. */
export function currentEnrollments(enrollments: readonly Enrollment[]): Map<number, Enrollment> {
  const current = new Map<number, Enrollment>();
  for (const enrollment of enrollments) {
    const known = current.get(enrollment.user_id);
    const later = !known || enrollment.vadovo_year_id > known.vadovo_year_id;
    if (enrollment.status === 'active' && later) current.set(enrollment.user_id, enrollment);
  }
  return current;
}
