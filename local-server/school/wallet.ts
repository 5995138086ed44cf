/*
 * Keeps a school's balance as a chain of movements, where a new row stores the balance that
 * results from it. A parent's payment goes from credit through move, which reads the last row and
 * appends the next; walletOf reads the same last row and joins it to the payout account and the
 * withdrawals under way. The order of the rows matters, since the last one stands for the whole
 * balance.
 */
import type { School } from '../server/store.ts';

interface Movement {
  type: 'payment_credit' | 'withdrawal_debit' | 'withdrawal_refund';
  amount_cents: number;
  balance_after_cents: number;
  fee_label: string | null;
  created_at: string;
}

export interface Withdrawal {
  amount_cents: number;
  status: 'pending' | 'processing' | 'completed' | 'rejected' | 'cancelled';
  orange_money_number: string;
  created_at: string;
}

/** Where the school's money is paid out. */
export interface PayoutAccount {
  orange_money_number: string;
  orange_money_holder_name: string | null;
}

const balanceOf = (school: School) =>
  school.list<Movement>('wallet-movements').at(-1)?.balance_after_cents ?? 0;

export function move(
  school: School,
  amount_cents: number,
  more: Pick<Movement, 'type'> & Partial<Movement>,
): void {
  // The amount is signed: from 5000, a movement of -2000 leaves 3000. A school without movements
  // starts from 0.
  const balance_after_cents = balanceOf(school) + amount_cents;
  // The two amounts come after the spread, so nothing in more can replace the computed balance.
  school.create('wallet-movements', {
    fee_label: null,
    ...more,
    amount_cents,
    balance_after_cents,
  });
}

/** What a parent has paid online is the school's to draw. */
export function credit(school: School, amount_cents: number, fee_label: string, more = {}): void {
  move(school, amount_cents, { type: 'payment_credit', fee_label, ...more });
}

/** A withdrawal leaves the balance at once; one that fails comes back. */
export function walletOf(school: School) {
  const account = school.find<PayoutAccount>('payout-accounts', {});
  const underWay = school
    .list<Withdrawal>('wallet-withdrawals')
    .filter(({ status }) => status === 'pending' || status === 'processing');
  const balance_cents = balanceOf(school);
  return {
    balance_cents,
    available_cents: balance_cents,
    pending_withdrawal_cents: underWay.reduce((sum, { amount_cents }) => sum + amount_cents, 0),
    orange_money_number: account?.orange_money_number ?? null,
    orange_money_holder_name: account?.orange_money_holder_name ?? null,
    om_configured: !!account,
  };
}
