/*
 * Offers three pages for a forgotten password, which differ in layout and in the sign-in page they
 * return to. Each passes its address to the one form, whose button goes there through navigate()
 * and whose link goes there through routerLink. The text field is not read.
 */
import { Component, inject, input } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { routes } from '../../core/route-names';
import { AuthLayoutComponent } from './auth-layout.component';
import { TextFieldComponent } from './text-field.component';

/** Sends no e-mail: button and link both lead back to the sign-in. */
@Component({
  selector: 'app-forget-password-form',
  imports: [RouterLink, TextFieldComponent],
  template: `
    <form class="card login-card" (submit)="navigate(); $event.preventDefault()">
      <h1 class="h3 mb-1">Forgot Password?</h1>
      <p class="text-body-secondary">
        If you forgot your password, well, then we’ll email you instructions to reset your password.
      </p>
      <app-text-field />
      <button class="btn btn-primary w-100" type="submit">Sign In</button>
      <p class="text-center mt-3 mb-0">
        Return to <a class="text-decoration-underline" [routerLink]="login()">Login</a>
      </p>
    </form>
  `,
})
class ForgetPasswordFormComponent {
  private readonly router = inject(Router);

  /**
   * Feeds both the button and the link, so the two cannot drift apart.
   */
  readonly login = input.required<string>();

  /**
   * Runs on submit, by the button or by Enter in the field. The template then prevents the
   * browser's own submit, which would reload the application.
   */
  protected navigate(): void {
    void this.router.navigateByUrl(this.login());
  }
}

const imports = [AuthLayoutComponent, ForgetPasswordFormComponent];

/**
 * A year of null gives this page the French foot with the current year; the two pages below keep
 * the layout's default, 2024.
 */
@Component({
  selector: 'app-forget-password',
  imports,
  template: `
    <app-auth-layout photo="authentication-03" [year]="null">
      <app-forget-password-form [login]="routes.login" />
    </app-auth-layout>
  `,
})
export class ForgetPasswordComponent {
  protected readonly routes = routes;
}

/**
 * Returns to the second sign-in page, as the drawing layout belongs to that set.
 */
@Component({
  selector: 'app-forget-password2',
  imports,
  template: `
    <app-auth-layout drawing="authentication-07">
      <app-forget-password-form [login]="routes.login2" />
    </app-auth-layout>
  `,
})
export class ForgetPassword2Component {
  protected readonly routes = routes;
}

/**
 * With neither photo nor drawing, the layout is the single column.
 */
@Component({
  selector: 'app-forget-password3',
  imports,
  template: `
    <app-auth-layout><app-forget-password-form [login]="routes.login3" /></app-auth-layout>
  `,
})
export class ForgetPassword3Component {
  protected readonly routes = routes;
}
