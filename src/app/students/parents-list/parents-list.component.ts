import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
import { EmailAddressComponent } from '../../ui/email.component';
import { ListTableComponent } from '../../ui/list-table.component';
import { AppDateTimePipe } from '../../ui/date.pipes';
import { TableStateComponent } from '../../ui/table-state.component';
import { PeopleOverviewComponent } from '../../ui/people-overview.component';
import { injectAddParent, parentOverview } from '../parent-overview';
import { injectParentRights } from '../parent-rights';
import { parentRelationshipI18nKey } from '../parent.model';
import { resolveStudentDisplayName } from '../student.model';
import { IconActionComponent } from '../../ui/icon-action.component';

/** Every parent account of the school, as a table. */
@Component({
  selector: 'app-parents-list',
  imports: [
    IconActionComponent,
    EmailAddressComponent,
    ListTableComponent,
    AppDateTimePipe,
    PeopleOverviewComponent,
    RouterLink,
    TableStateComponent,
    TranslatePipe,
  ],
  templateUrl: './parents-list.component.html',
})
export class ParentsListComponent {
  protected readonly overview = parentOverview();
  protected readonly texts = {
    title: 'peoples.parentsList.title',
    crumb: 'peoples.parentsList.title',
    heading: 'peoples.parentsList.listTitle',
    search: 'peoples.parentsList.searchPlaceholder',
  };
  protected readonly links = [
    ...injectAddParent(),
    { text: 'peoples.parentsList.gridView', link: routes.parentGrid, icon: 'ti-layout-grid' },
  ];
  protected readonly rights = injectParentRights();
  protected readonly routes = routes;
  protected readonly nameOf = resolveStudentDisplayName;
  protected readonly relationshipKey = parentRelationshipI18nKey;
}
