/*
 * Shows a locked session with a fixed portrait and name, a password field and a row of small
 * links, in the single-column layout. Submitting the form calls navigate(), which opens the admin
 * dashboard without reading the password. The links and the language menu have no handlers.
 */
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { routes } from '../../core/route-names';
import { PasswordInputComponent } from '../../shell/profile/password-input.component';
import { AvatarComponent } from '../../ui/avatar.component';
import { MenuComponent } from '../../ui/menu.component';
import { AuthLayoutComponent } from './auth-layout.component';

/**
 * The row of links stands outside the form but inside the layout, so both are projected into the
 * same column. The link texts are their own track keys and must differ from one another.
 */
@Component({
  selector: 'app-lock-screen',
  imports: [AuthLayoutComponent, AvatarComponent, MenuComponent, PasswordInputComponent],
  template: `
    <app-auth-layout>
      <form class="card login-card text-center" (submit)="navigate(); $event.preventDefault()">
        <h1 class="h3">Welcome back!</h1>
        <app-avatar class="mx-auto my-3" picture="assets/img/profiles/avatar-27.jpg" size="xxl" />
        <p class="h5 mb-3">Daniel Carter</p>
        <app-password-input label="Password" hideLabel />
        <button class="btn btn-primary w-100" type="submit">Login</button>
      </form>
      <div class="d-flex flex-wrap align-items-center justify-content-center gap-2 mt-3">
        @for (link of ['Terms & Condition', 'Privacy', 'Help']; track link) {
          <button type="button" class="btn btn-link">{{ link }}</button>
        }
        <app-menu text="English">
          <button type="button" class="dropdown-item">Japanese</button>
          <button type="button" class="dropdown-item">Chinese</button>
        </app-menu>
      </div>
    </app-auth-layout>
  `,
})
export default class LockScreenComponent {
  private readonly router = inject(Router);

  /**
   * Uses the imported routes directly; since the template needs no address, the class has no field
   * for them.
   */
  protected navigate(): void {
    void this.router.navigateByUrl(routes.adminDashboard);
  }
}
