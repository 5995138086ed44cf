/*
 * Shows the menu of the current role and keeps track of which group is open. The last choice lives
 * in `chosen` and in the tab's storage, while `opened` is what the list shows and may be closed
 * although a choice is remembered. Pointer and focus events on the host widen a narrowed menu
 * through SidebarService, and a click on a link puts the phone menu away.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { deployment } from '../../../environments/deployment';
import { AuthService } from '../../core/auth.service';
import { tabStore } from '../../core/local-store';
import { UserRole } from '../../core/roles';
import { SidebarService } from '../sidebar.service';
import { MenuListComponent } from './menu-list.component';
import { menuFor } from './sidebar-menu';

const CHOSEN = 'menuValue';

const WORKSPACES: Partial<Record<UserRole, { mark: string; badgeKey: string }>> = {
  accounting: { mark: 'sidebar--accounting', badgeKey: 'sidebar.accounting_workspace_badge' },
  vadovo_admin: { mark: 'sidebar--school-admin', badgeKey: 'sidebar.vadovo_admin_workspace_badge' },
  founder: { mark: 'sidebar--founder', badgeKey: 'sidebar.founder_workspace_badge' },
};

/** The menu of the signed-in person's role. */
@Component({
  selector: 'app-sidebar',
  imports: [MenuListComponent, TranslatePipe],
  templateUrl: './sidebar.component.html',
  styleUrl: './sidebar.component.scss',
  host: {
    '(click)': 'notice($event)',
    '(mouseenter)': 'sidebar.expandSideBar.set(true)',
    '(mouseleave)': 'sidebar.expandSideBar.set(false)',
    '(focusin)': 'sidebar.expandSideBar.set(true)',
    '(focusout)': 'sidebar.expandSideBar.set(false)',
  },
})
export class SidebarComponent {
  private readonly auth = inject(AuthService);
  protected readonly sidebar = inject(SidebarService);

  protected readonly menu = computed(() =>
    menuFor(this.auth.userRole(), this.auth.user()?.vadovo_type),
  );
  /** A reload opens the group that was opened last in this tab; another role starts with all closed. */
  protected readonly chosen = linkedSignal<UserRole | null, string | null>({
    source: this.auth.userRole,
    // `before` is undefined on the first run only, so storage is read once; each later change of
    // role gives null, even if nothing was chosen before.
    computation: (_role, before) =>
      before ? null : (tabStore.read(CHOSEN) ?? 'sidebar.dashboard'),
  });

  /** A narrowed menu closes its groups: an open one would leave a hole between the icons. */
  protected readonly opened = linkedSignal({
    source: computed(() =>
      this.sidebar.isNarrowed() && !this.sidebar.isPhone() ? this.sidebar.expandSideBar() : 'wide',
    ),
    // The source is 'wide' for a full or phone menu, otherwise true or false for widened or not.
    // Both of these give null, so a narrowed menu starts closed each time the pointer enters or
    // leaves; back at 'wide', the remembered choice opens again.
    computation: (width) => (width === 'wide' ? this.chosen() : null),
  });

  protected readonly isPlatform = computed(() => this.auth.userRole() === 'super_admin');
  protected readonly vadovoName = computed(() => this.auth.user()?.vadovo_name?.trim());
  /**
   * Undefined for roles without an entry in WORKSPACES, such as teacher.
   */
  protected readonly workspace = computed(() => {
    const role = this.auth.userRole();
    return role ? WORKSPACES[role] : undefined;
  });
  /**
   * A page whose address is not configured is left out.
   */
  protected readonly platformPages = [
    { key: 'sidebar.documentation', address: deployment.documentationUrl },
    { key: 'sidebar.changelog', address: deployment.changelogUrl, badge: 'v1.9.5' },
  ].filter((page) => page.address);

  /**
   * `opened` must be set as well: in a narrowed menu its computation gives null and would not
   * follow `chosen`. Closing a group passes null, which is not stored, so the tab still remembers
   * the group opened before.
   */
  protected choose(menuValue: string | null): void {
    this.chosen.set(menuValue);
    this.opened.set(menuValue);
    if (menuValue) tabStore.write(CHOSEN, menuValue);
  }

  protected notice(event: Event): void {
    // The click may land on an icon or text inside a link, hence `closest`; clicks outside links,
    // as on a group's heading, change nothing here.
    if (!(event.target as Element).closest('a')) return;
    this.sidebar.closeMobileSideBar();
    // A finger never leaves the menu as a pointer does, and it would stay over the next page.
    if ((event as PointerEvent).pointerType === 'touch') this.sidebar.expandSideBar.set(false);
  }
}
