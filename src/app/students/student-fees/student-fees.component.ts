/*
 * Shows one registration fee per pupil in the shared side table. There is no request for fees as
 * such: the list reads the pupils through the facade, and `toFeesRows` derives a row from each
 * profile. Searching, paging and sorting then work on those rows, not on the pupils.
 */
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { routes } from '../../core/route-names';
import { formatAppDate } from '../../ui/dates';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { PagedList } from '../../ui/paged-list';
import { SideColumn, SideTableComponent } from '../side-table/side-table.component';
import { Student } from '../student.model';
import { StudentsFacadeService } from '../students-facade.service';

/**
 * One line of the table, ready to draw. Dates are already formatted text, while `amount` stays a
 * number.
 */
interface RegistrationFeeRow {
  readonly id: number;
  readonly feesCode: string;
  readonly feesGroup: string;
  readonly feesType: string;
  readonly dueDate: string;
  readonly amount: number;
  readonly status: 'Paid' | 'Unpaid';
  readonly refId: string;
  readonly mode: string;
  readonly datePaid: string;
  readonly discount: number;
  readonly fine: number;
  readonly isSelected: boolean;
}

/**
 * Each `field` has to be a key of the row type, which the compiler checks. The keys of `colors`
 * are not tied to `status` in that way: they have to be spelled exactly like its two values, so a
 * renamed status needs changing here too.
 */
const COLUMNS: readonly SideColumn<RegistrationFeeRow>[] = [
  { heading: 'Code', field: 'feesCode' },
  { heading: 'Groupe', field: 'feesGroup' },
  { heading: 'Type', field: 'feesType' },
  { heading: 'Date', field: 'dueDate' },
  { heading: 'Montant', field: 'amount' },
  { heading: 'Statut', field: 'status', colors: { Paid: 'success', Unpaid: 'danger' } },
  { heading: 'Reference', field: 'refId' },
  { heading: 'Mode', field: 'mode' },
];

/** The registration fee that each pupil's file names. */
@Component({
  selector: 'app-student-fees',
  imports: [PageHeaderComponent, SideTableComponent],
  template: `
    <app-page-header heading="Frais des eleves" [trail]="trail" />
    <app-side-table
      heading="Liste des frais"
      empty="Aucune donnee de frais disponible."
      sortable
      [list]="list"
      [columns]="columns"
    />
  `,
})
export default class StudentFeesComponent {
  private readonly facade = inject(StudentsFacadeService);
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Eleves', link: routes.studentsList },
    { text: 'Frais' },
  ];
  protected readonly columns = COLUMNS;
  protected readonly list = new PagedList<RegistrationFeeRow>({
    read: () => this.facade.readStudents().pipe(map(toFeesRows)),
    // Asks the facade when the text is needed, so it gives the error as it stands then and not as
    // it was when the list was built.
    failureText: () => this.facade.error() ?? '',
    reads: 'once',
  });
}

/**
 * Keeps the order of the pupils and gives a row even to one without a profile: id 42 then shows
 * code `STD-42`, amount 0, status `Unpaid` and a dash for reference and mode. The row's own `id`
 * is its position counted from 1, not the pupil's id, so it must not be used to look a pupil up.
 */
function toFeesRows(students: readonly Student[]): RegistrationFeeRow[] {
  return students.map(({ id, student_profile: profile }, index) => {
    // The registration date serves as the due date and, for a paid fee, as the payment date too.
    const dueDate = formatAppDate(profile?.registration_date, '-');
    // Only the exact word `paid` counts; another word, another spelling or a missing status makes
    // the row `Unpaid`.
    const isPaid = profile?.payment_status === 'paid';
    return {
      id: index + 1,
      feesCode: profile?.matricule || `STD-${id}`,
      feesGroup: 'Inscription',
      feesType: 'Frais de scolarite',
      dueDate,
      amount: Number(profile?.registration_fee_amount ?? 0),
      status: isPaid ? 'Paid' : 'Unpaid',
      refId: profile?.receipt_reference || '-',
      mode: profile?.payment_method || '-',
      datePaid: isPaid ? dueDate : '-',
      discount: 0,
      fine: 0,
      isSelected: false,
    };
  });
}
