/*
 * Builds chart options for a line without axes, tooltips or margins, so the curve fills its whole
 * box. The fill below fades from top to bottom.
 */
import { ChartOptions } from './chart.component';

/** A small area without axes; `isSmooth` rounds its corners. */
export function sparkline(values: readonly number[], color: string, isSmooth = true): ChartOptions {
  const shade = (opacity: number) => `rgba(var(--bs-${color}-rgb), ${opacity})`;
  // `dataMin` puts the lowest value on the bottom edge: 98, 100 and 102 span the full height, so
  // heights don't compare with zero.
  return {
    grid: { top: 4, right: 0, bottom: 0, left: 0, outerBoundsMode: 'none' },
    xAxis: { type: 'category', show: false, boundaryGap: false },
    yAxis: { type: 'value', show: false, min: 'dataMin' },
    series: [
      {
        type: 'line',
        data: values,
        smooth: isSmooth,
        silent: true,
        symbol: 'none',
        lineStyle: { width: 2, color: `var(--bs-${color})` },
        areaStyle: {
          color: {
            type: 'linear',
            x: 0,
            y: 0,
            x2: 0,
            y2: 1,
            colorStops: [
              { offset: 0, color: shade(0.35) },
              { offset: 1, color: shade(0.05) },
            ],
          },
        },
      },
    ],
  };
}
