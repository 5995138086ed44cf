/*
 * Turns calls about pupils, their documents and list imports into HTTP requests and hands back
 * typed replies. The two reads give `withChanges` to `withWaiting` in their context and pass each
 * pupil through `named`, so that lists and single records carry the same display name. Some
 * methods unwrap `data` while others return the whole reply, so a caller has to look at the return
 * type. Nothing is caught or stored here; errors go on to the subscriber.
 */
import { HttpClient, HttpContext, HttpResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { liveOnly } from '../core/offline/request-marks';
import { withWaiting } from '../core/offline/with-waiting';
import { records, Reply, WriteReply } from '../core/reply';
import { RegistrationPayload } from './registration-draft.model';
import {
  resolveStudentDisplayName,
  Student,
  STUDENT_DOCUMENT_FIELDS,
  StudentChanges,
  StudentDocumentFiles,
  StudentDocumentLink,
  StudentDocumentType,
  StudentImportResult,
  withChanges,
} from './student.model';

/** Pupils, their documents and the import of whole lists. */
@Injectable({ providedIn: 'root' })
export class StudentsApiService {
  private readonly http = inject(HttpClient);
  private readonly base = `${apiUrl}/students`;

  /**
   * A class id that is null, empty or 0 sends no parameter and so asks for the pupils without a
   * class filter. `marked` receives the finished context and may add marks to it; what it returns
   * is what the request carries.
   */
  list(
    classId?: number | string | null,
    marked = (context: HttpContext) => context,
  ): Observable<Student[]> {
    return this.http
      .get<Reply<Student[]>>(this.base, {
        params: classId ? { vadovo_class_id: classId } : {},
        context: marked(withWaiting({ lay: withChanges })),
      })
      .pipe(
        records,
        map((students) => students.map(named)),
      );
  }

  get(id: number): Observable<Student | null | undefined> {
    // A reply without a pupil passes through as null or undefined, because `named` would otherwise
    // build an object out of nothing.
    return this.http
      .get<Reply<Student>>(`${this.base}/${id}`, { context: withWaiting({ lay: withChanges }) })
      .pipe(map(({ data }) => data && named(data)));
  }

  create(
    payload: RegistrationPayload,
    files: StudentDocumentFiles,
  ): Observable<Student | null | undefined> {
    // No content type is set by hand: the browser writes it for a form body, together with the
    // boundary between the parts.
    return this.http
      .post<Reply<Student>>(this.base, this.toFormData(payload, files))
      .pipe(map((reply) => reply.data));
  }

  /** The whole reply: a change kept for later has no `data` but a `message` to show. */
  update(id: number, changes: StudentChanges) {
    return this.http.patch<WriteReply<Student>>(`${this.base}/${id}`, changes);
  }

  remove(id: number, context?: HttpContext): Observable<{ message?: string } | null> {
    return this.http.delete<{ message?: string } | null>(`${this.base}/${id}`, { context });
  }

  downloadImportTemplate(): Observable<HttpResponse<string>> {
    // The whole response is needed because the caller reads the content type. With a text response
    // the body of an error is text as well, even when it holds JSON, so the caller has to parse
    // it.
    return this.http.get(`${apiUrl}/students-import/template`, {
      observe: 'response',
      responseType: 'text',
    });
  }

  importStudents(file: File): Observable<Reply<StudentImportResult[]>> {
    const body = new FormData();
    body.append('file', file, file.name);
    return this.http.post<Reply<StudentImportResult[]>>(`${apiUrl}/students-import`, body);
  }

  issueDocumentLink(id: number, document: StudentDocumentType): Observable<StudentDocumentLink> {
    return this.http.post<StudentDocumentLink>(
      `${this.base}/${id}/document-links`,
      { document },
      { context: liveOnly() },
    );
  }

  uploadDocument(
    id: number,
    document: StudentDocumentType,
    file: File,
  ): Observable<Reply<Student>> {
    // Here the type of the document is a value under `document` and the file is always called
    // `file`; in `toFormData` the type itself is the name of the part.
    const body = new FormData();
    body.append('document', document);
    body.append('file', file, file.name);
    return this.http.post<Reply<Student>>(`${this.base}/${id}/documents`, body);
  }

  /** Empty values are left out, and a document only ever travels as a file. */
  toFormData(payload: RegistrationPayload, files: StudentDocumentFiles): FormData {
    const body = new FormData();
    for (const [key, value] of Object.entries(payload)) {
      // Only null, undefined and the empty string count as empty. A fee of 0 is sent as "0", and
      // false would be sent as "false".
      const empty = value === null || value === undefined || value === '';
      // A payload may hold text under a document's name, such as a `student_photo` of "old.jpg";
      // that entry is skipped, and the document is sent only if `files` has it.
      if (!empty && !(key in STUDENT_DOCUMENT_FIELDS)) body.append(key, String(value));
    }
    for (const [type, file] of Object.entries(files)) {
      if (file) body.append(type, file, file.name);
    }
    return body;
  }
}

/** Whoever shows `name` shows the same one as every other page. */
const named = (student: Student): Student => ({
  ...student,
  name: resolveStudentDisplayName(student, student.name),
});
