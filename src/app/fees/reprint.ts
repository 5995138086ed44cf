import { parseAppDate } from '../ui/dates';
import { Hundredths } from '../ui/money';
import { PaymentTrace, StudentFee } from './fees.model';
import { makeReceiptNumber, PaymentReceiptInput, receiptNumbering } from './payment-receipt.model';

export type Reprint = Pick<
  PaymentReceiptInput,
  'fees' | 'isBalanceUnknown' | 'amountCents' | 'paymentId' | 'hasPdf'
>;

/** What a sheet needs to know of a payment. */
export type PaidPart = Pick<
  PaymentTrace,
  'id' | 'student_fee_id' | 'fee_label' | 'amount_cents' | 'paid_at'
> &
  Partial<Pick<PaymentTrace, 'paid_together_id' | 'created_at'>>;

/**
 * The lines that a sheet lists: next year's fees are no part of this year's receipt. One year stands at
 * the head of the sheet, not in each line.
 */
function linesOnSheet<Line extends Pick<StudentFee, 'id' | 'label' | 'plain_label' | 'vadovo_fee'>>(
  lines: readonly Line[],
  payments: readonly Pick<PaymentTrace, 'student_fee_id'>[],
): Line[] {
  const paid = new Set(payments.map(({ student_fee_id }) => student_fee_id));
  const yearOf = ({ vadovo_fee }: Line) => vadovo_fee?.vadovo_year_id;
  const years = new Set(lines.filter(({ id }) => paid.has(id)).map(yearOf));
  const listed = lines.filter(
    (line) => !yearOf(line) || years.has(yearOf(line)) || years.has(undefined),
  );
  if (years.size > 1 || years.has(undefined)) return listed;
  return listed.map((line) => ({ ...line, label: line.plain_label ?? line.label }));
}

/**
 * What the sheet said when the payment was taken: the parts of a spread amount are one, and later
 * payments are not on it. `lines` and `payments` are the pupil's as they are now.
 */
export function reprint(
  trace: PaidPart,
  lines: readonly (Pick<
    StudentFee,
    | 'id'
    | 'label'
    | 'plain_label'
    | 'total_cents'
    | 'paid_cents'
    | 'remaining_cents'
    | 'discount_changes'
    | 'created_at'
    | 'vadovo_fee'
  > &
    Partial<Pick<StudentFee, 'discount_cents' | 'discount'>>)[],
  payments: readonly PaidPart[],
): Reprint {
  const first = trace.paid_together_id ?? trace.id;
  const isRead = payments.some(({ id }) => id === first);
  const parts = isRead
    ? payments.filter(({ id, paid_together_id }) => id === first || paid_together_id === first)
    : [trace];
  const sheet = {
    amountCents: sum(parts),
    ...receiptNumbering(parts),
  };
  const isKnown =
    isRead && parts.every((part) => lines.some(({ id }) => id === part.student_fee_id));
  if (!isKnown) {
    const fees = parts.map((part) => paidAlone(part, isRead ? part.id : first));
    return { ...sheet, fees, isBalanceUnknown: true };
  }
  const last = Math.max(...parts.map(({ id }) => id));
  const later = payments.filter(({ id }) => id > last);
  const paidAt = parts.find(({ id }) => id === last)?.created_at ?? '9';
  const stood = linesOnSheet(lines, parts).filter(({ id, created_at = '' }) => {
    return created_at <= paidAt || parts.some(({ student_fee_id }) => student_fee_id === id);
  });
  const fees = stood.map((line) => {
    const since = sum(later.filter(({ student_fee_id }) => student_fee_id === line.id));
    const { discount_cents: taken = 0, discount_changes: changes } = line;
    const then = changes?.filter(({ changed_at }) => changed_at <= paidAt).at(-1);
    const discount_cents = changes ? (then?.discount_cents ?? 0) : taken;
    return {
      ...line,
      discount_cents,
      discount: changes ? (then?.name ? { name: then.name } : null) : line.discount,
      paid_cents: line.paid_cents - since,
      remaining_cents: line.remaining_cents + since + taken - discount_cents,
    };
  });
  return { ...sheet, fees };
}

const sum = (payments: readonly PaidPart[]): Hundredths =>
  payments.reduce((total, { amount_cents }) => total + amount_cents, 0);

/** A part whose sheet can't be put together says of which it is one. */
function paidAlone(part: PaidPart, sheet: number) {
  const number = makeReceiptNumber(sheet, parseAppDate(part.paid_at) ?? undefined);
  return {
    id: part.student_fee_id ?? 0,
    label: sheet === part.id ? part.fee_label : `${part.fee_label} (partie du reçu ${number})`,
    total_cents: part.amount_cents,
    paid_cents: part.amount_cents,
    remaining_cents: 0,
  };
}
