/*
 * Shows the attendance of teachers by day, filtered by class and period. It differs from the pupil
 * page in its service call and columns, while the filters, their order and the panel are shared.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { ATTENDANCE, byDay, CLASS_AND_PERIOD, NAME } from '../by-day';
import { Report } from '../report';
import { ReportPageComponent } from '../report-page/report-page.component';
import { DayWiseAttendanceRow } from '../report.model';
import { ReportService } from '../report.service';

/** The word of the day for each teacher. */
@Component({
  selector: 'app-teacher-day-wise',
  imports: [ReportPageComponent],
  template: '<app-report-page [report]="report" />',
})
export default class TeacherDayWiseComponent {
  private readonly reportService = inject(ReportService);

  /**
   * Keep the byDay spread first, or it would overwrite the options given here. The filters sent
   * come from it, so a change there also reaches the pupil pages that use it.
   */
  protected readonly report = new Report<DayWiseAttendanceRow>({
    ...byDay,
    address: routes.teacherDayWise,
    title: 'teacherDayWise',
    name: 'Teacher Day Wise Report',
    read: (filters) => this.reportService.getTeacherDayWiseReport(filters),
    failure: 'Erreur lors du chargement du rapport quotidien enseignant:',

    panel: CLASS_AND_PERIOD,

    columns: [
      { heading: 'S.No', field: 'sNo' },
      { heading: 'ID', field: 'ids' },
      NAME,
      { heading: 'Subject', field: 'subject' },
      ATTENDANCE,
    ],
    serial: 'id',
  });
}
