import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { map, skip } from 'rxjs';
import { routes } from '../../core/route-names';
import { formatAppDate } from '../../ui/dates';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { PagedList } from '../../ui/paged-list';
import { PagedTableComponent } from '../../ui/paged-table.component';
import { PaginationService } from '../../ui/pagination.service';
import { TableStateComponent } from '../../ui/table-state.component';
import { ExaminationsOverviewApiService } from '../examinations-overview-api.service';
import { OverviewAttendance } from '../examinations-overview.model';
import { Student } from '../student.model';
import { StudentsFacadeService } from '../students-facade.service';

interface StudentLeaveRow {
  readonly id: number;
  readonly leaveType: string;
  readonly leaveDate: string;
  readonly noOfDays: number;
  readonly appliedOn: string;
  readonly status: string;
}

const MONTHS = 'jun jul aug sep oct nov dec jan feb mar apr'.split(' ');

type StudentPresenceRow = Readonly<Record<string, string | number>> & {
  readonly key: number;
  readonly date: string;
};

/** Leaves and presence, side by side. The pager under the first table turns both. */
@Component({
  selector: 'app-student-leaves',
  imports: [NoticeComponent, PagedTableComponent, PageHeaderComponent, TableStateComponent],
  template: `
    <app-page-header heading="Conges des eleves" [trail]="trail" />
    <app-notice kind="danger" [text]="facade.error()" />
    <div class="row">
      <div class="col-xl-7">
        <section class="card">
          <div class="card-header"><h2 class="h5 mb-0">Demandes de conges</h2></div>
          <div class="card-body">
            <app-paged-table [list]="leaves" searchPlaceholder="Rechercher...">
              <table class="table">
                <thead>
                  <tr>
                    <th scope="col">Type</th>
                    <th scope="col">Date</th>
                    <th scope="col">Jours</th>
                    <th scope="col">Statut</th>
                  </tr>
                </thead>
                <tbody>
                  @for (row of leaves.drawnRows(); track row.id) {
                    <tr>
                      <td>{{ row.leaveType }}</td>
                      <td>{{ row.leaveDate }}</td>
                      <td>{{ row.noOfDays }}</td>
                      <td>{{ row.status }}</td>
                    </tr>
                  } @empty {
                    <app-table-state
                      [columns]="4"
                      [loading]="leaves.loading()"
                      empty="Aucun conge enregistre."
                    />
                  }
                </tbody>
              </table>
            </app-paged-table>
          </div>
        </section>
      </div>
      <div class="col-xl-5">
        <section class="card">
          <div class="card-header"><h2 class="h5 mb-0">Presence</h2></div>
          <div class="card-body">
            <app-paged-table [list]="presence" searchPlaceholder="Rechercher...">
              <table class="table">
                <thead>
                  <tr>
                    <th scope="col">Mois</th>
                    <th scope="col">Statut</th>
                  </tr>
                </thead>
                <tbody>
                  @for (row of presence.drawnRows(); track row.key) {
                    <tr>
                      <td>{{ row.date }}</td>
                      <td>Etat: {{ row['jun'] === '1' ? 'present' : 'absent' }}</td>
                    </tr>
                  } @empty {
                    <app-table-state
                      [columns]="2"
                      [loading]="presence.loading()"
                      empty="Aucune donnee de presence disponible."
                    />
                  }
                </tbody>
              </table>
            </app-paged-table>
          </div>
        </section>
      </div>
    </div>
  `,
})
export class StudentLeavesComponent {
  private readonly examinationsApi = inject(ExaminationsOverviewApiService);
  protected readonly facade = inject(StudentsFacadeService);
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Eleves', link: routes.studentsList },
    { text: 'Conges & Presence' },
  ];
  protected readonly leaves = new PagedList<StudentLeaveRow>({
    read: () => this.facade.loadStudents().pipe(map(() => toLeavesRows(this.facade.students()))),
    reads: 'once',
  });
  protected readonly presence = new PagedList<StudentPresenceRow>({
    read: () =>
      this.examinationsApi.overview().pipe(map(({ attendance }) => attendance.map(toPresenceRow))),
    reads: 'once',
    pager: false,
  });

  constructor() {
    inject(PaginationService)
      .tablePageSize.pipe(skip(1), takeUntilDestroyed())
      .subscribe((window) => this.presence.getTableData(window));
  }
}

export function toLeavesRows(students: readonly Student[]): StudentLeaveRow[] {
  return students
    .map((student) => student.student_profile?.registration_date)
    .filter(Boolean)
    .map((day, index) => {
      const leaveDate = formatAppDate(day, '-');
      return {
        id: index + 1,
        leaveType: 'Absence signalee',
        leaveDate,
        noOfDays: 1,
        appliedOn: leaveDate,
        status: 'Pending',
      };
    });
}

function toPresenceRow(entry: OverviewAttendance, index: number): StudentPresenceRow {
  const flag = entry.attendance === 'present' ? '1' : '4';
  return {
    key: index + 1,
    date: entry.vadovo_year || '-',
    ...Object.fromEntries(MONTHS.map((month) => [month, flag])),
  };
}
