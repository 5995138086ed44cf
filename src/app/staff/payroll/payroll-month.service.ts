/*
 * Holds the chosen month, reads its payrolls and summary, and sends calculations and payments. The
 * two period signals drive the read, and the rows on show come from its last good answer. What a
 * row offers depends on the row and on the writes still waiting to be sent. A payment runs from
 * `pay`, which reads the row afresh, to `payNow`, which settles the amount, asks if it has
 * changed, and sends.
 */
import { computed, effect, inject, Injectable, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { catchError, EMPTY, forkJoin, map, of, switchMap } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { latestRead } from '../../core/latest-read';
import { answersOnce } from '../../core/offline/request-marks';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { UnsentWrites } from '../../ui/unsent-writes';
import { chosenDay } from '../../core/today';
import { ConfirmService } from '../../ui/confirm.service';
import { formatAppDate } from '../../ui/dates';
import { injectIsWanted } from '../../ui/is-wanted';
import { formatFrancs, formatWholeAmount } from '../../ui/money';
import { injectSaveFile } from '../../ui/save-file';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { withReason } from '../../ui/server-words';
import {
  chosenMonth,
  Month,
  PaymentMethod,
  PayrollPayment,
  teacherName,
  TeacherPayroll,
} from '../teacher-hr.model';
import { TeacherHrService } from '../teacher-hr.service';
import { PAYROLL_TEXT, PayrollText } from './payroll-texts';

/** What stands at the end of a payroll's row. */
type PayrollOffer = 'pay' | 'receipt' | 'paymentWaiting' | 'generateWaiting' | null;

/**
 * The last entry of the list counts as the latest, so payments with ids 3 and 7 give 7. A missing
 * list and an empty one both give null.
 */
export const latestPaymentId = ({ salary_payments }: TeacherPayroll) =>
  salary_payments?.at(-1)?.id ?? null;

/** A payment names no amount, so nothing is paid while the figures are about to change. */
export function payrollOffer(
  payroll: TeacherPayroll,
  waiting: { payment: boolean; calculation: boolean },
): PayrollOffer {
  // Paid comes first, so neither a waiting write nor a missing qualification can hide the receipt.
  // Without a payment in the list there is no receipt to offer.
  if (payroll.status === 'paid') return latestPaymentId(payroll) === null ? null : 'receipt';
  // A waiting payment is tested before the qualification and the calculation, so that a row
  // already being paid does not offer a second payment.
  if (waiting.payment) return 'paymentWaiting';
  if (!payroll.is_qualified) return null;
  return waiting.calculation ? 'generateWaiting' : 'pay';
}

/** One month's payroll, for the two screens that show it. */
@Injectable()
export class PayrollMonthService {
  /**
   * Without `providedIn`, this service has to be named in a provider, and everything beneath that
   * provider shares its state.
   */
  private readonly hrApi = inject(TeacherHrService);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly unsent = inject(UnsentWrites);
  private readonly write = inject(ScreenWriteService);
  private readonly translate = inject(TranslateService);
  private readonly text = inject(PAYROLL_TEXT);
  private readonly confirm = inject(ConfirmService);
  private readonly saveFile = injectSaveFile();
  private readonly isWanted = injectIsWanted();

  readonly periodYear = signal<number | null>(new Date().getFullYear());
  /**
   * `getMonth` counts from 0, so January gives 0 + 1 = 1.
   */
  readonly periodMonth = signal<number | null>(new Date().getMonth() + 1);
  readonly period = chosenMonth(this.periodYear, this.periodMonth);
  /** For whichever row is paid next. */
  readonly payMethod = signal<PaymentMethod>('orange_money');
  readonly payDate = chosenDay();
  readonly payReference = signal('');

  readonly read = latestRead(
    () => {
      const month = this.period() as Month;
      // `forkJoin` answers only when both requests have, so the rows and the summary come from the
      // same read; if either fails, the whole read fails.
      return forkJoin({
        rows: this.hrApi.listPayrolls(month),
        summary: this.hrApi.payrollSummary(month),
      });
    },
    { about: this.period },
  );
  /**
   * After a failed read the value counts as absent, so rows and summary empty together and no old
   * figures stand beside the error.
   */
  private readonly shown = computed(() => (this.read.hasFailed() ? undefined : this.read.value()));
  readonly rows = computed(() => this.shown()?.rows ?? []);
  readonly summary = computed(() => this.shown()?.summary);
  readonly loading = computed(() => this.read.isAwaited());
  readonly saving = this.write.busy.asReadonly();
  /** After a write the old rows stay until the new ones are there, but nothing in them can be pressed. */
  readonly isHeld = computed(() => this.saving() || this.read.isLoading());
  readonly error = computed(() => (this.read.hasFailed() ? this.text('loadError') : ''));

  /** Also what another visit to this page has sent a moment ago; the one under way here shows by itself. */
  private readonly queued = computed(() =>
    this.saving() ? [] : this.unsent.at('/teacher-payrolls'),
  );
  private readonly isCalculationWaiting = computed(() =>
    this.queued().some(({ url, body }) => {
      // A waiting calculation blocks only its own month: one for 3/2025 has no effect on the rows
      // of 4/2025.
      const month = body as Month;
      return (
        url.endsWith('/generate') &&
        month.period_year === this.period()?.period_year &&
        month.period_month === this.period()?.period_month
      );
    }),
  );

  constructor() {
    effect(() => {
      // Read only to make the effect depend on it: the write state begins anew when the month
      // changes, so an outcome does not stay beside another month's rows.
      this.period();
      this.write.begin();
    });
  }

  offer(payroll: TeacherPayroll): PayrollOffer {
    // The whole address is compared, so for payroll 12 only a waiting write that ends in
    // "/teacher-payrolls/12/pay" counts.
    const address = `/teacher-payrolls/${payroll.id}/pay`;
    return payrollOffer(payroll, {
      payment: this.queued().some(({ url }) => url === apiUrl + address),
      calculation: this.isCalculationWaiting(),
    });
  }

  generate(): void {
    const month = this.period();
    if (!month) return;
    this.write.send(this.hrApi.generatePayrolls(month), {
      refused: (error) => withReason(this.translated('generateError'), error),
    });
  }

  pay(payroll: TeacherPayroll): void {
    const month = this.period();
    // The conditions of the button are tested again, since the state may have changed between
    // drawing and click. A payment also needs a date.
    if (!month || this.isHeld() || this.offer(payroll) !== 'pay' || !this.payDate()) return;
    const reference = this.payReference().trim();
    // An empty reference spreads to nothing, so the key is left out of the request instead of
    // being sent empty.
    const payment = {
      payment_method: this.payMethod(),
      paid_at: this.payDate(),
      ...(reference && { reference }),
    };
    const salary = this.translate.instant('writes.things.salary') as string;
    const title = `${salary} ${month.period_month}/${month.period_year}`;
    // Another device may have paid or recalculated it: what is paid is what stands on the screen.
    const now = this.hrApi.listPayrolls(month, answersOnce()).pipe(
      catchError(() => of([])),
      map((rows) => rows.find(({ id }) => id === payroll.id) ?? payroll),
    );
    // If the fresh list cannot be read, or no longer has this row, `now` is the row from the
    // screen, and the payment goes on with its figures. `switchMap` makes reading and paying one
    // write, so the screen stays held throughout.
    this.write.send(
      now.pipe(switchMap((row) => this.payNow(payroll, row, payment, title))),
      {
        refused: (error) =>
          withReason(`${this.translated('payError')} ${teacherName(payroll)}.`, error),
      },
      (_, { data }) => {
        // The receipt is fetched at once, but only if the answer names the payment.
        if (data?.payment?.id) this.downloadReceipt(data.payment.id);
      },
    );
  }

  private payNow(
    shown: TeacherPayroll,
    now: TeacherPayroll,
    choices: Omit<PayrollPayment, 'net_amount_cents'>,
    title: string,
  ): ReturnType<TeacherHrService['payPayroll']> {
    // Both waits are given as false because `pay` has already tested them; what counts here is the
    // fresh status and qualification.
    const isPayable = payrollOffer(now, { payment: false, calculation: false }) === 'pay';
    // A row that can no longer be paid ends here without a question, as the confirmation is only
    // asked for a payable one. In both cases the list is read again, so that the screen catches
    // up, and `EMPTY` ends the write without a payment.
    if (!isPayable || !this.isStillWanted(shown, now)) {
      this.read.again();
      return EMPTY;
    }
    // The amount is that of the fresh row, the one the user has just seen or agreed to. The type
    // of `choices` leaves the amount out, so that the spread is not meant to bring another.
    const payment = { net_amount_cents: now.net_amount_cents, ...choices };
    // The payroll's id is part of the content, so equal amounts for two teachers still make
    // different attempts.
    const attempt = this.singleWrite.attempt({
      content: ['salary', now.id, payment],
      about: `payroll ${now.id}`,
      words: `${title} : ${this.wordsOf(now, payment)}`,
      form: this,
    });
    return this.isWanted(attempt) ? this.hrApi.payPayroll(now.id, payment, attempt.context) : EMPTY;
  }

  private isStillWanted(shown: TeacherPayroll, now: TeacherPayroll): boolean {
    // The amounts are compared as they are displayed, so a difference that the whole amount does
    // not show raises no question.
    const [before, after] = [shown, now].map((row) => formatWholeAmount(row.net_amount_cents));
    const change = `${teacherName(now)} : ${before} → ${after} GNF`;
    // The question is asked only when the two texts differ; equal ones count as agreed.
    return before === after || this.confirm.ask(`${this.translated('recalculated')}\n${change}`);
  }

  downloadReceipt(paymentId: number): void {
    // A failed download is shown as a refusal on the screen, but it does not undo the payment it
    // belongs to.
    this.hrApi.downloadSalaryReceiptPdf(paymentId).subscribe({
      next: (pdf) => this.saveFile(pdf, `recu-salaire-${paymentId}.pdf`),
      error: () => this.write.refuse(this.translated('receiptError')),
    });
  }

  private wordsOf(payroll: TeacherPayroll, { payment_method, paid_at, reference }: PayrollPayment) {
    const method = this.translated(`methods.${payment_method}`);
    const amount = formatFrancs(payroll.net_amount_cents);
    // Parts without a value are dropped before joining, so a payment without a reference does not
    // end in a comma.
    return [teacherName(payroll), amount, method, formatAppDate(paid_at), reference]
      .filter(Boolean)
      .join(', ');
  }

  private translated(name: PayrollText): string {
    return this.translate.instant(this.text(name)) as string;
  }
}
