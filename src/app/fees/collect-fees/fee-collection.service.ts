/*
 * Reads the fee lines and discounts, derives from them what is shown and what can be paid, and
 * sends payments and discounts through one write service. The lines as read become `rows` once the
 * queue is laid over them, and the open line and `payable` follow from those. A payment is first
 * made into an attempt, whose context travels with the request, and is sent only if it is wanted.
 * After a success the ticks are cleared, and a write for a single line also leaves its id in
 * `changedId`.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { catchError, from, map, mergeMap, Observable, of, toArray } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { behindScreens } from '../../core/offline/request-marks';
import { todayUtc } from '../../core/today';
import { withoutVerdict } from '../../ui/failure-text';
import { keptChoice, keptTicks } from '../../ui/kept-choice';
import { injectIsWanted } from '../../ui/is-wanted';
import { gnfToCents } from '../../ui/money';
import { Notice } from '../../ui/notice.component';
import { openedRow } from '../../ui/opened-row';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { accepted, isKeptForLater } from '../../ui/write-outcome';
import { payerName, PaymentRequest, StudentFee } from '../fees.model';
import { FeesService } from '../fees.service';
import { AMOUNT_AND_DAY, injectPaymentAttempt } from '../payment-attempt';
import { NOTHING_TYPED, proposedAmount } from '../proposed-amount';
import { WaitingPayment, WaitingPaymentsService } from '../waiting-payments.service';
import { isSelectable } from './collect-fees.model';

/** A payment counts as cut off after a minute, also while it waits inside the browser for its turn. */
const MOST_AT_ONCE = 6;

const payerOf = (line: StudentFee) => ({ id: line.student_user_id, name: payerName(line) });

/** Every fee line of the school, the selection, and the money taken for them. */
@Injectable()
export class FeeCollectionService {
  readonly write = inject(ScreenWriteService);
  private readonly fees = inject(FeesService);
  private readonly waiting = inject(WaitingPaymentsService);
  private readonly translate = inject(TranslateService);
  private readonly attempt = injectPaymentAttempt();
  private readonly isWanted = injectIsWanted();

  readonly list = latestRead(() => this.fees.listStudentFees());
  private readonly discountList = latestRead(() => this.fees.listDiscounts());
  readonly isAwaited = this.list.isAwaited;
  readonly isLoading = this.list.isLoading;
  /**
   * An empty list counts as read; only undefined means that nothing has come yet.
   */
  readonly isRead = computed(() => this.list.value() !== undefined);
  readonly readRows = computed(() => this.waiting.known(this.list.value() ?? []));
  /** As they will stand once the payments in the queue have arrived. */
  readonly rows = computed(() => this.waiting.laidOver(this.readRows(), this.discounts()));
  /**
   * Discounts not read yet count as none, so `rows` need not wait for them.
   */
  readonly discounts = computed(() =>
    (this.discountList.value() ?? []).filter(({ is_active }) => is_active),
  );
  /** By the line that they were taken for. */
  readonly refusedPayments = computed(() => {
    const refused = new Map<number | undefined, WaitingPayment[]>();
    for (const payment of this.waiting.refused())
      refused.set(payment.feeId, [...(refused.get(payment.feeId) ?? []), payment]);
    return refused;
  });

  readonly notice = computed<Notice | null>(() => {
    // The outcome of a write goes before this text, which shows again once the outcome is null.
    const text = this.list.hasFailed() ? 'Impossible de charger les frais eleve.' : '';
    return this.write.outcome() ?? (text ? { kind: 'danger', text, unread: true } : null);
  });

  readonly selectedIds = keptTicks(this.readRows, ({ id }) => id);
  /** What the payment of the selection takes, hidden lines included. */
  readonly payable = computed(() => {
    const ids = this.selectedIds();
    if (!ids.size) return [];
    // A tick alone is not enough: the line is judged as it will stand after the queue, so one with
    // nothing left to pay gets no payment of 0.
    return this.rows().filter(
      (line) => ids.has(line.id) && isSelectable(line) && line.remaining_cents > 0,
    );
  });

  readonly bulkPaymentMethod = signal('cash');

  /**
   * The arrow keeps `this` for `renewPayer`, which reads `selected` itself and so can only run
   * once this field is set.
   */
  readonly selected = openedRow({ renew: () => this.renewPayer() }, this.rows);
  private readonly proposed = proposedAmount(
    this.selected,
    () => this.write.busy() || !!this.write.outcome()?.isUnclear,
  );
  readonly paymentAmount = this.proposed.amount;
  readonly isAmountMeant = this.proposed.isMeant;
  readonly changedDebt = this.proposed.change;
  readonly paymentMethod = signal('cash');
  readonly paymentDate = signal('');
  readonly paymentReference = signal('');
  /** A line just paid or discounted, until it has been shown. */
  readonly changedId = signal<number | null>(null);
  readonly selectedDiscountId = keptChoice(this.discounts, ({ id }) => id);
  /**
   * Serves as a token: each new `{}` is another reference, so `form` changes when a line is chosen
   * anew, even if the amount is the same as before.
   */
  private readonly begun = signal({});
  private readonly form = computed(() => ({ begun: this.begun(), amount: this.paymentAmount() }));

  chooseForPayment(line: StudentFee): void {
    // Cleared before the line opens, because an unclear outcome keeps the condition given to
    // `proposedAmount` true.
    this.write.outcome.set(null);
    this.selected.open(line);
    this.paymentMethod.set('cash');
    this.paymentDate.set(todayUtc());
    this.paymentReference.set('');
    this.begun.set({});
  }

  /** Tells whether Enter in the amount may pay. */
  mayEnterPay(): boolean {
    const mayPay = this.proposed.mayBeEntered();
    // A false answer already comes with its message, so the caller has nothing to add.
    if (!mayPay) this.write.refuse(NOTHING_TYPED);
    return mayPay;
  }

  submitPayment(): void {
    const line = this.selected();
    // An empty field counts as 0 and falls below the minimum of one cent. Without an open line the
    // method ends with no message.
    const amount_cents = gnfToCents(this.paymentAmount() ?? 0);
    const paid_at = this.paymentDate();
    if (!line) return;
    if (amount_cents < 1 || !paid_at) return this.write.refuse(AMOUNT_AND_DAY);
    // A blank method falls back to cash, and a blank reference is sent as null, not as an empty
    // text.
    const payment: PaymentRequest = {
      amount_cents,
      payment_method: this.paymentMethod().trim() || 'cash',
      paid_at,
      reference: this.paymentReference().trim() || null,
    };
    const attempt = this.attempt(payment, [line], payerOf(line), this.form());
    if (attempt.objection) return this.write.refuse(attempt.objection);
    // An attempt that is not wanted ends here in silence and leaves the form as it was typed.
    if (!this.isWanted(attempt)) return;
    this.send(
      this.fees.createPayment(line.id, payment, attempt.context),
      'Paiement refuse ou invalide.',
      () => {
        // `line` was read at the press, so its id is still at hand after the form has closed.
        this.selected.close();
        this.changedId.set(line.id);
      },
    );
  }

  applyDiscountToSelectedFee(): void {
    // Both ids are taken at the press, so a later choice does not change which line is marked as
    // changed.
    const [line, discount] = [this.selected()?.id, this.selectedDiscountId()];
    if (line && discount)
      this.send(this.fees.applyDiscount(line, discount), 'Impossible d appliquer la remise.', () =>
        this.changedId.set(line),
      );
  }

  removeDiscountFromSelectedFee(): void {
    const line = this.selected()?.id;
    if (line) this.removeDiscount(line);
  }

  removeDiscount(line: number): void {
    this.send(this.fees.removeDiscount(line), 'Impossible de retirer la remise.', () =>
      this.changedId.set(line),
    );
  }

  /** What remains of every selected line. Each answer is waited for, whatever the others say. */
  paySelectedRemaining(): void {
    // While the lines are being read again, the remaining sums may be outdated, and each payment
    // takes exactly that sum.
    if (this.isLoading()) return;
    // One token for the whole press: its attempts share it, and a second press brings a new one.
    const form = {};
    // Three ticked lines that owe 50000, 0 and 20000 cents give two payments, as `payable` leaves
    // out the zero.
    const payments = this.payable()
      .map((line) => {
        const payment: PaymentRequest = {
          amount_cents: line.remaining_cents,
          payment_method: this.bulkPaymentMethod().trim() || 'cash',
          paid_at: todayUtc(),
          reference: null,
        };
        return { line, payment, attempt: this.attempt(payment, [line], payerOf(line), form) };
      })
      .filter(({ attempt }) => this.isWanted(attempt));
    // If no attempt was wanted, no write starts and the ticks stay.
    if (!payments.length) return;

    // A failure is turned into an entry with its error, so one refusal does not cancel the other
    // requests. `mergeMap` starts the next as soon as one ends, and `toArray` gives a single list
    // after the last, in order of completion, which is why each entry carries its line.
    const booked = from(payments).pipe(
      mergeMap(
        ({ line, payment, attempt }) =>
          this.fees.createPayment(line.id, payment, attempt.context).pipe(
            map((reply) => ({ line, reply, error: null as unknown })),
            catchError((error: unknown) => of({ line, reply: null, error })),
          ),
        MOST_AT_ONCE,
      ),
      toArray(),
    );
    this.write.send(booked, { refused: '' }, (_, ends) => {
      // A null error becomes an empty list and so disappears; only real failures are left.
      const errors = ends.flatMap(({ error }) => error ?? []);
      const kept = ends.find(({ reply }) => reply && isKeptForLater(reply));
      // What the open form was to take has been taken.
      if (ends.some(({ line, error }) => !error && line.id === this.selected()?.id))
        this.selected.close();
      // Returns before the ticks are cleared. If one of five payments fails, it stays ticked for
      // another press, while lines that have since been read as paid drop out of `payable`.
      if (errors.length) return this.write.refuse(this.bulkFailure(errors));
      // A single answer that is kept for later is enough to decide the message for the whole lot.
      if (kept) this.write.outcome.set(accepted(kept.reply, ''));
      this.selectedIds.set(new Set());
    });
  }

  private bulkFailure(errors: readonly unknown[]): string {
    const texts = errors.map(
      (error) => withoutVerdict(error) || 'Encaissement en lot partiellement echoue.',
    );
    // Six lines refused for the same reason give one sentence, as the set drops equal texts before
    // they are translated and joined.
    return [...new Set(texts)].map((text) => this.translate.instant(text) as string).join(' ');
  }

  private send(request: Observable<unknown>, refused: string, done: () => void): void {
    this.write.send(request, { refused }, () => {
      // Runs only after a success. The ticks are then cleared on every line, not just on the one
      // that was written.
      done();
      this.selectedIds.set(new Set());
    });
  }

  /** The lines of a whole school take too long for each payment. */
  private renewPayer(): void {
    const payer = this.selected()?.student_user_id;
    this.fees.listStudentFees(payer, behindScreens()).subscribe({
      next: (lines) => {
        // Rows are replaced by id where they stand. Lines of other payers keep their place, and a
        // line that the list did not have is not added.
        const newest = new Map(lines.map((line) => [line.id, line]));
        this.list.value.update((rows) => rows?.map((row) => newest.get(row.id) ?? row));
      },
      // A failed renewal leaves the lines as they were; without this handler RxJS would report the
      // error as unhandled.
      error: () => undefined,
    });
  }
}
