/*
 * Shows a page header with its trail and a fixed notice where the teachers' library would be; it
 * sends no request and reacts to no input.
 */
import { Component } from '@angular/core';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { hrTrail, NOT_CONNECTED } from '../teachers/hr-pages';

@Component({
  selector: 'app-teacher-library',
  imports: [NoticeComponent, PageHeaderComponent],
  template: `
    <app-page-header heading="Bibliothèque enseignants" [trail]="trail" />
    <app-notice [text]="notice" />
  `,
})
export default class TeacherLibraryComponent {
  protected readonly trail = hrTrail('Bibliothèque');
  protected readonly notice = NOT_CONNECTED;
}
