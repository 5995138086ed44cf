import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { routes } from '../../core/route-names';
import { LeaveListRow } from '../../school-data/data-rows.model';
import { DataService } from '../../school-data/data.service';
import { ListFilters } from '../../ui/list-filters';
import { PAGE } from '../../ui/page';
import { PagedList } from '../../ui/paged-list';
import { BadgeColor } from '../../ui/status-badge.component';

const COLORS: Readonly<Record<string, BadgeColor>> = {
  pending: 'warning',
  approved: 'success',
  disapproved: 'danger',
};

/** Every leave request, to look up. Its dialogs only open and close. */
@Component({
  selector: 'app-list-leaves',
  imports: [PAGE],
  templateUrl: './list-leaves.component.html',
})
export class ListLeavesComponent {
  private readonly data = inject(DataService);

  protected readonly trail = [
    { key: 'leavesPage.dashboard', link: routes.adminDashboard },
    { key: 'leavesPage.hrm' },
    { key: 'leavesPage.title' },
  ];
  protected readonly colors = COLORS;
  protected readonly filters = new ListFilters(['leaveType', 'status']);

  protected readonly list = new PagedList<LeaveListRow>({
    read: (search) => {
      const { leaveType, status } = this.filters.chosen();
      return this.data
        .getListLeaves({ search: search(), leave_type: leaveType, status })
        .pipe(tap(({ data }) => this.filters.rows.set(data)));
    },
    searchIn: 'server',
    steps: 2,
    box: 'typed',
  });

  protected reset(): void {
    this.filters.reset();
    this.list.searchData('');
  }
}
