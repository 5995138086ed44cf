/*
 * Lists pupils with their personal details, class and status. Report keeps the filter values and
 * calls the service, and the report page component draws the panel and table from the same
 * options.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { Report } from '../report';
import { STATUS_BADGE } from '../report-column';
import { ReportPageComponent } from '../report-page/report-page.component';
import { StudentReportRow } from '../report.model';
import { ReportService } from '../report.service';

/** The pupils with their class, parent and status. */
@Component({
  selector: 'app-student-report',
  imports: [ReportPageComponent],
  template: '<app-report-page [report]="report" />',
})
export default class StudentReportComponent {
  private readonly reportService = inject(ReportService);

  /**
   * Only the class and the panel's text reach the server, in that order, for example
   * "vadovo_class_id=7&search= Aï " with the spaces as typed. A picked status or date is left out
   * of the address, since sends doesn't name it. The text in the box over the table is separate:
   * it isn't sent, and resetting the panel leaves it in place.
   */
  protected readonly report = new Report<StudentReportRow>({
    address: routes.studentReport,
    title: 'studentReport',
    name: 'Student Report',
    heading: 'Student Report List',
    read: (filters) => this.reportService.getStudentReport(filters),
    failure: 'Erreur lors du chargement du rapport:',
    sends: ['vadovo_class_id', 'search'],
    search: 'onDevice',
    afterChange: 'samePage',
    dates: true,
    panel: [
      { kind: 'class', label: 'Classe', placeholder: 'Sélectionner une classe' },
      { kind: 'choice', label: 'Name', options: ['Camille', 'Claude', 'Dominique'] },
      { kind: 'choice', label: 'Gender', options: ['Male', 'Female'] },
      { kind: 'choice', label: 'Status', options: ['Active', 'Inactive'] },
      {
        kind: 'text',
        label: 'Recherche',
        filter: 'search',
        placeholder: 'Rechercher par nom...',
      },
    ],
    columns: [
      { heading: 'Admission No', field: 'admissionNo' },
      { heading: 'Roll No', field: 'rollNo' },
      { heading: 'Name', field: 'name', person: { picture: 'img' } },
      { heading: 'Class', field: 'class' },
      { heading: 'Section', field: 'section' },
      { heading: 'Gender', field: 'gender' },
      { heading: 'Parent', field: 'parent', person: { picture: 'parentimg' } },
      { heading: 'Date of Join', field: 'dateOfJoin' },
      { heading: 'DOB', field: 'dob' },
      { heading: 'Status', field: 'status', badge: STATUS_BADGE },
    ],
    serial: 'sNo',
    steps: 2,
  });
}
