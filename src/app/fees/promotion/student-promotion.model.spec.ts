/*
 * Checks how enrolments become promotion rows, how search and ticks work on them, and how the
 * results are summed up. One set of four rows is built once through `promotionRow` and shared by
 * the tests. That is possible because `selectShown` returns copies, so a tick set in one test
 * doesn't reach the next.
 */
import { Enrollment } from '../enrollment.model';
import {
  promotionDetails,
  promotionRow,
  promotionSummary,
  searchRows,
  selectShown,
} from './student-promotion.model';

const enrollment = (id: number, user_id: number, more: Partial<Enrollment>): Enrollment => ({
  id,
  user_id,
  vadovo_year_id: 2,
  vadovo_class_id: 1,
  status: 'active',
  ...more,
});
const pupil = (first_name: string, matricule?: string) =>
  ({ name: 'x', student_profile: { first_name, last_name: 'Bah', matricule } }) as never;
/**
 * Enrolments 1 and 2 belong to the same pupil, 10, which tells ticking by pupil from ticking by
 * row. The last one has no student at all.
 */
const rows = [
  enrollment(1, 10, { student: pupil('Awa', 'G-1'), vadovo_class: { name: '8ème', code: 'A' } }),
  enrollment(2, 10, { student: pupil('Awa', 'G-1'), vadovo_class: { name: '7ème' } }),
  enrollment(3, 11, { student: pupil('Mory') }),
  enrollment(4, 12, { status: 'withdrawn' }),
].map(promotionRow);

describe('pupils on their way into the next year', () => {
  it('have a name, a number and a state, whatever is missing', () => {
    expect(rows.map((row) => [row.name, row.AdmissionNo, row.class, row.section, row.result]))
      .toEqual([
        ['Awa Bah', 'G-1', '8ème', 'A', 'Pass'],
        ['Awa Bah', 'G-1', '7ème', '—', 'Pass'],
        ['Mory Bah', 'ADM-11', '—', '—', 'Pass'],
        ['Inconnu', 'ADM-12', '—', '—', 'Fail'],
      ]); // prettier-ignore
  });

  it('are ticked with the rows shown, in every row of theirs, and stay ticked when hidden', () => {
    // Trimmed and in lower case this is "8ème", found only in row 1; the tick still reaches row 2
    // through the shared `userId`.
    const shown = searchRows(rows, ' 8ÈME ');
    expect(shown.map(({ id }) => id)).toEqual([1]);
    const ticked = selectShown(rows, shown, true);
    expect(ticked.map(({ isSelected }) => isSelected)).toEqual([true, true, false, false]);
    // Only Mory is shown now, so Awa's two ticks must come through untouched.
    const others = selectShown(ticked, searchRows(ticked, 'mory'), true);
    expect(others.map(({ isSelected }) => isSelected)).toEqual([true, true, true, false]);
  });

  it('are counted by what became of them, strangers left out', () => {
    const results = [
      { user_id: 10, status: 'promu' as const },
      { user_id: 99, status: 'echec' as const },
      { user_id: 11, status: 'deja_inscrit' as const },
    ];
    // Pupil 99 has no row, so that failure is dropped and the summary ends without "échec(s)".
    const details = promotionDetails(results, rows);
    expect(promotionSummary(details)).toBe('Réinscription : 1 promu(s), 1 déjà inscrit(s).');
    expect(promotionSummary([...details, { ...details[0], status: 'echec' }])).toBe(
      'Réinscription : 1 promu(s), 1 déjà inscrit(s), 1 échec(s).',
    );
  });
});
