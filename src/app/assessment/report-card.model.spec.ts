/*
 * Checks the mark helpers at the edges of their bands, and the sums made over the lines of a card.
 * A table of marks goes through both the label and the colour lookup, so that the two scales are
 * held side by side.
 */
import { ReportCard } from '../school-data/pedagogy.model';
import {
  bestSubject,
  formatMark,
  getAppreciation,
  getGradeBadgeClass,
  totalPoints,
} from './report-card.model';

// The bounds 16, 14 and 8 are each tried with a mark just below. '14.00' is there because a mark
// may also be text.
it.each([
  [20, 'Très Bien — Félicitations', 'success'],
  [16, 'Très Bien — Félicitations', 'success'],
  [15.99, "Bien — Tableau d'Honneur", 'success'],
  ['14.00', "Bien — Tableau d'Honneur", 'success'],
  [13.99, 'Assez Bien — Encouragements', 'info'],
  [10, 'Passable — Admis', 'info'],
  [8, 'Insuffisant', 'warning'],
  [7.99, 'Très Insuffisant — Avertissement', 'danger'],
  [0, 'Très Insuffisant — Avertissement', 'danger'],
  [null, 'Non évalué', 'body-secondary'],
])('%s is "%s"', (value, label, color) => {
  expect(getAppreciation(value).label).toBe(label);
  expect(getGradeBadgeClass(value)).toContain(`text-${color}`);
});

const card = (...lines: [value: number | null, product: number | null][]) =>
  ({
    lines: lines.map(([value, product], index) => ({ class_subject_id: index, value, product })),
  }) as ReportCard;

it('adds up points and finds the first of the highest marks', () => {
  const shown = card([12, 25.5], [15, 30], [null, null], [15, 0.005]);
  expect(formatMark(totalPoints(shown))).toBe('55,51');
  expect(bestSubject(shown)?.class_subject_id).toBe(1);
  expect(totalPoints(card())).toBe(0);
  expect(bestSubject(card([null, null]))).toBeUndefined();
});
