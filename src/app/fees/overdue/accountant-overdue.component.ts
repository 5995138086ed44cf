import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { AppDatePipe } from '../../ui/date.pipes';
import { EndInViewDirective } from '../../ui/end-in-view.directive';
import { inPortions } from '../../ui/in-portions';
import { returnToLeftPlace } from '../../ui/left-place';
import { ListTableComponent } from '../../ui/list-table.component';
import { formatCentsWhole } from '../../ui/money';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { TableStateComponent } from '../../ui/table-state.component';
import { FeesService } from '../fees.service';
import { IconActionComponent } from '../../ui/icon-action.component';

/** Pupils with fees past their due date, each one press away from the cash desk. */
@Component({
  selector: 'app-accountant-overdue',
  imports: [
    IconActionComponent,
    AppDatePipe,
    EndInViewDirective,
    ListTableComponent,
    NoticeComponent,
    PageHeaderComponent,
    RouterLink,
    TableStateComponent,
    TranslatePipe,
  ],
  templateUrl: './accountant-overdue.component.html',
})
export class AccountantOverdueComponent {
  private readonly fees = inject(FeesService);

  protected readonly list = latestRead(() => this.fees.listOverdueStudents());
  protected readonly rows = inPortions(
    () => this.list.value() ?? [],
    () => this.list.isAwaited(),
  );
  protected readonly routes = routes;
  protected readonly whole = formatCentsWhole;

  constructor() {
    returnToLeftPlace(this.rows);
  }
}
