/*
 * Shows a payroll's net amount, and below it one line for each part kept back, with its amount and
 * reference. The references tell the lines apart when the list is redrawn.
 */
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { formatWholeAmount } from '../../ui/money';
import { TeacherPayroll } from '../teacher-hr.model';
import { PAYROLL_TEXT } from './payroll-texts';

/** What is paid out, and what vouchers have taken off it. */
@Component({
  selector: 'app-net-pay',
  imports: [TranslatePipe],
  template: `
    <strong>{{ francs(payroll().net_amount_cents) }}</strong>
    @for (part of payroll().kept_back; track part.reference) {
      <small class="d-block text-body-secondary">
        {{ text('keptBack') | translate }} {{ francs(part.amount_cents) }} · {{ part.reference }}
      </small>
    }
  `,
})
export class NetPayComponent {
  readonly payroll = input.required<TeacherPayroll>();
  protected readonly text = inject(PAYROLL_TEXT);
  /**
   * A template reaches only members of its component, so the imported function is held in a field.
   */
  protected readonly francs = formatWholeAmount;
}
