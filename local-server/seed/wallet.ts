/*
 * Gives a school's wallet a past: online payments come in as credits, then withdrawals in
 * different states go out. The wallet movements and the withdrawal records are written side by
 * side and share their times.
 */
import { day } from '../school/dates.ts';
import type { Payment } from '../school/fees.ts';
import { credit, move, type Withdrawal } from '../school/wallet.ts';
import type { School } from '../server/store.ts';

export function seedWallet(school: School): void {
  const at = (days: number) => ({ created_at: `${day(days)}T10:24:00.000000Z` });
  for (const payment of school.list<Payment>('payments', { channel: 'parent_online' }))
    credit(school, payment.amount_cents, payment.fee_label, at(-33));
  // A revision group keeps its credits but gets no payout account and no withdrawals.
  if (school.record?.type === 'revision_group') return;

  const orange_money_number = '622 40 50 60';
  school.create('payout-accounts', {
    orange_money_number,
    orange_money_holder_name: 'Groupe scolaire Les Flamboyants',
  });
  const withdrawals: [Withdrawal['status'], number, number][] = [
    ['completed', 2_500_000, -28],
    ['rejected', 750_000, -20],
    ['cancelled', 300_000, -12],
    ['processing', 1_200_000, -2],
    ['pending', 450_000, -1],
  ];
  for (const [status, francs, days] of withdrawals) {
    // The table above is in francs, the wallet in hundredths: 450_000 becomes 45_000_000.
    const amount_cents = francs * 100;
    const when = at(days);
    move(school, -amount_cents, { type: 'withdrawal_debit', ...when });
    // A rejected or cancelled withdrawal was debited too, so an equal refund brings its effect to
    // zero.
    if (status === 'rejected' || status === 'cancelled')
      move(school, amount_cents, { type: 'withdrawal_refund', ...when });
    school.create('wallet-withdrawals', { amount_cents, status, orange_money_number, ...when });
  }
}
