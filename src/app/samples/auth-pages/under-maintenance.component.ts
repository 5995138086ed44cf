/*
 * Fills the shared message page with a notice of maintenance and a way back to the dashboard.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { MessagePageComponent } from './message-page.component';

@Component({
  selector: 'app-under-maintenance',
  imports: [MessagePageComponent],
  template: `
    <app-message-page
      picture="under-maintanence"
      heading="We Are Under Maintenance"
      [back]="routes.adminDashboard"
      [year]="2024"
    >
      Please check back later, We are working hard to get <br />
      everything just right.
    </app-message-page>
  `,
})
export default class UnderMaintenanceComponent {
  /**
   * Makes the imported constant visible to the template, which binds `routes.adminDashboard` to
   * `back`.
   */
  protected readonly routes = routes;
}
