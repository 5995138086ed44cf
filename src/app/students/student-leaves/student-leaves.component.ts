/*
 * Shows two tables side by side: rows made from the pupils' registration dates, and rows made from
 * the attendance part of the examinations overview. Each table has its own `PagedList`, whose
 * `read` fetches the data and maps it to rows with a function below the class. Both are turned by
 * one `PaginationService`: the constructor passes its page windows on to the presence list, and an
 * effect decides which of the two lists supplies the counts for the pager.
 */
import { Component, effect, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { map, skip } from 'rxjs';
import { routes } from '../../core/route-names';
import { formatAppDate } from '../../ui/dates';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { PagedList } from '../../ui/paged-list';
import { PaginationService } from '../../ui/pagination.service';
import { ExaminationsOverviewApiService } from '../examinations-overview-api.service';
import { OverviewAttendance } from '../examinations-overview.model';
import { SideColumn, SideTableComponent } from '../side-table/side-table.component';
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

/**
 * The month keys that `toPresenceRow` writes into a row, all with the same flag.
 */
const MONTHS = 'jun jul aug sep oct nov dec jan feb mar apr'.split(' ');

/**
 * The index signature admits the month keys next to the two named fields, so that a column can
 * name `jun` as its field.
 */
type StudentPresenceRow = Readonly<Record<string, string | number>> & {
  readonly key: number;
  readonly date: string;
};

const LEAVE_COLUMNS: readonly SideColumn<StudentLeaveRow>[] = [
  { heading: 'Type', field: 'leaveType' },
  { heading: 'Date', field: 'leaveDate' },
  { heading: 'Jours', field: 'noOfDays' },
  { heading: 'Statut', field: 'status' },
];

const PRESENCE_COLUMNS: readonly SideColumn<StudentPresenceRow>[] = [
  { heading: 'Mois', field: 'date' },
  {
    heading: 'Statut',
    field: 'jun',
    // One month is enough to judge the row, because `toPresenceRow` gives all months the same
    // flag: "1" reads as present, anything else as absent.
    text: (row) => `Etat: ${row['jun'] === '1' ? 'present' : 'absent'}`,
  },
];

/** Leaves and presence, side by side. The pager under the first table turns both. */
@Component({
  selector: 'app-student-leaves',
  imports: [PageHeaderComponent, SideTableComponent],
  template: `
    <app-page-header heading="Conges des eleves" [trail]="trail" />
    <div class="row">
      <div class="col-xl-7">
        <app-side-table
          heading="Demandes de conges"
          empty="Aucun conge enregistre."
          [list]="leaves"
          [columns]="leaveColumns"
        />
      </div>
      <div class="col-xl-5">
        <app-side-table
          heading="Presence"
          empty="Aucune donnee de presence disponible."
          [list]="presence"
          [columns]="presenceColumns"
        />
      </div>
    </div>
  `,
})
export default class StudentLeavesComponent {
  private readonly examinationsApi = inject(ExaminationsOverviewApiService);
  private readonly facade = inject(StudentsFacadeService);
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Eleves', link: routes.studentsList },
    { text: 'Conges & Presence' },
  ];
  protected readonly leaveColumns = LEAVE_COLUMNS;
  protected readonly presenceColumns = PRESENCE_COLUMNS;
  protected readonly leaves = new PagedList<StudentLeaveRow>({
    read: () => this.facade.readStudents().pipe(map(toLeavesRows)),
    // The facade keeps the text of the last refusal in `error`; the list shows that text instead
    // of one of its own.
    failureText: () => this.facade.error() ?? '',
    reads: 'once',
  });
  protected readonly presence = new PagedList<StudentPresenceRow>({
    read: () =>
      this.examinationsApi.overview().pipe(map(({ attendance }) => attendance.map(toPresenceRow))),
    reads: 'once',
    pager: false,
  });

  constructor() {
    const pagination = inject(PaginationService);
    // The first emission is skipped, so only later page windows turn the presence list.
    // `takeUntilDestroyed` without an argument needs an injection context, which is why the
    // subscription is made in the constructor.
    pagination.tablePageSize
      .pipe(skip(1), takeUntilDestroyed())
      .subscribe((window) => this.presence.getTableData(window));
    // The pager counts the pages of the longer table, so that all rows of both can be reached.
    effect(() => {
      // With 12 leaves and 30 presence rows the presence list supplies the counts; with 30 and 30,
      // or while the presence list is being searched, the leaves do.
      const { totalData, pageSize, tableData, searchDataValue } = this.presence;
      if (searchDataValue() || totalData() <= this.leaves.totalData())
        return this.leaves.announce();
      // The value is not used. Reading it makes the effect depend on the leaves table, so that a
      // change there sends the presence counts again.
      this.leaves.tableData();
      pagination.calculatePageSize.next({
        totalData: totalData(),
        pageSize: pageSize(),
        tableData: tableData(),
        serialNumberArray: tableData().map((row) => Number(row['sNo'])),
      });
    });
  }
}

/**
 * Pupils without a registration date are dropped before the numbering, so the ids have no gaps: of
 * three pupils of whom the second has no date, the rows get ids 1 and 2. Both date fields hold the
 * same formatted day.
 */
function toLeavesRows(students: readonly Student[]): StudentLeaveRow[] {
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

/**
 * Any attendance other than exactly "present", a missing one included, gets the flag "4". The
 * position in the list supplies the key, counted from 1.
 */
function toPresenceRow(entry: OverviewAttendance, index: number): StudentPresenceRow {
  const flag = entry.attendance === 'present' ? '1' : '4';
  return {
    key: index + 1,
    date: entry.vadovo_year || '-',
    ...Object.fromEntries(MONTHS.map((month) => [month, flag])),
  };
}
