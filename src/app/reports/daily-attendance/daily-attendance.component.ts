/*
 * Describes the table of present and absent pupils for each class as one `Report`, which
 * `ReportPageComponent` draws.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { byDay, CLASS_AND_PERIOD } from '../by-day';
import { Report } from '../report';
import { ReportPageComponent } from '../report-page/report-page.component';
import { DailyAttendanceRow } from '../report.model';
import { ReportService } from '../report.service';

/** How many pupils of each class were there. */
@Component({
  selector: 'app-daily-attendance',
  imports: [ReportPageComponent],
  template: '<app-report-page [report]="report" />',
})
export default class DailyAttendanceComponent {
  private readonly reportService = inject(ReportService);

  /**
   * `byDay` is spread first, so an option written below it would win over the shared one. It makes
   * the server do the search and takes the list back to the first page after a change. The columns
   * have no `text`, so a percentage of null leaves its cell empty, while 0 is written as '0'.
   */
  protected readonly report = new Report<DailyAttendanceRow>({
    ...byDay,
    address: routes.dailyAttendance,
    title: 'dailyAttendance',
    name: 'Daily Attendance',
    read: (filters) => this.reportService.getDailyAttendanceReport(filters),
    failure: 'Erreur lors du chargement de l’assiduité quotidienne:',
    panel: CLASS_AND_PERIOD,
    columns: [
      { heading: 'Class', field: 'class' },
      { heading: 'Section', field: 'section' },
      { heading: 'Total Present', field: 'totalPresent' },
      { heading: 'Total Absent', field: 'totalAbsent' },
      { heading: 'Present %', field: 'presentPercentage' },
      { heading: 'Absent %', field: 'absentPercentage' },
    ],
    serial: 'id',
  });
}
