/*
 * Draws a page of chart cards from one required list. Entries pass through the computed `drawn`,
 * which settles the options for the current window width, and the template hands each result to a
 * chart inside a card. The width reaches `drawn` as a signal fed by a media query listener, which
 * lives as long as the component.
 */
import { Component, computed, DestroyRef, inject, input, signal } from '@angular/core';
import { ChartComponent, ChartOptions } from '../../ui/chart.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';

/** One chart of the showcase. Its options may differ where the window is narrower than 480 pixels. */
export interface SampleChart {
  /**
   * Serves as the card heading and as the label of the chart. The first entry's title also
   * completes the page title.
   */
  readonly title: string;
  readonly id?: string;
  /**
   * Left out, it reaches the chart as 0.
   */
  readonly proportion?: number;
  /**
   * A function is called again with the new flag when the window crosses the limit, so it should
   * build its options from the argument alone.
   */
  readonly options: ChartOptions | ((isNarrow: boolean) => ChartOptions);
}

@Component({
  selector: 'app-chart-page',
  imports: [ChartComponent, PageHeaderComponent, SampleCardComponent],
  template: `
    <app-page-header heading="Charts" [pageTitle]="'Charts: ' + charts()[0].title" />
    <div class="row">
      @for (chart of drawn(); track $index) {
        <app-sample-card class="col-xl-6" [heading]="chart.title">
          <app-chart
            class="overflow-hidden"
            [attr.id]="chart.id"
            [label]="chart.title"
            [height]="350"
            [proportion]="chart.proportion ?? 0"
            [options]="chart.options"
          />
        </app-sample-card>
      }
    </div>
  `,
})
export class ChartPageComponent {
  /**
   * Must hold at least one chart, because the template reads the title of the first entry without
   * a check.
   */
  readonly charts = input.required<readonly SampleChart[]>();
  private readonly isNarrow = signal(false);

  /**
   * The signal is read only for options given as a function. A page with plain objects alone
   * therefore does not depend on the width and is not recomputed when it changes.
   */
  protected readonly drawn = computed(() =>
    this.charts().map(({ options, ...chart }) => ({
      ...chart,
      options: typeof options === 'function' ? options(this.isNarrow()) : options,
    })),
  );

  constructor() {
    // The local name hides the global `window` for the rest of the constructor; here it is the
    // media query list.
    const window = matchMedia('(max-width: 479.98px)');
    const follow = () => this.isNarrow.set(window.matches);
    // The change event does not fire for the state at the start, so the first value has to be set
    // by hand.
    follow();
    window.addEventListener('change', follow);
    // Removal works only with the same function object that was added, which is why `follow` is
    // kept in a constant. `inject` needs the injection context that the constructor provides.
    inject(DestroyRef).onDestroy(() => window.removeEventListener('change', follow));
  }
}
