/*
 * Fills the shared message page with the picture, title and words for an address that was not
 * found. Its link back leads to the first sign-in page.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { MessagePageComponent } from './message-page.component';

@Component({
  selector: 'app-error-404',
  imports: [MessagePageComponent],
  template: `
    <app-message-page
      picture="error-404"
      pageTitle="Error 404"
      heading="Oops, something went wrong"
      [back]="routes.login"
    >
      Error 404 Page not found. Sorry the page you looking for doesn’t exist or has been moved
    </app-message-page>
  `,
})
export default class Error404Component {
  protected readonly routes = routes;
}
