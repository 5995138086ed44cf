/*
 * Lists the teachers through the shared overview and supplies its texts and buttons. The data
 * comes from `teacherOverview`, called in a field initializer because it injects a service.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { PeopleOverviewComponent } from '../../ui/people-overview.component';
import { ADD_TEACHER, teacherOverview } from '../teacher-overview';
import { HR_PAGES } from '../teachers/hr-pages';
import { PAGE } from '../../ui/page';

/** Every teacher of the school, as a table, and the way to the pages about them. */
@Component({
  selector: 'app-teachers-list',
  imports: [PAGE, PeopleOverviewComponent],
  templateUrl: './teachers-list.component.html',
})
export default class TeachersListComponent {
  protected readonly teachers = teacherOverview();
  protected readonly routes = routes;
  protected readonly texts = {
    title: 'peoples.teachersList.title',
    crumb: 'peoples.teachersList.title',
    heading: 'peoples.teachersList.listTitle',
    search: 'peoples.teachersList.searchPlaceholder',
  };
  /**
   * The texts mix translation keys with plain French from `HR_PAGES`, so whatever draws the
   * buttons has to cope with both. Only the first is marked as main.
   */
  protected readonly links = [
    ADD_TEACHER,
    HR_PAGES.attendance,
    HR_PAGES.courses,
    HR_PAGES.performance,
    HR_PAGES.salary,
    { text: 'peoples.teachersList.gridView', link: routes.teacherGrid, icon: 'ti-layout-grid' },
  ];
}
