/*
 * Shows a card that tells of a changed password, inside three looks of the same page frame. Each
 * page passes the card the login route of its own look, and the card's button leads there. No page
 * reads any state, so the card looks the same when its URL is opened directly.
 */
import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { routes } from '../../core/route-names';
import { AuthLayoutComponent } from './auth-layout.component';

/**
 * The host element itself carries the card's classes, so the template needs no wrapper and the
 * card is a direct child of the layout.
 */
@Component({
  selector: 'app-success-card',
  imports: [RouterLink],
  host: { class: 'card login-card text-center' },
  template: `
    <span class="avatar avatar-xl rounded-circle text-bg-success mx-auto mb-3">
      <i class="ti ti-check fs-2" aria-hidden="true"></i>
    </span>
    <h1 class="h3 mb-1">Success</h1>
    <p class="text-body-secondary">Your Password Reset Successfully</p>
    <a class="btn btn-primary w-100" [routerLink]="login()">Back to Login</a>
  `,
})
class SuccessCardComponent {
  /**
   * A URL for `routerLink`, not a label.
   */
  readonly login = input.required<string>();
}

const imports = [AuthLayoutComponent, SuccessCardComponent];

@Component({
  selector: 'app-reset-password-success',
  imports,
  template: `
    <app-auth-layout photo="authentication-02">
      <app-success-card [login]="routes.login" />
    </app-auth-layout>
  `,
})
export class ResetPasswordSuccessComponent {
  protected readonly routes = routes;
}

@Component({
  selector: 'app-reset-password-success-2',
  imports,
  template: `
    <app-auth-layout drawing="authentication-09">
      <app-success-card [login]="routes.login2" />
    </app-auth-layout>
  `,
})
export class ResetPasswordSuccess2Component {
  protected readonly routes = routes;
}

@Component({
  selector: 'app-reset-password-success-3',
  imports,
  template: `
    <app-auth-layout narrow><app-success-card [login]="routes.login3" /></app-auth-layout>
  `,
})
export class ResetPasswordSuccess3Component {
  protected readonly routes = routes;
}
