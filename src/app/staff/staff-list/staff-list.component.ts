/*
 * Lists staff members with a department and a status filter, a text search and a delete action.
 * The two choices rest in signals of their own until applyFilters copies them into filter, which
 * the read from the service depends on. The rows then pass through withAdded, where added members
 * are held against the same filter, through the search and finally into portions. The search needs
 * no new read.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { isVadovoLeader } from '../../core/roles';
import { routes } from '../../core/route-names';
import { ConfirmService } from '../../ui/confirm.service';
import { inPortions } from '../../ui/in-portions';
import { filterRows } from '../../ui/list-rows';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { injectServerWords } from '../../ui/server-words';
import { STAFF_DEPARTMENTS, StaffMember, StaffMemberFilters } from '../staff-member.model';
import { StaffMembersService } from '../staff-members.service';
import { waitingAt, withAdded } from '../../ui/waiting.component';

/**
 * 'all' has no entry, so looking it up gives undefined, which means no status filter. That differs
 * from false, which asks for the inactive members.
 */
const STATUSES: Record<string, boolean | undefined> = { active: true, inactive: false };

/** The people who work at the school without a sign-in. */
@Component({
  selector: 'app-staff-list',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './staff-list.component.html',
})
export default class StaffListComponent {
  private readonly members = inject(StaffMembersService);
  protected readonly write = inject(ScreenWriteService);
  private readonly confirm = inject(ConfirmService);
  private readonly words = injectServerWords();
  private readonly translate = inject(TranslateService);
  private readonly auth = inject(AuthService);

  protected readonly routes = routes;
  protected readonly trail = [
    { key: 'sidebar.dashboard', link: routes.adminDashboard },
    { key: 'sidebar.hrm' },
    { key: 'hrm.staff.listTitle' },
  ];
  protected readonly departments = STAFF_DEPARTMENTS;
  protected readonly canInviteUsers = computed(() => isVadovoLeader(this.auth.userRole()));

  /** Typing narrows the rows at once; the two choices count once they are applied. */
  protected readonly search = signal('');
  protected readonly departmentFilter = signal('');
  protected readonly statusFilter = signal('all');

  /**
   * The member whose deletion was confirmed last. The id stays after the write has ended, until
   * another deletion replaces it.
   */
  protected readonly deletingId = signal<number | null>(null);
  protected readonly waiting = waitingAt('/staff-members');
  /** As it was last applied. */
  private readonly filter = signal<StaffMemberFilters>({});
  protected readonly staff = latestRead(() => this.members.list(this.filter()), {
    asking: this.filter,
  });
  /**
   * After a failed read the rows are given as null instead of the value of the read.
   */
  private readonly everybody = withAdded(
    '/staff-members',
    () => (this.staff.hasFailed() ? null : this.staff.value()),
    (member) => {
      // A filter left open must let each member through: department falls back to '', which skips
      // its comparison, and is_active to the member's own value, which equals itself. With
      // 'Finance' and true applied, an added member of 'RH' or an inactive one is left out.
      const { department = '', is_active = member.is_active } = this.filter();
      const isChosen =
        (!department || department === member.department) && is_active === member.is_active;
      // The full name is put together here because the search and the delete question read it.
      return isChosen ? { ...member, full_name: `${member.first_name} ${member.last_name}` } : null;
    },
  );
  protected readonly filteredStaff = computed(() => findStaff(this.everybody(), this.search()));
  /** Few at a time: on a cheap phone each letter may draw all of them anew. */
  protected readonly shown = inPortions(this.filteredStaff, this.search, () => 10);

  protected applyFilters(): void {
    // Removes the message of an earlier write, which belongs to the list as it was before.
    this.write.outcome.set(null);
    this.filter.set({
      department: this.departmentFilter(),
      is_active: STATUSES[this.statusFilter()],
    });
  }

  protected resetFilters(): void {
    this.search.set('');
    this.departmentFilter.set('');
    this.statusFilter.set('all');
    // Emptying the choices alone would leave the old filter in force, since the list follows what
    // was last applied.
    this.applyFilters();
  }

  protected deleteStaff(member: StaffMember): void {
    const { id, full_name: name } = member;
    if (!this.confirm.ask(this.translate.instant('hrm.staff.confirmDelete', { name }) as string))
      return;
    // Set only after the question was answered with yes; a no leaves the row and the last outcome
    // untouched.
    this.deletingId.set(id);
    this.write.send(this.members.delete(member), {
      refused: this.words.reason('hrm.staff.errors.deleteFailed'),
      called: name,
    });
  }
}

/**
 * The id is among the searched values, so a member can be looked up by number as well as by name
 * or contact.
 */
function findStaff(staff: readonly StaffMember[], search: string): readonly StaffMember[] {
  return filterRows(staff, search, (member) => [
    member.full_name,
    member.email,
    member.phone,
    member.department,
    member.designation,
    member.id,
  ]);
}
