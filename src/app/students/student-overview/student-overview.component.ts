/*
 * Draws one of two lists of the examinations overview as a table, chosen by the `page` input. That
 * input selects the texts, the heading of the fourth column and the list itself, while the request
 * is the same for both. The loaded value passes through `rows`, which gives both lists one shape,
 * and then through `inPortions`, from which the template draws the part shown so far and asks for
 * more at the end of the list.
 */
import { Component, computed, inject, input } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { inPortions } from '../../ui/in-portions';
import { PAGE } from '../../ui/page';
import { ScrollStopDirective } from '../../ui/scroll-stop.directive';
import { ExaminationsOverviewApiService } from '../examinations-overview-api.service';

/**
 * The keys serve twice: as the values allowed for `page`, and as part of the translation keys, so
 * renaming one means renaming its texts as well. `word` is the last part of a heading key:
 * "status" leads to "peoples.studentResult.cols.status".
 */
const PAGES = {
  studentResult: {
    crumb: 'peoples.students.breadcrumb.results',
    word: 'status',
    failure: 'Impossible de charger les resultats.',
  },
  studentTimeTable: {
    crumb: 'peoples.students.breadcrumb.timetable',
    word: 'attendance',
    failure: 'Impossible de charger les donnees de presence.',
  },
} as const;

/** One of the two lists of the examinations overview, as a page with its own texts. */
@Component({
  selector: 'app-student-overview',
  imports: [PAGE, ScrollStopDirective],
  template: `
    <app-page-header [heading]="texts() + '.title' | translate" [trail]="trail()" />
    <div class="card">
      <div class="card-body">
        <div class="table-responsive" appScrollStop>
          <table class="table mb-0">
            <thead>
              <tr>
                @for (column of columns(); track column) {
                  <th scope="col">{{ texts() + '.cols.' + column | translate }}</th>
                }
              </tr>
            </thead>
            <tbody>
              @for (row of shown.drawn(); track row.id) {
                <tr>
                  <td>{{ row.student_name }}</td>
                  <td>{{ row.class_name || '-' }}</td>
                  <td>{{ row.vadovo_year || '-' }}</td>
                  <td>{{ row.word || '-' }}</td>
                  <td>{{ row.enrolled_on | appDate: '-' }}</td>
                </tr>
              } @empty {
                <app-table-state
                  [of]="read"
                  [loading]="texts() + '.loading' | translate"
                  [failed]="details().failure"
                  [empty]="texts() + '.empty' | translate"
                />
              }
            </tbody>
          </table>
        </div>
        <div [appEndInView]="shown.drawMore"></div>
      </div>
    </div>
  `,
})
export class StudentOverviewComponent {
  /**
   * A required input cannot be read before it is bound, so whatever depends on it is a `computed`
   * and not a plain field value.
   */
  readonly page = input.required<keyof typeof PAGES>();

  private readonly examinationsApi = inject(ExaminationsOverviewApiService);

  protected readonly read = latestRead(() => this.examinationsApi.overview());
  protected readonly texts = computed(() => `peoples.${this.page()}`);
  protected readonly details = computed(() => PAGES[this.page()]);
  /**
   * The order has to match the five cells that the template writes out by hand; a column added
   * here needs a cell there.
   */
  protected readonly columns = computed(() => [
    'student',
    'class',
    'year',
    this.details().word,
    'enrolledOn',
  ]);
  protected readonly trail = computed(() => [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'peoples.studentsList.title', link: routes.studentsList },
    { key: this.details().crumb },
  ]);
  /**
   * The field that differs, `status` or `attendance`, is copied to `word`, so that one row
   * template serves both lists. Until a value has arrived both lists default to empty, and the
   * table shows its state row instead.
   */
  private readonly rows = computed(() => {
    const { results = [], attendance = [] } = this.read.value() ?? {};
    return this.page() === 'studentResult'
      ? results.map((entry) => ({ ...entry, word: entry.status }))
      : attendance.map((entry) => ({ ...entry, word: entry.attendance }));
  });
  protected readonly shown = inPortions(this.rows, this.page);
}
