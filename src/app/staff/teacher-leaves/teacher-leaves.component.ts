/*
 * Shows a page header with its trail and a fixed notice where the teachers' leave would be; it
 * sends no request and keeps no changing state.
 */
import { Component } from '@angular/core';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { hrTrail, NOT_CONNECTED } from '../teachers/hr-pages';

@Component({
  selector: 'app-teacher-leaves',
  imports: [NoticeComponent, PageHeaderComponent],
  template: `
    <app-page-header heading="Congés des enseignants" [trail]="trail" />
    <app-notice [text]="notice" />
  `,
})
export default class TeacherLeavesComponent {
  protected readonly trail = hrTrail('Congés');
  protected readonly notice = NOT_CONNECTED;
}
