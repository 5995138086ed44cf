/*
 * Speaks to the server for the parent's pages and keeps no state of its own. A payment begins with
 * `initiatePayment`, whose reply leads either to a code for `confirmPayment` or to the gateway's
 * page, after which `verifyReturnPayment` asks for the outcome. Starting and confirming share
 * `pay` and its single write.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { liveOnly } from '../core/offline/request-marks';
import { needed, record, Reply } from '../core/reply';
import { SingleWriteService } from '../core/offline/single-write.service';
import { namedByYear } from './fees.model';
import {
  OnlinePaymentInitiation,
  OnlinePaymentStart,
  ParentPortalDashboard,
  ReturnedPayment,
} from './parent-portal.model';

/** A parent's children, their fees, and payment through the gateway, which never waits for later. */
@Injectable({ providedIn: 'root' })
export class ParentPortalService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly base = `${apiUrl}/parent-portal`;

  getDashboard(): Observable<ParentPortalDashboard> {
    return this.http.get<Reply<ParentPortalDashboard>>(this.base).pipe(
      record,
      needed,
      map((day) => {
        // Children and dashboard are copied, so the reply's own `children` array is not replaced.
        const children = day.children.map((child) => ({ ...child, fees: namedByYear(child.fees) }));
        return { ...day, children };
      }),
    );
  }

  initiatePayment(
    childId: number,
    body: OnlinePaymentInitiation,
  ): Observable<OnlinePaymentStart | undefined> {
    return this.pay(`/students/${childId}/payments/initiate`, body);
  }

  confirmPayment(transactionId: number, otp: string): Observable<ReturnedPayment | undefined> {
    return this.pay(`/payments/${transactionId}/confirm`, { otp });
  }

  /**
   * Posts directly and not through `pay`. The same transaction may be asked about twice: on the
   * return, and again before another payment is started.
   */
  verifyReturnPayment(transactionId: number): Observable<ReturnedPayment | undefined> {
    return this.http
      .post<Reply<ReturnedPayment>>(
        `${this.base}/payments/${transactionId}/verify-return`,
        {},
        { context: liveOnly() },
      )
      .pipe(record);
  }

  /**
   * HttpClient parses a body as JSON unless told otherwise, and a PDF would fail there.
   */
  downloadReceiptPdf(paymentId: number): Observable<Blob> {
    return this.http.get(`${apiUrl}/payments/${paymentId}/receipt-pdf`, { responseType: 'blob' });
  }

  /**
   * `T` follows from the caller's return type and is not checked at run time.
   */
  private pay<T>(path: string, body: object): Observable<T | undefined> {
    return this.singleWrite.post<Reply<T>>(this.base + path, body, liveOnly()).pipe(record);
  }
}
