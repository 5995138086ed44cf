/*
 * Builds the chart options for the founder's page: monthly income and expenses, and pupils by
 * cycle. Both builders only turn their input into a new options object, so they can be called
 * again whenever the data change. Colours are given as CSS variables and yield a colour only where
 * those can be resolved.
 */
import { MonthTotals } from '../../accounting/accounting.model';
import { ChartOptions } from '../../ui/chart.component';
import { formatCount } from '../../ui/count';
import { formatWholeAmount } from '../../ui/money';
import { parseAppDate } from '../../ui/dates';

/**
 * Adds a day because a month alone is no full date: "2025-03" is parsed as "2025-03-01" and reads
 * "mars". A month that cannot be parsed is shown as it came.
 */
const monthName = ({ month }: MonthTotals) =>
  parseAppDate(`${month}-01`)?.toLocaleDateString('fr-FR', { month: 'short' }) ?? month;

/** Each month with its neighbours, which shows where it goes. */
function trendOf(values: readonly number[]): number[] {
  return values.map((_, i) => {
    // Up to three values around i, fewer at the ends: 10, 20, 60 gives 15, 30, 40. Without
    // Math.max the first start would be -1, which slice counts from the end.
    const near = values.slice(Math.max(0, i - 1), i + 2);
    return near.reduce((sum, value) => sum + value, 0) / near.length;
  });
}

const PALETTE = ['primary', 'success', 'warning', 'info', 'danger', 'secondary'].map(
  (name) => `var(--bs-${name})`,
);

/**
 * The colours follow the order of the series: income bars, income trend, expenses. Moving a series
 * means moving its colour.
 */
export function financeChart(months: readonly MonthTotals[]): ChartOptions {
  const income = months.map(({ income_cents }) => income_cents);
  const line = { type: 'line', smooth: true, symbolSize: 6, lineStyle: { width: 3 } };
  return {
    color: ['var(--bs-primary)', 'var(--bs-success)', 'var(--bs-danger)'],
    grid: { top: 56, right: 8, bottom: 8, left: 8, outerBoundsContain: 'axisLabel' },
    legend: { top: 0, right: 0, itemWidth: 16 },
    tooltip: {
      trigger: 'axis',
      // The trend holds averages, which can be fractions: 100.5 is shown as 101.
      valueFormatter: (value: number) => `${formatWholeAmount(Math.round(value))} FCFA`,
    },
    xAxis: { type: 'category', data: months.map(monthName) },
    yAxis: {
      type: 'value',
      minInterval: 1,
      axisLabel: { formatter: (value: number) => formatWholeAmount(Math.round(value)) },
      splitLine: { lineStyle: { type: 'dashed' } },
    },
    series: [
      {
        type: 'bar',
        name: 'Revenus (barres)',
        data: income,
        barWidth: '42%',
        itemStyle: { borderRadius: [4, 4, 0, 0] },
      },
      { ...line, name: 'Revenus (tendance)', data: trendOf(income) },
      { ...line, name: 'Dépenses', data: months.map(({ expense_cents }) => expense_cents) },
    ],
  };
}

export function studentsDonut(cycles: ReadonlyMap<string, number>): ChartOptions {
  const slices = [...cycles].map(([name, value]) => ({ name, value }));
  // With a total of 0 a single slice of value 1 fills the ring in a pale colour. The title still
  // says 0, and the tooltip is off so that the placeholder's 1 never shows.
  const total = slices.reduce((sum, { value }) => sum + value, 0);
  return {
    color: total ? PALETTE : ['var(--bs-secondary-bg)'],
    legend: { bottom: 0, itemWidth: 14 },
    title: {
      text: formatCount(total),
      subtext: 'Élèves',
      left: 'center',
      top: 88,
      itemGap: 2,
      textStyle: { fontSize: 22 },
      subtextStyle: { fontSize: 13 },
    },
    tooltip: { trigger: 'item', show: total > 0 },
    series: [
      {
        type: 'pie',
        radius: [66, 100],
        center: ['50%', 110],
        label: { show: false },
        itemStyle: { borderWidth: 2, borderColor: 'var(--bs-body-bg)' },
        data: total ? slices : [{ name: 'Aucune donnée', value: 1 }],
      },
    ],
  };
}
