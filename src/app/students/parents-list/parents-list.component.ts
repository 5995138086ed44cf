import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
import { ListTableComponent } from '../../ui/list-table.component';
import { AppDateTimePipe } from '../../ui/date.pipes';
import { TableStateComponent } from '../../ui/table-state.component';
import { ParentOverview } from '../parent-overview';
import { ParentOverviewComponent } from '../parent-overview/parent-overview.component';
import { parentRelationshipI18nKey } from '../parent.model';
import { profileName } from '../student.model';

/** Every parent account of the school, as a table. */
@Component({
  selector: 'app-parents-list',
  imports: [
    ListTableComponent,
    AppDateTimePipe,
    ParentOverviewComponent,
    RouterLink,
    TableStateComponent,
    TranslatePipe,
  ],
  providers: [ParentOverview],
  templateUrl: './parents-list.component.html',
})
export class ParentsListComponent {
  protected readonly overview = inject(ParentOverview);
  protected readonly routes = routes;
  protected readonly profileName = profileName;
  protected readonly relationshipKey = parentRelationshipI18nKey;
}
