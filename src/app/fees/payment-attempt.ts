import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Attempt, SingleWriteService } from '../core/offline/single-write.service';
import { todayUtc } from '../core/today';
import { formatGnf } from '../ui/money';
import { PAID_IN_FUTURE, PaymentRequest, StudentFee } from './fees.model';

export interface PaymentAttempt extends Attempt {
  /** Why the payment cannot be taken; none for one that is only sent again. */
  readonly objection: string | null;
}

/**
 * Checks a payment, and tells whether it may be one that nobody has confirmed yet, whichever screen
 * took that one. `fees` are the lines as they stand less what waits; `form` is another object each time
 * somebody begins anew.
 */
export function injectPaymentAttempt() {
  const singleWrite = inject(SingleWriteService);
  const translate = inject(TranslateService);
  return (
    payment: PaymentRequest,
    fees: readonly StudentFee[],
    pupil: { id: number; name: string },
    form: object,
    isSpread = false,
  ): PaymentAttempt => {
    const amount = formatGnf(payment.amount_cents);
    const paid = fees.reduce((sum, { paid_cents }) => sum + paid_cents, 0);
    const attempt = singleWrite.attempt({
      content: [fees.map(({ id }) => id), payment],
      about: `pupil ${pupil.id}`,
      words: translate.instant('accountant.payments.words', { amount, name: pupil.name }) as string,
      form,
      recorded: paid,
      one: payment.amount_cents,
    });
    const objection = attempt.isRetry ? null : paymentObjection(payment, fees, isSpread);
    return { ...attempt, objection };
  };
}

export const AMOUNT_AND_DAY = 'Indiquez un montant supérieur à 0 et la date du paiement.';
export const LINE_IS_SETTLED = 'Cette ligne de frais est déjà intégralement payée (Reste : 0 GNF).';
const ONE_LINE = {
  settled: LINE_IS_SETTLED,
  tooMuch: (typed: string, open: string) =>
    `Le montant saisi (${typed}) dépasse le reste à payer (${open}).`,
};
const SPREAD = {
  settled: 'Toutes les lignes de frais de cet élève sont déjà intégralement soldées.',
  tooMuch: (typed: string, open: string) =>
    `Le montant (${typed}) dépasse le total restant dû (${open}).`,
};

/** The rules by which money is taken, at the desk and in the grid: the payer stands there now. */
export function paymentObjection(
  { amount_cents, paid_at }: Pick<PaymentRequest, 'amount_cents' | 'paid_at'>,
  fees: readonly Pick<StudentFee, 'remaining_cents'>[],
  isSpread = false,
): string | null {
  const { settled, tooMuch } = isSpread ? SPREAD : ONE_LINE;
  const open = fees.reduce((sum, fee) => sum + Math.max(0, fee.remaining_cents), 0);
  if (open <= 0) return settled;
  if (amount_cents > open) return tooMuch(formatGnf(amount_cents), formatGnf(open));
  return paid_at > todayUtc() ? PAID_IN_FUTURE : null;
}
