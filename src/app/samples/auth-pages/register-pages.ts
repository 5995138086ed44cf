/*
 * Draws one sign-up form inside three looks of the same page frame. Each page component passes its
 * own sign-in route to the form, which uses it for the link below the button. Submitting takes
 * another path: the form calls the router itself and reads none of its fields.
 */
import { Component, inject, input } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { routes } from '../../core/route-names';
import { PasswordInputComponent } from '../../shell/profile/password-input.component';
import { AuthLayoutComponent } from './auth-layout.component';
import { SocialButtonsComponent } from './social-buttons.component';
import { TextFieldComponent } from './text-field.component';

/** Registers nobody: whatever it holds, it leads to the sign-in. */
@Component({
  selector: 'app-register-form',
  imports: [PasswordInputComponent, RouterLink, SocialButtonsComponent, TextFieldComponent],
  template: `
    <form class="card login-card" (submit)="navigate(); $event.preventDefault()">
      <h1 class="h3 mb-1">Register</h1>
      <p class="text-body-secondary">Please enter your details to sign up</p>
      <app-social-buttons />
      <app-text-field label="Name" icon="user" />
      <app-text-field />
      <app-password-input label="Password" />
      <app-password-input label="Confirm Password" />
      <div class="form-check mb-3">
        <input id="agreed" class="form-check-input" type="checkbox" />
        <label for="agreed">I Agree to</label>
        <button
          type="button"
          class="btn btn-link text-decoration-underline p-0 ms-1 align-baseline"
        >
          Terms & Privacy
        </button>
      </div>
      <button class="btn btn-primary w-100" type="submit">Sign Up</button>
      <p class="text-center mt-3 mb-0">
        Already have an account?
        <a class="text-decoration-underline" [routerLink]="signIn()">Sign In</a>
      </p>
    </form>
  `,
})
class RegisterFormComponent {
  /**
   * Needed beside `RouterLink` because submitting a form is no click on a link, so the move has to
   * be made in code.
   */
  private readonly router = inject(Router);

  readonly signIn = input.required<string>();

  /**
   * The template calls `$event.preventDefault()` right after this. Without that the browser would
   * submit the form itself and load the page anew. The promise of the router is dropped on purpose
   * with `void`, so nothing here waits for the outcome.
   */
  protected navigate(): void {
    void this.router.navigateByUrl(routes.login);
  }
}

/**
 * Stands below the form's class because a class cannot be read before its declaration has run. The
 * decorators take it by shorthand, so its name has to stay `imports`.
 */
const imports = [AuthLayoutComponent, RegisterFormComponent];

@Component({
  selector: 'app-register',
  imports,
  template: `
    <app-auth-layout photo="authentication-01">
      <app-register-form [signIn]="routes.login" />
    </app-auth-layout>
  `,
})
export class RegisterComponent {
  /**
   * A template sees the members of its class but not the imports of the module, hence this field.
   */
  protected readonly routes = routes;
}

@Component({
  selector: 'app-register2',
  imports,
  template: `
    <app-auth-layout drawing="authentication-06">
      <app-register-form [signIn]="routes.login2" />
    </app-auth-layout>
  `,
})
export class Register2Component {
  protected readonly routes = routes;
}

@Component({
  selector: 'app-register3',
  imports,
  template: ` <app-auth-layout><app-register-form [signIn]="routes.login3" /></app-auth-layout> `,
})
export class Register3Component {
  protected readonly routes = routes;
}
