/*
 * Feeds the parents table: the overview object, the link row, the rights and the naming functions
 * are gathered here for the template. Fields call the inject helpers directly, because
 * `injectParentRights` needs Angular's injection context, which exists only while the component is
 * being built.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { PeopleOverviewComponent } from '../../ui/people-overview.component';
import { injectAddParent, parentOverview } from '../parent-overview';
import { injectParentRights } from '../parent-rights';
import { parentRelationshipI18nKey } from '../parent.model';
import { resolveStudentDisplayName } from '../student.model';
import { PAGE } from '../../ui/page';

/** Every parent account of the school, as a table. */
@Component({
  selector: 'app-parents-list',
  imports: [PAGE, PeopleOverviewComponent],
  templateUrl: './parents-list.component.html',
})
export default class ParentsListComponent {
  protected readonly overview = parentOverview();
  protected readonly texts = {
    title: 'peoples.parentsList.title',
    crumb: 'peoples.parentsList.title',
    heading: 'peoples.parentsList.listTitle',
    search: 'peoples.parentsList.searchPlaceholder',
  };
  /**
   * The links from `injectAddParent` are spread in first, so the way to the grid stays last, also
   * when that list is empty.
   */
  protected readonly links = [
    ...injectAddParent(),
    { text: 'peoples.parentsList.gridView', link: routes.parentGrid, icon: 'ti-layout-grid' },
  ];
  protected readonly rights = injectParentRights();
  protected readonly routes = routes;
  protected readonly nameOf = resolveStudentDisplayName;
  protected readonly relationshipKey = parentRelationshipI18nKey;
}
