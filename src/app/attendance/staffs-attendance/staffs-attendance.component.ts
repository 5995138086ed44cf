/*
 * Lists the attendance of the staff for one chosen day. The paged list reads the rows through
 * `DataService` with the day held in `attendanceDate`, and searches them in the browser. Names are
 * put together by `staffName`, which the search and the template share, so what is searched is the
 * name as displayed.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
import { chosenDay } from '../../core/today';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { BadgeColor } from '../../ui/status-badge.component';
import { PAGE } from '../../ui/page';

interface StaffAttendanceRecord {
  readonly id: number;
  /**
   * The whole member may be missing, and so may each part of it; readers therefore go through
   * `?.`.
   */
  readonly staff_member?: {
    readonly first_name?: string | null;
    readonly last_name?: string | null;
    readonly department?: string | null;
    readonly designation?: string | null;
  } | null;
  readonly attendance_date: string;
  readonly status: string;
  readonly notes?: string | null;
}

/**
 * Keyed by the server's status words. A status outside these five has no entry and gives
 * undefined.
 */
const COLORS: Readonly<Record<string, BadgeColor>> = {
  present: 'success',
  absent: 'danger',
  late: 'warning',
  half_day: 'info',
  holiday: 'dark',
};

/** Who of the staff was present on one day. */
@Component({
  selector: 'app-staffs-attendance',
  imports: [PAGE],
  templateUrl: './staffs-attendance.component.html',
})
export default class StaffsAttendanceComponent {
  private readonly data = inject(DataService);
  private readonly translate = inject(TranslateService);

  protected readonly trail = [
    { key: 'common.dashboard', link: routes.adminDashboard },
    { key: 'sidebar.staff', link: routes.staffList },
    { key: 'hrm.staffAttendance.title' },
  ];
  protected readonly colors = COLORS;
  protected readonly attendanceDate = chosenDay();

  protected readonly list = new PagedList<StaffAttendanceRecord>({
    // The day is read inside the callback, so each read takes the day chosen at that moment.
    read: () => this.data.getStaffsAttendance<StaffAttendanceRecord>(this.attendanceDate()),
    reads: 'once',
    afterChange: 'samePage',
    afterFailure: 'empty',
    // Translated when the failure is reported, in the language then in use.
    failureText: () => this.translate.instant('hrm.staffAttendance.loadError') as string,
    searchIn: (row) => [
      staffName(row),
      row.staff_member?.department,
      row.staff_member?.designation,
      row.attendance_date,
      row.status,
      row.notes,
    ],
    box: 'typed',
  });

  protected readonly staffName = staffName;
}

/**
 * Empty parts are dropped before joining: with no last name, 'Awa' stays 'Awa' without a trailing
 * space, and a missing member gives ''. This `const` may stand below the class because the field
 * initialisers run when an instance is created, after the module has loaded.
 */
const staffName = ({ staff_member: member }: StaffAttendanceRecord) =>
  [member?.first_name, member?.last_name].filter(Boolean).join(' ');
