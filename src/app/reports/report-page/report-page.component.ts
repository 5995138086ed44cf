/*
 * Draws any `Report` it is given: trail, tabs, filters and table all follow from the report's
 * options. The page keeps no filter state of its own; it passes choices on to the `Report`, which
 * reads the rows anew, and closes the filter panel where the options ask for it.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input, viewChild } from '@angular/core';
import { routes } from '../../core/route-names';
import { DateRangePickerComponent } from '../../ui/date-range-picker.component';
import { ListHeadComponent } from '../../ui/list-head.component';
import { PAGE } from '../../ui/page';
import { ALL_CLASSES, Report, withEveryClass } from '../report';
import { ATTENDANCE_TABS, AttendanceTabsComponent } from './attendance-tabs.component';
import { ReportCellComponent } from './report-cell.component';

/**
 * The page of a report. What a page adds stands over the list:
 *
 *   <app-report-page [report]="report"><app-attendance-legend /></app-report-page>
 */
@Component({
  selector: 'app-report-page',
  imports: [
    PAGE,
    AttendanceTabsComponent,
    DateRangePickerComponent,
    NgTemplateOutlet,
    ReportCellComponent,
  ],
  templateUrl: './report-page.component.html',
  styleUrl: './report-page.component.scss',
})
export class ReportPageComponent<T extends object> {
  readonly report = input.required<Report<T>>();

  private readonly head = viewChild.required(ListHeadComponent);

  protected readonly allClasses = ALL_CLASSES;
  protected readonly withEveryClass = withEveryClass;
  protected readonly ends = [
    { label: 'Du', filter: 'from' },
    { label: 'Au', filter: 'to' },
  ] as const;
  protected readonly options = computed(() => this.report().options);
  protected readonly trail = computed(() => [
    { key: this.report().texts.dashboard, link: routes.adminDashboard },
    { key: this.report().texts.report },
    { key: this.options().name },
  ]);
  /**
   * The tabs belong to a report whose address is among them, so no option is needed for it.
   */
  protected readonly hasTabs = computed(() =>
    ATTENDANCE_TABS.some(({ address }) => address === this.options().address),
  );
  /** The common headings with the number of columns under each. */
  protected readonly groups = computed(() => {
    const { columns } = this.options();
    // Without a common heading the result is empty, and there is no upper row to fill.
    if (!columns.some(({ group }) => group)) return [];
    const groups: { text: string; span: number; person?: unknown }[] = [];
    for (const { group = '', person } of columns) {
      const last = groups.at(-1);
      // Only neighbours with the same text are joined. Columns grouped '', '', 'A', 'A' give spans
      // of 1, 1 and 2: those without a group keep an entry each, so the spans always add up to the
      // number of columns.
      if (group && last?.text === group) last.span++;
      else groups.push({ text: group, span: 1, person });
    }
    return groups;
  });

  protected apply(): void {
    this.report().applyFilters();
    this.closePanel();
  }

  /**
   * A class counts at once, without a press on apply, because `onClassChange` applies the filters
   * itself.
   */
  protected chooseClass(id: string): void {
    this.report().onClassChange(id);
    this.closePanel();
  }

  /**
   * `head` is a required view query, so this may run only after the view exists, as it does on a
   * user's action.
   */
  private closePanel(): void {
    if (this.options().panelCloses) this.head().close();
  }
}
