/*
 * Shows the parents as cards, with reading and searching left to `parentOverview`. The class
 * supplies what differs from other overviews: the texts, the buttons and the card's initial.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { PeopleOverviewComponent } from '../../ui/people-overview.component';
import { injectAddParent, parentOverview } from '../parent-overview';
import { parentRelationshipI18nKey } from '../parent.model';
import { PAGE } from '../../ui/page';

/** Every parent account of the school, as cards. */
@Component({
  selector: 'app-parent-grid',
  imports: [PAGE, PeopleOverviewComponent],
  templateUrl: './parent-grid.component.html',
  styles: `
    /* Cards out of view are neither laid out nor painted. */
    .parent {
      content-visibility: auto;
      contain-intrinsic-size: auto 300px;
    }
  `,
})
export default class ParentGridComponent {
  protected readonly overview = parentOverview();
  protected readonly texts = {
    title: 'peoples.parentGrid.title',
    crumb: 'peoples.parentGrid.gridView',
    heading: 'peoples.parentGrid.title',
    search: 'peoples.parentGrid.searchPlaceholder',
  };
  /**
   * `injectAddParent` yields one button or none, depending on the user's rights at creation. It
   * calls `inject`, so it must run in a field initializer or constructor.
   */
  protected readonly links = [
    ...injectAddParent(),
    { text: 'peoples.parentsList.listTitle', link: routes.parentList, icon: 'ti-list' },
  ];
  protected readonly routes = routes;
  protected readonly relationshipKey = parentRelationshipI18nKey;

  /**
   * Spreading splits by code points, so a character outside the basic plane is not cut in half as
   * `name[0]` would do. An empty name gives "?".
   */
  protected letter(name: string): string {
    return [...name][0] ?? '?';
  }
}
