/*
 * Carries vouchers between the screens and the server under one base address. Reads unwrap the
 * reply and hand on its data alone. Creating and disbursing go through `SingleWriteService` with a
 * context from the caller, while changing, cancelling and deleting go straight to `HttpClient`. No
 * voucher is kept here, so a screen has to read again or use the reply to see what a write did.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { showsLeaving } from '../core/offline/request-marks';
import { SingleWriteService } from '../core/offline/single-write.service';
import { withWaiting } from '../core/offline/with-waiting';
import { whenChosen } from '../core/query-params';
import { goneIsDeleted, record, Reply, WriteReply } from '../core/reply';
import {
  DisburseRequest,
  LoanDisbursement,
  LoanDisbursementFilters,
  LoanDisbursementRequest,
  LoanDisbursementSummary,
} from './loan-disbursement.model';

/** Salary advances and staff loans. Writes hand on the whole reply: one that waits has no `data`. */
@Injectable({ providedIn: 'root' })
export class LoanDisbursementsService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly base = `${apiUrl}/loan-disbursements`;

  list(filters: LoanDisbursementFilters = {}): Observable<LoanDisbursement[]> {
    // A staff id of 0 becomes null, like a missing one, and the search text loses the blanks
    // around it.
    const params = whenChosen({
      ...filters,
      staff_member_id: filters.staff_member_id || null,
      search: filters.search?.trim(),
    });
    // An empty reply, or one without data, becomes an empty list, so callers can map over the
    // result without a check.
    return this.http
      .get<Reply<LoanDisbursement[]>>(this.base, { params, context: showsLeaving(withWaiting()) })
      .pipe(map((reply) => reply?.data ?? []));
  }

  getSummary(): Observable<LoanDisbursementSummary | undefined> {
    return this.http.get<Reply<LoanDisbursementSummary>>(`${this.base}/summary`).pipe(record);
  }

  get(id: number): Observable<LoanDisbursement | undefined> {
    return this.http.get<Reply<LoanDisbursement>>(`${this.base}/${id}`).pipe(record);
  }

  create(
    body: LoanDisbursementRequest,
    context?: HttpContext,
  ): Observable<WriteReply<LoanDisbursement>> {
    // The context comes from the attempt the form made for this very content; the two have to
    // travel together.
    return this.singleWrite.post(this.base, body, context);
  }

  update(id: number, body: LoanDisbursementRequest): Observable<WriteReply<LoanDisbursement>> {
    return this.http.patch<WriteReply<LoanDisbursement>>(`${this.base}/${id}`, body);
  }

  disburse(
    id: number,
    body: DisburseRequest,
    context?: HttpContext,
  ): Observable<WriteReply<LoanDisbursement>> {
    // The body carries the amount the user saw, which lets the server refuse a voucher that has
    // changed.
    return this.singleWrite.post(`${this.base}/${id}/disburse`, body, context);
  }

  /** `seen_status`: a voucher whose money has left meanwhile is not cancelled by mistake. */
  cancel(
    id: number,
    reason: string | null,
    seen_status?: LoanDisbursement['status'],
  ): Observable<WriteReply<LoanDisbursement>> {
    // An undefined `seen_status` drops out of the JSON, so the server then gets no status to
    // compare. A null reason is sent as null.
    const body = { reason, seen_status };
    return this.http.post<WriteReply<LoanDisbursement>>(`${this.base}/${id}/cancel`, body);
  }

  delete(id: number): Observable<WriteReply | null> {
    return this.http.delete<WriteReply>(`${this.base}/${id}`).pipe(goneIsDeleted);
  }

  getPdfUrl(id: number): string {
    return `${this.base}/${id}/receipt-pdf`;
  }

  /** The server gives it to a session only, so no window can open its address. */
  downloadPdf(id: number): Observable<Blob> {
    return this.http.get(this.getPdfUrl(id), { responseType: 'blob' });
  }
}
