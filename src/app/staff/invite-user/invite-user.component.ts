/*
 * Lists the sign-ins that exist and invites new people to one of the roles the server offers.
 * Accounts and roles are two separate reads, so one can fail without the other. The form's signals
 * are gathered into an invitation, checked here, and sent through the screen's write service,
 * which holds the outcome for the page.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { fieldRefusal } from '../../ui/write-outcome';
import { VadovoUsersService } from '../vadovo-users.service';
import { isPhone } from '../../ui/phone';
import { PAGE } from '../../ui/page';

const TEXTS = 'hrm.vadovoUsers';

/** Gives the school's leaders and accountants their sign-ins. */
@Component({
  selector: 'app-invite-user',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './invite-user.component.html',
})
export default class InviteUserComponent {
  private readonly users = inject(VadovoUsersService);
  private readonly translate = inject(TranslateService);
  protected readonly write = inject(ScreenWriteService);

  protected readonly trail = [
    { key: 'sidebar.dashboard', link: routes.adminDashboard },
    { key: 'hrm.staff.listTitle', link: routes.staffList },
    { key: `${TEXTS}.title` },
  ];
  protected readonly read = latestRead(() => this.users.list());
  /**
   * Before the first answer, and without a value, the page has an empty list to work with.
   */
  protected readonly accounts = computed(() => this.read.value() ?? []);
  protected readonly roles = latestRead(() => this.users.invitableRoles());
  protected readonly invitableRoles = computed(() => this.roles.value() ?? []);

  /**
   * The form starts closed on a phone and open elsewhere; after that only `toggleForm` changes it.
   */
  protected readonly formVisible = signal(!isPhone());
  protected readonly name = signal('');
  protected readonly email = signal('');
  protected readonly password = signal('');
  protected readonly passwordConfirmation = signal('');
  /** The first role offered, until one is chosen. */
  protected readonly role = linkedSignal<readonly string[], string>({
    source: this.invitableRoles,
    // A choice already made outlives a reload of the roles. An empty one does not count as a
    // choice: while the roles are loading the value is empty, and once they arrive as "a" and "b"
    // it becomes "a".
    computation: (roles, before) => before?.value || (roles[0] ?? ''),
  });

  protected readonly isForbidden = computed(() => {
    // An empty list of roles means the same as a 403: there is nobody this user may invite. Other
    // errors do not count as forbidden.
    const error = this.roles.error();
    return this.roles.isEmpty() || (error instanceof HttpErrorResponse && error.status === 403);
  });

  protected readonly roleTranslationKey = (role: string) => `${TEXTS}.roles.${role}`;

  protected reload(): void {
    this.write.begin();
    this.read.again();
    this.roles.again();
  }

  protected toggleForm(): void {
    this.formVisible.update((visible) => !visible);
  }

  protected onSubmit(): void {
    // Name and e-mail lose the blanks around them, but the passwords are kept as typed, since a
    // blank can be part of one.
    const invitation = {
      name: this.name().trim(),
      email: this.email().trim(),
      password: this.password(),
      password_confirmation: this.passwordConfirmation(),
      role: this.role(),
    };
    const { name, email, password, password_confirmation, role } = invitation;
    // Missing fields are reported before unequal passwords. An empty confirmation beside a filled
    // password is therefore reported as a mismatch.
    if (!name || !email || !password || !role) return this.refuse('requiredFields');
    if (password !== password_confirmation) return this.refuse('passwordMismatch');

    // `recorded` is a translation key, while `refused` gives finished text, translated when the
    // error comes.
    const texts = {
      recorded: `${TEXTS}.success.created`,
      refused: (error: unknown) => fieldRefusal(error, this.failure('saveFailed')),
    };
    this.write.send(this.users.invite(invitation), texts, () => {
      // The role is left out, so the next person can be invited with the same one.
      for (const field of [this.name, this.email, this.password, this.passwordConfirmation])
        field.set('');
    });
  }

  private refuse(reason: string): void {
    this.write.refuse(this.failure(reason));
  }

  /**
   * The reason is the last part of a key: "saveFailed" is looked up as
   * "hrm.vadovoUsers.errors.saveFailed".
   */
  private failure(reason: string): string {
    return this.translate.instant(`${TEXTS}.errors.${reason}`) as string;
  }
}
