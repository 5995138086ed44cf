/*
 * Puts the same sign-in form into two layouts: in French beside a drawing, with 2026 at the foot,
 * and in English in a single column.
 */
import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { routes } from '../../core/route-names';
import { AuthLayoutComponent } from './auth-layout.component';
import { LoginFormComponent } from './login-form.component';

@Component({
  selector: 'app-login2',
  imports: [AuthLayoutComponent, LoginFormComponent],
  template: `
    <app-auth-layout drawing="authentication-06" [year]="2026">
      <app-login-form language="fr" />
    </app-auth-layout>
  `,
})
export class Login2Component {}

/**
 * The paragraph is projected into the form but compiled here, so RouterLink and routes must be
 * available in this component, not just in the form.
 */
@Component({
  selector: 'app-login3',
  imports: [AuthLayoutComponent, LoginFormComponent, RouterLink],
  template: `
    <app-auth-layout>
      <app-login-form>
        <p class="text-center mt-3 mb-0">
          Don’t have an account?
          <a class="text-decoration-underline" [routerLink]="routes.register">Create Account</a>
        </p>
      </app-login-form>
    </app-auth-layout>
  `,
})
export class Login3Component {
  protected readonly routes = routes;
}
