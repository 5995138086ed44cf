/*
 * Builds the option objects for a page of ECharts samples and passes them to the shared chart
 * page. Small helpers turn the constant figures into axes, series and whole option sets, and
 * `CHARTS` puts them together once, when the module loads. The bare import of the sample library
 * is needed for its effect: it registers the title component that one of the charts uses for a
 * text inside its drawing.
 */
import { Component } from '@angular/core';
import { ChartPageComponent, SampleChart } from './chart-page.component';
import './sample-charts.library';

/**
 * One colour for each of the six months; the horizontal bars and the pies take them by position.
 */
const PALETTE = ['#664dc9', '#44c4fa', '#38cb89', '#3e80eb', '#ffab00', '#ef4b4b'];
const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug'];
const HALF_YEAR = MONTHS.slice(0, 6);
/**
 * Gives '2022-05-10' to '2022-05-17', eight labels to go with the eight values of each series in
 * `PAIR`.
 */
const DAYS = [10, 11, 12, 13, 14, 15, 16, 17].map((day) => `2022-05-${day}`);
/**
 * Matched by index with `HALF_YEAR`, so both need six entries: 12 belongs to Jan and the last 3 to
 * Jun.
 */
const SALES = [12, 9, 3, 5, 2, 3];
/**
 * The keys become the series names, and their order decides which colour each one gets. Both lists
 * need as many values as `MONTHS` and `DAYS` have labels.
 */
const PAIR = {
  Sales: [467, 576, 572, 79, 92, 574, 573, 576],
  Profit: [542, 542, 536, 327, 17, 0, 538, 541],
};

/**
 * Shared between charts, so variants spread it into a new object and override single sides, as `{
 * ...GRID, top: 36 }` does to leave room for a legend.
 */
const GRID = { left: 8, right: 16, top: 16, bottom: 8, outerBoundsMode: 'same' };
const BARS = { trigger: 'axis', axisPointer: { type: 'shadow' } };

const category = (data: readonly string[]) => ({ type: 'category', data });
/**
 * Makes one series for each entry of `PAIR`. With ['blue', 'limegreen'] and a line type, Sales
 * becomes a blue line and Profit a green one. `look` is spread last, so a key in it wins over the
 * name, data or colour set here.
 */
const pair = (colours: readonly string[], look: object) =>
  Object.entries(PAIR).map(([name, data], index) => ({
    name,
    data,
    color: colours[index],
    ...look,
  }));

const monthly = (values: readonly number[], color: string) => ({
  tooltip: BARS,
  grid: GRID,
  xAxis: category(HALF_YEAR),
  yAxis: { type: 'value' },
  series: { name: 'Sales', type: 'bar', color, data: values },
});

/**
 * A single radius fills the whole disc, while a pair such as ['40%', '80%'] gives the inner and
 * outer edge and leaves a hole. The centre sits at 58% of the height, below the middle, because
 * the legend takes the top.
 */
const round = (radius: string | readonly string[]) => ({
  color: PALETTE,
  // Six months in one row, on a phone as well.
  legend: { top: 0, itemWidth: 12, itemGap: 6 },
  tooltip: { trigger: 'item' },
  series: {
    type: 'pie',
    radius,
    center: ['50%', '58%'],
    label: { show: false },
    data: SALES.map((value, index) => ({ value, name: HALF_YEAR[index] })),
  },
});

/**
 * The order here is the order of the cards. Horizontal charts invert their category axis, since
 * ECharts would otherwise put the first category at the bottom.
 */
const CHARTS: readonly SampleChart[] = [
  { id: 'piechart', title: 'Bar Chart', options: monthly(SALES, '#6610f2') },
  { id: 'pieschart', title: 'Transparency', options: monthly([19, 3, 7, 5, 2, 3], '#0dcaf0') },
  { id: 'piecharts', title: 'Gradient Bar Chart', options: monthly(SALES, '#44c4fa') },
  {
    id: 'horcharts',
    title: 'Horizontal Bar Chart',
    options: {
      tooltip: BARS,
      grid: GRID,
      xAxis: { type: 'value' },
      yAxis: { ...category(HALF_YEAR), inverse: true },
      series: {
        name: 'Sales',
        type: 'bar',
        data: SALES.map((value, index) => ({ value, itemStyle: { color: PALETTE[index] } })),
      },
    },
  },
  {
    id: 'stackcharts',
    title: 'Horizontal Bar Chart Style2',
    options: {
      title: { text: 'ECharts Horizontal Bar Chart', left: 'center', textStyle: { fontSize: 13 } },
      legend: { right: 0, top: 'middle', orient: 'vertical' },
      tooltip: BARS,
      grid: { ...GRID, top: 40, right: 88 },
      xAxis: { type: 'value', axisLabel: { hideOverlap: true } },
      yAxis: { ...category(DAYS), inverse: true },
      series: pair(['#664dc9', '#3e80eb'], { type: 'bar' }),
    },
  },
  {
    id: 'verstackcharts',
    title: 'Vertical Stacked Bar Chart',
    proportion: 2.5,
    options: {
      legend: { top: 0 },
      tooltip: BARS,
      grid: { ...GRID, top: 36 },
      xAxis: category(MONTHS),
      yAxis: { type: 'value' },
      series: pair(['#664dc9', '#3e80eb'], { type: 'bar' }),
    },
  },
  { id: 'doughcharts', title: 'Donut Chart', options: round(['40%', '80%']) },
  { id: 'peichrt', title: 'Pie Chart', options: round('80%') },
  {
    id: 'MyChart',
    title: 'Area Chart',
    proportion: 2.5,
    options: {
      legend: { top: 0 },
      tooltip: { trigger: 'axis' },
      grid: { ...GRID, top: 36 },
      xAxis: category(MONTHS),
      yAxis: { type: 'value' },
      series: pair(['blue', 'limegreen'], { type: 'line' }),
    },
  },
];

/** Nine charts whose height follows the width of their card. */
@Component({
  selector: 'app-prime-ng',
  imports: [ChartPageComponent],
  template: '<app-chart-page [charts]="charts" />',
})
export default class PrimeNgComponent {
  /**
   * The default stands before the spread, so a chart's own value replaces it: the stacked and area
   * charts keep 2.5 and the others get 2.
   */
  protected readonly charts = CHARTS.map((chart) => ({ proportion: 2, ...chart }));
}
