/*
 * Describes a flat table of marks as one `Report`, with translation keys in place of all the
 * default texts. The search text is the single filter sent to the server, and the panel holds no
 * more than a note. Most columns come from the `column` helper, which writes a dash for what is
 * missing.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { Report } from '../report';
import { ReportPageComponent } from '../report-page/report-page.component';
import { GradeReportRow } from '../report.model';
import { ReportService } from '../report.service';

/**
 * `field` stays beside `text`, so the column can still be sorted by the raw value and not by the
 * dash.
 */
const column = (heading: string, field: keyof GradeReportRow) => ({
  heading,
  field,
  // `??` turns null and undefined into an empty string, and `||` turns that into '-'. A mark of 0
  // survives, because it is already the non-empty text '0' when `||` sees it.
  text: (row: GradeReportRow) => String(row[field] ?? '') || '-',
});

/** One line for each pupil, subject and period, over all classes. */
@Component({
  selector: 'app-grade-report',
  imports: [ReportPageComponent],
  template: '<app-report-page [report]="report" />',
})
export default class GradeReportComponent {
  private readonly reportService = inject(ReportService);

  protected readonly report = new Report<GradeReportRow>({
    address: routes.gradeReport,
    title: 'gradeReport',
    name: 'reports.legacy.gradeReport',
    heading: 'reports.gradeReport.listTitle',
    texts: {
      dashboard: 'reports.legacy.dashboard',
      report: 'reports.legacy.report',
      filter: 'reports.legacy.filter',
      filterBy: 'reports.legacy.filterBy',
      reset: 'reports.legacy.reset',
      apply: 'reports.legacy.apply',
      sortByAz: 'reports.legacy.sortByAz',
      ascending: 'reports.legacy.ascending',
      descending: 'reports.legacy.descending',
      recentlyViewed: 'reports.legacy.recentlyViewed',
      recentlyAdded: 'reports.legacy.recentlyAdded',
      search: 'reports.legacy.search',
      noRecords: 'reports.legacy.noRecords',
    },
    read: (filters) => this.reportService.getGradeReport(filters),
    failure: 'Erreur lors du chargement du rapport:',
    sends: ['search'],
    search: 'lowerCase',
    afterChange: 'samePage',
    panel: [{ kind: 'note', label: 'reports.gradeReport.allClassesHint' }],
    columns: [
      column('reports.legacy.class', 'class_name'),
      { ...column('reports.legacy.student', 'student_name'), isName: true },
      column('reports.legacy.subject', 'subject_name'),
      column('reports.gradeReport.period', 'period_name'),
      column('reports.gradeReport.marks', 'marks'),
      {
        heading: 'reports.gradeReport.percentage',
        field: 'percentage',
        // Here `??` works alone, so 0 gives '0%', 72.5 gives '72.5%' and null gives '-%'.
        text: ({ percentage }) => `${percentage ?? '-'}%`,
      },
      column('reports.gradeReport.grade', 'grade'),
    ],
    serial: 'id',
  });
}
