/*
 * Lists and ends sign-in sessions, both the user's own under `/me` and those of the platform under
 * `/platform`, and reads the legal proof of an audit log entry. Lists and writes hand on the whole
 * reply; only the proof is unwrapped.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { whenChosen } from '../core/query-params';
import { PagedMeta, Reply, WriteReply } from '../core/reply';
import { LegalProofCertificate } from './audit-log.model';
import { PlatformSessionFilters, UserSession } from './user-session.model';

@Injectable({ providedIn: 'root' })
export class UserSessionsApiService {
  private readonly http = inject(HttpClient);

  listMySessions(): Observable<Reply<UserSession[]>> {
    return this.http.get<Reply<UserSession[]>>(`${apiUrl}/me/sessions`);
  }

  revokeMySession(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/me/sessions/${id}`);
  }

  revokeOtherSessions(): Observable<WriteReply> {
    // `post` requires a body argument, and the address alone says what to do, so an empty object
    // is sent.
    return this.http.post<WriteReply>(`${apiUrl}/me/sessions/revoke-others`, {});
  }

  /**
   * The reply stays whole because the paging data stands beside the rows. `whenChosen` thins the
   * filters: an empty search, `all` as device type and page 1 become `page=1`.
   */
  listPlatformSessions(
    filters: PlatformSessionFilters = {},
  ): Observable<Reply<UserSession[]> & PagedMeta> {
    return this.http.get<Reply<UserSession[]> & PagedMeta>(`${apiUrl}/platform/sessions`, {
      params: whenChosen(filters),
    });
  }

  revokePlatformSession(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/platform/sessions/${id}`);
  }

  revokeAllSessionsForUser(userId: number): Observable<WriteReply> {
    return this.http.post<WriteReply>(`${apiUrl}/platform/users/${userId}/sessions/revoke-all`, {});
  }

  getLegalProof(logId: number): Observable<LegalProofCertificate> {
    // The proof comes wrapped in `data`; callers receive the certificate itself.
    return this.http
      .get<{ data: LegalProofCertificate }>(`${apiUrl}/platform/audit-logs/${logId}/legal-proof`)
      .pipe(map(({ data }) => data));
  }
}
