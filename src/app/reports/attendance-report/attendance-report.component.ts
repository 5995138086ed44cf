/*
 * Describes the yearly attendance table as one `Report` and leaves the drawing to
 * `ReportPageComponent`. The class is the one filter that travels to the server; the search runs
 * over the rows already read.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { AttendanceLegendComponent } from '../attendance-grid/attendance-legend.component';
import { COUNTS, dayColumns, PERCENT } from '../attendance-grid/grid-columns';
import { Report } from '../report';
import { pupilPage } from '../report-column';
import { ReportPageComponent } from '../report-page/report-page.component';
import { AttendanceReportRow } from '../report.model';
import { ReportService } from '../report.service';

/** How often each pupil was there this year. */
@Component({
  selector: 'app-attendance-report',
  imports: [AttendanceLegendComponent, ReportPageComponent],
  template: ` <app-report-page [report]="report"><app-attendance-legend /></app-report-page> `,
})
export default class AttendanceReportComponent {
  private readonly reportService = inject(ReportService);

  /**
   * A search looks through the columns that have a `field`, so a pupil is found by `studentDate`.
   * The 'dates' entry of the panel has no `filter`, so it doesn't narrow the rows.
   */
  protected readonly report = new Report<AttendanceReportRow>({
    address: routes.attendanceReport,
    title: 'attendanceReport',
    name: 'Attendance Report',
    texts: { search: 'reports.legacy.search', noRecords: 'reports.legacy.noRecords' },
    // Fields are set from top to bottom, so `reportService` is ready whenever the list calls this,
    // even while `Report` is still being built.
    read: (filters) => this.reportService.getAttendanceReport(filters),
    failure: 'Erreur lors du chargement du rapport:',
    sends: ['vadovo_class_id'],
    search: 'onDevice',
    afterChange: 'samePage',
    panel: [
      { kind: 'dates', label: 'Plage de dates' },
      { kind: 'class', label: 'Classe', placeholder: 'Sélectionner une classe' },
    ],
    columns: [
      {
        heading: 'Student / Date',
        field: 'studentDate',
        person: { picture: 'img', link: pupilPage },
      },
      PERCENT,
      ...COUNTS,
      ...dayColumns<AttendanceReportRow>((row) => row),
    ],
    serial: 'id',
    isWide: true,
  });
}
