import { HttpContext } from '@angular/common/http';
import { computed, DestroyRef, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { Router } from '@angular/router';
import { TranslateService } from '@ngx-translate/core';
import { finalize, map, Observable } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { WriteReply } from '../../core/reply';
import { routes } from '../../core/route-names';
import { anotherWrite, isOutcomeUnknown } from '../../core/offline/single-write.service';
import { ConfirmService } from '../../ui/confirm.service';
import { formatGnf, gnfToCents } from '../../ui/money';
import { Notice } from '../../ui/notice.component';
import { accepted, isKeptForLater } from '../../ui/write-outcome';
import { injectFailureText } from '../../ui/failure-text';
import {
  PAYMENT_METHOD_LABELS,
  PaymentAllocation,
  PaymentRequest,
  StudentFee,
  studentFeeState,
  todayUtc,
} from '../fees.model';
import { FeesService } from '../fees.service';
import { buildPaymentReceipt } from '../payment-receipt.model';
import { ReceiptDraftService } from '../receipt-draft.service';
import { ChosenPupilService } from './chosen-pupil.service';
import { SentPayment, UnconfirmedPaymentsService } from './unconfirmed-payments.service';

const LINE_IS_SETTLED = 'Cette ligne de frais est déjà intégralement payée (Reste : 0 GNF).';
const ALL_LINES_SETTLED =
  'Toutes les lignes de frais de cet élève sont déjà intégralement soldées.';

/** Taking money: what is typed, one write at a time, and the receipt once the server has booked it. */
@Injectable()
export class CashDeskService {
  private readonly fees = inject(FeesService);
  private readonly receipts = inject(ReceiptDraftService);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly translate = inject(TranslateService);
  private readonly failureText = injectFailureText();
  private readonly destroyRef = inject(DestroyRef);
  private readonly pupil = inject(ChosenPupilService);
  private readonly confirm = inject(ConfirmService);
  private readonly unconfirmed = inject(UnconfirmedPaymentsService).byContent;

  readonly selectedFeeId = signal<number | null>(null);
  readonly selectedFee = computed(
    () => this.pupil.studentFees().find(({ id }) => id === this.selectedFeeId()) ?? null,
  );
  readonly paymentAmountXof = signal<number | null>(0);
  readonly flexiblePaymentXof = signal<number | null>(0);
  readonly paymentMethod = signal('cash');
  readonly paymentDate = signal(todayUtc());
  readonly paymentReference = signal('');
  readonly selectedDiscountId = linkedSignal(() => this.pupil.discounts()[0]?.id ?? null);

  /** While something is being sent, nothing else can be: the first action closes the desk to the next. */
  readonly isHeld = signal(false);
  readonly isLoading = computed(() => this.isHeld() || this.pupil.isLoading());
  /** An amount that waits in the queue must be typed anew before it can be sent again. */
  readonly flexiblePaymentIsKept = linkedSignal({
    source: this.flexiblePaymentXof,
    computation: () => false,
  });

  private readonly message = signal<Notice | null>(null);
  readonly notice = computed<Notice | null>(() => {
    const text = this.pupil.loadError();
    return this.message() ?? (text ? { kind: 'danger', text } : null);
  });

  /** The unconfirmed payment that the form still holds: sent again as it stands, it is the same one. */
  private heldByForm: string | null = null;

  selectStudent(id: number): void {
    if (this.isHeld()) return;
    this.pupil.choose(id);
    this.selectedFeeId.set(null);
    this.flexiblePaymentXof.set(0);
    this.message.set(null);
    this.clearForm();
  }

  /** Tells whether the line can be paid. */
  pickFee(fee: StudentFee): boolean {
    if (studentFeeState(fee) === 'settled') {
      this.fail(LINE_IS_SETTLED);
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
    const fee = this.selectedFee();
    const typed = this.paymentAmountXof() ?? 0;
    if (!fee || typed <= 0) return;
    const amount = gnfToCents(typed);
    const tooMuch = `Le montant saisi (${formatGnf(amount)}) dépasse le reste à payer (${formatGnf(fee.remaining_cents)}).`;
    this.pay({
      target: `line ${fee.id}`,
      isFor: ({ id }) => id === fee.id,
      amount,
      objection:
        studentFeeState(fee) === 'settled'
          ? LINE_IS_SETTLED
          : amount > fee.remaining_cents && tooMuch,
      send: (request, context) =>
        this.fees.createPayment(fee.id, request, context).pipe(
          map((reply) => {
            const id = reply.data?.id;
            const amount_cents = reply.data?.amount_cents ?? amount;
            const payments = id ? [{ id, student_fee_id: fee.id, amount_cents }] : [];
            return { ...reply, data: { payments, total_allocated_cents: amount_cents } };
          }),
        ),
      kept: () => this.selectedFeeId.set(null),
      fallback: 'Paiement refusé par le serveur.',
    });
  }

  submitFlexiblePayment(): void {
    const pupil = this.pupil.selectedStudentId();
    const amount = gnfToCents(this.flexiblePaymentXof() ?? 0);
    const total = this.pupil.totalOpenRemainingCents();
    if (!pupil || amount < 1 || this.flexiblePaymentIsKept()) return;
    const tooMuch = `Le montant (${formatGnf(amount)}) dépasse le total restant dû (${formatGnf(total)}).`;
    this.pay({
      target: `pupil ${pupil}`,
      isFor: () => true,
      amount,
      objection: total <= 0 ? ALL_LINES_SETTLED : amount > total && tooMuch,
      send: (request, context) => this.fees.allocateStudentPayment(pupil, request, context),
      kept: () => this.flexiblePaymentIsKept.set(true),
      fallback: 'Répartition du paiement impossible (montant ou élève).',
    });
  }

  applyDiscount(): void {
    const fee = this.selectedFeeId();
    const discount = this.selectedDiscountId();
    if (this.isHeld() || !fee || !discount) return;
    this.hold(this.fees.applyDiscount(fee, discount)).subscribe({
      next: (reply) => {
        if (isKeptForLater(reply)) this.message.set(accepted(reply, ''));
        this.pupil.refresh();
      },
      error: () => this.fail('Remise impossible.'),
    });
  }

  fail(text: string): void {
    this.message.set({ kind: 'danger', text });
  }

  private pay(payment: {
    target: string;
    isFor: (fee: StudentFee) => boolean;
    amount: number;
    objection: string | false;
    send: (
      request: PaymentRequest,
      context?: HttpContext,
    ) => Observable<WriteReply<PaymentAllocation>>;
    kept: () => void;
    fallback: string;
  }): void {
    const student = this.pupil.selectedStudent();
    if (this.isHeld() || !student || !this.paymentDate()) return;
    const request: PaymentRequest = {
      amount_cents: payment.amount,
      payment_method: this.paymentMethod().trim() || 'cash',
      paid_at: this.paymentDate(),
      reference: this.paymentReference().trim() || null,
    };
    const fees = this.pupil.studentFees();
    const paid = (lines: readonly StudentFee[]) =>
      lines.filter(payment.isFor).reduce((sum, { paid_cents }) => sum + paid_cents, 0);

    const content = JSON.stringify([this.auth.owner(), payment.target, request]);
    const first = this.unconfirmed.get(content);
    // Until the lines show the first one, sending it again under its id can't go wrong.
    const isBooked = !!first && paid(fees) - paid(first.fees) >= payment.amount;
    const isSecondTry = isBooked && content === this.heldByForm;
    const isSecondPayment = isBooked && !isSecondTry;
    if (payment.objection && !isSecondTry) return this.fail(payment.objection);
    if (isSecondPayment && !this.wantsAnother(payment.amount, student.name)) return;

    const enrollment = this.pupil.enrollmentByUserId().get(student.id);
    const sent: SentPayment = isSecondTry ? first : { student, enrollment, fees };
    const context = isSecondPayment ? anotherWrite() : undefined;
    this.unconfirmed.set(content, sent);
    this.heldByForm = content;
    this.hold(payment.send(request, context)).subscribe({
      next: (reply) => {
        this.unconfirmed.delete(content);
        if (isKeptForLater(reply)) this.message.set(accepted(reply, ''));
        if (reply.data?.payments.length) {
          this.pupil.renewCopies(student.id);
          this.openReceipt(sent, request, reply.data);
        } else {
          payment.kept();
          this.pupil.refresh();
        }
      },
      error: (error: unknown) => {
        if (!isOutcomeUnknown(error)) this.unconfirmed.delete(content);
        this.fail(this.failureText(error, payment.fallback));
        this.pupil.refresh();
      },
    });
  }

  private wantsAnother(cents: number, name: string): boolean {
    const payment = { amount: formatGnf(cents), name };
    return this.confirm.ask(
      this.translate.instant('accountant.payments.another', payment) as string,
    );
  }

  private hold<T>(write: Observable<T>): Observable<T> {
    this.isHeld.set(true);
    this.message.set(null);
    return write.pipe(finalize(() => this.isHeld.set(false)));
  }

  private openReceipt(
    { student, enrollment, fees }: SentPayment,
    { payment_method, paid_at, reference }: PaymentRequest,
    { payments, total_allocated_cents }: PaymentAllocation,
  ): void {
    // Whoever has left the desk meanwhile finds the receipt in the history.
    if (this.destroyRef.destroyed) return;
    const allocationByFeeId = new Map<number, number>();
    for (const { student_fee_id: id, amount_cents } of payments)
      if (id) allocationByFeeId.set(id, (allocationByFeeId.get(id) ?? 0) + amount_cents);
    const user = this.auth.user();
    this.receipts.setDraft(
      buildPaymentReceipt({
        student,
        enrollment,
        fees,
        allocationByFeeId,
        amountCents: total_allocated_cents,
        methodLabel: PAYMENT_METHOD_LABELS[payment_method] ?? payment_method,
        paidAt: paid_at,
        reference,
        paymentId: payments[0].id,
        cashierName: user?.name ?? null,
        vadovoName: user?.vadovo_name ?? null,
      }),
    );
    this.selectedFeeId.set(null);
    this.flexiblePaymentXof.set(0);
    void this.router.navigateByUrl(routes.accountantReceipt);
  }

  private clearForm(): void {
    this.paymentMethod.set('cash');
    this.paymentDate.set(todayUtc());
    this.paymentReference.set('');
    this.heldByForm = null;
  }
}
