import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { routes } from '../../core/route-names';
import { formatAppDate } from '../../ui/dates';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { PagedList } from '../../ui/paged-list';
import { PagedTableComponent } from '../../ui/paged-table.component';
import { SortableComponent } from '../../ui/sortable.component';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { TableStateComponent } from '../../ui/table-state.component';
import { Student } from '../student.model';
import { StudentsFacadeService } from '../students-facade.service';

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

/** The registration fee that each pupil's file names. */
@Component({
  selector: 'app-student-fees',
  imports: [
    NoticeComponent,
    PagedTableComponent,
    PageHeaderComponent,
    SortableComponent,
    StatusBadgeComponent,
    TableStateComponent,
  ],
  template: `
    <app-page-header heading="Frais des eleves" [trail]="trail" />
    <app-notice kind="danger" [text]="facade.error()" />
    <section class="card">
      <div class="card-header"><h2 class="h5 mb-0">Liste des frais</h2></div>
      <div class="card-body">
        <app-paged-table [list]="list" searchPlaceholder="Rechercher...">
          <table class="table">
            <thead>
              <tr>
                <th appSortable="feesCode">Code</th>
                <th appSortable="feesGroup">Groupe</th>
                <th appSortable="feesType">Type</th>
                <th appSortable="dueDate">Date</th>
                <th appSortable="amount">Montant</th>
                <th appSortable="status">Statut</th>
                <th appSortable="refId">Reference</th>
                <th appSortable="mode">Mode</th>
              </tr>
            </thead>
            <tbody>
              @for (row of list.drawnRows(); track row.id) {
                <tr>
                  <td>{{ row.feesCode }}</td>
                  <td>{{ row.feesGroup }}</td>
                  <td>{{ row.feesType }}</td>
                  <td>{{ row.dueDate }}</td>
                  <td>{{ row.amount }}</td>
                  <td>
                    <app-status-badge
                      [text]="row.status"
                      [color]="row.status === 'Paid' ? 'success' : 'danger'"
                    />
                  </td>
                  <td>{{ row.refId }}</td>
                  <td>{{ row.mode }}</td>
                </tr>
              } @empty {
                <app-table-state
                  [columns]="8"
                  [loading]="list.loading()"
                  empty="Aucune donnee de frais disponible."
                />
              }
            </tbody>
          </table>
        </app-paged-table>
      </div>
    </section>
  `,
})
export class StudentFeesComponent {
  protected readonly facade = inject(StudentsFacadeService);
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Eleves', link: routes.studentsList },
    { text: 'Frais' },
  ];
  protected readonly list = new PagedList<RegistrationFeeRow>({
    read: () => this.facade.loadStudents().pipe(map(() => toFeesRows(this.facade.students()))),
    reads: 'once',
  });
}

export function toFeesRows(students: readonly Student[]): RegistrationFeeRow[] {
  return students.map(({ id, student_profile: profile }, index) => {
    const dueDate = formatAppDate(profile?.registration_date, '-');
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
