/*
 * Reads, decides and deletes leave requests over HTTP. Every method returns a cold observable, so
 * nothing is sent until the caller subscribes. A decision is built in the server's words by
 * `bodyOf`, and what was known before is brought into the same shape so that the two can be
 * compared. The writes pass on the caller's `HttpContext`, while the list sets its own.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { correctionOf } from '../core/correction';
import { showsLeaving } from '../core/offline/request-marks';
import { withWaiting } from '../core/offline/with-waiting';
import { whenSet } from '../core/query-params';
import { records, Reply, WriteReply } from '../core/reply';
import { LeaveRequest, LeaveRequestRow, LeaveStatus, toApiStatus } from './leave-request.model';

/**
 * Blank notes become null: '  ' is sent as null and ' Oui ' as 'Oui'. The new decision and the
 * known one both pass through here, so a difference in spaces alone does not count as a change.
 */
const bodyOf = (status: LeaveStatus, note?: string | null) => ({
  status,
  approval_note: note?.trim() || null,
});

@Injectable({ providedIn: 'root' })
export class LeaveRequestService {
  private readonly http = inject(HttpClient);
  private readonly base = `${apiUrl}/leave-requests`;

  list(filters: Readonly<Record<string, string>> = {}): Observable<LeaveRequest[]> {
    return this.http
      .get<Reply<LeaveRequest[]>>(this.base, {
        params: whenSet(filters),
        context: showsLeaving(withWaiting()),
      })
      .pipe(records);
  }

  /** `known`: the request as it was last read. Decided otherwise since its status was `seen`, it is refused. */
  updateStatus(
    id: number,
    status: LeaveStatus,
    note?: string | null,
    context?: HttpContext,
    known?: Pick<LeaveRequestRow, 'status' | 'approvalNote'>,
    seen?: LeaveRequestRow['status'],
  ): Observable<WriteReply<LeaveRequest>> {
    // `known` and `seen` carry display words such as 'Approved', so they are turned back into
    // 'approved' first. Without `known`, `before` stays undefined.
    const before = known && bodyOf(toApiStatus(known.status), known.approvalNote);
    const body = correctionOf(bodyOf(status, note), before, null, 'status', {
      status: seen && toApiStatus(seen),
    });
    return this.http.patch<WriteReply<LeaveRequest>>(`${this.base}/${id}`, body, { context });
  }

  delete(id: number, context?: HttpContext): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${this.base}/${id}`, { context });
  }

  /**
   * The ids travel in the body of the DELETE, which `HttpClient` takes as an option and not as an
   * argument.
   */
  bulkDelete(ids: readonly number[], context?: HttpContext): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${this.base}/bulk-delete`, { body: { ids }, context });
  }
}
