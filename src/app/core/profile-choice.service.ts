import { inject, Injectable, signal } from '@angular/core';
import { Router } from '@angular/router';
import { defer, finalize, Observable, tap } from 'rxjs';
import { AuthService } from './auth.service';
import { landingRouteForRole, roleLabel } from './roles';
import { AuthSession, UserProfile } from './session.model';
import { WayBackService } from './way-back.service';

/** Changes the profile, on the sign-in page and in the header. */
@Injectable({ providedIn: 'root' })
export class ProfileChoiceService {
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly wayBack = inject(WayBackService);
  private readonly switching = signal(false);

  readonly isSwitching = this.switching.asReadonly();

  choose({ id }: UserProfile): Observable<AuthSession> {
    return defer(() => {
      this.switching.set(true);
      return this.auth.switchProfile(id);
    }).pipe(
      tap(() => {
        this.auth.rememberActiveProfile(id);
        this.wayBack.remember();
      }),
      finalize(() => this.switching.set(false)),
    );
  }

  goHome(): Promise<boolean> {
    return this.router.navigateByUrl(landingRouteForRole(this.auth.userRole()));
  }
}

export const profileLine = ({ role, vadovo_name }: Pick<UserProfile, 'role' | 'vadovo_name'>) =>
  [roleLabel(role), vadovo_name].filter(Boolean).join(' · ');
