import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Attempt, SingleWriteService } from '../core/offline/single-write.service';
import { formatGnf } from '../ui/money';
import { PaymentRequest, StudentFee } from './fees.model';

/**
 * Tells whether a payment may be one that nobody has confirmed yet, whichever screen took that one.
 * `form` is another object each time somebody begins anew.
 */
export function injectPaymentAttempt() {
  const singleWrite = inject(SingleWriteService);
  const translate = inject(TranslateService);
  return (
    payment: PaymentRequest,
    fees: readonly StudentFee[],
    pupil: { id: number; name: string },
    form: object,
  ): Attempt => {
    const amount = formatGnf(payment.amount_cents);
    const paid = fees.reduce((sum, { paid_cents }) => sum + paid_cents, 0);
    return singleWrite.attempt({
      content: [fees.map(({ id }) => id), payment],
      about: `pupil ${pupil.id}`,
      words: translate.instant('accountant.payments.words', { amount, name: pupil.name }) as string,
      form,
      recorded: paid / payment.amount_cents,
    });
  };
}
