import type { Row, School } from '../server/store.ts';
import type { User } from './accounts.ts';
import { feeLines, receive } from './fees.ts';
import { credit } from './wallet.ts';

/** A payment that a parent has begun. Nothing is booked before it is "paid". */
export interface OnlinePayment {
  key: string;
  user_id: number;
  student_user_id: number;
  student_fee_id: number | null;
  amount_cents: number;
  payment_method: string;
  phone_number: string;
  status: 'open' | 'paid' | 'refused' | 'cancelled' | 'closed';
  payment_ids: number[];
  /** Where the application was opened, to which the gateway's page returns. */
  application: string;
}

type Wanted = Pick<OnlinePayment, 'student_user_id' | 'student_fee_id' | 'amount_cents'>;

/** What the child still owes on the chosen line, or on all. */
export function remaining(school: School, { student_user_id, student_fee_id }: Wanted): number {
  return feeLines(school, {
    student_user_id,
    ...(student_fee_id && { id: student_fee_id }),
  }).reduce((total, line) => total + Math.max(0, line.remaining_cents), 0);
}

/** Why nobody may be debited any more. What has been debited is recorded, whatever has changed since. */
export function obstacleTo(school: School, payment: Row<OnlinePayment>): string | undefined {
  if (payment.status !== 'open') return "Ce paiement n'est plus ouvert : rien ne vous est débité.";
  if (remaining(school, payment) < payment.amount_cents)
    return 'Ces frais ont été réglés entre-temps : rien ne vous est débité.';
  return undefined;
}

/** Books what the parent has been debited and credits the school's wallet, once. */
export function settle(school: School, payment: Row<OnlinePayment>): number[] {
  if (payment.status === 'paid') return payment.payment_ids;
  const { student_fee_id, student_user_id, amount_cents } = payment;
  const parent = school.store.everywhere<User>('users', { id: payment.user_id })[0];
  const details = {
    amount_cents,
    payment_method: payment.payment_method,
    channel: 'parent_online' as const,
    reference: `DJ-${9000 + payment.id}`,
    received_by: { name: parent?.name ?? '', role: 'parent' },
    mobile_money: {
      provider: payment.payment_method,
      phone_number: payment.phone_number,
      external_reference: `ECOLE-${payment.id}`,
      provider_transaction_id: payment.key.slice(0, 8),
    },
  };
  const booked = receive(school, student_user_id, details, ({ id }) => id === student_fee_id);
  for (const { amount_cents: part, fee_label } of booked) credit(school, part, fee_label);
  const payment_ids = booked.map(({ id }) => id);
  school.change('online-payments', payment.id, { status: 'paid', payment_ids });
  return payment_ids;
}
