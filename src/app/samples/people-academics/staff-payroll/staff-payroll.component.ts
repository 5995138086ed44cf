/*
 * Shows salary totals and a table of payslips inside the staff profile frame. The totals are
 * constants, while the rows come from the data service through `list`, so the two do not depend on
 * each other. Five columns print a field of the row, and the last is filled by a template in the
 * page that puts a button in each row.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleColumn } from '../../sample-list/sample-list.model';
import {
  SampleCellDirective,
  SampleTableComponent,
} from '../../sample-list/sample-table.component';
import { StaffProfileComponent } from '../staff-profile/staff-profile.component';

/**
 * `viewPayslip` is the one field without a column of its own: it is the caption of the button in
 * the last column. The names have to match the keys of the data, since the type argument passed to
 * the service checks nothing at run time.
 */
interface StaffPayslipDemoRow {
  readonly viewPayslip: string;
  readonly ids: string;
  readonly salaryFor: string;
  readonly date: string;
  readonly paymentMethod: string;
  readonly netSalary: string;
}

/** The payslips of one member of the staff, to look at. */
@Component({
  selector: 'app-staff-payroll',
  imports: [SampleCellDirective, SampleTableComponent, StaffProfileComponent],
  template: `
    <app-staff-profile pageTitle="Staff Payroll">
      <div class="row">
        @for (tile of tiles; track tile.label) {
          <div class="col-sm-6 col-xxl-3">
            <section class="card">
              <div class="card-body d-flex align-items-center justify-content-between gap-2">
                <div>
                  <span class="text-body-secondary">{{ tile.label }}</span>
                  <strong class="d-block fs-5">{{ tile.amount }}</strong>
                </div>
                <i class="ti ti-{{ tile.icon }} fs-3 text-primary" aria-hidden="true"></i>
              </div>
            </section>
          </div>
        }
      </div>
      <section class="card">
        <div class="card-header">
          <h2 class="card-title">Payroll</h2>
          <button type="button" class="btn btn-primary">
            <i class="ti ti-calendar-event" aria-hidden="true"></i>
            Apply Payroll
          </button>
        </div>
        <div class="card-body">
          <app-sample-table [list]="list" [columns]="columns">
            <ng-template heading="" [appCellOf]="list" let-row>
              <button type="button" class="btn btn-light btn-sm text-nowrap">
                {{ row.viewPayslip }}
              </button>
            </ng-template>
          </app-sample-table>
        </div>
      </section>
    </app-staff-profile>
  `,
})
export default class StaffPayrollComponent {
  private readonly data = inject(DataService);

  /**
   * The amounts are finished texts, printed with their currency sign and separators as they stand.
   * `icon` is only the end of a class name: 'map-dollar' becomes 'ti ti-map-dollar' in the
   * template. The label is the tracking key, so it must differ from tile to tile.
   */
  protected readonly tiles = [
    { icon: 'user-dollar', label: 'Total Net Salary', amount: '$5,55,410' },
    { icon: 'map-dollar', label: 'Total Gross Salary', amount: '$5,58,380' },
    { icon: 'basket-dollar', label: 'Total Earning', amount: '$2,500' },
    { icon: 'file-dollar', label: 'Total Deduction', amount: '$2,500' },
  ];
  /**
   * Bound twice in the template: the table draws its rows, and the cell template takes from it the
   * type of `row`, which lets the compiler check `row.viewPayslip`.
   */
  protected readonly list = new PagedList<StaffPayslipDemoRow>({
    read: () => this.data.getStaffPayroll<StaffPayslipDemoRow>(),
    emptied: 'wholeList',
    serial: 'id',
  });
  /**
   * The last column names no field, so its content depends on the cell template having exactly the
   * same heading. If only one of the two were changed, the lookup would find no template and the
   * column would have no text to show either.
   */
  protected readonly columns: readonly SampleColumn<StaffPayslipDemoRow>[] = [
    { heading: 'ID', field: 'ids', as: 'link' },
    { heading: 'Salary For', field: 'salaryFor' },
    { heading: 'Date', field: 'date' },
    { heading: 'Payment Method', field: 'paymentMethod' },
    { heading: 'Net Salary', field: 'netSalary' },
    { heading: '' },
  ];
}
