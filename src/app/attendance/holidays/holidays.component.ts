import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
import { DataService } from '../../school-data/data.service';
import { ChoiceComponent } from '../../ui/choice.component';
import { ConfirmDeleteComponent } from '../../ui/confirm-delete.component';
import { toIsoDay } from '../../ui/dates';
import { DialogComponent } from '../../ui/dialog.component';
import { FieldComponent } from '../../ui/field.component';
import { LIST_PAGE } from '../../ui/list-page';
import { PagedList } from '../../ui/paged-list';
import { SwitchComponent } from '../../ui/switch.component';

interface Holiday {
  readonly id: number;
  readonly holidayTitle: string;
  readonly date: string;
  readonly description: string;
}

/** The school's holidays, to look up. Its dialogs record nothing. */
@Component({
  selector: 'app-holidays',
  imports: [
    ChoiceComponent,
    ConfirmDeleteComponent,
    DialogComponent,
    FieldComponent,
    LIST_PAGE,
    SwitchComponent,
    TranslatePipe,
  ],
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
