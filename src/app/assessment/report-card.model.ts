/*
 * Turns marks into what people read: French text, an appreciation with its badge and icon, and the
 * colours of a figure and its bar. It also adds up the points of a card and finds its best line.
 * Marks first pass one test of whether there is a mark at all, so that a missing one is not taken
 * for 0. Bands are then looked up in tables that run from the highest bound down.
 */
import { ReportCard, ReportCardLine } from '../school-data/pedagogy.model';

/** Marks and averages are out of 20, and read the French way: 12,50. */

type MarkValue = number | string | null | undefined;

const TWO_DECIMALS = new Intl.NumberFormat('fr-FR', {
  minimumFractionDigits: 2,
  maximumFractionDigits: 2,
});

export function formatMark(value: MarkValue, missing = '—'): string {
  return isMarked(value) ? TWO_DECIMALS.format(Number(value)) : missing;
}

/**
 * A plain truth test would not do: 0 is a mark, and a pupil who got it must not appear as not
 * evaluated.
 */
export const isMarked = (value: MarkValue): value is number | string =>
  value !== null && value !== undefined && value !== '';

interface Appreciation {
  readonly label: string;
  readonly badgeClass: string;
  readonly icon: string;
}

const NOT_EVALUATED: Appreciation = {
  label: 'Non évalué',
  badgeClass: 'badge-soft-light text-body-secondary',
  icon: 'ti-help-circle',
};

/**
 * The order is part of the rule: the lookup takes the first band whose bound the mark reaches.
 * 13.99 misses 16 and 14 and stops at 12; with the lowest band first, each mark would end there.
 */
const APPRECIATIONS: readonly (Appreciation & { from: number })[] = [
  {
    from: 16,
    label: 'Très Bien — Félicitations',
    badgeClass: 'badge-soft-success border border-success-subtle',
    icon: 'ti-trophy',
  },
  {
    from: 14,
    label: "Bien — Tableau d'Honneur",
    badgeClass: 'badge-soft-info border border-info-subtle',
    icon: 'ti-award',
  },
  {
    from: 12,
    label: 'Assez Bien — Encouragements',
    badgeClass: 'badge-soft-secondary border border-secondary-subtle',
    icon: 'ti-thumb-up',
  },
  {
    from: 10,
    label: 'Passable — Admis',
    badgeClass: 'badge-soft-warning border border-warning-subtle',
    icon: 'ti-check',
  },
  {
    from: 8,
    label: 'Insuffisant',
    badgeClass: 'badge-soft-danger border border-danger-subtle',
    icon: 'ti-alert-circle',
  },
  {
    from: -Infinity,
    label: 'Très Insuffisant — Avertissement',
    badgeClass: 'text-bg-danger',
    icon: 'ti-alert-triangle',
  },
];

export function getAppreciation(value: MarkValue): Appreciation {
  if (!isMarked(value)) return NOT_EVALUATED;
  // Text is compared as a number, "14.00" as 14. Text that is no number becomes NaN, which reaches
  // no bound, not even -Infinity, and so counts as not evaluated.
  return APPRECIATIONS.find(({ from }) => Number(value) >= from) ?? NOT_EVALUATED;
}

/**
 * Coarser than the appreciations: 12 and 10 share a colour here but not a label. This table too
 * must run downwards.
 */
const GRADE_COLORS = [
  { from: 14, text: 'text-success fw-bold', bar: 'bg-success' },
  { from: 10, text: 'text-info fw-bold', bar: 'bg-info' },
  { from: 8, text: 'text-warning fw-semibold', bar: 'bg-warning' },
  { from: -Infinity, text: 'text-danger fw-bold', bar: 'bg-danger' },
];

const gradeColor = (value: MarkValue) =>
  isMarked(value) ? GRADE_COLORS.find(({ from }) => Number(value) >= from) : undefined;

/** How a mark is written. */
export const getGradeBadgeClass = (value: MarkValue) =>
  gradeColor(value)?.text ?? 'text-body-secondary';

/** How its bar is filled. */
export const getGradeProgressClass = (value: MarkValue) => gradeColor(value)?.bar ?? 'bg-light';

/** The points of every line, to the nearest hundredth. */
export function totalPoints(card: ReportCard | null | undefined): number {
  // A line without a product adds 0, and a card that is not there yet gives 0.
  const points = (card?.lines ?? []).reduce((sum, line) => sum + Number(line.product ?? 0), 0);
  // Sums of fractions drift: 0.1 + 0.2 gives 0.30000000000000004, which becomes 0.3 here.
  return Math.round(points * 100) / 100;
}

/** The line with the highest mark; of equal ones the first. */
export function bestSubject(card: ReportCard | null | undefined): ReportCardLine | undefined {
  // Unmarked lines go first, since Number(null) is 0 and would compete as a mark. With `<=` an
  // equal later mark does not replace the one already held.
  return (card?.lines ?? [])
    .filter((line) => isMarked(line.value))
    .reduce<ReportCardLine | undefined>(
      (best, line) => (best && Number(line.value) <= Number(best.value) ? best : line),
      undefined,
    );
}
