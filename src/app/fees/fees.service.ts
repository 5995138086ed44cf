/*
 * Turns calls from the pages into requests for tariffs, discounts, pupils' fee lines, payments and
 * reports. Simple listings share one private helper that unwraps the reply, while enrolment and
 * the two kinds of payment pass through SingleWriteService and the other writes go straight to
 * HttpClient. The listing of pupils' lines does more than fetch: it stamps the lines with a time,
 * may merge in lines told since, then names the years. A direct HttpClient call is sent on
 * subscription, so subscribing twice to such a write sends it twice.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { concatMap, defer, map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { answersOnce, LIVE_ONLY, showsLeaving } from '../core/offline/request-marks';
import { clock, COPY_OF, givenAt } from '../core/offline/own-write';
import { withWaiting } from '../core/offline/with-waiting';
import { whenSet } from '../core/query-params';
import { records, Reply, WriteReply } from '../core/reply';
import { SingleWriteService } from '../core/offline/single-write.service';
import { Student } from '../students/student.model';
import { Hundredths } from '../ui/money';
import {
  Discount,
  EnrollmentFeesPreview,
  FeeInstallment,
  FeesReport,
  FeesReportFilter,
  FeeType,
  OverdueStudent,
  PaymentAllocation,
  PaymentReply,
  PaymentRequest,
  PaymentTrace,
  QuickEnrollmentRequest,
  StudentFee,
  StudentFeeProvisionRequest,
  StudentFeeProvisionResult,
  TariffReply,
  VadovoFee,
  VadovoFeeBulkRequest,
  namedByYear,
} from './fees.model';
import { lastTold, ToldLinesService } from './told-lines.service';

/**
 * Fees, pupils' fee lines and payments. Reads hand on the records, writes the whole reply: one kept
 * for later has no `data`, so there is no payment and no receipt yet.
 */
@Injectable({ providedIn: 'root' })
export class FeesService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);
  /**
   * Consulted in listStudentFees alone, when the list of the whole school arrives as a copy.
   */
  private readonly toldLines = inject(ToldLinesService);

  /**
   * The caller may add marks of its own through `marked`, which receives the context already
   * prepared by withWaiting. By default that context goes on unchanged.
   */
  listFeeTypes(marked = (context: HttpContext) => context): Observable<FeeType[]> {
    return this.list('/fee-types', {}, marked(withWaiting()));
  }

  createFeeType(body: Partial<FeeType>): Observable<WriteReply<FeeType>> {
    return this.http.post<WriteReply<FeeType>>(`${apiUrl}/fee-types`, body);
  }

  updateFeeType(id: number, body: Partial<FeeType>): Observable<WriteReply<FeeType>> {
    return this.http.patch<WriteReply<FeeType>>(`${apiUrl}/fee-types/${id}`, body);
  }

  deleteFeeType(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/fee-types/${id}`);
  }

  enrollmentFeesPreview(
    vadovoYearId: number,
    vadovoClassId: number,
  ): Observable<EnrollmentFeesPreview | null> {
    const params = { vadovo_year_id: vadovoYearId, vadovo_class_id: vadovoClassId };
    // A reply without data becomes null, which a caller can tell from a preview whose lines are
    // empty.
    return this.http
      .get<Reply<EnrollmentFeesPreview>>(`${apiUrl}/vadovo-fees/enrollment-preview`, {
        params,
        context: answersOnce(),
      })
      .pipe(map((reply) => reply?.data ?? null));
  }

  /** An account with its password is created here and now, or not at all. */
  quickAccountingEnrollment(
    body: QuickEnrollmentRequest,
    context = new HttpContext(),
  ): Observable<WriteReply<Student>> {
    // HttpContext.set changes the context it is called on and returns it, so a context passed in
    // by the caller carries LIVE_ONLY afterwards too. Setting it here, last, also overrides
    // whatever value the caller gave that mark.
    return this.singleWrite.post(
      `${apiUrl}/accounting/quick-student-enrollment`,
      body,
      context.set(LIVE_ONLY, true),
    );
  }

  listVadovoFees(): Observable<VadovoFee[]> {
    return this.list('/vadovo-fees', {}, showsLeaving(withWaiting()));
  }

  createVadovoFee(body: Partial<VadovoFee>): Observable<WriteReply<VadovoFee>> {
    return this.http.post<WriteReply<VadovoFee>>(`${apiUrl}/vadovo-fees`, body);
  }

  updateVadovoFee(id: number, body: Partial<VadovoFee>): Observable<TariffReply> {
    return this.http.patch<TariffReply>(`${apiUrl}/vadovo-fees/${id}`, body);
  }

  createBulkVadovoFees(body: VadovoFeeBulkRequest): Observable<WriteReply<VadovoFee[]>> {
    return this.http.post<WriteReply<VadovoFee[]>>(`${apiUrl}/vadovo-fees/bulk`, body);
  }

  bulkDeleteVadovoFees(ids: number[]): Observable<WriteReply & { deleted_count?: number }> {
    // The ids travel in the body of a POST, so a long selection does not lengthen the address.
    return this.http.post<WriteReply & { deleted_count?: number }>(
      `${apiUrl}/vadovo-fees/bulk-delete`,
      { ids },
    );
  }

  deleteVadovoFee(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/vadovo-fees/${id}`);
  }

  listFeeInstallments(vadovoFeeId?: number | null): Observable<FeeInstallment[]> {
    return this.list(
      '/fee-installments',
      { vadovo_fee_id: vadovoFeeId },
      showsLeaving(withWaiting()),
    );
  }

  createFeeInstallment(body: Partial<FeeInstallment>): Observable<WriteReply<FeeInstallment>> {
    return this.http.post<WriteReply<FeeInstallment>>(`${apiUrl}/fee-installments`, body);
  }

  updateFeeInstallment(
    id: number,
    body: Partial<FeeInstallment>,
  ): Observable<WriteReply<FeeInstallment>> {
    return this.http.patch<WriteReply<FeeInstallment>>(`${apiUrl}/fee-installments/${id}`, body);
  }

  deleteFeeInstallment(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/fee-installments/${id}`);
  }

  listDiscounts(): Observable<Discount[]> {
    return this.list('/discounts');
  }

  applyDiscount(studentFeeId: number, discountId: number): Observable<WriteReply<StudentFee>> {
    // Setting and removing share one address: PATCH puts the chosen discount on the line, DELETE
    // takes it off. Both replies are typed to carry the fee line itself.
    return this.http.patch<WriteReply<StudentFee>>(
      `${apiUrl}/student-fees/${studentFeeId}/discount`,
      { discount_id: discountId },
    );
  }

  removeDiscount(studentFeeId: number): Observable<WriteReply<StudentFee>> {
    return this.http.delete<WriteReply<StudentFee>>(
      `${apiUrl}/student-fees/${studentFeeId}/discount`,
    );
  }

  /** Without a pupil: every line of the school. */
  listStudentFees(studentUserId?: number | null, context?: HttpContext): Observable<StudentFee[]> {
    const params = whenSet({ student_user_id: studentUserId });
    // The whole response is asked for because the copy mark is read from its headers, not from the
    // body. `as const` keeps 'response' a literal type, which HttpClient needs to pick the
    // overload that returns an HttpResponse.
    const options = { params, context, observe: 'response' } as const;
    // Without defer the clock would be read once, when the method is called. Here each
    // subscription notes its own asking time just before its request, so a later repeat does not
    // stamp its lines with an old one.
    return defer(() => {
      const askedAt = clock();
      return this.http.get<Reply<StudentFee[]>>(`${apiUrl}/student-fees`, options).pipe(
        concatMap(async (reply) => {
          const given_at = givenAt(reply, askedAt);
          // Every line of one reply gets the same given_at, and a reply without a body or data
          // gives an empty list. The lines are copied, so the reply's own objects stay as they
          // were.
          const lines = (reply.body?.data ?? []).map((line) => ({ ...line, given_at }));
          // Two conditions must hold: no pupil was asked for, and the reply bears the COPY_OF
          // header. The lines of a single pupil are handed on as they came, even from a copy.
          const isOldest = !studentUserId && reply.headers.has(COPY_OF);
          // Lines told since given_at are awaited and merged before namedByYear runs, so the years
          // are compared over the final list. A pupil with lines of 2025 and 2026 then reads
          // "Scolarité — 2025", with "Scolarité" kept in plain_label.
          return isOldest ? lastTold(lines, await this.toldLines.since(given_at)) : lines;
        }),
        map(namedByYear),
      );
    });
  }

  bulkProvisionStudentFees(
    body: StudentFeeProvisionRequest,
  ): Observable<WriteReply<StudentFeeProvisionResult>> {
    return this.http.post<WriteReply<StudentFeeProvisionResult>>(
      `${apiUrl}/student-fees/bulk-provision`,
      body,
    );
  }

  listPaymentTraces(
    filter: { studentUserId?: number | null; limit?: number } = {},
    context?: HttpContext,
  ): Observable<PaymentTrace[]> {
    // The filter speaks camel case and the query snake case, so the pupil's id is renamed while it
    // is taken out.
    const { studentUserId: student_user_id, limit } = filter;
    return this.list('/payments', { student_user_id, limit }, context);
  }

  createPayment(
    studentFeeId: number,
    body: PaymentRequest,
    context?: HttpContext,
  ): Observable<PaymentReply<{ id: number; amount_cents?: Hundredths }>> {
    // The fee line is named in the address alone, and the body holds only the amount, method, date
    // and reference. To pay without choosing a line, use allocateStudentPayment.
    return this.singleWrite.post(`${apiUrl}/student-fees/${studentFeeId}/payments`, body, context);
  }

  /** The server spreads the amount over the pupil's open lines, by due date. */
  allocateStudentPayment(
    studentUserId: number,
    body: PaymentRequest,
    context?: HttpContext,
  ): Observable<PaymentReply<PaymentAllocation>> {
    return this.singleWrite.post(
      `${apiUrl}/students/${studentUserId}/payment-allocation`,
      body,
      context,
    );
  }

  downloadPaymentReceiptPdf(paymentId: number): Observable<Blob> {
    // HttpClient parses replies as JSON unless told otherwise, which would fail on a PDF. The id
    // must be that of a recorded payment.
    return this.http.get(`${apiUrl}/payments/${paymentId}/receipt-pdf`, { responseType: 'blob' });
  }

  listOverdueStudents(): Observable<OverdueStudent[]> {
    return this.list('/reports/overdue-students');
  }

  /**
   * A reply without data gives an empty object, hence the Partial: callers must be ready for a
   * missing summary or missing rows.
   */
  feesReport(filter: FeesReportFilter): Observable<Partial<FeesReport>> {
    return this.http
      .get<Reply<Partial<FeesReport>>>(`${apiUrl}/reports/fees`, { params: whenSet({ ...filter }) })
      .pipe(map((reply) => reply?.data ?? {}));
  }

  private list<T>(
    path: string,
    params: Parameters<typeof whenSet>[0] = {},
    context?: HttpContext,
  ): Observable<T[]> {
    // The path is glued to apiUrl as it stands, so it must begin with a slash. `records` is passed
    // without a call because it is itself the operator that turns a reply into its array.
    return this.http
      .get<Reply<T[]>>(apiUrl + path, { params: whenSet(params), context })
      .pipe(records);
  }
}
