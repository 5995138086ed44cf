import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { defer, finalize, Observable, tap } from 'rxjs';
import { AuthService, WriteRefusedError } from './auth.service';
import { WriteRecord } from './offline/write-record';
import { landingRouteForRole, roleLabel } from './roles';
import { AuthSession, UserProfile } from './session.model';
import { WayBackService } from './way-back.service';

/** Changes the profile, on the sign-in page and in the header. */
@Injectable({ providedIn: 'root' })
export class ProfileChoiceService {
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly record = inject(WriteRecord);
  private readonly wayBack = inject(WayBackService);
  private readonly switching = signal(false);

  readonly isSwitching = this.switching.asReadonly();
  /** The page belongs to the former profile: it goes at once, and must ask nothing as the new one. */
  readonly isLeaving = signal(false);
  /** Why the last try has failed, as the key of a text. */
  readonly failure = signal('');

  choose({ id }: UserProfile): Observable<AuthSession> {
    return defer(() => {
      this.switching.set(true);
      this.failure.set('');
      const before = this.record.failures;
      return this.auth.switchProfile(id, () => this.record.failures === before);
    }).pipe(
      tap({
        next: () => {
          this.auth.rememberActiveProfile(id);
          this.wayBack.remember();
        },
        error: (error: unknown) =>
          this.failure.set(
            error instanceof WriteRefusedError
              ? 'header.profile.entryFailed'
              : 'login.errors.profileSwitchFailed',
          ),
      }),
      finalize(() => this.switching.set(false)),
    );
  }

  goHome(): Promise<boolean> {
    this.isLeaving.set(true);
    return this.router.navigateByUrl(landingRouteForRole(this.auth.userRole()));
  }
}

export const profileLine = ({ role, vadovo_name }: Pick<UserProfile, 'role' | 'vadovo_name'>) =>
  [roleLabel(role), vadovo_name].filter(Boolean).join(' · ');
