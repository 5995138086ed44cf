/*
 * Asks the month's service what a payroll offers and shows a payment button, a receipt button, a
 * short text or nothing. The service decides and acts; this component only draws the answer. An
 * offer that is neither "pay" nor "receipt" is itself the name of the text to show, so a new kind
 * of offer needs a text of the same name.
 */
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { TeacherPayroll } from '../teacher-hr.model';
import { latestPaymentId, PayrollMonthService } from './payroll-month.service';
import { PAYROLL_TEXT } from './payroll-texts';

/** What can be done with a payroll: pay it, or fetch its receipt. */
@Component({
  selector: 'app-payroll-action',
  imports: [TranslatePipe],
  template: `
    @let offer = month.offer(payroll());
    @if (offer === 'pay') {
      <button
        type="button"
        class="btn btn-sm btn-outline-primary"
        [attr.aria-describedby]="'payroll-' + payroll().id"
        [disabled]="month.isHeld() || !month.payDate()"
        (click)="month.pay(payroll())"
      >
        {{ text('payButton') | translate }}
      </button>
    } @else if (offer === 'receipt') {
      <button
        type="button"
        class="btn btn-sm btn-light"
        [attr.aria-describedby]="'payroll-' + payroll().id"
        (click)="download()"
      >
        {{ text('receiptButton') | translate }}
      </button>
    } @else if (offer) {
      <small class="text-body-secondary">{{ text(offer) | translate }}</small>
    }
  `,
})
export class PayrollActionComponent {
  readonly payroll = input.required<TeacherPayroll>();

  /**
   * The service comes from a provider further up, so the rows beneath it share one month, date and
   * payment method.
   */
  protected readonly month = inject(PayrollMonthService);
  protected readonly text = inject(PAYROLL_TEXT);

  protected download(): void {
    const id = latestPaymentId(this.payroll());
    // Only null stops the download, as the receipt belongs to a payment and not to the payroll.
    if (id !== null) this.month.downloadReceipt(id);
  }
}
