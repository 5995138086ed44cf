/*
 * Shows a page header with the heading Blank, a breadcrumb trail and two icon buttons, with
 * nothing below it. The buttons have no click handler.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { PageHeaderComponent } from '../../ui/page-header.component';

@Component({
  selector: 'app-blank-page',
  imports: [PageHeaderComponent],
  host: { lang: 'en' },
  template: `
    <app-page-header heading="Blank" [trail]="trail">
      @for (tool of tools; track tool.name) {
        <button
          type="button"
          class="btn btn-icon btn-outline-light"
          [title]="tool.name"
          [attr.aria-label]="tool.name"
        >
          <i class="ti" [class]="tool.icon" aria-hidden="true"></i>
        </button>
      }
    </app-page-header>
  `,
})
export default class BlankPageComponent {
  /**
   * Only the first step carries a link; the other two are plain text.
   */
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Content' },
    { text: 'Blank' },
  ];
  /**
   * The name serves as tooltip, as label for screen readers and as the loop's track key, so it
   * must stay unique.
   */
  protected readonly tools = [
    { name: 'Refresh', icon: 'ti-refresh' },
    { name: 'Print', icon: 'ti-printer' },
  ];
}
