/*
 * Shows the child's open fee lines and the payment form, while the choices themselves live in
 * OnlinePaymentService. This component adds only display helpers and the moving of focus.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  viewChild,
} from '@angular/core';
import { AmountComponent } from '../../ui/amount.component';
import { formatFrancs, formatGnf } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { BadgeColor } from '../../ui/status-badge.component';
import { ParentFeeLine } from '../parent-portal.model';
import { OnlinePaymentService } from './online-payment.service';

const STATES: Readonly<Record<string, { text: string; color: BadgeColor }>> = {
  paid: { text: 'Payé', color: 'success' },
  partial: { text: 'Partiel', color: 'warning' },
  overdue: { text: 'En retard', color: 'danger' },
  unpaid: { text: 'Impayé', color: 'dark' },
};

/** What the chosen child owes, how it is paid, and the code where one is asked for. */
@Component({
  selector: 'app-online-payment-form',
  imports: [PAGE],
  host: { class: 'd-block' },
  templateUrl: './online-payment-form.component.html',
})
export class OnlinePaymentFormComponent {
  protected readonly payment = inject(OnlinePaymentService);

  /**
   * A line with nothing left to pay drops out, and without a chosen child the list is empty.
   */
  protected readonly openFees = computed(
    () => this.payment.child()?.fees.filter(({ remaining_cents }) => remaining_cents > 0) ?? [],
  );
  protected readonly gnf = formatGnf;
  protected readonly francs = formatFrancs;
  /**
   * French notation: 2.5 reads "2,5".
   */
  protected readonly percent = (share: number) => share.toLocaleString('fr-FR');

  private readonly amount = viewChild(AmountComponent);
  private readonly code = viewChild<ElementRef<HTMLInputElement>>('code');

  constructor() {
    // Runs again when the code field appears or goes, since it reads the query signal; it waits
    // for rendering because the input must exist to take focus.
    afterRenderEffect(() => this.code()?.nativeElement.focus());
  }

  /** On a phone the form stands far below the line. */
  protected pick(fee: ParentFeeLine): void {
    this.payment.selectFee(fee);
    this.amount()?.focus();
  }

  protected state(status: string): { text: string; color: BadgeColor } {
    // A status missing from the table is shown as its own text, in dark.
    return STATES[status] ?? { text: status, color: 'dark' };
  }
}
