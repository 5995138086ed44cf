import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { timeout } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { isAdminLike, landingRouteForRole, roleLabel } from '../../core/roles';
import { routes } from '../../core/route-names';
import { UserProfile } from '../../core/session.model';
import { AvatarComponent } from '../../ui/avatar.component';
import { DropdownDirective, DropdownToggleDirective } from '../../ui/dropdown.directive';
import { CommonService } from '../common.service';

const PATIENCE = 8000;

/** Who is signed in, their profiles and settings, and the way out; on a phone a shorter menu. */
@Component({
  selector: 'app-user-menu',
  imports: [
    AvatarComponent,
    DropdownDirective,
    DropdownToggleDirective,
    NgTemplateOutlet,
    RouterLink,
    TranslatePipe,
  ],
  templateUrl: './user-menu.component.html',
  styleUrls: ['./tool.scss', './user-menu.component.scss'],
})
export class UserMenuComponent {
  protected readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly common = inject(CommonService);

  /** Another profile is acted in now. */

  protected readonly switchingProfile = signal(false);
  protected readonly leaving = signal(false);
  protected readonly displayName = computed(() => this.auth.user()?.name ?? 'Utilisateur');
  protected readonly displayRoleLabel = computed(() => roleLabel(this.auth.userRole()));
  protected readonly displayVadovoName = computed(() => this.auth.user()?.vadovo_name?.trim());
  protected readonly links = computed(() =>
    [
      { route: routes.profile, icon: 'ti-user-circle', label: 'header.profile.myProfile' },
      { route: routes.profileSettings, icon: 'ti-settings', label: 'header.profile.settings' },
      {
        route: routes.vadovoSettings,
        icon: 'ti-building-estate',
        label: "Paramètres de l'école",
        hidden: !isAdminLike(this.auth.userRole()),
      },
    ].filter((link) => !link.hidden),
  );

  constructor() {
    // Signing out must end on the sign-in page without a network too.
    const fetchWayOut = () =>
      Promise.all([
        import('../../core/auth/auth.component'),
        import('../../core/login/login.component'),
      ]).catch(() => undefined);
    const timer = setTimeout(fetchWayOut, 3000);
    inject(DestroyRef).onDestroy(() => clearTimeout(timer));
  }

  protected profileLine(profile: UserProfile): string {
    return [roleLabel(profile.role), profile.vadovo_name].filter(Boolean).join(' · ');
  }

  protected switchTo(profile: UserProfile, menu: DropdownDirective): void {
    if (this.switchingProfile() || profile.id === this.auth.activeProfileId()) return;
    this.switchingProfile.set(true);
    this.auth.switchProfile(profile.id).subscribe({
      next: () => {
        this.auth.rememberActiveProfile(profile.id);
        this.switchingProfile.set(false);
        menu.close();
        void this.goHome();
      },
      error: () => this.switchingProfile.set(false),
    });
  }

  protected logout(): void {
    this.leaving.set(true);
    const goOut = () => this.router.navigateByUrl(routes.login);
    this.auth
      .logout()
      .pipe(timeout(PATIENCE))
      .subscribe({
        next: goOut,
        error: () => {
          this.auth.clearSession();
          void goOut();
        },
      });
  }

  private async goHome(): Promise<void> {
    const home = landingRouteForRole(this.auth.userRole());
    const isHome = this.common.path() === home;
    await this.router.navigateByUrl(home);
    if (isHome) this.common.renewPage();
  }
}
