/*
 * Keeps a half-filled admission on the server and finally turns it into a pupil. A draft is
 * created, patched under its id as the wizard moves on, then finalized or removed. Writes carry
 * the live-only mark and reads do not; finalizing also goes through the single-write service and
 * answers with a `Student` instead of a draft.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { LIVE_ONLY, liveOnly } from '../core/offline/request-marks';
import { SingleWriteService } from '../core/offline/single-write.service';
import { records, Reply } from '../core/reply';
import { RegistrationDraft, RegistrationPayload } from './registration-draft.model';
import { Student, StudentDocumentFiles } from './student.model';
import { StudentsApiService } from './students-api.service';

type DraftReply = Reply<RegistrationDraft> | null;

/** Unfinished admissions. Sent now or not at all: an old save replayed later would undo a newer one. */
@Injectable({ providedIn: 'root' })
export class RegistrationDraftsApiService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly studentsApi = inject(StudentsApiService);
  private readonly base = `${apiUrl}/student-registration-drafts`;

  list(): Observable<RegistrationDraft[]> {
    return this.http.get<Reply<RegistrationDraft[]>>(this.base).pipe(records);
  }

  get(id: number): Observable<RegistrationDraft | null | undefined> {
    return this.http.get<DraftReply>(`${this.base}/${id}`).pipe(map((reply) => reply?.data));
  }

  /**
   * Called without arguments it posts `{ step: 1, payload: {} }`, which gives the wizard an id
   * before anything is filled in.
   */
  create(
    payload: RegistrationPayload = {},
    step = 1,
  ): Observable<RegistrationDraft | null | undefined> {
    return this.http
      .post<DraftReply>(this.base, { step, payload }, { context: liveOnly() })
      .pipe(map((reply) => reply?.data));
  }

  update(
    id: number,
    payload: RegistrationPayload,
    step?: number,
  ): Observable<RegistrationDraft | null | undefined> {
    // Spreading `false` adds nothing, so a save without a step leaves the key out of the body
    // altogether. The test is against `undefined`, so a step of 0 would still be sent.
    const body = { payload, ...(step !== undefined && { step }) };
    return this.http
      .patch<DraftReply>(`${this.base}/${id}`, body, { context: liveOnly() })
      .pipe(map((reply) => reply?.data));
  }

  remove(id: number): Observable<unknown> {
    return this.http.delete(`${this.base}/${id}`, { context: liveOnly() });
  }

  /**
   * The last form values go along with the files as form data, so the draft need not be saved just
   * before. `HttpContext.set` changes the object it is called on: a context passed in by the
   * caller carries the live-only mark afterwards.
   */
  finalize(
    id: number,
    payload: RegistrationPayload,
    files: StudentDocumentFiles,
    context = new HttpContext(),
  ): Observable<Student | null | undefined> {
    return this.singleWrite
      .post<Reply<Student> | null>(
        `${this.base}/${id}/finalize`,
        this.studentsApi.toFormData(payload, files),
        context.set(LIVE_ONLY, true),
      )
      .pipe(map((reply) => reply?.data));
  }
}
