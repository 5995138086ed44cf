import { computed, inject, Injectable } from '@angular/core';
import { SyncQueueItem } from '../core/offline/offline.model';
import { SyncManager } from '../core/offline/sync-manager';
import { WriteRecord } from '../core/offline/write-record';
import { Hundredths } from '../ui/money';
import { PaymentRequest, StudentFee } from './fees.model';

/** A payment that has not reached the server, or that it refused. */
export interface WaitingPayment {
  id: string;
  /** Taken for this line, */
  feeId?: number;
  /** or spread over the lines of this pupil. */
  studentId?: number;
  amount_cents: Hundredths;
  payment_method: string;
  paid_at: string;
  /** The server's message once it has refused. */
  refusal: string | null;
}

/**
 * Payments in this device's queue, in the order in which they will be sent.
 *
 *   this.waiting.on(fees)         what waits for these lines, refused payments included
 *   this.waiting.laidOver(fees)   the lines as they will stand: `remaining_cents` is what may still
 *                                 be taken, `waiting_cents` what was taken and not sent
 */
@Injectable({ providedIn: 'root' })
export class WaitingPaymentsService {
  private readonly sync = inject(SyncManager);
  private readonly record = inject(WriteRecord);

  readonly all = computed(() =>
    this.sync
      .queueItems()
      .filter(({ status }) => status !== 'unclear')
      .flatMap((item) =>
        paymentIn(item, item.status === 'failed' ? (item.errorMessage ?? '') : null),
      ),
  );

  /** Money that lies in the register and in no journal: refused payments too, and those on their way. */
  cashOf(day: string): WaitingPayment[] {
    const refused = this.all().filter(({ refusal }) => refusal !== null);
    const unanswered = this.record.unanswered().flatMap((write) => paymentIn(write, null));
    return [...refused, ...unanswered].filter(
      ({ payment_method, paid_at }) => payment_method === 'cash' && paid_at === day,
    );
  }

  on(fees: readonly StudentFee[]): WaitingPayment[] {
    const lines = new Set(fees.map(({ id }) => id));
    const pupils = new Set(fees.map(({ student_user_id }) => student_user_id));
    return this.all().filter(
      ({ feeId, studentId }) => lines.has(feeId ?? 0) || pupils.has(studentId ?? 0),
    );
  }

  laidOver(fees: readonly StudentFee[]): readonly StudentFee[] {
    return afterPayments(
      fees,
      this.all().filter(({ refusal }) => refusal === null),
    );
  }
}

function paymentIn(
  { id, url, body }: Pick<SyncQueueItem, 'id' | 'url' | 'body'>,
  refusal: string | null,
): WaitingPayment[] {
  const line = /\/student-fees\/(\d+)\/payments$/.exec(url);
  const pupil = /\/students\/(\d+)\/payment-allocation$/.exec(url);
  if (!line && !pupil) return [];
  const { amount_cents, payment_method, paid_at } = body as PaymentRequest;
  const of = line ? { feeId: Number(line[1]) } : { studentId: Number(pupil?.[1]) };
  return [{ id, ...of, amount_cents, payment_method, paid_at, refusal }];
}

/** An amount for a pupil goes to the open lines, the older year's first, then by due date, as on the server. */
export function afterPayments(
  fees: readonly StudentFee[],
  payments: readonly WaitingPayment[],
): readonly StudentFee[] {
  if (!payments.length) return fees;
  const lines = fees.map((fee) => ({ ...fee, waiting_cents: 0 }));
  const yearStart = ({ vadovo_fee }: StudentFee) => vadovo_fee?.vadovo_year?.starts_on ?? '';
  const byDueDate = [...lines].sort(
    (a, b) =>
      yearStart(a).localeCompare(yearStart(b)) ||
      (a.due_date ?? '9').localeCompare(b.due_date ?? '9'),
  );
  for (const { feeId, studentId, amount_cents } of payments) {
    let left = amount_cents;
    for (const line of byDueDate) {
      if (line.id !== feeId && line.student_user_id !== studentId) continue;
      const part = Math.min(left, Math.max(0, line.remaining_cents));
      line.remaining_cents -= part;
      line.waiting_cents += part;
      left -= part;
    }
  }
  return lines;
}
