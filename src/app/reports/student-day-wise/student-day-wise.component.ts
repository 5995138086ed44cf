/*
 * Shows the attendance of pupils by day, filtered by class and period. The options go into a
 * Report, which calls the service for rows, and the template hands that object to the report page
 * component.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { ATTENDANCE, byDay, CLASS_AND_PERIOD, NAME } from '../by-day';
import { Report } from '../report';
import { ReportPageComponent } from '../report-page/report-page.component';
import { DayWiseAttendanceRow } from '../report.model';
import { ReportService } from '../report.service';

/** The word of the day for each pupil. */
@Component({
  selector: 'app-student-day-wise',
  imports: [ReportPageComponent],
  template: '<app-report-page [report]="report" />',
})
export default class StudentDayWiseComponent {
  private readonly reportService = inject(ReportService);

  /**
   * The byDay spread must come first so that the options below can override it. It also brings the
   * sends list, which puts the class first, then search, from and to. Here the S.No column and
   * serial both use the field key.
   */
  protected readonly report = new Report<DayWiseAttendanceRow>({
    ...byDay,
    address: routes.studentDayWise,
    title: 'studentDayWise',
    name: 'Student Day Wise Report',
    read: (filters) => this.reportService.getStudentDayWiseReport(filters),
    failure: 'Erreur lors du chargement du rapport quotidien étudiant:',

    panel: CLASS_AND_PERIOD,
    panelCloses: true,
    columns: [
      { heading: 'S.No', field: 'key' },
      { heading: 'Admission No', field: 'id' },
      { heading: 'Roll No', field: 'rollNo' },
      NAME,
      ATTENDANCE,
    ],
    serial: 'key',
  });
}
