import { computed, inject, Injectable } from '@angular/core';
import { known, OwnWrite } from '../core/offline/own-write';
import { WriteRecord } from '../core/offline/write-record';
import { Hundredths } from '../ui/money';
import { Discount, PaymentRequest, StudentFee } from './fees.model';
import { lastTold } from './told-lines.service';

/** A payment that the server has not confirmed, or that it refused. */
export interface WaitingPayment {
  id: string;
  /** Taken for this line, */
  feeId?: number;
  /** or spread over the lines of this pupil. */
  studentId?: number;
  amount_cents: Hundredths;
  /** The server's message once it has refused. */
  refusal: string | null;
  /** What its lines had been paid when it left the device, after which it may be recorded. */
  paidBefore?: Hundredths;
  /** The lines include it. It explains what they were paid, so that another equal one still counts. */
  isRecorded?: boolean;
}

/** A discount that was granted to a line, or taken back, and waits. */
interface WaitingDiscount {
  feeId: number;
  discountId: number | null;
  /** Nothing sends it any more, but it may be recorded: only its mark stands at the line. */
  isUnclear?: boolean;
}

type Waiting = WaitingPayment | WaitingDiscount;

/**
 * Payments and discounts that wait, in the order in which they will be sent.
 *
 *   this.waiting.known(lines)                the lines with what has been recorded here since they were read
 *   this.waiting.on(fees)                    the payments for these lines, refused ones included
 *   this.waiting.laidOver(fees, discounts)   the lines as they will stand: `remaining_cents` is what may
 *                                            still be taken, `waiting_cents` what was taken and not sent
 *
 * What may be recorded counts once: as soon as the lines have been read with it, it waits no more here.
 */
@Injectable({ providedIn: 'root' })
export class WaitingPaymentsService {
  private readonly record = inject(WriteRecord);

  /** Money that was cut off is in the drawer, also while nothing sends its payment by itself. */
  private readonly all = computed(() =>
    this.record
      .writes()
      .filter(({ state }) => state !== 'sending')
      .flatMap(waitingIn),
  );
  private readonly told = computed(() =>
    this.record
      .writes()
      .flatMap(({ feeLines = [], endedAt }) =>
        (feeLines as readonly StudentFee[]).map((line) => ({ ...line, given_at: endedAt })),
      ),
  );
  readonly refused = computed(() => this.all().filter(isPayment).filter(isRefused));

  known(lines: readonly StudentFee[]): readonly StudentFee[] {
    return lastTold(lines, this.told());
  }

  on(fees: readonly StudentFee[]): WaitingPayment[] {
    const lines = new Set(fees.map(({ id }) => id));
    const pupils = new Set(fees.map(({ student_user_id }) => student_user_id));
    return notYetIn(fees, this.all())
      .filter(isPayment)
      .filter(({ feeId, studentId }) => lines.has(feeId ?? 0) || pupils.has(studentId ?? 0));
  }

  laidOver(
    fees: readonly StudentFee[],
    discounts: readonly Discount[] = [],
  ): readonly StudentFee[] {
    const open = this.all().filter((one) => !isPayment(one) || !isRefused(one));
    return withWaitingMoney(fees, open, discounts);
  }
}

const isPayment = (one: Waiting): one is WaitingPayment => 'amount_cents' in one;
const isRefused = ({ refusal }: WaitingPayment) => refusal !== null;

function waitingIn(write: OwnWrite): Waiting[] {
  const { id, url, method, body, state, errorMessage = '', recorded = 0 } = write;
  const [, line, deed] = /\/student-fees\/(\d+)\/(payments|discount)$/.exec(url) ?? [];
  const [, pupil] = /\/students\/(\d+)\/payment-allocation$/.exec(url) ?? [];
  const refusal = state === 'refused' ? errorMessage : null;
  if (deed === 'discount') {
    const { discount_id } = (body ?? {}) as { discount_id?: number };
    const discountId = method === 'DELETE' ? null : (discount_id ?? null);
    const isUnclear = state === 'unclear';
    return isUnclear || state === 'waiting' ? [{ feeId: Number(line), discountId, isUnclear }] : [];
  }
  if (!line && !pupil) return [];
  const { amount_cents } = body as PaymentRequest;
  const of = line ? { feeId: Number(line) } : { studentId: Number(pupil) };
  const isRecorded = state === 'recorded';
  const paidBefore = isRecorded || known(write) === 'unconfirmed' ? recorded : undefined;
  return [{ id, ...of, amount_cents, refusal, paidBefore, isRecorded }];
}

/** Without the payments that the lines already include. */
function notYetIn(fees: readonly StudentFee[], waiting: readonly Waiting[]): readonly Waiting[] {
  /** Up to where the sum of a line, or of a pupil's lines, is explained by earlier ones. */
  const explained = new Map<string, Hundredths>();
  return waiting.filter((one) => {
    if (!isPayment(one) || one.paidBefore === undefined) return true;
    const { feeId, studentId, amount_cents, paidBefore, isRecorded } = one;
    const paid = fees
      .filter(({ id, student_user_id }) => id === feeId || student_user_id === studentId)
      .reduce((sum, { paid_cents }) => sum + paid_cents, 0);
    const of = `${feeId} ${studentId}`;
    const after = Math.max(explained.get(of) ?? 0, paidBefore) + amount_cents;
    if (paid < after && !isRecorded) return true;
    explained.set(of, after);
    return false;
  });
}

/** An amount for a pupil goes to the open lines, the older year's first, then by due date, as on the server. */
export function withWaitingMoney(
  fees: readonly StudentFee[],
  waiting: readonly Waiting[],
  discounts: readonly Discount[] = [],
): readonly StudentFee[] {
  if (!waiting.length) return fees;
  const lines = fees.map((fee) => ({ ...fee, waiting_cents: 0 }));
  const yearStart = ({ vadovo_fee }: StudentFee) => vadovo_fee?.vadovo_year?.starts_on ?? '';
  const byDueDate = [...lines].sort(
    (a, b) =>
      yearStart(a).localeCompare(yearStart(b)) ||
      (a.due_date ?? '9').localeCompare(b.due_date ?? '9'),
  );
  for (const one of notYetIn(fees, waiting)) {
    if (!isPayment(one)) {
      const line = lines.find(({ id }) => id === one.feeId);
      const discount = discounts.find(({ id }) => id === one.discountId) ?? null;
      if (!line || !!discount !== !!one.discountId) continue;
      if (one.isUnclear) line.has_waiting_discount ||= line.discount?.name !== discount?.name;
      else Object.assign(line, discounted(line, discount));
      continue;
    }
    let left = one.amount_cents;
    for (const line of byDueDate) {
      if (line.id !== one.feeId && line.student_user_id !== one.studentId) continue;
      const part = Math.min(left, Math.max(0, line.remaining_cents));
      line.remaining_cents -= part;
      line.waiting_cents += part;
      left -= part;
    }
  }
  return lines;
}

/** As the server will grant it: never more than what is not paid yet. */
function discounted(line: StudentFee, discount: Discount | null): Partial<StudentFee> {
  const { total_cents } = line;
  const open = line.remaining_cents + line.discount_cents;
  const { type, value = 0 } = discount ?? {};
  const wanted = type === 'percent' ? Math.round((total_cents * value) / 100) : value;
  const discount_cents = Math.max(0, Math.min(wanted, open));
  return {
    discount,
    discount_cents,
    remaining_cents: open - discount_cents,
    has_waiting_discount: true,
  };
}
