/*
 * Holds the rules behind the parent's page: which fees are due, when a mark passes, and which icon
 * or colour goes with a text. Marks go through markValue and scaleOf first, so text, empty and
 * absent marks are handled in one place. The functions keep no state and depend on their arguments
 * alone.
 */
import { ParentChild } from '../../fees/parent-portal.model';
import { ChartOptions } from '../../ui/chart.component';
import { BadgeColor } from '../../ui/status-badge.component';
import { Mark, markValue, scaleOf } from '../day.model';

const DUE = ['overdue', 'unpaid', 'partial'];

/**
 * Both conditions are needed: a "partial" fee with nothing left is not due, nor is an open amount
 * under a status outside DUE. A further status that means due has to be added there.
 */
export const dueFeesOf = ({ fees }: Pick<ParentChild, 'fees'>) =>
  fees.filter((fee) => fee.remaining_cents > 0 && DUE.includes(fee.status));

interface MarkLine {
  value?: Mark;
  max_value?: Mark;
}

/**
 * "12.50" out of 20 gives 62.5, rounded to 63. An absent mark stays null and is not taken for 0.
 * The scale is never 0, as scaleOf then falls back to 20.
 */
export function markPercent(line: MarkLine): number | null {
  const value = markValue(line.value);
  return value === null ? null : Math.round((value / scaleOf(line)) * 100);
}

/**
 * Compares the rounded percent: 10 out of 20 is 50 and passes. No mark gives a neutral dash, not a
 * failure.
 */
export function passStatus(line: MarkLine): { text: string; color: BadgeColor } {
  const percent = markPercent(line);
  if (percent === null) return { text: '—', color: 'dark' };
  return percent >= 50 ? { text: 'Admis', color: 'success' } : { text: 'Échec', color: 'danger' };
}

/**
 * Accepts absent statistics and draws empty axes. Without categories both lines are emptied too,
 * since their points would have no place on the axis.
 */
export function statisticsChart(statistics: ParentChild['statistics_chart']): ChartOptions {
  const { categories = [], exam_scores = [], attendance_rates = [] } = statistics ?? {};
  const line = (name: string, data: (number | null)[], color: string) => ({
    type: 'line',
    smooth: true,
    symbolSize: 8,
    name,
    color,
    data: categories.length ? data : [],
  });
  return {
    grid: { left: 8, right: 8, top: 40, bottom: 0, containLabel: true },
    legend: { top: 0 },
    tooltip: { trigger: 'axis' },
    xAxis: { type: 'category', data: categories, axisLabel: { interval: 0 } },
    yAxis: { type: 'value', min: 0, max: 100 },
    series: [
      line('Notes (%)', exam_scores, 'var(--bs-primary)'),
      line('Présence (%)', attendance_rates, 'var(--bs-success)'),
    ],
  };
}

/** The first entry with a word that the text contains, else the fallback. */
const matching =
  <T>(entries: readonly (readonly [words: readonly string[], found: T])[], fallback: T) =>
  (text: string | null | undefined): T =>
    entries.find(([words]) => words.some((word) => text?.toLowerCase().includes(word)))?.[1] ??
    fallback;

/**
 * Words must be in lower case, because the text is lowered before the search. An absent text gets
 * the fallback.
 */
export const feeIcon = matching(
  [
    [['transport'], 'ti-bus-stop'],
    [['livre', 'book'], 'ti-books'],
    [['exam'], 'ti-report-money'],
    [['cantine', 'mess'], 'ti-tools-kitchen-2'],
  ],
  'ti-report-money',
);

/**
 * The order decides when several words occur: "Physique-Chimie" matches "phys" first and gets
 * text-info.
 */
export const subjectColorClass = matching(
  [
    [['phys'], 'text-info'],
    [['chim', 'chem'], 'text-success'],
    [['math'], 'text-danger'],
    [['ang', 'eng'], 'text-secondary'],
  ],
  'text-primary',
);

const ANNOUNCEMENT_LOOKS = [
  'ti-books text-primary bg-primary-subtle',
  'ti-note text-success bg-success-subtle',
  'ti-bell-check text-danger bg-danger-subtle',
  'ti-notes text-secondary bg-secondary-subtle',
  'ti-package text-warning bg-warning-subtle',
];
/**
 * Starts over after the last look: index 5 gets the first again. The index must be a whole number
 * from 0 up.
 */
export const announcementIcon = (index: number) =>
  ANNOUNCEMENT_LOOKS[index % ANNOUNCEMENT_LOOKS.length];
