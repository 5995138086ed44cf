/*
 * Reads and writes staff members over HTTP and unwraps the replies. Both reads carry a context
 * that lays waiting changes over what the server answers, so an edit that is still queued already
 * shows. Creating goes through SingleWriteService, changing and deleting straight through
 * HttpClient. The service holds no members itself.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { called, showsLeaving } from '../core/offline/request-marks';
import { SingleWriteService } from '../core/offline/single-write.service';
import { withWaiting } from '../core/offline/with-waiting';
import { whenChosen } from '../core/query-params';
import { goneIsDeleted, records, Reply } from '../core/reply';
import { StaffMember, StaffMemberFilters, StaffMemberRequest } from './staff-member.model';

/** The server makes the full name; of a change that waits it has not yet done so. */
const withWaitingChanges = () =>
  withWaiting<StaffMember, StaffMemberRequest>({
    lay: (member, changes) => {
      // The changes win over the stored fields, and the name is built after that: 'Awa Bah' with a
      // waiting last name 'Diallo' shows as 'Awa Diallo'.
      const changed = { ...member, ...changes };
      return { ...changed, full_name: `${changed.first_name} ${changed.last_name}` };
    },
  });

@Injectable({ providedIn: 'root' })
export class StaffMembersService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly base = `${apiUrl}/staff-members`;

  list({ search, department, is_active }: StaffMemberFilters = {}): Observable<StaffMember[]> {
    // The search may be missing, in which case undefined is passed on instead of being trimmed.
    const params = whenChosen({ search: search?.trim(), department, is_active });
    return this.http
      .get<Reply<StaffMember[]>>(this.base, { params, context: showsLeaving(withWaitingChanges()) })
      .pipe(records);
  }

  /**
   * The reply may carry no member, so callers have to handle null and undefined before they use
   * the result.
   */
  get(id: number): Observable<StaffMember | null | undefined> {
    return this.http
      .get<Reply<StaffMember>>(`${this.base}/${id}`, { context: withWaitingChanges() })
      .pipe(map((reply) => reply.data));
  }

  /** Nothing comes back of a member that waits in the queue. Sent again after a lost answer, it still makes one. */
  create(
    body: StaffMemberRequest,
    context?: HttpContext,
  ): Observable<StaffMember | null | undefined> {
    return this.singleWrite
      .post<Reply<StaffMember>>(this.base, body, context)
      .pipe(map((reply) => reply.data));
  }

  update(id: number, body: StaffMemberRequest): Observable<StaffMember | null | undefined> {
    return this.http
      .patch<Reply<StaffMember>>(`${this.base}/${id}`, body)
      .pipe(map((reply) => reply.data));
  }

  /**
   * Takes the member and not just its id, because the request is marked with the full name.
   */
  delete({ id, full_name }: StaffMember): Observable<unknown> {
    const context = called(full_name);
    return this.http.delete(`${this.base}/${id}`, { context }).pipe(goneIsDeleted);
  }
}
