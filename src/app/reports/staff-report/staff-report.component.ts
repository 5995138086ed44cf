/*
 * Shows a grid of staff attendance, with a percentage, counts and one column for each day. The
 * legend is placed inside the report page element, so that component decides where it appears.
 * Rows come from the service through the read function.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { AttendanceLegendComponent } from '../attendance-grid/attendance-legend.component';
import { COUNTS, dayColumns, PERCENT } from '../attendance-grid/grid-columns';
import { Report } from '../report';
import { ReportPageComponent } from '../report-page/report-page.component';
import { AttendanceReportRow } from '../report.model';
import { ReportService } from '../report.service';

/** How often each staff member was there this year. */
@Component({
  selector: 'app-staff-report',
  imports: [AttendanceLegendComponent, ReportPageComponent],
  template: ` <app-report-page [report]="report"><app-attendance-legend /></app-report-page> `,
})
export default class StaffReportComponent {
  private readonly reportService = inject(ReportService);

  /**
   * The text typed in the panel goes to the server as it stands, so " Aï " keeps its spaces. The
   * row itself is handed to dayColumns as the source of its day flags, so two staff members can
   * have different marks on the same day, unlike in the teacher report.
   */
  protected readonly report = new Report<AttendanceReportRow>({
    address: routes.staffReport,
    title: 'staffReport',
    name: 'Staff Attendance Report',
    texts: { filter: 'Filtre', sortByAz: 'Trier par A-Z', noRecords: 'reports.legacy.noRecords' },
    read: (filters) => this.reportService.getStaffReport(filters),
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
      { heading: 'Student / Date', field: 'studentDate', person: { picture: 'img' } },
      PERCENT,
      ...COUNTS,
      ...dayColumns<AttendanceReportRow>((row) => row),
    ],
    serial: 'id',
    isWide: true,
  });
}
