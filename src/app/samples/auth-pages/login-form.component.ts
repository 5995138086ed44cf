/*
 * Draws the sign-in form used by several pages, in English or partly in French. The language input
 * selects a set of texts, from which the template takes its headings and labels. Pages can add
 * content of their own, which lands below the submit button.
 */
import { Component, computed, inject, input } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { routes } from '../../core/route-names';
import { PasswordInputComponent } from '../../shell/profile/password-input.component';
import { SocialButtonsComponent } from './social-buttons.component';
import { TextFieldComponent } from './text-field.component';

/**
 * Both languages need the same keys, since the template reads them without knowing which set it
 * has. The password label, the link and the button are not in here and stay English, so the
 * template sets lang only around the translated parts.
 */
const TEXTS = {
  fr: {
    heading: 'Bienvenue',
    subtitle: 'Veuillez entrer vos détails pour vous connecter',
    or: 'Ou',
    email: 'Adresse email',
    remember: 'Se souvenir de moi',
  },
  en: {
    heading: 'Welcome',
    subtitle: 'Please enter your details to sign in',
    or: 'Or',
    email: 'Email Address',
    remember: 'Remember Me',
  },
};

/** Signs nobody in: whatever it holds, it leads to the dashboard. */
@Component({
  selector: 'app-login-form',
  imports: [PasswordInputComponent, RouterLink, SocialButtonsComponent, TextFieldComponent],
  template: `
    <form class="card login-card" (submit)="navigate(); $event.preventDefault()">
      <div [lang]="language()">
        <h1 class="h3 mb-1">{{ texts().heading }}</h1>
        <p class="text-body-secondary">{{ texts().subtitle }}</p>
        <app-social-buttons [or]="texts().or" />
        <app-text-field [label]="texts().email" />
      </div>
      <app-password-input label="Password" />
      <div class="d-flex flex-wrap justify-content-between gap-2 mb-3">
        <label class="form-check" [lang]="language()">
          <input class="form-check-input" type="checkbox" /> {{ texts().remember }}
        </label>
        <a [routerLink]="routes.forgotPassword">Forgot Password?</a>
      </div>
      <button class="btn btn-primary w-100" type="submit">Sign In</button>
      <ng-content />
    </form>
  `,
})
export class LoginFormComponent {
  private readonly router = inject(Router);
  protected readonly routes = routes;

  /**
   * The type follows the keys of TEXTS, so a language added there is accepted here at once.
   */
  readonly language = input<keyof typeof TEXTS>('en');
  /**
   * Recomputed when the language changes: 'fr' gives the heading 'Bienvenue', the default 'en'
   * gives 'Welcome'.
   */
  protected readonly texts = computed(() => TEXTS[this.language()]);

  /**
   * Called on submit; the template also prevents the browser's own submit, which would reload the
   * page.
   */
  protected navigate(): void {
    void this.router.navigateByUrl(routes.adminDashboard);
  }
}
