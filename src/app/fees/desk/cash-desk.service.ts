/*
 * Takes money for one line or spread over a pupil's lines, and applies or removes discounts, with
 * one shared outcome for all of it. Both submit methods build a request and an attempt and hand
 * them to `pay`, which checks, sends and gathers what the receipt needs. If the answer holds a
 * booked payment, the receipt is stored as a draft and opened; otherwise the form's own `kept`
 * step runs. `press` has to come before any message, since it sets the place of the notice and
 * clears the old one.
 */
import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { Router } from '@angular/router';
import { catchError, defaultIfEmpty, EMPTY, map, Observable, of, switchMap, timeout } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { routes } from '../../core/route-names';
import { chosenDay, todayUtc } from '../../core/today';
import { Student } from '../../students/student.model';
import { keptChoice } from '../../ui/kept-choice';
import { injectIsWanted } from '../../ui/is-wanted';
import { Francs, gnfToCents, Hundredths } from '../../ui/money';
import { Notice } from '../../ui/notice.component';
import { openedRow } from '../../ui/opened-row';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage, WriteOutcome } from '../../ui/write-outcome';
import {
  namedByYear,
  PAYMENT_METHOD_LABELS,
  PaymentAllocation,
  PaymentReply,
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
import { buildPaymentReceipt, PaymentReceipt, receiptNumbering } from '../payment-receipt.model';
import { NOTHING_TYPED, proposedAmount } from '../proposed-amount';
import { ReceiptDraftService } from '../receipt-draft.service';
import { PaidPart, reprint } from '../reprint';
import { ChosenPupilService } from './chosen-pupil.service';

/** So long a payer waits for the lines of the receipt. */
const PATIENCE = 2_000;

/** A payment for one line, told like one that was spread. */
function onOneLine(
  student_fee_id: number,
  request: PaymentRequest,
  booked?: { id: number; amount_cents?: Hundredths } | null,
): PaymentAllocation {
  // The amount in the answer goes before the one asked for. A request of 50000 cents answered with
  // id 9 and no amount gives one payment of 50000. Without an id the list stays empty, which `pay`
  // takes as no receipt, though the total is still 50000.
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

  readonly selectedFee = openedRow(this.pupil.lines, this.pupil.studentFees);
  private readonly proposed = proposedAmount(
    this.selectedFee,
    () => this.write.busy() || !!this.write.outcome()?.isUnclear,
  );
  readonly paymentAmountXof = this.proposed.amount;
  readonly isAmountMeant = this.proposed.isMeant;
  readonly changedDebt = this.proposed.change;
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
    // Runs again when the amount changes, and so takes back the true that was set after a kept
    // payment.
    computation: () => false,
  });

  /**
   * The same signal as the outcome of the write service, not a copy: setting it here changes what
   * `write.outcome` gives to other readers.
   */
  private readonly message = this.write.outcome;
  /** Stands again when the press came to nothing: a payment may still be unconfirmed. */
  private lastMessage: WriteOutcome | null = null;
  private readonly pressed = signal<'page' | 'line' | 'spread'>('page');
  readonly notice = computed<Notice | null>(() => {
    // Shows only while no write has left a message.
    const text = this.pupil.loadError();
    return this.message() ?? (text ? { kind: 'danger', text, unread: true } : null);
  });
  /** An answer stands at the button that was pressed, as long as that is there. */
  readonly noticeAt = computed(() => {
    // A failed read, or an answer with no lines on show, goes to the page. If a payment for one
    // line is kept, its form closes while "line" is still the pressed place, so the answer moves
    // to "panel".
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
    // The pupil must not change during a write: the receipt is built after the answer and reads
    // the lines of the pupil chosen at that time.
    if (this.write.busy()) return;
    this.pupil.choose(id);
    this.selectedFee.close();
    // A sum typed for one pupil must not stand ready for the next.
    this.flexiblePaymentXof.set(null);
    this.message.set(null);
    this.clearForm();
  }

  /** Tells whether the line can be paid. */
  pickFee(fee: StudentFee): boolean {
    // Checked before anything is opened, so a settled line leaves the form that is open as it is.
    if (fee.remaining_cents <= 0) {
      this.report(LINE_IS_SETTLED);
      return false;
    }
    this.message.set(null);
    this.selectedFee.open(fee);
    this.clearForm();
    return true;
  }

  fillRemaining(): void {
    // From cents to francs: 1250000 cents fill in 12500. Without an open line it is 0.
    this.paymentAmountXof.set((this.selectedFee()?.remaining_cents ?? 0) / 100);
    // Nobody typed this amount, so it is marked as meant here.
    this.isAmountMeant.set(true);
  }

  /** Tells whether Enter in the amount may pay. */
  mayEnterPay(): boolean {
    if (this.proposed.mayBeEntered()) return true;
    // Must come before `refuse`: `press` clears the outcome and would wipe out the refusal.
    this.press('line');
    this.write.refuse(NOTHING_TYPED);
    return false;
  }

  submitPayment(): void {
    this.press('line');
    const fee = this.selectedFee();
    const francs = this.paymentAmountXof() ?? 0;
    if (!fee) return;
    // An empty amount was turned into 0 above and is refused here with a message, whereas a
    // missing line ends in silence.
    if (francs <= 0 || !this.paymentDate()) return this.write.refuse(AMOUNT_AND_DAY);
    const payment = this.payment(francs);
    const attempt = this.attempt(payment, [fee]);
    // Gives the answer the shape of a spread payment, so that `pay` can treat both kinds alike.
    // The other fields of the reply, such as `student_fees`, pass through unchanged.
    const booked = this.fees
      .createPayment(fee.id, payment, attempt.context)
      .pipe(map((reply) => ({ ...reply, data: onOneLine(fee.id, payment, reply.data) })));
    this.pay(attempt, payment, booked, {
      // Used when the answer brings no receipt; with one, `openReceipt` closes the line.
      kept: () => this.selectedFee.close(),
      refused: 'Paiement refusé par le serveur.',
    });
  }

  submitFlexiblePayment(): void {
    this.press('spread');
    const pupil = this.pupil.selectedStudentId();
    const payment = this.payment(this.flexiblePaymentXof() ?? 0);
    if (!pupil || this.flexiblePaymentIsKept()) return;
    if (payment.amount_cents < 1 || !payment.paid_at) return this.write.refuse(AMOUNT_AND_DAY);
    // The attempt gets all lines of the pupil, because the sum is not tied to one of them.
    const attempt = this.attempt(payment, this.pupil.studentFees(), true);
    const booked = this.fees.allocateStudentPayment(pupil, payment, attempt.context);
    this.pay(attempt, payment, booked, {
      // Unlike the form for one line, this one stays open with its amount, which is only marked.
      kept: () => this.flexiblePaymentIsKept.set(true),
      refused: 'Répartition du paiement impossible (montant ou élève).',
    });
  }

  applyDiscount(): void {
    this.press('line');
    const fee = this.selectedFee()?.id;
    const discount = this.selectedDiscountId();
    // During a write `press` has changed nothing either, so the message and place of that write
    // stand.
    if (this.write.busy() || !fee || !discount) return;
    this.write.send(this.fees.applyDiscount(fee, discount), {
      refused: (error) => refusalMessage(error, 'Remise impossible.'),
    });
  }

  removeDiscount({ id }: StudentFee): void {
    // The line comes from the caller and need not be the open one, so the answer is told at the
    // page.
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
    // While a write runs, place and message belong to it.
    if (this.write.busy()) return;
    this.pressed.set(where);
    // Kept before the next step clears it; afterwards only null would be left to restore.
    this.lastMessage = this.message();
    this.message.set(null);
  }

  private payment(francs: Francs): PaymentRequest {
    // Blank methods become cash and blank references null, for both kinds of payment.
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
    booked: Observable<PaymentReply<PaymentAllocation>>,
    { kept, refused }: { kept: () => void; refused: string },
  ): void {
    const student = this.pupil.selectedStudent();
    // First of the checks, so that an objection to a second press cannot replace the message of a
    // write under way.
    if (this.write.busy() || !student) return;
    if (attempt.objection) return this.write.refuse(attempt.objection);
    if (!this.isWanted(attempt)) return this.message.set(this.lastMessage);
    // The receipt is part of the write: its callback comes only when the lines have been read or
    // given up, which can add two seconds to the answer.
    const answered = booked.pipe(
      switchMap((reply) => {
        // An answer without booked payments gives null, and `kept` runs in place of the receipt.
        const receipt: Observable<PaymentReceipt | null> = reply.data?.payments.length
          ? this.receiptFor(student, payment, reply.data, reply.student_fees)
          : of(null);
        return receipt.pipe(map((receipt) => ({ ...reply, receipt })));
      }),
    );
    this.write.send(
      answered,
      { refused: (error) => refusalMessage(error, refused) },
      (_, { receipt }) => (receipt ? this.openReceipt(receipt) : kept()),
    );
  }

  /**
   * The sheet as it will be printed again later, so others' payments count too. Lines that are not known in time
   * leave it without a balance.
   */
  private receiptFor(
    student: Student,
    { payment_method, paid_at, reference }: PaymentRequest,
    { payments }: PaymentAllocation,
    linesNow?: readonly StudentFee[],
  ): Observable<PaymentReceipt> {
    const { paymentId: first } = receiptNumbering(payments);
    const labels = new Map(this.pupil.readFees().map(({ id, label }) => [id, label]));
    // Payments made in one go are tied to the first. With ids 41, 42 and 43 and 41 as the first,
    // `paid_together_id` is null, 41 and 41. A line whose label is not known gets the general one.
    const parts = payments.map((part) => ({
      ...part,
      paid_at,
      fee_label: labels.get(part.student_fee_id ?? 0) ?? 'Frais de scolarité',
      paid_together_id: part.id === first ? null : first,
    }));
    type Known = readonly [readonly StudentFee[], readonly PaidPart[]];
    // A late or failed read ends as two empty lists and not as an error, which would have a booked
    // payment told as refused. `catchError` gives an empty stream, and `defaultIfEmpty` fills it.
    const read: Observable<Known> = this.pupil.readAnew(student.id).pipe(
      timeout({ first: PATIENCE }),
      catchError(() => EMPTY),
      defaultIfEmpty<Known, Known>([[], []]),
    );
    // Lines that came with the answer are used at once, without a read or a wait; payments of
    // others are then left empty.
    return (linesNow ? of<Known>([namedByYear(linesNow), []]) : read).pipe(
      map(([lines, others]) => {
        // A read made after the booking may already hold these payments; dropping them by id keeps
        // them from counting twice.
        const isOther = ({ id }: PaidPart) => parts.every((part) => part.id !== id);
        // The newest lines come first, and those read earlier follow, so the paid line is still
        // found when the new read brought nothing.
        const paid = [...lines, ...this.pupil.readFees()].filter(({ id }) =>
          parts.some((part) => part.student_fee_id === id),
        );
        const user = this.auth.user();
        // `parts[0]` exists because `pay` asks for a receipt only if the answer has at least one
        // payment.
        return buildPaymentReceipt({
          student,
          enrollment: this.pupil.enrollmentFor(student, paid),
          ...reprint(parts[0], lines, [...parts, ...others.filter(isOther)]),
          allocationByFeeId: new Map(),
          methodLabel: PAYMENT_METHOD_LABELS[payment_method] ?? payment_method,
          paidAt: paid_at,
          reference,
          cashierName: user?.name ?? null,
          vadovoName: user?.vadovo_name ?? null,
        });
      }),
    );
  }

  private openReceipt(receipt: PaymentReceipt): void {
    // Stored before the navigation starts, so that the draft is there when the receipt opens.
    this.receipts.setDraft(receipt);
    this.selectedFee.close();
    this.flexiblePaymentXof.set(null);
    void this.router.navigateByUrl(routes.accountantReceipt);
  }

  private clearForm(): void {
    // Leaves the amounts alone: `selectStudent` empties the one to be spread, while `pickFee`
    // keeps it.
    this.paymentMethod.set('cash');
    this.paymentDate.set(todayUtc());
    this.paymentReference.set('');
    this.begun.set({});
  }
}
