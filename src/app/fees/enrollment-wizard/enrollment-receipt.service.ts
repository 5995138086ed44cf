/*
 * Turns an enrolment that has just been recorded into the receipt to print. `read` asks for the
 * pupil's fee lines, then for the payments, and hands both to the private `build`, which fills
 * each gap from what was sent with the enrolment. A read that fails becomes an empty list, so
 * `build` treats a failure and an empty answer alike. The service keeps nothing between calls.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, map, Observable, of, switchMap } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { Student } from '../../students/student.model';
import { Hundredths } from '../../ui/money';
import { Enrollment } from '../enrollment.model';
import { EnrollmentFeesPreview, PaymentTrace, StudentFee } from '../fees.model';
import { FeesService } from '../fees.service';
import { buildPaymentReceipt, PaymentReceipt, receiptNumbering } from '../payment-receipt.model';
import { previewLinesToFees } from './new-enrollment';

/** An enrolment that the server has recorded, with everything as it was sent. */
export interface RecordedEnrollment {
  student: Student;
  enrollment: Pick<Enrollment, 'vadovo_class' | 'vadovo_year'>;
  /**
   * Needed only when no fee lines come back; if it is null then too, the receipt has no lines.
   */
  preview: EnrollmentFeesPreview | null;
  optionalFeeIds: ReadonlySet<number>;
  paymentCents: Hundredths;
  paymentMethod: string;
  paidAt: string;
}

/**
 * A method that isn't listed here is printed as its raw code.
 */
const RECEIPT_METHODS: Readonly<Record<string, string>> = {
  cash: 'Espèce',
  mobile_money: 'Orange Money / Mobile',
  bank_transfer: 'Virement bancaire',
  card: 'Carte bancaire',
  other: 'Autre',
};

/** Above every real payment, and the same each time it is printed. */
const PROVISIONAL_NUMBERS = 900_000_000;

/** The receipt of a first payment, or the enrolment sheet when nothing was paid. */
@Injectable({ providedIn: 'root' })
export class EnrollmentReceiptService {
  private readonly fees = inject(FeesService);
  private readonly auth = inject(AuthService);

  /** What can't be read is made from what was sent: the receipt comes in any case. */
  read(recorded: RecordedEnrollment): Observable<PaymentReceipt> {
    const studentUserId = recorded.student.id;
    // The inner `catchError` keeps the fee lines already read when only the payments fail. The
    // outer one covers the fee lines themselves, and in that case the payments are not asked for.
    return this.fees.listStudentFees(studentUserId).pipe(
      switchMap((lines) =>
        this.fees.listPaymentTraces({ studentUserId }).pipe(
          map((payments) => ({ lines, payments })),
          catchError(() => of({ lines, payments: [] })),
        ),
      ),
      catchError(() => of({ lines: [], payments: [] })),
      map(({ lines, payments }) => this.build(recorded, lines, payments)),
    );
  }

  private build(
    recorded: RecordedEnrollment,
    lines: StudentFee[],
    payments: PaymentTrace[],
  ): PaymentReceipt {
    const { student, paymentCents, paymentMethod } = recorded;
    const user = this.auth.user();
    // With no payments, pupil 42 gets number 900000042 and no PDF.
    const numbering = payments.length
      ? receiptNumbering(payments)
      : { paymentId: PROVISIONAL_NUMBERS + student.id, hasPdf: false };
    // Nothing is found under a provisional number: the reference is then null and the cashier is
    // the signed-in user.
    const payment = payments.find(({ id }) => id === numbering.paymentId);
    // A sent amount of 0 falls back to the sum of the payments read: 20000 and 5000 give 25000. If
    // that is 0 too, the label and the notes become those of an enrolment sheet.
    const amountCents =
      paymentCents || payments.reduce((total, { amount_cents }) => total + amount_cents, 0);
    return buildPaymentReceipt({
      student,
      enrollment: recorded.enrollment,
      fees: lines.length
        ? lines
        : previewLinesToFees(recorded.preview, recorded.optionalFeeIds, student.id, amountCents),
      // The lines already include the payment.
      allocationByFeeId: new Map(),
      amountCents,
      methodLabel: amountCents
        ? (RECEIPT_METHODS[paymentMethod] ?? paymentMethod)
        : "Fiche d'inscription / Engagement",
      paidAt: recorded.paidAt,
      reference: payment?.reference ?? null,
      notes: amountCents
        ? "Encaissement initial lors de l'inscription"
        : 'Inscription scolaire sans acompte initial',
      ...numbering,
      cashierName: payment?.received_by?.name ?? user?.name ?? 'Service Comptabilité',
      vadovoName: user?.vadovo_name ?? null,
    });
  }
}
