/*
 * Turns short tables of numbers into ECharts options for a page of charts. Small helpers do the
 * repeated work: they make one series per named row, give values a fixed time and write such a
 * time for the pointer. The list is built once, when the module loads; some entries hold a
 * function instead of an object, so that their options can depend on whether the chart is narrow.
 * The component only passes the list on to the chart page.
 */
import { Component } from '@angular/core';
import { ChartPageComponent, SampleChart } from './chart-page.component';
import './sample-charts.library';

const WORD = { color: 'var(--bs-body-color)' };
/**
 * Gives one series per key, in the order of the keys: the row Desktops with the type line becomes
 * a series with that name, its data and that type. The look is spread last, so a name or data in
 * it would win, and its nested objects are shared by all the series, not copied.
 */
const series = (rows: Record<string, readonly unknown[]>, look: object) =>
  Object.entries(rows).map(([name, data]) => ({ name, data, ...look }));

/**
 * A 9 becomes 09 and 18 stays 18; a longer number is not cut.
 */
const two = (number: number) => String(number).padStart(2, '0');
/** Everybody reads the hours and days of the data, wherever the page is opened. */
const momentOf = (time: number) => {
  const moment = new Date(time);
  // Months count from 0 in JavaScript, hence the 1. The remainder keeps the last two digits of the
  // year, so 2018 gives 18.
  const day = [moment.getUTCDate(), moment.getUTCMonth() + 1, moment.getUTCFullYear() % 100];
  // For 2018-09-19 at 01:30 UTC this gives 19/09/18 01:30. The map also passes an index to two,
  // which ignores it; a second parameter there would receive it.
  return `${day.map(two).join('/')} ${two(moment.getUTCHours())}:${two(moment.getUTCMinutes())}`;
};

/**
 * The first step is 90 minutes and the others are 60, so the points are not evenly spaced on a
 * time axis.
 */
const HOURS = ['00:00', '01:30', '02:30', '03:30', '04:30', '05:30', '06:30'];
/**
 * Pairs each value with the hour at its position: in series1, 31 falls on 00:00 and 40 on 01:30.
 * There are seven hours, so an eighth value would get an invalid date. The Z marks UTC, which
 * useUTC in the options and momentOf keep to.
 */
const at = (values: readonly number[]) =>
  values.map((value, index) => [`2018-09-19T${HOURS[index]}:00.000Z`, value]);
/**
 * The first value falls on 1 January 2001 and the twelfth on the 12th. The day is padded because
 * ISO dates need two digits, and more than 31 values would run past the end of the month.
 */
const daily = (values: readonly number[]) =>
  values.map((value, index) => [`2001-01-${two(index + 1)}T00:00:00.000Z`, value]);

/**
 * Shares of a ring that closes at 100: Apples fills 44 and leaves 56, so no value may exceed 100.
 * Their sum, 249, is written out as Total in the last series of the radial chart and has to change
 * with them. The order runs from the outside in, with Apples at 77% to 84% and Berries at 47% to
 * 54%.
 */
const RINGS = { Apples: 44, Oranges: 55, Bananas: 67, Berries: 83 };
/**
 * Shared by the rings and the total in their middle, so that they stay concentric. It lies a
 * little above the half, which leaves room for the legend.
 */
const CENTRE = ['50%', '44%'];
const LETTERS = { ...WORD, fontFamily: 'var(--bs-body-font-family)' };
/** A name over its number, in a box wide enough for the longest, so that one covers another whole. */
const FIGURE = {
  formatter: '{name|{b}}\n{value|{c}}',
  backgroundColor: 'var(--bs-body-bg)',
  rich: {
    name: { ...LETTERS, width: 96, align: 'center', fontSize: 22, lineHeight: 28 },
    value: { ...LETTERS, width: 96, align: 'center', fontSize: 16, lineHeight: 22 },
  },
};

const CHARTS: readonly SampleChart[] = [
  {
    title: 'Apex Simple',
    options: {
      title: { text: 'Product Trends by Month', left: 0, textStyle: { fontSize: 14 } },
      tooltip: { trigger: 'axis' },
      grid: { left: 40, right: 16, top: 48, bottom: 28 },
      xAxis: {
        type: 'category',
        boundaryGap: false,
        data: ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep'],
      },
      yAxis: {
        type: 'value',
        splitArea: { show: true, areaStyle: { color: ['#f3f3f3', 'transparent'], opacity: 0.5 } },
      },
      series: series({ Desktops: [10, 41, 35, 51, 49, 62, 69, 91, 148] }, { type: 'line' }),
    },
  },
  {
    title: 'Area Chart',
    options: {
      useUTC: true,
      legend: { bottom: 0 },
      tooltip: {
        trigger: 'axis',
        axisPointer: {
          label: { formatter: ({ value }: { value: number }) => momentOf(value) },
        },
      },
      grid: { left: 40, right: 16, top: 16, bottom: 56 },
      xAxis: { type: 'time', axisLabel: { hideOverlap: true } },
      yAxis: { type: 'value' },
      series: series(
        {
          series1: at([31, 40, 28, 51, 42, 109, 100]),
          series2: at([11, 32, 45, 32, 34, 52, 41]),
        },
        { type: 'line', smooth: true, areaStyle: { opacity: 0.3 } },
      ),
    },
  },
  {
    title: 'Column Chart',
    // A narrow chart keeps 16 pixels more below the grid, since the names in the legend may wrap
    // there.
    options: (isNarrow) => ({
      legend: { bottom: 0 },
      tooltip: {
        trigger: 'axis',
        axisPointer: { type: 'shadow' },
        valueFormatter: (value: number) => `$ ${value} thousands`,
      },
      grid: { left: 56, right: 16, top: 16, bottom: isNarrow ? 72 : 56 },
      xAxis: {
        type: 'category',
        data: ['Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct'],
      },
      yAxis: { type: 'value', name: '$ (thousands)', nameLocation: 'middle', nameGap: 40 },
      series: series(
        {
          'Net Profit': [44, 55, 57, 56, 61, 58, 63, 60, 66],
          Revenue: [76, 85, 101, 98, 87, 105, 91, 114, 94],
          'Free Cash Flow': [35, 41, 36, 26, 45, 48, 52, 53, 41],
        },
        {
          type: 'bar',
          barGap: 0,
          barCategoryGap: '45%',
          // The clear outline takes its width from the column, which has none to spare on a phone.
          itemStyle: {
            borderRadius: [4, 4, 0, 0],
            borderWidth: isNarrow ? 0 : 2,
            borderColor: 'transparent',
          },
        },
      ),
    }),
  },
  {
    title: 'Column Stacked Chart',
    // Legend and grid change together: the upright legend on the right needs the margin of 120,
    // and a narrow chart has it below, where the margin grows from 28 to 72. The common stack name
    // puts the products on top of each other, so the first column reaches 44 + 13 + 11 + 21 = 89.
    // The wheel zooms only with Ctrl held.
    options: (isNarrow) => ({
      legend: isNarrow
        ? { bottom: 0, left: 0, orient: 'horizontal' }
        : { right: 0, top: 40, orient: 'vertical' },
      toolbox: {
        right: 0,
        feature: { dataZoom: { yAxisIndex: 'none' }, restore: {}, saveAsImage: {} },
      },
      dataZoom: { type: 'inside', zoomOnMouseWheel: 'ctrl' },
      tooltip: { trigger: 'axis', axisPointer: { type: 'shadow' } },
      grid: { left: 40, right: isNarrow ? 16 : 120, top: 40, bottom: isNarrow ? 72 : 28 },
      xAxis: {
        type: 'category',
        data: ['01/2011', '02/2011', '03/2011', '04/2011', '05/2011', '06/2011'],
      },
      yAxis: { type: 'value' },
      series: series(
        {
          'PRODUCT A': [44, 55, 41, 67, 22, 43],
          'PRODUCT B': [13, 23, 20, 8, 13, 27],
          'PRODUCT C': [11, 17, 15, 15, 21, 14],
          'PRODUCT D': [21, 7, 25, 13, 22, 8],
        },
        { type: 'bar', stack: 'products' },
      ),
    }),
  },
  {
    title: 'Bar Chart',
    options: {
      tooltip: { trigger: 'axis', axisPointer: { type: 'shadow' } },
      grid: { left: 100, right: 24, top: 8, bottom: 28 },
      xAxis: { type: 'value', axisLabel: { hideOverlap: true } },
      yAxis: {
        type: 'category',
        inverse: true,
        data: [
          'South Korea',
          'Canada',
          'United Kingdom',
          'Netherlands',
          'Italy',
          'France',
          'Japan',
          'United States',
          'China',
          'Germany',
        ],
      },
      series: series(
        { basic: [400, 430, 448, 470, 540, 580, 690, 1100, 1200, 1380] },
        { type: 'bar' },
      ),
    },
  },
  {
    title: 'Mixed Chart',
    options: {
      useUTC: true,
      title: { text: 'Traffic Sources', left: 0, textStyle: { fontSize: 14 } },
      legend: { bottom: 0 },
      tooltip: { trigger: 'axis' },
      grid: { left: 56, right: 56, top: 48, bottom: 56 },
      xAxis: { type: 'time', axisLabel: { hideOverlap: true } },
      yAxis: [
        { type: 'value', name: 'Website Blog', nameLocation: 'middle', nameGap: 40 },
        {
          type: 'value',
          name: 'Social Media',
          nameLocation: 'middle',
          nameGap: 40,
          splitLine: { show: false },
        },
      ],
      series: [
        {
          name: 'Website Blog',
          type: 'bar',
          barWidth: '60%',
          data: daily([440, 505, 414, 671, 227, 413, 201, 352, 752, 320, 257, 160]),
        },
        {
          name: 'Social Media',
          type: 'line',
          yAxisIndex: 1,
          lineStyle: { width: 4 },
          label: {
            show: true,
            ...WORD,
            padding: [1, 3],
            borderRadius: 3,
            backgroundColor: 'var(--bs-body-bg)',
          },
          data: daily([23, 42, 35, 27, 43, 22, 17, 31, 22, 22, 12, 16]),
        },
      ],
    },
  },
  {
    title: 'Donut Chart',
    // The radius is in pixels when narrow and in percent otherwise, and the centre moves away from
    // the legend, up or to the left. Names take their letter by position, so the third value, 13,
    // is Team C; a sixth value would need a sixth letter.
    options: (isNarrow) => ({
      legend: isNarrow ? { bottom: 0 } : { right: 0, top: 'middle', orient: 'vertical' },
      tooltip: { trigger: 'item' },
      series: {
        type: 'pie',
        radius: isNarrow ? [60, 100] : ['45%', '75%'],
        center: isNarrow ? ['50%', '40%'] : ['45%', '50%'],
        label: { show: false },
        data: [44, 55, 13, 43, 22].map((value, index) => ({
          value,
          name: `Team ${'ABCDE'[index]}`,
        })),
      },
    }),
  },
  {
    title: 'Radial Chart',
    options: {
      legend: { data: Object.keys(RINGS), bottom: 0 },
      // Each ring is closed at 100. The ring under the pointer writes its name over the total.
      series: [
        ...Object.entries(RINGS).map(([name, value], index) => ({
          name,
          type: 'pie',
          center: CENTRE,
          radius: [`${77 - index * 10}%`, `${84 - index * 10}%`],
          label: { show: false, position: 'center' },
          data: [
            { name, value, emphasis: { scale: false, label: { ...FIGURE, show: true } } },
            {
              value: 100 - value,
              itemStyle: { color: 'var(--bs-secondary-bg)' },
              emphasis: { disabled: true },
            },
          ],
        })),
        {
          type: 'pie',
          z: 1,
          center: CENTRE,
          radius: 0,
          silent: true,
          label: { ...FIGURE, show: true, position: 'center' },
          data: [{ name: 'Total', value: 249 }],
        },
      ],
    },
  },
];

/** Eight kinds of chart, each drawn from its options alone. */
@Component({
  selector: 'app-chart-apex',
  imports: [ChartPageComponent],
  template: '<app-chart-page [charts]="charts" />',
})
export default class ChartApexComponent {
  protected readonly charts = CHARTS;
}
