/*
 * Shows a grid of teacher attendance with a percentage, counts and one column for each day. The
 * legend is passed into the report page element, and the Report gets its rows from the service.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { AttendanceLegendComponent } from '../attendance-grid/attendance-legend.component';
import { dayColumns } from '../attendance-grid/grid-columns';
import { Report } from '../report';
import { ReportPageComponent } from '../report-page/report-page.component';
import { TeacherReportRow } from '../report.model';
import { ReportService } from '../report.service';

/** How often each teacher was there this year. */
@Component({
  selector: 'app-teacher-report',
  imports: [AttendanceLegendComponent, ReportPageComponent],
  template: ` <app-report-page [report]="report"><app-attendance-legend /></app-report-page> `,
})
export default class TeacherReportComponent {
  private readonly reportService = inject(ReportService);

  /**
   * The day columns get the same flags for every teacher, whatever the row holds. With bgDark,
   * markOfDay gives a half day on day 2, absent on day 4 and late on day 12. The percentage has a
   * fixed info badge here, whereas the shared PERCENT column picks its colour by value. The name's
   * link also ignores the row and leads to this report.
   */
  protected readonly report = new Report<TeacherReportRow>({
    address: routes.teacherReport,
    title: 'teacherReport',
    name: "Teacher's Report",
    heading: 'Teacher Day Wise Report',
    texts: { filter: 'Filtre', sortByAz: 'Trier par A-Z', noRecords: 'reports.legacy.noRecords' },
    read: (filters) => this.reportService.getTeacherReport(filters),
    failure: 'Erreur lors du chargement du rapport:',
    sends: ['search'],
    search: 'onDevice',
    afterChange: 'samePage',
    dates: true,
    panel: [
      {
        kind: 'text',
        label: 'Recherche',
        filter: 'search',
        placeholder: 'Rechercher par nom...',
      },
    ],
    columns: [
      {
        heading: 'Student / Date',
        field: 'studentDate',
        person: { picture: 'img', link: () => routes.teacherReport },
      },
      { heading: '%', field: 'percentage', badge: { color: 'info' } },
      { heading: 'P', field: 'present', isUnsorted: true },
      { heading: 'L', field: 'late', isUnsorted: true },
      { heading: 'A', field: 'absent', isUnsorted: true },
      { heading: 'H', field: 'halfDay', isUnsorted: true },
      { heading: 'F', field: 'fieldTrip', isUnsorted: true },
      ...dayColumns<TeacherReportRow>(() => ({ bgDark: true })),
    ],
    serial: 'id',
    isWide: true,
  });
}
