/*
 * Loads the staff's attendance sheet and searches, filters and sorts it in the browser. The rows
 * are read once and also stored in `ListFilters`; from then on `where` applies the picked filters
 * and `searchIn` names the searched fields. The array `columns` drives the filters too, so its
 * field names must exist on the row.
 */
import { Component, inject, signal } from '@angular/core';
import { tap } from 'rxjs';
import { routes } from '../../core/route-names';
import { StaffSheetRow } from '../../school-data/data-rows.model';
import { DataService } from '../../school-data/data.service';
import { ListFilters } from '../../ui/list-filters';
import { PAGE } from '../../ui/page';
import { PagedList } from '../../ui/paged-list';

/** Today's sheet of the staff. What is marked here lives as long as the screen. */
@Component({
  selector: 'app-staff-attendance',
  imports: [PAGE],
  templateUrl: './staff-attendance.component.html',
  styles: `
    .choices {
      min-width: 14rem;
    }
    @media (pointer: coarse) {
      .choices label {
        padding-block: 0.75rem;
      }
    }
  `,
})
export default class StaffAttendanceComponent {
  private readonly data = inject(DataService);

  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Report' },
    { text: 'Staff Attendance' },
  ];
  protected readonly statuses = ['Present', 'Late', 'Absent', 'Holiday', 'Halfday'] as const;
  protected readonly columns = [
    { field: 'ids', heading: 'ID' },
    { field: 'name', heading: 'Name' },
    { field: 'department', heading: 'Department' },
    { field: 'designation', heading: 'Designation' },
  ] as const;
  /**
   * Derived from `columns`, so a column added there becomes a filter field as well, and `where`
   * takes it into account.
   */
  protected readonly filters = new ListFilters(this.columns.map(({ field }) => field));
  protected readonly sortedBy = signal(0);

  protected readonly list = new PagedList<StaffSheetRow>({
    read: () => this.data.getStaffAttendance().pipe(tap(({ data }) => this.filters.rows.set(data))),
    reads: 'once',
    // A field with nothing chosen lets a row pass; the others must match exactly, and all of them
    // together. Values are compared as strings, so a number 12 matches a choice of '12'. The
    // callback refers to `this.list`, which exists only once this initialiser has finished.
    where: (row) => {
      this.list.searchDataValue(); // a new search takes up what was picked since
      const chosen = this.filters.chosen();
      return this.columns.every(
        ({ field }) => !chosen[field] || String(row[field]) === chosen[field],
      );
    },
    searchIn: (row) => [
      row.ids,
      row.name,
      row.department,
      row.designation,
      row.attendance,
      row.notes,
    ],
    matches: 'paged',
    box: 'typed',
  });

  /**
   * Filters are cleared before the search: `where` depends on the search value, so the new search
   * runs with the filters already empty.
   */
  protected reset(): void {
    this.filters.reset();
    this.list.searchData('');
  }

  /** Only the first two entries of the menu sort. */
  protected sortBy(entry: number): void {
    // Entry 0 gives 'asc' and entry 1 'desc'; from 2 on the lookup is undefined, and the method
    // returns with `sortedBy` and the order untouched.
    const direction = (['asc', 'desc'] as const)[entry];
    if (!direction) return;
    this.sortedBy.set(entry);
    this.list.arrange({ active: 'name', direction }, 'language');
  }
}
