/*
 * Fills the shared message page with the picture, title and words for a server error, with the
 * same way back as the page for error 404.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { MessagePageComponent } from './message-page.component';

@Component({
  selector: 'app-error-500',
  imports: [MessagePageComponent],
  template: `
    <app-message-page
      picture="error-500"
      pageTitle="Error 500"
      heading="Oops, something went wrong"
      [back]="routes.login"
    >
      Server Error 500. We apologise and are fixing the problem.
    </app-message-page>
  `,
})
export default class Error500Component {
  protected readonly routes = routes;
}
