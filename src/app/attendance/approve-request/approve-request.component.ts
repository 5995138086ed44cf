/*
 * Lists leave requests and lets the school filter, sort, decide on and delete them. Search and
 * filters go to the server with the read; the rows that come back are turned into view rows and
 * also handed to the filters. Opening a row fills the two form fields of the decision, and marking
 * rows prepares a deletion that is settled before it is confirmed. Both kinds of write go through
 * one service, and the list is then changed in place.
 */
import { Component, inject, signal } from '@angular/core';
import { map, tap } from 'rxjs';
import { isOvertaken } from '../../core/correction';
import { called } from '../../core/offline/request-marks';
import { routes } from '../../core/route-names';
import { DialogComponent } from '../../ui/dialog.component';
import { ListFilters } from '../../ui/list-filters';
import { Sort, SortOrder } from '../../ui/list-rows';
import { PagedList } from '../../ui/paged-list';
import { BadgeColor } from '../../ui/status-badge.component';
import {
  deletionOf,
  LeaveDecision,
  LeaveDeletion,
  LeaveRequestRow,
  toApiStatus,
  toView,
} from '../leave-request.model';
import { LeaveRequestService } from '../leave-request.service';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { openedRow } from '../../ui/opened-row';
import { PAGE } from '../../ui/page';
import { recordForm } from '../../ui/record-form';
import { injectServerWords } from '../../ui/server-words';
import { waitingAt } from '../../ui/waiting.component';

/**
 * Typed over every decision, so a new one without a colour does not compile. The order of the keys
 * is also the order in which `decisions` offers them.
 */
const COLORS: Readonly<Record<LeaveDecision, BadgeColor>> = {
  Pending: 'warning',
  Approved: 'success',
  Disapproved: 'danger',
};

/**
 * An entry is known by its position, which sortBy() takes as its argument. "Recently Added" goes
 * by the id, highest first, not by a date.
 */
const SORTS: readonly { entry: string; label: string; sort: Sort; order: SortOrder }[] = [
  {
    entry: 'Ascending',
    label: 'Sort by A-Z',
    sort: { active: 'submittedBy', direction: 'asc' },
    order: 'language',
  },
  {
    entry: 'Descending',
    label: 'Sort by Z-A',
    sort: { active: 'submittedBy', direction: 'desc' },
    order: 'language',
  },
  {
    entry: 'Recently Added',
    label: 'Recently Added',
    sort: { active: 'id', direction: 'desc' },
    order: 'value',
  },
];

/** Where the school decides on leave. */
@Component({
  selector: 'app-approve-request',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './approve-request.component.html',
  styles: `
    .days {
      min-width: 5.5rem;
    }
  `,
})
export default class ApproveRequestComponent {
  private readonly leaveRequests = inject(LeaveRequestService);
  protected readonly writes = inject(ScreenWriteService);
  private readonly words = injectServerWords();

  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'HRM' },
    { text: 'Approved Leave Request' },
  ];
  protected readonly columns = [
    { field: 'submittedBy', heading: 'Submitted By' },
    { field: 'leaveType', heading: 'Leave Type' },
    { field: 'role', heading: 'Role' },
    { field: 'leaveDate', heading: 'Leave Date' },
    { field: 'noOfDays', heading: 'No of Days' },
    { field: 'appliedOn', heading: 'Applied On' },
    { field: 'authority', heading: 'Authority' },
  ] as const;
  protected readonly details = [
    { field: 'submittedBy', label: 'Submitted By' },
    { field: 'requesterReference', label: 'ID / Roll No' },
    { field: 'role', label: 'Role' },
    { field: 'leaveType', label: 'Leave Type' },
    { field: 'noOfDays', label: 'No of Days' },
    { field: 'appliedOn', label: 'Applied On' },
    { field: 'authority', label: 'Authority' },
    { field: 'leaveDate', label: 'Leave' },
  ] as const;
  protected readonly filterFields = [
    { field: 'leaveType', label: 'Leave Type' },
    { field: 'role', label: 'Role' },
    { field: 'leaveDate', label: 'From - To Date' },
  ] as const;
  protected readonly colors = COLORS;
  /**
   * Object.keys() is typed as plain strings, hence the cast; it holds because COLORS has exactly
   * the decisions as keys.
   */
  protected readonly decisions = Object.keys(COLORS) as LeaveDecision[];
  protected readonly sorts = SORTS;
  protected readonly sortEntries = SORTS.map(({ entry }) => entry);
  protected readonly sortedBy = signal(0);

  /**
   * These names are the ones the read below takes from chosen(), so both have to change together.
   */
  protected readonly filters = new ListFilters(['leaveType', 'role', 'leaveDate', 'status']);
  protected readonly waiting = waitingAt('/leave-requests');
  protected readonly list = new PagedList<LeaveRequestRow>({
    read: (search) => {
      const { leaveType, role, leaveDate, status } = this.filters.chosen();
      // Here the names of the page become those of the server. A status is translated only when
      // one is chosen.
      const asked = {
        search: search(),
        leave_type: leaveType,
        requester_role: role,
        leave_date: leaveDate,
        status: status && toApiStatus(status),
      };
      // The order matters: the filters get the rows after toView, in the same form as the list.
      return this.leaveRequests.list(asked).pipe(
        map((requests) => requests.map(toView)),
        tap((rows) => this.filters.rows.set(rows)),
      );
    },
    reads: 'once',
    searchIn: 'server',
    box: 'typed',
    sorts: 'wholeList',
    order: 'lowerCase',
    // Ticks go by id because a decision replaces the row object with a copy.
    tickBy: ({ id }) => id,
    afterFailure: 'empty',
    failureText: () => 'Impossible de charger les demandes de congé.',
  });

  protected readonly selectedRequest = openedRow(this.list, this.list.tableData);
  /**
   * Follows the opened row; with none open, or one without a status, it reads "Pending".
   */
  protected readonly approvalStatus = recordForm(
    this.selectedRequest,
    (row): LeaveDecision => row?.status ?? 'Pending',
  );
  protected readonly approvalNote = recordForm(
    this.selectedRequest,
    (row) => row?.approvalNote ?? '',
  );
  protected readonly deletion = signal<LeaveDeletion | null>(null);

  /**
   * The search text is kept by the list and not by the filters, so each has to be cleared.
   */
  protected reset(): void {
    this.filters.reset();
    this.list.searchData('');
  }

  protected sortBy(entry: number): void {
    this.sortedBy.set(entry);
    // The index must be one of SORTS, as anything else throws here.
    this.list.arrange(SORTS[entry].sort, SORTS[entry].order);
  }

  protected openRequest(row: LeaveRequestRow, dialog: DialogComponent): void {
    // The row is set before the dialog opens, so the form already belongs to this request when it
    // appears.
    this.selectedRequest.open(row);
    dialog.open();
  }

  protected submitApproval(dialog: DialogComponent): void {
    // Held for the whole method: the answer comes later, when another request may be open, and
    // must still change this one.
    const opened = this.selectedRequest();
    if (!opened) return;
    // Taken now as well, so that the list later shows what was sent and not what has been typed
    // since.
    const [status, approvalNote] = [this.approvalStatus(), this.approvalNote()];
    const change = this.leaveRequests.updateStatus(
      opened.id,
      toApiStatus(status),
      approvalNote,
      called(opened.submittedBy),
      opened,
      this.approvalStatus.seen(),
    );
    const reason = this.words.reason('Impossible de mettre à jour la demande de congé.');
    // When somebody else's change came first, the status field is told of it before the reason is
    // returned. Other failures give the reason alone.
    const refused = (error: unknown) => {
      if (isOvertaken(error)) this.approvalStatus.told();
      return reason(error);
    };
    this.writes.send(change, { refused }, () => {
      dialog.close();
      // Without a network the list is not read anew, and opening the request again must not undo the decision.
      this.list.change((rows) =>
        rows.map((row) => (row.id === opened.id ? { ...row, status, approvalNote } : row)),
      );
    });
  }

  /** Settled now: what is marked while the question stands changes nothing. */
  protected prepareDeletion(row: LeaveRequestRow): void {
    // Rows already on their way out are passed over, though still ticked, so that they are not
    // deleted a second time.
    const marked = this.list
      .tableData()
      .filter((shown) => this.list.isTicked(shown) && this.waiting(shown) !== 'leaving');
    this.deletion.set(deletionOf(row, marked));
  }

  protected deleteSelected(): void {
    const deletion = this.deletion();
    if (!deletion) return;
    // Only the ids settled by prepareDeletion() count, not the ticks as they stand now.
    const { ids, what } = deletion;
    // A single id has its own call; two or more go together in one request.
    const request =
      ids.length === 1
        ? this.leaveRequests.delete(ids[0], called(what))
        : this.leaveRequests.bulkDelete(ids, called(what));
    const refused = this.words.reason('Impossible de supprimer la demande de congé.');
    this.writes.send(request, { refused }, (isRecorded) => {
      this.list.initChecked.set(false);
      // A deletion that is not recorded yet leaves its rows in the list. Once it is, ids 1 and 3
      // out of rows 1, 2 and 3 leave row 2.
      if (!isRecorded) return;
      this.list.change((rows) => rows.filter((row) => !ids.includes(row.id)), 'firstPage');
    });
  }
}
