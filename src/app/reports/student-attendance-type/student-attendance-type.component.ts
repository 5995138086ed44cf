/*
 * Lists pupils with a count of absences over a chosen class and period. The shared by-day options
 * supply what isn't set here, and the Report built from them calls the service and feeds the
 * report page component.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { byDay } from '../by-day';
import { ALL_CLASSES, Report } from '../report';
import { pupilPage } from '../report-column';
import { ReportPageComponent } from '../report-page/report-page.component';
import { StudentAttendanceTypeRow } from '../report.model';
import { ReportService } from '../report.service';

/** How many days each pupil was absent. */
@Component({
  selector: 'app-student-attendance-type',
  imports: [ReportPageComponent],
  template: '<app-report-page [report]="report" />',
})
export default class StudentAttendanceTypeComponent {
  private readonly reportService = inject(ReportService);

  /**
   * No sends is given, so the list from byDay applies: class, search, from, to. Options below the
   * spread replace those of the same name whole; nested objects such as texts aren't merged. The
   * panel is written out here because its labels and placeholders are its own. Only the pupil's
   * name links to a page; the father's has just a picture, read from img2.
   */
  protected readonly report = new Report<StudentAttendanceTypeRow>({
    ...byDay,
    address: routes.studentAttendanceType,
    title: 'studentAttendanceType',
    name: 'Students Attendance Type',
    texts: { apply: 'Apply' },
    read: (filters) => this.reportService.getStudentAttendanceTypeReport(filters),
    failure: 'Erreur lors du chargement des types de présence:',
    panel: [
      { kind: 'class', label: 'Classe', placeholder: ALL_CLASSES },
      {
        kind: 'text',
        label: 'Recherche',
        filter: 'search',
        placeholder: 'Rechercher un élève...',
      },
      { kind: 'day', label: 'Du', filter: 'from' },
      { kind: 'day', label: 'Au', filter: 'to' },
    ],
    columns: [
      { heading: 'Admission No', field: 'id' },
      { heading: 'Date of Admission', field: 'date' },
      {
        heading: 'Student Name',
        field: 'name',
        person: { picture: 'img', link: pupilPage },
      },
      { heading: 'Class', field: 'class' },
      { heading: 'Date of Birth', field: 'dob' },
      { heading: 'Father Name', field: 'fname', person: { picture: 'img2' } },
      { heading: 'Count', field: 'count' },
    ],
    serial: 'sNo',
  });
}
