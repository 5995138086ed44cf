/*
 * Turns marks and averages into options for the chart component. `marksChart` draws the bars of
 * `markBars` in per cent, so marks on different scales can stand side by side, while
 * `averagesChart` draws a line on a scale of 20. Both draw a missing value as 0.
 */
import { ChartOptions } from '../../ui/chart.component';
import { markValue, scaleOf } from '../day.model';
import { PeriodAverage, ReportCardLine, StudentProfile } from './student-dashboard.model';

const BLUE = '#3D5EE1';
const PALE = '#E9EDF4';
const GRID = { left: 8, right: 8, top: 24, bottom: 0, containLabel: true };

/** A bar per subject in percent; only the first of the highest stands out. */
export function markBars(lines: readonly ReportCardLine[]) {
  const values = lines.map((line) =>
    Math.round(((markValue(line.value) ?? 0) / scaleOf(line)) * 100),
  );
  // Compared after rounding, so 79.6 and 80 tie and the earlier one wins. Without lines the
  // maximum is -Infinity and the index -1, which colours nothing.
  const best = values.indexOf(Math.max(...values));
  return lines.map((line, index) => ({
    name: line.subject_code || line.subject_name?.slice(0, 6) || '—',
    value: values[index],
    color: index === best ? BLUE : PALE,
  }));
}

export function marksChart(lines: readonly ReportCardLine[]): ChartOptions {
  // From the seventh bar on, the names are slanted.
  const bars = markBars(lines);
  return {
    grid: GRID,
    tooltip: {},
    xAxis: {
      type: 'category',
      data: bars.map(({ name }) => name),
      axisTick: { show: false },
      axisLabel: { interval: 0, rotate: bars.length > 6 ? 45 : 0 },
    },
    yAxis: { type: 'value', min: 0, max: 100, splitLine: { show: false } },
    series: [
      {
        type: 'bar',
        name: lines.length ? 'Note (%)' : 'Notes',
        data: bars.map(({ value, color }) => ({ value, itemStyle: { color } })),
        label: { show: true, position: 'top', color: 'var(--bs-body-color)' },
      },
    ],
  };
}

/** The year so far; before its first card the running period alone. */
export function averagesChart(
  periods: readonly PeriodAverage[],
  { period_name, average }: StudentProfile,
): ChartOptions {
  const isYear = periods.length > 0;
  // The single point has the shape of a period, so the code below treats both cases alike; `||`
  // replaces an empty name too.
  const points = isYear ? periods : [{ period_name: period_name || 'Période en cours', average }];
  // Runs from top to bottom, denser at the line, and fills the area only when there are periods.
  const fade = [
    { offset: 0, color: 'rgba(61, 94, 225, 0.45)' },
    { offset: 1, color: 'rgba(61, 94, 225, 0.05)' },
  ];
  return {
    grid: GRID,
    tooltip: { trigger: 'axis' },
    xAxis: {
      type: 'category',
      data: points.map((point) => point.period_name),
      axisLabel: { interval: 0 },
    },
    yAxis: { type: 'value', min: 0, max: 20 },
    series: [
      {
        type: 'line',
        name: isYear ? 'Moyenne générale /20' : 'Moyenne /20',
        data: points.map((point) => markValue(point.average) ?? 0),
        smooth: true,
        color: BLUE,
        symbolSize: 8,
        areaStyle: isYear
          ? { color: { type: 'linear', x: 0, y: 0, x2: 0, y2: 1, colorStops: fade } }
          : {},
      },
    ],
  };
}
