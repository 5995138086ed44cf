/*
 * Supplies the card view of the teachers. The list comes from teacherOverview(), and the class
 * adds the text keys, the links and the letter that stands for a name.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { PeopleOverviewComponent } from '../../ui/people-overview.component';
import { ADD_TEACHER, teacherOverview } from '../teacher-overview';
import { PAGE } from '../../ui/page';

/** Every teacher of the school, as cards. */
@Component({
  selector: 'app-teacher-grid',
  imports: [PAGE, PeopleOverviewComponent],
  templateUrl: './teacher-grid.component.html',
  styles: `
    /* Cards out of view are neither laid out nor painted. */
    .teacher {
      content-visibility: auto;
      contain-intrinsic-size: auto 260px;
    }
  `,
})
export default class TeacherGridComponent {
  /**
   * Called in a field initialiser, where inject() is allowed; it could not be moved into an
   * ordinary method if it injects anything.
   */
  protected readonly teachers = teacherOverview();
  protected readonly routes = routes;
  protected readonly texts = {
    title: 'peoples.teacherGrid.title',
    crumb: 'peoples.teacherGrid.gridView',
    heading: 'peoples.teacherGrid.title',
    search: 'peoples.teacherGrid.searchPlaceholder',
  };
  protected readonly links = [
    ADD_TEACHER,
    { text: 'peoples.teachersList.listTitle', link: routes.teachersList, icon: 'ti-list' },
  ];

  protected letter(name: string): string {
    // Spreading splits by code point, so a character made of two UTF-16 units is not cut in half
    // as `name[0]` would do. An empty name gives '?'.
    return [...name][0] ?? '?';
  }
}
