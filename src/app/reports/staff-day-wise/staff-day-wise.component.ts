/*
 * Shows the attendance of staff members by day. The component only describes the report: the
 * Report object holds the filters and loads rows through the service, and the report page
 * component draws it.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { ATTENDANCE, byDay, NAME, PERIOD } from '../by-day';
import { Report } from '../report';
import { ReportPageComponent } from '../report-page/report-page.component';
import { DayWiseAttendanceRow } from '../report.model';
import { ReportService } from '../report.service';

/** The word of the day for each staff member. */
@Component({
  selector: 'app-staff-day-wise',
  imports: [ReportPageComponent],
  template: '<app-report-page [report]="report" />',
})
export default class StaffDayWiseComponent {
  private readonly reportService = inject(ReportService);

  /**
   * Options written after the byDay spread win over its own. This page replaces sends, which
   * leaves out the class that the pupil and teacher pages send; its order is the order in the
   * address, as in "search=Aï&from=2026-10-01&to=2026-10-31".
   */
  protected readonly report = new Report<DayWiseAttendanceRow>({
    ...byDay,
    address: routes.staffDayWise,
    title: 'staffDayWise',
    name: 'Staff Day Wise Report',
    read: (filters) => this.reportService.getStaffDayWiseReport(filters),
    failure: 'Erreur lors du chargement du rapport quotidien du personnel:',
    sends: ['search', 'from', 'to'],
    panel: [PERIOD],

    columns: [
      { heading: 'S.No', field: 'sNo' },
      { heading: 'ID', field: 'ids' },
      NAME,
      { heading: 'Department', field: 'department' },
      { heading: 'Role', field: 'role' },
      ATTENDANCE,
    ],
    serial: 'id',
  });
}
