/*
 * Binds the year, month, payment method, payment date and reference inputs two ways to the
 * injected PayrollMonthService. The card holds no values of its own, so a choice reaches
 * everything that shares that service instance as soon as it is made. An empty payment date puts
 * the required error on its field. Labels are looked up through PAYROLL_TEXT, so the provider in
 * force decides their wording.
 */
import { Component, inject } from '@angular/core';
import { MonthFieldsComponent } from '../month-fields.component';
import { PAYMENT_METHODS } from '../teacher-hr.model';
import { PAGE } from '../../ui/page';
import { PayrollMonthService } from './payroll-month.service';
import { PAYROLL_TEXT } from './payroll-texts';

/** The month that is shown, and how the next row will be paid. */
@Component({
  selector: 'app-payroll-settings',
  imports: [PAGE, MonthFieldsComponent],
  host: { class: 'card' },
  template: `
    <div class="card-body row g-3 align-items-end">
      <app-month-fields
        [yearLabel]="text('year') | translate"
        [monthLabel]="text('month') | translate"
        [(year)]="payroll.periodYear"
        [(month)]="payroll.periodMonth"
      />
      <app-field class="col-6 col-md-4 col-xl" [label]="text('payMethod') | translate">
        <select [(ngModel)]="payroll.payMethod">
          @for (method of methods; track method) {
            <option [value]="method">{{ text('methods.' + method) | translate }}</option>
          }
        </select>
      </app-field>
      <app-field
        class="col-6 col-md-4 col-xl"
        [label]="text('payDate') | translate"
        [error]="payroll.payDate() ? '' : ('common.errors.required' | translate)"
      >
        <input type="date" [(ngModel)]="payroll.payDate" />
      </app-field>
      <app-field class="col-12 col-md-4 col-xl" [label]="text('reference') | translate">
        <input
          autocomplete="off"
          [placeholder]="text('receiptPlaceholder') | translate"
          [(ngModel)]="payroll.payReference"
        />
      </app-field>
    </div>
  `,
})
export class PayrollSettingsComponent {
  protected readonly payroll = inject(PayrollMonthService);
  /**
   * The cast widens the parameter to a plain string, because the template puts names together: the
   * method 'cash' asks for 'methods.cash'. In exchange the compiler no longer catches a misspelt
   * name in this template.
   */
  protected readonly text = inject(PAYROLL_TEXT) as (name: string) => string;
  protected readonly methods = PAYMENT_METHODS;
}
