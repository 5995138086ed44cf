/*
 * Draws one form with three password boxes inside three looks of the same page frame. Each page
 * hands the form two routes: `login` for the link below the button and `success` for the move
 * after submitting. The boxes come from a list of labels that also serve as the keys of the loop,
 * so the labels have to differ.
 */
import { Component, inject, input } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { routes } from '../../core/route-names';
import { PasswordInputComponent } from '../../shell/profile/password-input.component';
import { AuthLayoutComponent } from './auth-layout.component';

/** Changes no password: whatever it holds, it leads to the page that tells of success. */
@Component({
  selector: 'app-reset-password-form',
  imports: [PasswordInputComponent, RouterLink],
  template: `
    <form class="card login-card" (submit)="navigation(); $event.preventDefault()">
      <h1 class="h3 mb-1">Reset Password?</h1>
      <p class="text-body-secondary">Enter New Password & Confirm Password to get inside</p>
      @for (label of ['Old Password', 'New Password', 'New Confirm Password']; track label) {
        <app-password-input [label]="label" />
      }
      <button class="btn btn-primary w-100" type="submit">Change Password</button>
      <p class="text-center mt-3 mb-0">
        Return to <a class="text-decoration-underline" [routerLink]="login()">Login</a>
      </p>
    </form>
  `,
})
class ResetPasswordFormComponent {
  private readonly router = inject(Router);

  readonly login = input.required<string>();
  /**
   * Read only on submit, by which time the binding is set. As both inputs are required, a page
   * that leaves one out does not compile.
   */
  readonly success = input.required<string>();

  /**
   * Goes to the success page that belongs to the look in use: from the second page this is
   * `routes.success2`. The URL is taken from the root, so the current route plays no part.
   */
  protected navigation(): void {
    void this.router.navigateByUrl(this.success());
  }
}

/**
 * One list for the three pages: a component used in just one of their templates would have to be
 * added here or in a list of its own.
 */
const imports = [AuthLayoutComponent, ResetPasswordFormComponent];

@Component({
  selector: 'app-reset-password',
  imports,
  template: `
    <app-auth-layout photo="authentication-04">
      <app-reset-password-form [login]="routes.login" [success]="routes.success" />
    </app-auth-layout>
  `,
})
export class ResetPasswordComponent {
  protected readonly routes = routes;
}

@Component({
  selector: 'app-reset-password-2',
  imports,
  template: `
    <app-auth-layout drawing="authentication-08">
      <app-reset-password-form [login]="routes.login2" [success]="routes.success2" />
    </app-auth-layout>
  `,
})
export class ResetPassword2Component {
  protected readonly routes = routes;
}

@Component({
  selector: 'app-reset-password-3',
  imports,
  template: `
    <app-auth-layout>
      <app-reset-password-form [login]="routes.login3" [success]="routes.success3" />
    </app-auth-layout>
  `,
})
export class ResetPassword3Component {
  protected readonly routes = routes;
}
