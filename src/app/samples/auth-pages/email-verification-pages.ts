/*
 * Offers three pages that ask people to verify their e-mail, all around one card. Each page picks
 * a layout (photograph, drawing or plain column) and hands the card the address of its own sign-in
 * page. Submitting the card goes to that address; no mail is sent and nothing is checked.
 */
import { Component, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { routes } from '../../core/route-names';
import { AuthLayoutComponent } from './auth-layout.component';

/**
 * The at sign is written as an entity because a bare one starts a control block in Angular
 * templates. The default submit is prevented, or the browser would reload the page.
 */
@Component({
  selector: 'app-email-card',
  template: `
    <form class="card login-card text-center" (submit)="navigate(); $event.preventDefault()">
      <h1 class="h3">Verify your Email</h1>
      <p class="text-body-secondary">
        We've sent a link to your email daniel.carter&#64;example.com. Please follow the link inside
        to continue
      </p>
      <p>
        Didn’t receive an email?
        <button type="button" class="btn btn-link text-decoration-underline p-0 align-baseline">
          Resend Link
        </button>
      </p>
      <button class="btn btn-primary w-100" type="submit">Skip Now</button>
    </form>
  `,
})
class EmailCardComponent {
  private readonly router = inject(Router);

  /**
   * Required, so a page that forgets the address fails to compile.
   */
  readonly login = input.required<string>();

  protected navigate(): void {
    // The promise is dropped on purpose: nothing here waits for the navigation to end.
    void this.router.navigateByUrl(this.login());
  }
}

/**
 * Shared by the three pages, whose templates use the same two components.
 */
const imports = [AuthLayoutComponent, EmailCardComponent];

@Component({
  selector: 'app-email-verification',
  imports,
  template: `
    <app-auth-layout photo="authentication-01">
      <app-email-card [login]="routes.login" />
    </app-auth-layout>
  `,
})
export class EmailVerificationComponent {
  /**
   * Templates see only class members, so the imported constant needs a field.
   */
  protected readonly routes = routes;
}

@Component({
  selector: 'app-email-verification-2',
  imports,
  template: `
    <app-auth-layout drawing="authentication-10">
      <app-email-card [login]="routes.login2" />
    </app-auth-layout>
  `,
})
export class EmailVerification2Component {
  protected readonly routes = routes;
}

@Component({
  selector: 'app-email-verification-3',
  imports,
  template: ` <app-auth-layout><app-email-card [login]="routes.login3" /></app-auth-layout> `,
})
export class EmailVerification3Component {
  protected readonly routes = routes;
}
