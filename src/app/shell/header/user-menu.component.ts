/*
 * Shows the signed-in person, the links their role may open and the profiles they can switch to,
 * and handles signing out. Signing out runs in a fixed order: `logout` lets pending writes arrive,
 * `isLeaving` asks if some are still waiting, and `leave` ends the session and goes to the login
 * page. `waiting` feeds that question with counts from this profile and from the others on the
 * device.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { timeout } from 'rxjs';
import { canOpen } from '../../core/access';
import { AuthService } from '../../core/auth.service';
import { SyncManager } from '../../core/offline/sync-manager';
import { WriteRecord } from '../../core/offline/write-record';
import { ProfileChoiceService, profileLine } from '../../core/profile-choice.service';
import { roleLabel } from '../../core/roles';
import { routes } from '../../core/route-names';
import { UserProfile } from '../../core/session.model';
import { WayBackService } from '../../core/way-back.service';
import { ConfirmService } from '../../ui/confirm.service';
import { DropdownDirective, DropdownToggleDirective } from '../../ui/dropdown.directive';
import { PAGE } from '../../ui/page';

/**
 * Milliseconds that `leave` gives the server to answer the logout.
 */
const PATIENCE = 8000;

/** Who is signed in, their profiles and settings, and the way out; on a phone a shorter menu. */
@Component({
  selector: 'app-user-menu',
  imports: [PAGE, DropdownDirective, DropdownToggleDirective, NgTemplateOutlet],
  templateUrl: './user-menu.component.html',
  styleUrls: ['./tool.scss', './user-menu.component.scss'],
})
export class UserMenuComponent {
  protected readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly record = inject(WriteRecord);
  private readonly sync = inject(SyncManager);
  private readonly confirm = inject(ConfirmService);
  private readonly translate = inject(TranslateService);
  private readonly wayBack = inject(WayBackService);
  private readonly profiles = inject(ProfileChoiceService);

  protected readonly switchingProfile = this.profiles.isSwitching;
  protected readonly profileLine = profileLine;
  protected readonly switchFailure = this.profiles.failure;
  protected readonly leaving = signal(false);
  protected readonly displayName = computed(() => this.auth.user()?.name ?? 'Utilisateur');
  protected readonly displayRoleLabel = computed(() => roleLabel(this.auth.userRole()));
  protected readonly displayVadovoName = computed(() => this.auth.user()?.vadovo_name?.trim());
  /**
   * Labels are translation keys or plain text; entries whose route is closed to the role drop out.
   */
  protected readonly links = computed(() =>
    [
      { route: routes.profile, icon: 'ti-user-circle', label: 'header.profile.myProfile' },
      { route: routes.profileSettings, icon: 'ti-settings', label: 'header.profile.settings' },
      {
        route: routes.vadovoSettings,
        icon: 'ti-building-estate',
        label: "Paramètres de l'école",
      },
    ].filter(({ route }) => canOpen(this.auth.userRole(), route)),
  );

  protected switchTo(profile: UserProfile, menu: DropdownDirective): void {
    // A second click during a switch, or a click on the active profile, does nothing.
    if (this.switchingProfile() || profile.id === this.auth.activeProfileId()) return;
    this.profiles.choose(profile).subscribe({
      // The menu closes after the switch has succeeded; on failure it stays open.
      next: () => {
        menu.close();
        void this.profiles.goHome();
      },
      error: () => undefined,
    });
  }

  /** "2", or by profile: "2 (Parent), 3 (Fondateur)". */
  private waiting(): string {
    // For the active profile, queued items count just when their status is "unclear"; writes under
    // way are added from `record`.
    const cutOff = this.sync.queueItems().filter(({ status }) => status === 'unclear');
    // For the other profiles, each queued item counts unless it has failed.
    const others = this.sync.elsewhere().map(({ profile, items }) => ({
      role: roleLabel(profile.role),
      count: items.filter(({ status }) => status !== 'failed').length,
    }));
    const all = [
      { role: this.displayRoleLabel(), count: this.record.underWay().length + cutOff.length },
      ...others,
    ];
    // Profiles with nothing waiting drop out, so an empty string means that there is nothing to
    // ask about.
    const left = all.filter(({ count }) => count);
    // Roles are named as soon as another profile has a queue, even if its items have all failed: 2
    // here and none there gives "2 (Parent)" for a parent.
    return this.sync.elsewhere().length
      ? left.map(({ role, count }) => `${count} (${role})`).join(', ')
      : left.map(({ count }) => count).join();
  }

  /**
   * The count is taken after `letWritesArrive` answers, so writes that got through meanwhile raise
   * no question. `leaving` is reset here just when the person decides to stay.
   */
  protected logout(): void {
    this.leaving.set(true);
    this.auth
      .letWritesArrive()
      .subscribe(() => (this.isLeaving() ? this.leave() : this.leaving.set(false)));
  }

  /** What the server has not confirmed, money taken at the desk above all, leaves with nobody else. */
  private isLeaving(): boolean {
    const count = this.waiting();
    const question = 'header.profile.logoutWaiting';
    return !count || this.confirm.ask(this.translate.instant(question, { count }) as string);
  }

  private leave(): void {
    const goOut = () => {
      this.wayBack.take();
      return this.router.navigateByUrl(routes.login);
    };
    // `timeout` turns a silent server into an error after 8 seconds. The error path clears the
    // session on the device and goes to the login page too, so signing out does not depend on the
    // network.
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
}
