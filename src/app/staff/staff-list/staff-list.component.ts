import { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { SyncManager } from '../../core/offline/sync-manager';
import { isVadovoLeader } from '../../core/roles';
import { routes } from '../../core/route-names';
import { ConfirmService } from '../../ui/confirm.service';
import { AppDatePipe } from '../../ui/date.pipes';
import { EndInViewDirective } from '../../ui/end-in-view.directive';
import { inPortions } from '../../ui/in-portions';
import { LIST_PAGE } from '../../ui/list-page';
import { filterRows } from '../../ui/list-rows';
import { NoticeComponent } from '../../ui/notice.component';
import { clearOnceSent } from '../../ui/once-sent';
import { accepted, WriteOutcome } from '../../ui/write-outcome';
import { STAFF_DEPARTMENTS, StaffMember } from '../staff-member.model';
import { StaffMembersService } from '../staff-members.service';

const STATUSES: Record<string, boolean | undefined> = { active: true, inactive: false };

/** The people who work at the school without a sign-in. */
@Component({
  selector: 'app-staff-list',
  imports: [
    AppDatePipe,
    EndInViewDirective,
    FormsModule,
    LIST_PAGE,
    NoticeComponent,
    RouterLink,
    TranslatePipe,
  ],
  templateUrl: './staff-list.component.html',
  styleUrl: './staff-list.component.scss',
})
export class StaffListComponent {
  private readonly members = inject(StaffMembersService);
  private readonly sync = inject(SyncManager);
  private readonly confirm = inject(ConfirmService);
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

  /** Typing narrows the rows at once; the server learns of the two choices with the next read. */
  protected readonly search = signal('');
  protected readonly departmentFilter = signal('');
  protected readonly statusFilter = signal('all');

  private readonly deletingIds = signal<ReadonlySet<number>>(new Set());
  protected readonly staff = latestRead(() =>
    this.members.list({
      department: this.departmentFilter(),
      is_active: STATUSES[this.statusFilter()],
    }),
  );
  /** Without those whose deletion waits: without a network, the list cannot be read anew. */
  private readonly present = computed(() =>
    (this.staff.value() ?? []).filter(
      ({ id }) => this.deletingIds().has(id) || !this.sync.isRemovalWaiting(`/staff-members/${id}`),
    ),
  );
  protected readonly filteredStaff = computed(() =>
    this.staff.hasFailed() ? [] : findStaff(this.present(), this.search()),
  );
  /** Few at a time: on a cheap phone each letter may draw all of them anew. */
  protected readonly shown = inPortions(this.filteredStaff, this.search, () => 10);

  protected readonly outcome = signal<WriteOutcome | null>(null);

  constructor() {
    clearOnceSent(this.outcome);
  }

  protected applyFilters(): void {
    this.outcome.set(null);
    this.staff.again();
  }

  protected resetFilters(): void {
    this.search.set('');
    this.departmentFilter.set('');
    this.statusFilter.set('all');
    this.applyFilters();
  }

  protected isDeleting(id: number): boolean {
    return this.deletingIds().has(id);
  }

  protected deleteStaff({ id, full_name: name }: StaffMember): void {
    if (!this.confirm.ask(this.translate.instant('hrm.staff.confirmDelete', { name }) as string))
      return;
    this.markDeleting(id, true);
    this.members.delete(id).subscribe({
      next: (reply) => {
        const outcome = accepted(reply, '');
        const isKept = outcome.state === 'kept';
        this.outcome.set(isKept ? outcome : null);
        // What is deleted stays marked until its row has gone; what waits is known to the queue.
        if (isKept) this.markDeleting(id, false);
      },
      error: (error: unknown) => {
        // Somebody else was quicker: the row goes with the next read.
        if (error instanceof HttpErrorResponse && error.status === 404) return;
        this.markDeleting(id, false);
        const text = this.translate.instant('hrm.staff.errors.deleteFailed') as string;
        this.outcome.set({ state: 'refused', kind: 'danger', text });
      },
    });
  }

  private markDeleting(id: number, isRunning: boolean): void {
    this.deletingIds.update((ids) => {
      const others = [...ids].filter((other) => other !== id);
      return new Set(isRunning ? [...others, id] : others);
    });
  }
}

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
