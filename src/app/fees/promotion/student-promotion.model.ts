/*
 * Turns enrolments into rows that can be searched and ticked, and re-enrolment results into a
 * French summary. The rows from `promotionRow` go through search and selection; those that were
 * sent are then joined to the results in `promotionDetails`, whose output `promotionSummary`
 * counts. A row stands for an enrolment, but ticks and results belong to a pupil, so both are
 * matched by `userId` and not by `id`. Rows are never changed in place.
 */
import { resolveStudentDisplayName } from '../../students/student.model';
import { Hundredths } from '../../ui/money';
import { Enrollment, ReenrollResult } from '../enrollment.model';

/** One enrolment that can be continued in another year; a pupil may have several. */
export interface PromotionRow {
  id: number;
  enrollmentId: number;
  userId: number;
  vadovoYearId: number;
  vadovoClassId: number;
  /**
   * The pupil's `matricule`, or `ADM-` and the user id when that is missing or empty: user 11
   * gives "ADM-11".
   */
  AdmissionNo: string;
  name: string;
  class: string;
  section: string;
  result: 'Pass' | 'Fail';
  isSelected: boolean;
}

/** What became of one pupil. */
export interface PromotionDetail {
  userId: number;
  studentName: string;
  admissionNo: string;
  status: ReenrollResult['status'];
  reason?: string | null;
  oldUnpaidCents?: Hundredths;
}

export function promotionRow(enrollment: Enrollment): PromotionRow {
  const { id, user_id, student, vadovo_class } = enrollment;
  const profile = student?.student_profile;
  return {
    id,
    enrollmentId: id,
    userId: user_id,
    vadovoYearId: enrollment.vadovo_year_id,
    vadovoClassId: enrollment.vadovo_class_id,
    AdmissionNo: profile?.matricule || `ADM-${user_id}`,
    name: resolveStudentDisplayName(student, 'Inconnu'),
    class: vadovo_class?.name || '—',
    section: vadovo_class?.code || '—',
    result: enrollment.status === 'active' ? 'Pass' : 'Fail',
    isSelected: false,
  };
}

export function searchRows(rows: readonly PromotionRow[], search: string): readonly PromotionRow[] {
  const wanted = search.trim().toLowerCase();
  // A blank search gives back the same array, not a copy.
  if (!wanted) return rows;
  return rows.filter((row) =>
    [row.name, row.AdmissionNo, row.class, row.section].some((text) =>
      text.toLowerCase().includes(wanted),
    ),
  );
}

/** Ticks or clears every row of the pupils shown, and leaves the others as they are. */
export function selectShown(
  rows: readonly PromotionRow[],
  shown: readonly PromotionRow[],
  isSelected: boolean,
): PromotionRow[] {
  // Going through the pupils' ids ticks a second enrolment of a shown pupil too, even if the
  // search hides that row.
  const pupils = new Set(shown.map(({ userId }) => userId));
  return rows.map((row) => (pupils.has(row.userId) ? { ...row, isSelected } : row));
}

/** The results of pupils who were sent, in the server's order. */
export function promotionDetails(
  results: readonly ReenrollResult[],
  sent: readonly PromotionRow[],
): PromotionDetail[] {
  // When a pupil was sent with several rows the last one wins; only the name and the number are
  // read from it.
  const rows = new Map(sent.map((row) => [row.userId, row]));
  // `flatMap` drops a result for which an empty array is returned, and keeps a returned object as
  // one entry.
  return results.flatMap(({ user_id, status, reason, old_unpaid_cents: oldUnpaidCents }) => {
    const row = rows.get(user_id);
    if (!row) return [];
    const { userId, name: studentName, AdmissionNo: admissionNo } = row;
    return { userId, studentName, admissionNo, status, reason, oldUnpaidCents };
  });
}

/** "Réinscription : 2 promu(s), 1 déjà inscrit(s), 1 échec(s)." */
export function promotionSummary(details: readonly PromotionDetail[]): string {
  const count = (wanted: string) => details.filter(({ status }) => status === wanted).length;
  // Zero failures leave their part out, whereas the other two counts are printed even when they
  // are 0.
  const failed = count('echec');
  const done = `${count('promu')} promu(s), ${count('deja_inscrit')} déjà inscrit(s)`;
  return `Réinscription : ${done}${failed ? `, ${failed} échec(s)` : ''}.`;
}
