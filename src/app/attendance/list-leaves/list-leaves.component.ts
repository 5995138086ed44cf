/*
 * Describes the page of leave requests as one `register` object for the shared record page.
 * Searching and filtering are left to the server: each read sends the search text and the chosen
 * filters, and the rows that come back are also handed to `ListFilters`. That same `filters`
 * object is given to the page as `choices`, so what is picked there is what the next read sends.
 * When the page reports `cleared`, the template empties the search.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { tap } from 'rxjs';
import { LeaveListRow } from '../../school-data/data-rows.model';
import { DataService } from '../../school-data/data.service';
import { ListFilters } from '../../ui/list-filters';
import { PagedList } from '../../ui/paged-list';
import { Field } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { Register } from '../../ui/register/register.model';

/**
 * One object used by both dialogs, so a change to this switch shows in add and edit alike.
 */
const STATUS: Field = {
  label: text('status'),
  as: 'switch',
  hint: text('toggleStatus'),
  value: true,
};

/** Every leave request, to look up. Its dialogs only open and close. */
@Component({
  selector: 'app-list-leaves',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" (cleared)="register.list.searchData(\'\')" />',
})
export default class ListLeavesComponent {
  private readonly data = inject(DataService);
  private readonly translate = inject(TranslateService);
  /**
   * These names must match the `field` of the filters below and the names taken from `chosen()` in
   * `read`. It is declared above `register` because field initialisers run from top to bottom and
   * `choices` takes it at once.
   */
  private readonly filters = new ListFilters<string>(['leaveType', 'status']);

  protected readonly register: Register<LeaveListRow> = {
    title: text('title'),
    card: text('listTitle'),
    texts: {
      dashboard: text('dashboard'),
      management: text('hrm'),
      filter: text('filter'),
      reset: text('reset'),
      apply: text('apply'),
      select: text('allTypes'),
      search: text('search'),
      sorts: ['ascending', 'descending', 'recentlyViewed', 'recentlyAdded'].map(text),
      empty: text('empty'),
      action: text('action'),
      edit: 'Edit',
      remove: 'Delete',
      cancel: text('cancel'),
      confirm: text('confirmDelete'),
      confirmation: text('confirmDeletion'),
      warning: text('deleteWarning'),
      closes: true,
    },
    list: new PagedList<LeaveListRow>({
      // Search and filters are looked up inside the callback, so each read uses their current
      // values. `leaveType` is renamed to `leave_type` for the request. The `tap` stores the
      // received rows for the filters and leaves the reply unchanged for the list.
      read: (search) => {
        const { leaveType, status } = this.filters.chosen();
        return this.data
          .getListLeaves({ search: search(), leave_type: leaveType, status })
          .pipe(tap(({ data }) => this.filters.rows.set(data)));
      },
      searchIn: 'server',
      steps: 2,
      box: 'typed',
    }),
    choices: this.filters,
    filters: [
      { label: text('leaveType'), field: 'leaveType' },
      {
        label: text('status'),
        field: 'status',
        placeholder: text('allStatuses'),
        // The values are the server's status words and just the labels are translated: 'pending'
        // is labelled from 'leavesPage.statuses.pending'. The list is fixed, so it does not depend
        // on which rows were received.
        offered: () =>
          ['pending', 'approved', 'disapproved'].map((value) => ({
            value,
            label: this.translate.instant(text(`statuses.${value}`)) as string,
          })),
      },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'id' },
      { heading: text('leaveType'), field: 'leaveType', isName: true },
      { heading: text('status'), field: 'status', as: 'status', text: text('statuses.') },
    ],
    add: {
      button: text('addType'),
      heading: text('addType'),
      submit: text('addType'),
      fields: [{ label: text('leaveType') }, STATUS],
    },
    edit: {
      heading: text('editType'),
      submit: text('saveChanges'),
      fields: [
        { label: text('leaveType'), placeholder: text('enterType'), value: 'Medical Leave' },
        STATUS,
      ],
    },
  };
}

/**
 * A name that ends in a dot gives a prefix instead of a full key: the status column passes
 * 'leavesPage.statuses.'. As a hoisted declaration it can be called by `STATUS` while the module
 * loads.
 */
function text(name: string): string {
  return `leavesPage.${name}`;
}
