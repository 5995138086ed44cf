import { refuse } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';
import type { User } from './accounts.ts';
import { book, feeLines, type Payment, spread } from './fees.ts';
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
  const lines = feeLines(school, { student_user_id });
  const chosen = student_fee_id ? lines.filter(({ id }) => id === student_fee_id) : lines;
  if (student_fee_id && !chosen.length) refuse(404, 'Introuvable.');
  return chosen.reduce((total, line) => total + Math.max(0, line.remaining_cents), 0);
}

/** Books a payment and credits the school's wallet, once. */
export function settle(school: School, payment: Row<OnlinePayment>): number[] {
  if (payment.status === 'paid') return payment.payment_ids;
  if (payment.status !== 'open') refuse(422, "Ce paiement n'est plus ouvert.");
  const { student_fee_id, student_user_id, amount_cents } = payment;
  if (remaining(school, payment) < amount_cents)
    refuse(422, 'Ces frais ont été réglés entre-temps : rien ne vous est débité.');
  const parent = school.store.everywhere<User>('users', { id: payment.user_id })[0];
  const details: Partial<Payment> & { amount_cents: number } = {
    amount_cents,
    payment_method: payment.payment_method,
    channel: 'parent_online',
    reference: `DJ-${9000 + payment.id}`,
    received_by: { name: parent?.name ?? '', role: 'parent' },
    mobile_money: {
      provider: payment.payment_method,
      phone_number: payment.phone_number,
      external_reference: `ECOLE-${payment.id}`,
      provider_transaction_id: payment.key.slice(0, 8),
    },
  };
  const [line] = student_fee_id ? feeLines(school, { id: student_fee_id }) : [];
  const booked = line ? [book(school, line, details)] : spread(school, student_user_id, details);
  for (const { amount_cents: part, fee_label } of booked) credit(school, part, fee_label);
  const payment_ids = booked.map(({ id }) => id);
  school.change('online-payments', payment.id, { status: 'paid', payment_ids });
  return payment_ids;
}
