import { Component, inject } from '@angular/core';
import { routes } from '../../core/route-names';
import { DataService } from '../../school-data/data.service';
import { toIsoDay } from '../../ui/dates';
import { PAGE } from '../../ui/page';
import { PagedList } from '../../ui/paged-list';

interface Holiday {
  readonly id: number;
  readonly holidayTitle: string;
  readonly date: string;
  readonly description: string;
}

/** The school's holidays, to look up. Its dialogs record nothing. */
@Component({
  selector: 'app-holidays',
  imports: [PAGE],
  templateUrl: './holidays.component.html',
})
export class HolidaysComponent {
  private readonly data = inject(DataService);

  protected readonly trail = [
    { key: 'reports.legacy.dashboard', link: routes.adminDashboard },
    { key: 'sidebar.hrm' },
    { key: 'hrm.holidays.title' },
  ];
  protected readonly today = toIsoDay(new Date());

  protected readonly list = new PagedList<Holiday>({
    read: () => this.data.getHolidays<Holiday>(),
    box: 'typed',
  });
}
