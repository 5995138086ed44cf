import { Component, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { MonthFieldsComponent } from '../month-fields.component';
import { PAYMENT_METHODS } from '../teacher-hr.model';
import { PayrollMonthService } from './payroll-month.service';
import { PAYROLL_TEXT } from './payroll-texts';

/** The month that is shown, and how the next row will be paid. */
@Component({
  selector: 'app-payroll-settings',
  imports: [FormsModule, MonthFieldsComponent, TranslatePipe],
  host: { class: 'card' },
  template: `
    <div class="card-body row g-3 align-items-end">
      <app-month-fields
        [yearLabel]="text('year') | translate"
        [monthLabel]="text('month') | translate"
        [(year)]="payroll.periodYear"
        [(month)]="payroll.periodMonth"
      />
      <div class="col-6 col-md">
        <label class="form-label" for="pay-method">{{ text('payMethod') | translate }}</label>
        <select id="pay-method" class="form-select" [(ngModel)]="payroll.payMethod">
          @for (method of methods; track method) {
            <option [value]="method">{{ text('methods.' + method) | translate }}</option>
          }
        </select>
      </div>
      <div class="col-6 col-md">
        <label class="form-label" for="pay-date">{{ text('payDate') | translate }}</label>
        <input
          id="pay-date"
          type="date"
          class="form-control"
          [class.is-invalid]="!payroll.payDate()"
          [(ngModel)]="payroll.payDate"
        />
      </div>
      <div class="col-12 col-md">
        <label class="form-label" for="pay-reference">{{ text('reference') | translate }}</label>
        <input
          id="pay-reference"
          class="form-control"
          autocomplete="off"
          [placeholder]="text('receiptPlaceholder') | translate"
          [(ngModel)]="payroll.payReference"
        />
      </div>
    </div>
  `,
})
export class PayrollSettingsComponent {
  protected readonly payroll = inject(PayrollMonthService);
  protected readonly text = inject(PAYROLL_TEXT) as (name: string) => string;
  protected readonly methods = PAYMENT_METHODS;
}
