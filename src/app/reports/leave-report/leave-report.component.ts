/*
 * Describes the table of leave days as one `Report` whose leave columns are generated from
 * `KINDS`. Each kind gives a used and an available column under a common heading, which the report
 * page builds from equal `group` texts. Class, status, days and search all go to the server.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { ALL_CLASSES, Report } from '../report';
import { pupilPage, ReportColumn } from '../report-column';
import { ReportPageComponent } from '../report-page/report-page.component';
import { LeaveReportRow } from '../report.model';
import { ReportService } from '../report.service';

/** The numbers are the school's usual days; the report brings its own figures. */
const KINDS = [
  ['medical', 'Medical Leave(10)'],
  ['casual', 'Casual Leave(12)'],
  ['maternity', 'Maternity Leave(10)'],
  ['paternity', 'Paternity Leave(10)'],
  ['special', 'Special Leave(10)'],
] as const;

/** The days of leave that each pupil has used and still has. */
@Component({
  selector: 'app-leave-report',
  imports: [ReportPageComponent],
  template: '<app-report-page [report]="report" />',
})
export default class LeaveReportComponent {
  private readonly reportService = inject(ReportService);

  /**
   * The entry 'medical' becomes the fields `medicalUsed` and `medicalAvailable`, so five kinds
   * give ten columns after the first two. `as const` on `KINDS` keeps the words as literals, which
   * lets the compiler check these names against `LeaveReportRow`. The two columns of a kind must
   * stay side by side, because the page joins only neighbours under one heading.
   */
  protected readonly report = new Report<LeaveReportRow>({
    address: routes.leaveReport,
    title: 'leaveReport',
    name: 'Leave Report',
    heading: 'Leave Report List',
    texts: { filter: 'Filtre' },
    // A filter left empty isn't sent, so without a status the request doesn't narrow by one.
    read: (filters) => this.reportService.getLeaveReport(filters),
    failure: 'Erreur lors du chargement du rapport des congés:',
    sends: ['vadovo_class_id', 'status', 'from', 'to', 'search'],
    search: 'lowerCase',
    afterChange: 'samePage',
    panel: [
      { kind: 'class', label: 'Classe', placeholder: ALL_CLASSES },
      {
        kind: 'choice',
        label: 'Statut',
        filter: 'status',
        placeholder: 'Tous les statuts',
        options: [
          { label: 'En attente', value: 'pending' },
          { label: 'Approuvé', value: 'approved' },
          { label: 'Rejeté', value: 'rejected' },
        ],
      },
      { kind: 'day', label: 'Du', filter: 'from' },
      { kind: 'day', label: 'Au', filter: 'to' },
    ],
    panelCloses: true,
    columns: [
      { heading: 'Admission No', field: 'admissionNo' },
      {
        heading: 'Student Name',
        field: 'studentName',
        person: { picture: 'avatar', line: 'rollNo', link: pupilPage },
      },
      ...KINDS.flatMap(([kind, group]): ReportColumn<LeaveReportRow>[] => [
        { heading: 'Used', field: `${kind}Used`, group },
        { heading: 'Available', field: `${kind}Available`, group },
      ]),
    ],
    serial: 'key',
    steps: 2,
    isWide: true,
  });
}
