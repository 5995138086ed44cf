import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { catchError, finalize, forkJoin, of } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { isOutcomeUnknown } from '../../core/offline/single-write.service';
import { routes } from '../../core/route-names';
import { AppDateTimePipe } from '../../ui/date.pipes';
import { LIST_PAGE } from '../../ui/list-page';
import { Notice, NoticeComponent } from '../../ui/notice.component';
import { fieldRefusal } from '../../ui/write-outcome';
import { VadovoUser, VadovoUsersService } from '../vadovo-users.service';

const TEXTS = 'hrm.vadovoUsers';
const notice = (kind: Notice['kind'], key: string): Notice => ({ kind, text: '', key });

/** Gives the school's leaders and accountants their sign-ins. */
@Component({
  selector: 'app-invite-user',
  imports: [AppDateTimePipe, FormsModule, LIST_PAGE, NoticeComponent, TranslatePipe],
  templateUrl: './invite-user.component.html',
})
export class InviteUserComponent {
  private readonly users = inject(VadovoUsersService);
  private readonly translate = inject(TranslateService);

  protected readonly trail = [
    { key: 'sidebar.dashboard', link: routes.adminDashboard },
    { key: 'hrm.staff.listTitle', link: routes.staffList },
    { key: `${TEXTS}.title` },
  ];
  protected readonly read = latestRead(() =>
    forkJoin({
      roles: this.users.invitableRoles().pipe(catchError(() => of<string[]>([]))),
      accounts: this.users.list().pipe(catchError(() => of<VadovoUser[]>([]))),
    }),
  );
  protected readonly accounts = computed(() => this.read.value()?.accounts ?? []);
  protected readonly invitableRoles = computed(() => this.read.value()?.roles ?? []);

  protected readonly formVisible = signal(true);
  protected readonly name = signal('');
  protected readonly email = signal('');
  protected readonly password = signal('');
  protected readonly passwordConfirmation = signal('');
  /** The first role offered, until one is chosen. */
  protected readonly role = linkedSignal<readonly string[], string>({
    source: this.invitableRoles,
    computation: (roles, before) => before?.value || (roles[0] ?? ''),
  });

  protected readonly saving = signal(false);
  protected readonly success = signal<Notice | null>(null);
  private readonly failure = signal<Notice | null>(null);
  protected readonly error = computed(() => {
    const isForbidden = !this.read.isLoading() && !this.invitableRoles().length;
    return this.failure() ?? (isForbidden ? notice('danger', `${TEXTS}.errors.forbidden`) : null);
  });

  protected readonly roleTranslationKey = (role: string) => `${TEXTS}.roles.${role}`;

  protected reload(): void {
    this.failure.set(null);
    this.read.again();
  }

  protected toggleForm(): void {
    this.formVisible.update((visible) => !visible);
  }

  protected onSubmit(): void {
    if (this.saving()) return;
    const invitation = {
      name: this.name().trim(),
      email: this.email().trim(),
      password: this.password(),
      password_confirmation: this.passwordConfirmation(),
      role: this.role(),
    };
    const { name, email, password, password_confirmation, role } = invitation;
    if (!name || !email || !password || !role) return this.refuse('requiredFields');
    if (password !== password_confirmation) return this.refuse('passwordMismatch');

    this.saving.set(true);
    this.failure.set(null);
    this.success.set(null);
    this.users
      .invite(invitation)
      .pipe(finalize(() => this.saving.set(false)))
      .subscribe({
        next: () => {
          this.success.set(notice('success', `${TEXTS}.success.created`));
          for (const field of [this.name, this.email, this.password, this.passwordConfirmation])
            field.set('');
          this.reload();
        },
        error: (error: unknown) => {
          this.failure.set(this.describe(error));
          // The account may be there all the same: the list shows who already has one.
          this.read.again();
        },
      });
  }

  private refuse(reason: string): void {
    this.failure.set(notice('danger', `${TEXTS}.errors.${reason}`));
  }

  private describe(error: unknown): Notice {
    if (isOutcomeUnknown(error)) return notice('danger', 'common.errors.outcomeUnknown');
    const fallback = this.translate.instant(`${TEXTS}.errors.saveFailed`) as string;
    return { kind: 'danger', text: fieldRefusal(error, fallback) };
  }
}
