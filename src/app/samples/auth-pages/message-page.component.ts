import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { CopyrightComponent } from './copyright.component';
import { LogoComponent } from './logo.component';

/**
 * A page that only tells how things stand, and leads back.
 *
 *   <app-message-page picture="error-404" heading="Oops" [back]="routes.login">Sorry …</app-message-page>
 */
@Component({
  selector: 'app-message-page',
  imports: [CopyrightComponent, LogoComponent, RouterLink],
  host: { lang: 'en' },
  styleUrl: './status-page.scss',
  template: `
    <main class="status-page">
      <app-logo />
      <img
        class="status-picture"
        alt=""
        width="480"
        height="320"
        [src]="'assets/img/authentication/' + picture() + '.svg'"
      />
      <h1 [attr.data-title]="pageTitle()">{{ heading() }}</h1>
      <p><ng-content /></p>
      <a class="btn btn-primary" [routerLink]="back()">
        <span aria-hidden="true">←</span> Back to Dashboard
      </a>
      <app-copyright class="mt-4" [year]="year()" />
    </main>
  `,
})
export class MessagePageComponent {
  /**
   * A bare file name: 'error-404' becomes assets/img/authentication/error-404.svg.
   */
  readonly picture = input.required<string>();
  readonly heading = input.required<string>();
  /**
   * Goes into the data-title attribute of the heading; when left out, the attribute is absent.
   */
  readonly pageTitle = input<string>();
  readonly back = input.required<string>();
  readonly year = input<number>();
}
