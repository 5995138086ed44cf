/*
 * Reads, creates and corrects teachers under one base address. Both reads give `withWaiting` the
 * function `laidOver`, which merges a correction into a teacher as read. A correction goes through
 * `HttpClient`, a creation through `SingleWriteService`.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { SingleWriteService } from '../core/offline/single-write.service';
import { withWaiting } from '../core/offline/with-waiting';
import { record, records, Reply, WriteReply } from '../core/reply';
import {
  CredentialsDelivery,
  Teacher,
  TeacherCreateRequest,
  TeacherUpdateRequest,
} from './teacher.model';

interface CreatedTeacher {
  /**
   * Undefined when the reply brings no data: `create` turns a null into undefined, so callers
   * check for one case only.
   */
  teacher?: Teacher;
  /** Missing when the server says nothing of it. */
  credentialsDelivery?: CredentialsDelivery;
}

@Injectable({ providedIn: 'root' })
export class TeachersService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly base = `${apiUrl}/teachers`;

  list(): Observable<Teacher[]> {
    // `laidOver` is a constant declared below the class. That works because it is read when the
    // method runs, after the module has loaded; a field initialised in a static context would come
    // too early.
    return this.http
      .get<Reply<Teacher[]>>(this.base, { context: withWaiting({ lay: laidOver }) })
      .pipe(records);
  }

  get(id: number): Observable<Teacher | undefined> {
    return this.http
      .get<Reply<Teacher>>(`${this.base}/${id}`, { context: withWaiting({ lay: laidOver }) })
      .pipe(record);
  }

  /** Carries a password, so it is never kept for later. Sent again after an unclear answer, it counts once. */
  create(body: TeacherCreateRequest): Observable<CreatedTeacher> {
    return this.singleWrite
      .post<Reply<Teacher> & { meta?: { credentials_delivery?: CredentialsDelivery } }>(
        this.base,
        body,
      )
      .pipe(
        map((reply) => ({
          teacher: reply.data ?? undefined,
          credentialsDelivery: reply.meta?.credentials_delivery,
        })),
      );
  }

  /**
   * The profile in the body has no `is_active`. `laidOver` therefore keeps the teacher's own
   * value, and assumes true only where there was no profile before.
   */
  update(id: number, body: TeacherUpdateRequest): Observable<WriteReply<Teacher>> {
    return this.http.patch<WriteReply<Teacher>>(`${this.base}/${id}`, body);
  }
}

/** A correction leaves out whether the teacher is active. */
const laidOver = (teacher: Teacher, changes: Partial<TeacherUpdateRequest>): Teacher => ({
  ...teacher,
  ...changes,
  profile: changes.profile
    ? { is_active: true, ...teacher.profile, ...changes.profile }
    : teacher.profile,
});
