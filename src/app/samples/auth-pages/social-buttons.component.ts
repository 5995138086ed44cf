import { Component, input } from '@angular/core';

/** The ways in through another service, which are shown only, and the word that leads on to the form. */
@Component({
  selector: 'app-social-buttons',
  template: `
    <div class="store-links mb-3">
      @for (service of services; track service) {
        <button type="button" class="btn btn-outline-light">
          <img
            width="22"
            height="22"
            [alt]="service"
            [src]="'assets/img/icons/' + service.toLowerCase() + '-logo.svg'"
          />
        </button>
      }
    </div>
    <p class="login-or">
      <span>{{ or() }}</span>
    </p>
  `,
})
export class SocialButtonsComponent {
  readonly or = input('Or');
  protected readonly services = ['Facebook', 'Google', 'Apple'];
}
