import { AccountingSummary } from '../../accounting/accounting.model';
import { ChartOptions } from '../../ui/chart.component';
import { formatCount } from '../../ui/count';
import { formatFrancs } from '../../ui/money';
import { financeProjection } from './founder-figures';

const MONTHS = ['Jan', 'Fév', 'Mar', 'Avr', 'Mai', 'Juin'];

const PALETTE = ['primary', 'success', 'warning', 'info', 'danger', 'secondary'].map(
  (name) => `var(--bs-${name})`,
);

export function financeChart(summary: AccountingSummary): ChartOptions {
  const { columns, trend, expenses } = financeProjection(summary);
  const line = { type: 'line', smooth: true, symbolSize: 6, lineStyle: { width: 3 } };
  return {
    color: ['var(--bs-primary)', 'var(--bs-success)', 'var(--bs-danger)'],
    grid: { top: 56, right: 8, bottom: 8, left: 8, outerBoundsContain: 'axisLabel' },
    legend: { top: 0, right: 0, itemWidth: 16 },
    tooltip: {
      trigger: 'axis',
      valueFormatter: (value: number) => `${formatFrancs(Math.round(value))} FCFA`,
    },
    xAxis: { type: 'category', data: MONTHS },
    yAxis: {
      type: 'value',
      minInterval: 1,
      axisLabel: { formatter: (value: number) => formatFrancs(Math.round(value)) },
      splitLine: { lineStyle: { type: 'dashed' } },
    },
    series: [
      {
        type: 'bar',
        name: 'Revenus (barres)',
        data: columns,
        barWidth: '42%',
        itemStyle: { borderRadius: [4, 4, 0, 0] },
      },
      { ...line, name: 'Revenus (tendance)', data: trend },
      { ...line, name: 'Dépenses', data: expenses },
    ],
  };
}

export function studentsDonut(cycles: ReadonlyMap<string, number>): ChartOptions {
  const slices = [...cycles].map(([name, value]) => ({ name, value }));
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
