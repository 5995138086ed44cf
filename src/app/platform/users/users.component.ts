/*
 * Lists the platform's users with a search box, a role filter and sortable headings. Search and
 * role are handed to the facade, which also supplies the rows, while the sort order lives in this
 * page and is applied to the rows at hand. The page therefore starts with the facade's last search
 * and role but with the names ascending.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { roleLabel, USER_ROLES } from '../../core/roles';
import { routes } from '../../core/route-names';
import { Sort } from '../../ui/list-rows';
import { PAGE } from '../../ui/page';
import { PageTurnerComponent } from '../page-turner.component';
import { PlatformUsersFacadeService } from '../platform-users-facade.service';
import { formatStatus, formatVadovo, sortUsers } from './user-rows';

/** Every sign-in of every school. */
@Component({
  selector: 'app-users',
  imports: [PAGE, PageTurnerComponent],
  templateUrl: './users.component.html',
})
export default class UsersComponent {
  protected readonly facade = inject(PlatformUsersFacadeService);

  protected readonly trail = [
    { text: 'Super Admin', link: routes.superAdminDashboard },
    { text: 'Gestion des utilisateurs' },
    { text: 'Utilisateurs' },
  ];
  protected readonly columns = [
    { sort: 'name', text: 'Nom' },
    { sort: 'email', text: 'E-mail' },
    { sort: 'role', text: 'Rôle' },
    { sort: 'vadovo', text: 'École' },
    { sort: 'created_at', text: 'Inscription' },
    { sort: 'status', text: 'Statut' },
  ];
  /**
   * The teacher's label is written here; the other roles take theirs from `roleLabel`.
   */
  protected readonly roles = USER_ROLES.map((value) => ({
    value,
    label: value === 'teacher' ? 'Enseignant' : roleLabel(value),
  }));

  // The list opens as it was left, and says so.
  protected readonly searchInput = signal(this.facade.search());
  /**
   * `||` rather than `??`, so that an empty filter also becomes null, meaning no role is selected.
   */
  protected readonly selectedRole = signal(this.facade.roleFilter() || null);

  /** What a sortable heading asks of its table. */
  readonly sorted = signal<Sort>({ active: 'name', direction: 'asc' });
  readonly steps = 2;
  /**
   * Runs again when the rows or the order change. Sorting covers only the rows the facade holds,
   * without asking it for others.
   */
  protected readonly displayUsers = computed(() => sortUsers(this.facade.users(), this.sorted()));

  protected readonly formatRole = roleLabel;
  protected readonly formatVadovo = formatVadovo;
  protected readonly formatStatus = formatStatus;

  constructor() {
    this.facade.list.open();
  }

  sortData(sort: Sort): void {
    this.sorted.set(sort);
  }

  /**
   * Both are set: the signal for the box on this page, the facade for the rows and for the next
   * visit.
   */
  protected onSearchChange(text: string): void {
    this.searchInput.set(text);
    this.facade.setSearch(text);
  }

  protected onRoleFilterChange(role: string): void {
    this.selectedRole.set(role);
    this.facade.setRoleFilter(role);
  }
}
