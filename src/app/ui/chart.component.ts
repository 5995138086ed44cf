import { Component, DestroyRef, effect, ElementRef, inject, input, signal } from '@angular/core';
import type { EChartsCoreOption, EChartsType } from 'echarts/core';

export type ChartOptions = EChartsCoreOption;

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
    '[attr.aria-label]': 'label()',
    '[style.height.px]': 'height()',
  },
  template: '',
})
export class ChartComponent {
  readonly label = input.required<string>();
  readonly options = input.required<ChartOptions>();
  readonly height = input(300);

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly chart = signal<EChartsType | null>(null);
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
      const style = getComputedStyle(this.host);
      const options = inColours(this.options(), style) as ChartOptions;
      const text = { color: style.color, fontFamily: style.fontFamily };
      const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
      this.chart()?.setOption({ textStyle: text, animation: !isStill, ...options }, true);
    });
  }

  private async begin(): Promise<void> {
    try {
      const { init } = await import('./chart.library');
      if (this.host.isConnected) this.chart.set(init(this.host));
    } catch {
      // Without a network the page's figures have to do.
    }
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
