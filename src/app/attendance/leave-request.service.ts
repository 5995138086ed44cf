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

  /** `seen`: the request as its page showed it. Decided otherwise meanwhile, it is refused. */
  updateStatus(
    id: number,
    status: LeaveStatus,
    note?: string | null,
    context?: HttpContext,
    seen?: Pick<LeaveRequestRow, 'status' | 'approvalNote'>,
  ): Observable<WriteReply<LeaveRequest>> {
    const known = seen && bodyOf(toApiStatus(seen.status), seen.approvalNote);
    const body = correctionOf(bodyOf(status, note), known, 'status');
    return this.http.patch<WriteReply<LeaveRequest>>(`${this.base}/${id}`, body, { context });
  }

  delete(id: number, context?: HttpContext): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${this.base}/${id}`, { context });
  }

  bulkDelete(ids: readonly number[], context?: HttpContext): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${this.base}/bulk-delete`, { body: { ids }, context });
  }
}
