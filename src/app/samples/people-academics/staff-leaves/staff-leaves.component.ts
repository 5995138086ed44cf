/*
 * Composes the leaves page of a staff member by hand from the profile frame, a table, a dialog and
 * a deletion question, without `app-sample-list`. Rows flow from the data service through `list`
 * into the table. A choice in a row's menu comes back as its text through `pressed`, and the text
 * 'Delete' opens the question. The button over the table opens the dialog directly through its
 * template reference.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { ConfirmDeleteComponent } from '../../../ui/confirm-delete.component';
import { PagedList } from '../../../ui/paged-list';
import { SampleDialogComponent } from '../../sample-list/sample-dialog.component';
import { ROW_MENU, SampleColumn, SampleDialog } from '../../sample-list/sample-list.model';
import { SampleTableComponent } from '../../sample-list/sample-table.component';
import { StaffProfileComponent } from '../staff-profile/staff-profile.component';

/**
 * All fields are text, the number of days and the dates included, and the table shows them as they
 * come. Sums or comparisons would need parsing first.
 */
interface StaffLeaveDemoRow {
  readonly leaveType: string;
  readonly leaveDate: string;
  readonly noOfDays: string;
  readonly appliedOn: string;
  readonly status: string;
}

/**
 * `as const` keeps the type of `as` at the literal 'calendar'. As a plain string it would not fit
 * the union in `SampleField` when spread into the dialog's fields.
 */
const DAY = { as: 'calendar', placeholder: '15 May 2024' } as const;

/** The leaves of one member of the staff, to look at. */
@Component({
  selector: 'app-staff-leaves',
  imports: [
    ConfirmDeleteComponent,
    SampleDialogComponent,
    SampleTableComponent,
    StaffProfileComponent,
  ],
  template: `
    <app-staff-profile pageTitle="Staff Leaves">
      <div class="row">
        @for (balance of balances; track balance.heading) {
          <div class="col-sm-6 col-xxl-3">
            <section class="card">
              <div class="card-body">
                <h2 class="h6">{{ balance.heading }}</h2>
                <p class="d-flex flex-wrap justify-content-between gap-2 mb-0">
                  <span>Used : {{ balance.used }}</span>
                  <span>Available : {{ balance.available }}</span>
                </p>
              </div>
            </section>
          </div>
        }
      </div>
      <section class="card">
        <div class="card-header">
          <h2 class="card-title">Leaves</h2>
          <button type="button" class="btn btn-primary" (click)="apply.open()">
            <i class="ti ti-calendar-event" aria-hidden="true"></i>
            Apply Leave
          </button>
        </div>
        <div class="card-body">
          <app-sample-table
            [list]="list"
            [columns]="columns"
            [menu]="menu"
            (pressed)="$event === 'Delete' && remove.open()"
          />
        </div>
      </section>
    </app-staff-profile>
    <app-sample-dialog #apply [dialog]="dialog" />
    <app-confirm-delete #remove staysOpen />
  `,
})
export default class StaffLeavesComponent {
  private readonly data = inject(DataService);

  /**
   * The template compares the pressed text with the literal 'Delete'. The event is typed as any
   * string, so renaming the entry in `ROW_MENU` would cut that link without a compile error.
   */
  protected readonly menu = ROW_MENU;
  /**
   * Fixed figures that do not follow the rows of the table. In each one used and available add up
   * to the number in the heading, as 1 + 11 = 12 for casual leave, and nothing recalculates this,
   * so change all three together. The heading is also the tracking key of the loop and must be
   * unique.
   */
  protected readonly balances = [
    { heading: 'Medical Leave (10)', used: 5, available: 5 },
    { heading: 'Casual Leave (12)', used: 1, available: 11 },
    { heading: 'Maternity Leave (10)', used: 0, available: 10 },
    { heading: 'Paternity Leave (0)', used: 0, available: 0 },
  ];
  protected readonly list = new PagedList<StaffLeaveDemoRow>({
    read: () => this.data.getStaffLeaves<StaffLeaveDemoRow>(),
    emptied: 'wholeList',
    serial: 'id',
  });
  /**
   * The status column gives `color` without `colors`, so every badge is 'success', whatever the
   * status says.
   */
  protected readonly columns: readonly SampleColumn<StaffLeaveDemoRow>[] = [
    { heading: 'Leave Type', field: 'leaveType' },
    { heading: 'Leave Date', field: 'leaveDate' },
    { heading: 'No of Days', field: 'noOfDays' },
    { heading: 'Applied On', field: 'appliedOn' },
    { heading: 'Status', field: 'status', as: 'badge', color: 'success' },
  ];
  /**
   * The three dates share `DAY` but keep separate values, because each value is stored under its
   * field's label. `DAY` sets no starting value, so they begin without a date, while the radio
   * field starts with the first of its options.
   */
  protected readonly dialog: SampleDialog = {
    heading: 'Apply Leave',
    submit: 'Apply Leave',
    fields: [
      { label: 'Leave Date', ...DAY },
      {
        label: 'Leave Type',
        options: ['Medical Leave', 'Casual Leave', 'Special Leave', 'Maternity Leave'],
        clearable: true,
      },
      { label: 'Leave From date', ...DAY },
      { label: 'Leave to Date', ...DAY },
      {
        label: 'Leave Days',
        as: 'radio',
        options: ['Full day', 'First Half', 'Second Half'],
        value: 'Full day',
      },
      { label: 'No of Days' },
      { label: 'Reason' },
    ],
  };
}
