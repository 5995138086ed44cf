import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { Router } from '@angular/router';
import { map, Observable, tap } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { WriteReply } from '../../core/reply';
import { routes } from '../../core/route-names';
import { chosenDay, todayUtc } from '../../core/today';
import { Student } from '../../students/student.model';
import { keptChoice } from '../../ui/kept-choice';
import { injectIsWanted } from '../../ui/is-wanted';
import { Francs, gnfToCents, Hundredths } from '../../ui/money';
import { Notice } from '../../ui/notice.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage, WriteOutcome } from '../../ui/write-outcome';
import {
  PAYMENT_METHOD_LABELS,
  PaymentAllocation,
  PaymentRequest,
  StudentFee,
} from '../fees.model';
import { FeesService } from '../fees.service';
import {
  AMOUNT_AND_DAY,
  injectPaymentAttempt,
  LINE_IS_SETTLED,
  PaymentAttempt,
} from '../payment-attempt';
import { buildPaymentReceipt, receiptNumbering } from '../payment-receipt.model';
import { ReceiptDraftService } from '../receipt-draft.service';
import { linesOnSheet } from '../reprint';
import { ChosenPupilService } from './chosen-pupil.service';

/** What a receipt needs to know from before the payment. */
interface SentFor {
  student: Student;
  fees: readonly StudentFee[];
}

/** A payment for one line, told like one that was spread. */
function onOneLine(
  student_fee_id: number,
  request: PaymentRequest,
  booked?: { id: number; amount_cents?: Hundredths } | null,
): PaymentAllocation {
  const amount_cents = booked?.amount_cents ?? request.amount_cents;
  const payments = booked?.id ? [{ id: booked.id, student_fee_id, amount_cents }] : [];
  return { payments, total_allocated_cents: amount_cents };
}

/** Taking money: what is typed, one write at a time, and the receipt once the server has booked it. */
@Injectable()
export class CashDeskService {
  readonly write = inject(ScreenWriteService);
  private readonly fees = inject(FeesService);
  private readonly receipts = inject(ReceiptDraftService);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly pupil = inject(ChosenPupilService);
  private readonly paymentAttempt = injectPaymentAttempt();
  private readonly isWanted = injectIsWanted();

  readonly selectedFeeId = signal<number | null>(null);
  readonly selectedFee = computed(
    () => this.pupil.studentFees().find(({ id }) => id === this.selectedFeeId()) ?? null,
  );
  private readonly owed = computed(
    () => {
      const { id, discount_cents, remaining_cents = 0 } = this.selectedFee() ?? {};
      return { of: `${id} ${discount_cents}`, francs: remaining_cents / 100 };
    },
    { equal: (before, after) => before.of === after.of },
  );
  /** Filled with what is owed, anew after a discount. A payment without a clear answer stays as typed. */
  readonly paymentAmountXof = linkedSignal<Francs | null>(() => this.owed().francs);
  readonly flexiblePaymentXof = signal<Francs | null>(null);
  readonly paymentMethod = signal('cash');
  readonly paymentDate = chosenDay();
  readonly paymentReference = signal('');
  readonly selectedDiscountId = keptChoice(this.pupil.discounts, ({ id }) => id);

  /** What remains is being read anew: the next amount must fit it. */
  readonly isLoading = computed(() => this.write.busy() || this.pupil.isLoading());
  /** An amount that waits in the queue must be typed anew before it can be sent again. */
  readonly flexiblePaymentIsKept = linkedSignal({
    source: this.flexiblePaymentXof,
    computation: () => false,
  });

  private readonly message = this.write.outcome;
  /** Stands again when the press came to nothing: a payment may still be unconfirmed. */
  private lastMessage: WriteOutcome | null = null;
  private readonly pressed = signal<'page' | 'line' | 'spread'>('page');
  readonly notice = computed<Notice | null>(() => {
    const text = this.pupil.loadError();
    return this.message() ?? (text ? { kind: 'danger', text, unread: true } : null);
  });
  /** An answer stands at the button that was pressed, as long as that is there. */
  readonly noticeAt = computed(() => {
    if (!this.message() || !this.pupil.studentFees().length) return 'page';
    return this.pressed() === 'line' && !this.selectedFee() ? 'panel' : this.pressed();
  });

  /** Another one whenever the form is begun anew or an amount typed: only what stands untouched is sent again. */
  private readonly begun = signal({});
  private readonly form = computed(() => ({
    begun: this.begun(),
    amounts: [this.paymentAmountXof(), this.flexiblePaymentXof()],
  }));

  selectStudent(id: number): void {
    if (this.write.busy()) return;
    this.pupil.choose(id);
    this.selectedFeeId.set(null);
    this.flexiblePaymentXof.set(null);
    this.message.set(null);
    this.clearForm();
  }

  /** Tells whether the line can be paid. */
  pickFee(fee: StudentFee): boolean {
    if (fee.remaining_cents <= 0) {
      this.report(LINE_IS_SETTLED);
      return false;
    }
    this.message.set(null);
    this.selectedFeeId.set(fee.id);
    this.clearForm();
    this.fillRemaining();
    return true;
  }

  fillRemaining(): void {
    this.paymentAmountXof.set((this.selectedFee()?.remaining_cents ?? 0) / 100);
  }

  submitPayment(): void {
    this.press('line');
    const fee = this.selectedFee();
    const francs = this.paymentAmountXof() ?? 0;
    if (!fee) return;
    if (francs <= 0 || !this.paymentDate()) return this.write.refuse(AMOUNT_AND_DAY);
    const payment = this.payment(francs);
    const attempt = this.attempt(payment, [fee]);
    const booked = this.fees
      .createPayment(fee.id, payment, attempt.context)
      .pipe(map((reply) => ({ ...reply, data: onOneLine(fee.id, payment, reply.data) })));
    this.pay(attempt, payment, booked, {
      kept: () => this.selectedFeeId.set(null),
      refused: 'Paiement refusé par le serveur.',
    });
  }

  submitFlexiblePayment(): void {
    this.press('spread');
    const pupil = this.pupil.selectedStudentId();
    const payment = this.payment(this.flexiblePaymentXof() ?? 0);
    if (!pupil || this.flexiblePaymentIsKept()) return;
    if (payment.amount_cents < 1 || !payment.paid_at) return this.write.refuse(AMOUNT_AND_DAY);
    const attempt = this.attempt(payment, this.pupil.studentFees(), true);
    const booked = this.fees.allocateStudentPayment(pupil, payment, attempt.context);
    this.pay(attempt, payment, booked, {
      kept: () => this.flexiblePaymentIsKept.set(true),
      refused: 'Répartition du paiement impossible (montant ou élève).',
    });
  }

  applyDiscount(): void {
    this.press('line');
    const fee = this.selectedFeeId();
    const discount = this.selectedDiscountId();
    if (this.write.busy() || !fee || !discount) return;
    this.write.send(this.fees.applyDiscount(fee, discount), {
      refused: (error) => refusalMessage(error, 'Remise impossible.'),
    });
  }

  removeDiscount({ id }: StudentFee): void {
    this.press('page');
    this.write.send(this.fees.removeDiscount(id), {
      refused: (error) => refusalMessage(error, 'Impossible de retirer la remise.'),
    });
  }

  /** Something beside the two payment forms went wrong. */
  report(text: string): void {
    this.press('page');
    this.write.refuse(text);
  }

  private press(where: 'page' | 'line' | 'spread'): void {
    if (this.write.busy()) return;
    this.pressed.set(where);
    this.lastMessage = this.message();
    this.message.set(null);
  }

  private payment(francs: Francs): PaymentRequest {
    return {
      amount_cents: gnfToCents(francs),
      payment_method: this.paymentMethod().trim() || 'cash',
      paid_at: this.paymentDate(),
      reference: this.paymentReference().trim() || null,
    };
  }

  private attempt(
    payment: PaymentRequest,
    fees: readonly StudentFee[],
    isSpread = false,
  ): PaymentAttempt {
    const { id = 0, name = '' } = this.pupil.selectedStudent() ?? {};
    return this.paymentAttempt(payment, fees, { id, name }, this.form(), isSpread);
  }

  private pay(
    attempt: PaymentAttempt,
    payment: PaymentRequest,
    booked: Observable<WriteReply<PaymentAllocation>>,
    { kept, refused }: { kept: () => void; refused: string },
  ): void {
    const student = this.pupil.selectedStudent();
    if (this.write.busy() || !student) return;
    if (attempt.objection) return this.write.refuse(attempt.objection);
    if (!this.isWanted(attempt)) return this.message.set(this.lastMessage);
    const sent = { student, fees: this.pupil.readFees(), isShown: attempt.isShown };
    const isBooked = (reply: WriteReply<PaymentAllocation>) => !!reply.data?.payments.length;
    this.write.send(
      // Also when the desk has been left.
      booked.pipe(tap((reply) => isBooked(reply) && this.pupil.renewCopies(student.id))),
      { refused: (error) => refusalMessage(error, refused) },
      (_, reply) => {
        if (reply.data && isBooked(reply)) this.openReceipt(sent, payment, reply.data);
        else kept();
      },
    );
  }

  private openReceipt(
    { student, fees, isShown }: Pick<PaymentAttempt, 'isShown'> & SentFor,
    { payment_method, paid_at, reference }: PaymentRequest,
    { payments, total_allocated_cents }: PaymentAllocation,
  ): void {
    const allocationByFeeId = new Map<number, number>();
    for (const { student_fee_id: id, amount_cents } of isShown ? [] : payments)
      if (id) allocationByFeeId.set(id, (allocationByFeeId.get(id) ?? 0) + amount_cents);
    const user = this.auth.user();
    const paidIds = new Set(payments.map(({ student_fee_id }) => student_fee_id));
    const paid = fees.filter(({ id }) => paidIds.has(id));
    this.receipts.setDraft(
      buildPaymentReceipt({
        student,
        enrollment: this.pupil.enrollmentFor(student, paid),
        fees: linesOnSheet(fees, payments),
        allocationByFeeId,
        amountCents: total_allocated_cents,
        methodLabel: PAYMENT_METHOD_LABELS[payment_method] ?? payment_method,
        paidAt: paid_at,
        reference,
        ...receiptNumbering(payments),
        cashierName: user?.name ?? null,
        vadovoName: user?.vadovo_name ?? null,
      }),
    );
    this.selectedFeeId.set(null);
    this.flexiblePaymentXof.set(null);
    void this.router.navigateByUrl(routes.accountantReceipt);
  }

  private clearForm(): void {
    this.paymentMethod.set('cash');
    this.paymentDate.set(todayUtc());
    this.paymentReference.set('');
    this.begun.set({});
  }
}
