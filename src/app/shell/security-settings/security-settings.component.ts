/*
 * Checks a new password, sends it through AuthService and reports how that ended. Success closes
 * the form and sets `saved`; failure leaves the form open with a translation key in `error`.
 * `saving` blocks a second request while one is running. An attempt without a clear answer is
 * remembered and changes the message of later failed requests until one succeeds.
 */
import { HttpErrorResponse } from '@angular/common/http';
import {
  afterNextRender,
  Component,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { AuthService } from '../../core/auth.service';
import { isOutcomeUnknown } from '../../core/offline/own-write';
import { FocusFirstDirective } from '../../ui/focus-first.directive';
import { PAGE } from '../../ui/page';
import { SettingsHeadComponent } from '../general-settings/settings-head.component';

const SHORTEST_PASSWORD = 8;

/** Changes the password. What is typed is held here only, and only while the form is open. */
@Component({
  selector: 'app-security-settings',
  imports: [PAGE, FocusFirstDirective, SettingsHeadComponent],
  templateUrl: './security-settings.component.html',
})
export default class SecuritySettingsComponent {
  private readonly auth = inject(AuthService);
  private readonly injector = inject(Injector);
  /**
   * Undefined while the template doesn't draw the element, hence the optional call when focus
   * returns.
   */
  private readonly opener = viewChild<ElementRef<HTMLElement>>('opener');

  protected readonly user = this.auth.user;
  protected readonly showPasswordForm = signal(false);
  protected readonly currentPassword = signal('');
  protected readonly newPassword = signal('');
  protected readonly passwordConfirmation = signal('');
  protected readonly saving = signal(false);
  protected readonly saved = signal(false);
  protected readonly error = signal('');
  /** An attempt without an answer may have changed it; the present password is then refused. */
  private isUnclear = false;

  /**
   * The list holds the signals themselves, not their values, so `closePasswordForm` empties
   * through it the same signals that `changePassword` reads.
   */
  protected readonly fields = [
    { key: 'current', autocomplete: 'current-password', value: this.currentPassword },
    { key: 'new', autocomplete: 'new-password', value: this.newPassword },
    { key: 'confirm', autocomplete: 'new-password', value: this.passwordConfirmation },
  ];

  protected openPasswordForm(): void {
    this.showPasswordForm.set(true);
    this.error.set('');
    this.saved.set(false);
  }

  protected closePasswordForm(): void {
    this.showPasswordForm.set(false);
    this.fields.forEach(({ value }) => value.set(''));
    this.error.set('');
    // Focus waits for the next render, when the view has caught up with the closed form. The
    // injector is passed because this runs from an event or an answer, outside an injection
    // context.
    afterNextRender(() => this.opener()?.nativeElement.focus(), { injector: this.injector });
  }

  protected changePassword(): void {
    if (this.saving()) return;
    const password = this.newPassword();
    // Seven characters are refused and eight pass. Both checks come before `saving` is set, so a
    // refusal sends nothing and leaves nothing to undo.
    if (password.length < SHORTEST_PASSWORD) return this.fail('passwordMinLength');
    if (password !== this.passwordConfirmation()) return this.fail('passwordMismatch');
    this.saving.set(true);
    this.error.set('');
    this.saved.set(false);
    this.auth
      .updatePassword(this.currentPassword(), password, this.passwordConfirmation())
      .subscribe({
        next: () => {
          this.saving.set(false);
          this.isUnclear = false;
          this.closePasswordForm();
          this.saved.set(true);
        },
        error: (error: HttpErrorResponse) => {
          this.saving.set(false);
          // Once set, the flag survives later failures. If a first attempt gets no answer and a
          // second gets 422, the message is 'passwordUnclear', since the first may already have
          // replaced the current password.
          this.isUnclear ||= isOutcomeUnknown(error);
          if (this.isUnclear) return this.fail('passwordUnclear');
          this.fail(error.status === 422 ? 'invalidCurrentPassword' : 'saveError');
        },
      });
  }

  private fail(key: string): void {
    this.error.set(`settings.security.${key}`);
  }
}
