/*
 * Turns calls about parent accounts into HTTP requests and unwraps the replies for the screens.
 * Reads carry the waiting context, requests that tie or untie a pupil carry the context their
 * caller hands in, and creation goes through the single-write service instead of plain HttpClient.
 * The HttpClient calls start on subscription, so subscribing twice to one of them sends it twice.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { SingleWriteService } from '../core/offline/single-write.service';
import { withWaiting } from '../core/offline/with-waiting';
import { records, Reply, WriteReply } from '../core/reply';
import { Parent, ParentBody, ParentStudentLink } from './parent.model';

/** Parent accounts and their links to pupils. */
@Injectable({ providedIn: 'root' })
export class ParentsApiService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly base = `${apiUrl}/parents`;

  list(): Observable<Parent[]> {
    return this.http.get<Reply<Parent[]>>(this.base, { context: withWaiting() }).pipe(records);
  }

  /**
   * `marked` receives the waiting context already built, so a caller can add its own marks without
   * losing that one; left out, the context passes through unchanged. The request goes to the
   * pupil's address although the context names `/parents`.
   */
  listByStudent(
    studentId: number,
    marked = (context: HttpContext) => context,
  ): Observable<Parent[]> {
    return this.http
      .get<Reply<Parent[]>>(`${apiUrl}/students/${studentId}/parents`, {
        context: marked(withWaiting({ at: '/parents' })),
      })
      .pipe(records);
  }

  get(id: number): Observable<Parent | null | undefined> {
    return this.http
      .get<Reply<Parent>>(`${this.base}/${id}`, { context: withWaiting() })
      .pipe(map((reply) => reply.data));
  }

  /**
   * The context has no default, so the caller has to decide how the write is marked. The parent's
   * id travels in the address, the pupil's in the body.
   */
  attachStudent(
    parentId: number,
    link: ParentStudentLink,
    context: HttpContext,
  ): Observable<unknown> {
    return this.http.post(`${this.base}/${parentId}/students`, link, { context });
  }

  detachStudent(parentId: number, studentId: number, context: HttpContext): Observable<unknown> {
    return this.http.delete(`${this.base}/${parentId}/students/${studentId}`, { context });
  }

  /** An account is created once: pressed again after a lost answer, the same form opens it. */
  create(body: ParentBody): Observable<Parent | null | undefined> {
    return this.singleWrite
      .post<Reply<Parent> | null>(this.base, body)
      .pipe(map((reply) => reply?.data));
  }

  /** The whole reply: a change kept for later has no `data` but a `message` to show. */
  update(id: number, body: ParentBody): Observable<WriteReply<Parent>> {
    return this.http.patch<WriteReply<Parent>>(`${this.base}/${id}`, body);
  }
}
