import {
  ApplicationRef,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  signal,
} from '@angular/core';
import type { EChartsCoreOption, EChartsType } from 'echarts/core';

export type ChartOptions = EChartsCoreOption;

let library: typeof import('./chart.library') | undefined;

const WORDS = { color: 'var(--bs-secondary-color)' };
const LINE = { lineStyle: { color: 'var(--bs-border-color)' } };
const AXIS = { axisLabel: WORDS, axisLine: LINE, axisTick: LINE, splitLine: LINE };

/** What the library would draw for a light page, whatever the options say. */
const THEME = {
  textStyle: WORDS,
  legend: { textStyle: WORDS },
  title: { textStyle: { color: 'var(--bs-emphasis-color)' }, subtextStyle: WORDS },
  categoryAxis: AXIS,
  valueAxis: AXIS,
  timeAxis: AXIS,
  tooltip: {
    backgroundColor: 'var(--bs-body-bg)',
    borderColor: 'var(--bs-border-color)',
    textStyle: { color: 'var(--bs-body-color)' },
  },
};

/**
 * A chart from the library's own options. It holds its place until the library has come, and the page
 * stands without it when it doesn't; so its figures belong into the page too.
 *
 *   <app-chart label="Finances par mois" [height]="300" [options]="finances()" />
 *
 * Columns, lines, areas and donuts can be drawn; others are registered in `chart.library.ts`, or by
 * the one page that shows them. A colour may name a theme variable: `color: 'var(--bs-primary)'`.
 */
@Component({
  selector: 'app-chart',
  host: {
    class: 'd-block',
    role: 'img',
    '(window:beforeprint)': 'drawForPaper()',
    // The library sets words beside their signs as in a text that runs from left to right.
    style: 'direction: ltr',
    '[attr.aria-label]': 'label()',
    '[style.height.px]': 'proportion() ? null : height()',
    '[style.aspect-ratio]': 'proportion() || null',
    '[style.min-height.px]': 'proportion() ? 220 : null',
    '[style.width]': 'proportion() ? "100%" : null',
  },
  template: '',
})
export class ChartComponent {
  readonly label = input.required<string>();
  readonly options = input.required<ChartOptions>();
  readonly height = input(300);
  /** How many times as wide as high, in place of a height. */
  readonly proportion = input(0);

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly chart = signal<EChartsType | null>(null);
  private readonly isOnPaper = signal(false);
  private readonly application = inject(ApplicationRef);
  /** Counts the changes of the page's look. */
  private readonly look = signal(0);

  constructor() {
    const onScreen = new IntersectionObserver(
      ([{ isIntersecting }]) => {
        if (!isIntersecting) return;
        onScreen.disconnect();
        void this.begin();
      },
      { rootMargin: '200px' },
    );
    onScreen.observe(this.host);
    const width = new ResizeObserver(() => this.chart()?.resize());
    width.observe(this.host);
    const theme = new MutationObserver(() => this.look.update((changes) => changes + 1));
    theme.observe(document.documentElement, { attributes: true });
    const destroyRef = inject(DestroyRef);
    destroyRef.onDestroy(() => {
      for (const observer of [onScreen, width, theme]) observer.disconnect();
      this.chart()?.dispose();
    });

    effect(() => {
      this.look();
      const chart = this.chart();
      if (!chart) return;
      const style = getComputedStyle(this.host);
      const isStill = this.isOnPaper() || matchMedia('(prefers-reduced-motion: reduce)').matches;
      chart.setTheme(inColours(THEME, style) as object);
      const text = { fontFamily: style.fontFamily };
      const options = inColours(this.options(), style) as ChartOptions;
      chart.setOption({ textStyle: text, animation: !isStill, ...options }, true);
    });
  }

  private async begin(): Promise<void> {
    try {
      library = await import('./chart.library');
      this.draw();
    } catch {
      // Without a network the page's figures have to do.
    }
  }

  private draw(): void {
    if (!library || this.chart() || !this.host.isConnected) return;
    const chart = library.init(this.host);
    // A theme only reaches a chart that has been given options.
    chart.setOption({});
    this.chart.set(chart);
  }

  /** Also what nobody has scrolled to yet; the browser waits for nothing more. */
  protected drawForPaper(): void {
    if (this.chart()) return;
    this.isOnPaper.set(true);
    this.draw();
    this.application.tick();
  }
}

/** The drawing knows no theme variables: each is replaced by its present value. */
function inColours(value: unknown, style: CSSStyleDeclaration): unknown {
  if (typeof value === 'string')
    return value.replace(/var\((--[\w-]+)\)/g, (_, name: string) =>
      style.getPropertyValue(name).trim(),
    );
  if (Array.isArray(value)) return value.map((item) => inColours(item, style));
  if (value === null || typeof value !== 'object') return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, item]) => [name, inColours(item, style)]),
  );
}
