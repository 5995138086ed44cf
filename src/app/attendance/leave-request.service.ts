import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { showsLeaving } from '../core/offline/request-marks';
import { withWaiting } from '../core/offline/with-waiting';
import { whenSet } from '../core/query-params';
import { records, Reply, WriteReply } from '../core/reply';
import { LeaveRequest, LeaveStatus } from './leave-request.model';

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

  updateStatus(
    id: number,
    status: LeaveStatus,
    note?: string | null,
    context?: HttpContext,
  ): Observable<WriteReply<LeaveRequest>> {
    const body = { status, approval_note: note?.trim() || null };
    return this.http.patch<WriteReply<LeaveRequest>>(`${this.base}/${id}`, body, { context });
  }

  delete(id: number, context?: HttpContext): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${this.base}/${id}`, { context });
  }

  bulkDelete(ids: readonly number[], context?: HttpContext): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${this.base}/bulk-delete`, { body: { ids }, context });
  }
}
