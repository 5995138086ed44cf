import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, viewChild } from '@angular/core';
import { todayUtc } from '../../core/today';
import { AmountComponent } from '../../ui/amount.component';
import { formatGnf, formatCentsWhole } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { DESK_METHODS } from '../fees.model';
import { CashDeskService } from './cash-desk.service';
import { ChosenPupilService } from './chosen-pupil.service';

@Component({
  selector: 'app-payment-form',
  imports: [PAGE, NgTemplateOutlet],
  templateUrl: './payment-form.component.html',
})
export class PaymentFormComponent {
  protected readonly desk = inject(CashDeskService);
  protected readonly pupil = inject(ChosenPupilService);
  protected readonly methods = DESK_METHODS;
  protected readonly today = todayUtc;
  protected readonly whole = formatCentsWhole;
  protected readonly gnf = formatGnf;

  /** What waits is told at its lines, unless they have no room left: somebody else has paid them since. */
  protected readonly waiting = computed(() => {
    const open = this.pupil.waitingPayments().filter(({ refusal }) => refusal === null);
    const cents = open.reduce((sum, payment) => sum + payment.amount_cents, 0);
    const told = this.pupil.studentFees().reduce((sum, fee) => sum + (fee.waiting_cents ?? 0), 0);
    return cents > told ? { count: open.length, amount: formatGnf(cents) } : null;
  });
  protected readonly refused = computed(() =>
    this.pupil.waitingPayments().filter(({ refusal }) => refusal !== null),
  );

  private readonly line = viewChild<AmountComponent>('line');

  focusAmount(): void {
    this.line()?.focus();
  }

  /** By the keyboard, the next Enter pays it. On a phone the cursor would open the keys. */
  protected fillRemaining({ detail }: MouseEvent): void {
    this.desk.fillRemaining();
    if (!detail) this.focusAmount();
  }

  /** Typing replaces an amount that the desk itself refuses; a wrong day is no fault of it. */
  protected replaceRefused(amount: AmountComponent): void {
    const refusal = this.desk.write.refusal();
    const isDayWrong = this.desk.paymentDate() > todayUtc();
    if (refusal && !refusal.isUnclear && !isDayWrong) amount.focus();
  }

  /** "Reste dû" stands beside the field. */
  protected keepProposal(event: Event): void {
    if (event.target instanceof HTMLInputElement && !this.desk.mayEnterPay())
      event.preventDefault();
  }
}
