/*
 * Shows a page header with its trail above a fixed notice that the library endpoint is not
 * connected yet; it injects no service and loads nothing.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';

@Component({
  selector: 'app-student-library',
  imports: [NoticeComponent, PageHeaderComponent],
  template: `
    <app-page-header heading="Bibliotheque eleve" [trail]="trail" />
    <div class="card">
      <div class="card-body">
        <app-notice text="Endpoint backend bibliotheque eleve non encore connecte." />
      </div>
    </div>
  `,
})
export default class StudentLibraryComponent {
  /**
   * The last crumb has no link, as it stands for the page being shown.
   */
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Eleves', link: routes.studentsList },
    { text: 'Bibliotheque' },
  ];
}
