/*
 * Shows payments as a list whose entries open for details, and turns a past payment back into a
 * receipt. A PDF comes ready from the server, while the receipt on screen is rebuilt: the payer is
 * found, their fees and payments are read, the parts paid together are gathered, and the result
 * goes as a draft to the receipt page. ChosenPupilService supplies the pupils and payments. One
 * flag keeps a second receipt from being opened while the first is still being read.
 */
import { Component, DestroyRef, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { catchError, finalize, forkJoin, of } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { routes } from '../../core/route-names';
import { todayUtc } from '../../core/today';
import { Student } from '../../students/student.model';
import { formatGnf } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { injectSaveFile } from '../../ui/save-file';
import {
  PAYMENT_CHANNEL_LABELS,
  PAYMENT_METHOD_LABELS,
  PaymentTrace,
  StudentFee,
} from '../fees.model';
import { FeesService } from '../fees.service';
import { buildPaymentReceipt } from '../payment-receipt.model';
import { ReceiptDraftService } from '../receipt-draft.service';
import { Reprint, reprint } from '../reprint';
import { CashDeskService } from './cash-desk.service';
import { ChosenPupilService } from './chosen-pupil.service';

/**
 * Enrollments and profile may be absent here, so a payer known only by the id and name on a
 * payment fits too.
 */
type Payer = Pick<Student, 'id' | 'name' | 'enrollments' | 'student_profile'>;

/** The chosen pupil's payments, or the school's latest, each with its details, receipt and PDF. */
@Component({
  selector: 'app-payment-history',
  imports: [PAGE],
  templateUrl: './payment-history.component.html',
})
export class PaymentHistoryComponent {
  private readonly fees = inject(FeesService);
  private readonly receipts = inject(ReceiptDraftService);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly desk = inject(CashDeskService);
  private readonly saveFile = injectSaveFile();
  protected readonly pupil = inject(ChosenPupilService);

  /**
   * The computation ignores its source: a change of pupil is enough to close the open entry.
   * Choosing the same pupil again leaves it open.
   */
  protected readonly expandedTraceId = linkedSignal<unknown, number | null>({
    source: this.pupil.selectedStudentId,
    computation: () => null,
  });
  protected readonly isOpening = signal(false);
  protected readonly formatAmount = formatGnf;
  /**
   * A code without a label is shown as it stands.
   */
  protected readonly methodLabel = (code: string) => PAYMENT_METHOD_LABELS[code] ?? code;
  protected readonly channelLabel = (code: string) => PAYMENT_CHANNEL_LABELS[code] ?? code;

  /**
   * Builds only the lines for which the payment has data, so a payment with no receiver, mobile
   * money or notes gives an empty list.
   */
  protected details({ received_by, mobile_money, notes }: PaymentTrace) {
    const line = (key: string, text: string) => ({ key: `accountant.payments.${key}`, text });
    return [
      ...(received_by ? [line('historyParent', `${received_by.name} (${received_by.role})`)] : []),
      ...(mobile_money
        ? [
            line('historyPhone', mobile_money.phone_number),
            line('historyProvider', mobile_money.provider.toUpperCase()),
            line('historyExternalRef', mobile_money.external_reference),
            line('historyDjomyId', mobile_money.provider_transaction_id || '—'),
          ]
        : []),
      ...(notes ? [line('historyNotes', notes)] : []),
    ];
  }

  /**
   * One entry at most is open. With 12 open, a press on 12 gives null and a press on 15 gives 15.
   */
  protected toggleTraceDetails(id: number): void {
    this.expandedTraceId.update((open) => (open === id ? null : id));
  }

  protected downloadTraceReceipt(id: number): void {
    this.fees.downloadPaymentReceiptPdf(id).subscribe({
      next: (pdf) => this.saveFile(pdf, `recu-paiement-${id}.pdf`),
      error: () => this.desk.report('Impossible de télécharger le reçu.'),
    });
  }

  /**
   * A payment without a pupil id falls back on the chosen pupil. If nobody is chosen either, the
   * payer gets id 0, which later means that nothing is read for them.
   */
  protected viewTraceReceipt(trace: PaymentTrace): void {
    const payer = trace.student_user_id
      ? this.pupil.students().find(({ id }) => id === trace.student_user_id)
      : this.pupil.selectedStudent();
    // A pupil who has left is no longer in the list, but the payment still names them.
    const named = { id: trace.student_user_id ?? 0, name: trace.student_name || 'Élève' };
    this.openTraceReceiptWithStudent(trace, payer ?? named);
  }

  /** What the payer owes is read now: the paper must not call settled what is not. */
  private openTraceReceiptWithStudent(trace: PaymentTrace, student: Payer): void {
    if (this.isOpening()) return;
    this.isOpening.set(true);
    // Id 0 counts as no pupil, so no request is made and both lists are empty.
    const read = student.id
      ? forkJoin([this.fees.listStudentFees(student.id), this.pupil.readPayments(student.id)])
      : of<[StudentFee[], PaymentTrace[]]>([[], []]);
    // A failed read counts as two empty lists, so the receipt still opens from the payment alone.
    // The flag is released on success, on failure and when the screen is left.
    read
      .pipe(
        catchError(() => of<[StudentFee[], PaymentTrace[]]>([[], []])),
        takeUntilDestroyed(this.destroyRef),
        finalize(() => this.isOpening.set(false)),
      )
      .subscribe(([lines, payments]) => {
        // Payments taken together share one sheet. Payment 42 with paid_together_id 41 belongs to
        // sheet 41, and payment 41 without one falls back on its own id, so both are found.
        const sheetOf = ({ id, paid_together_id }: PaymentTrace) => paid_together_id ?? id;
        // The payment itself is put in front because the read brings a limited number and may have
        // failed. That it can then occur twice does no harm: the parts are only searched for fee
        // ids.
        const parts = [trace, ...payments].filter((one) => sheetOf(one) === sheetOf(trace));
        // These fees decide which year's class the receipt names; with none, enrollmentFor takes
        // the present class.
        const paid = lines.filter(({ id }) => parts.some((part) => part.student_fee_id === id));
        this.openReceipt(trace, student, reprint(trace, lines, payments), paid);
      });
  }

  private openReceipt(
    trace: PaymentTrace,
    student: Payer,
    sheet: Reprint,
    paid: readonly StudentFee[],
  ): void {
    const user = this.auth.user();
    const method = trace.payment_method || 'cash';
    // Values written after the spread win over the sheet's own of the same name. The day is the
    // first ten characters of the payment's timestamp, or today if there is none.
    this.receipts.setDraft(
      buildPaymentReceipt({
        student,
        enrollment: this.pupil.enrollmentFor(student, paid),
        ...sheet,
        allocationByFeeId: new Map(),
        methodLabel: this.methodLabel(method),
        paidAt: trace.paid_at?.slice(0, 10) || todayUtc(),
        paidAtTime: null,
        reference: trace.reference,
        notes: trace.notes,
        cashierName: trace.received_by?.name || user?.name || 'Service Comptabilité',
        vadovoName: user?.vadovo_name ?? null,
      }),
    );
    // Comes after setDraft, so that the receipt page finds the draft when it opens.
    void this.router.navigateByUrl(routes.accountantReceipt);
  }
}
