/*
 * Reads and writes enrolments over HTTP, and passes the questions about years and classes on to
 * the academic service. Reads hand out plain data, while writes hand out the server's whole reply.
 * As usual with `HttpClient`, a request leaves only on subscription, and a second subscription
 * sends it again.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { liveOnly } from '../core/offline/request-marks';
import { whenSet } from '../core/query-params';
import { records, Reply, WriteReply } from '../core/reply';
import { AcademicApiService } from '../school-data/academic-api.service';
import { VadovoClass, VadovoYear } from '../school-data/academic.model';
import { Enrollment, ReenrollPreview, ReenrollResult } from './enrollment.model';

/** Pupils in their classes, and the step into the next year. */
@Injectable({ providedIn: 'root' })
export class EnrollmentsService {
  private readonly http = inject(HttpClient);
  private readonly academic = inject(AcademicApiService);

  /**
   * Both filters are optional. The context goes through untouched, so a caller can mark the
   * request, as the assign dialog does with `answersOnce()`.
   */
  list(
    vadovoYearId?: number | null,
    vadovoClassId?: number | null,
    context?: HttpContext,
  ): Observable<Enrollment[]> {
    const params = whenSet({ vadovo_year_id: vadovoYearId, vadovo_class_id: vadovoClassId });
    return this.http
      .get<Reply<Enrollment[]>>(`${apiUrl}/enrollments`, { params, context })
      .pipe(records);
  }

  listVadovoYears(): Observable<VadovoYear[]> {
    return this.academic.listVadovoYears();
  }

  listVadovoClasses(vadovoYearId?: number | null): Observable<VadovoClass[]> {
    return this.academic.listVadovoClasses(vadovoYearId);
  }

  create(body: Partial<Enrollment>): Observable<WriteReply<Enrollment>> {
    return this.http.post<WriteReply<Enrollment>>(`${apiUrl}/enrollments`, body);
  }

  update(id: number, body: Partial<Enrollment>): Observable<WriteReply<Enrollment>> {
    return this.http.patch<WriteReply<Enrollment>>(`${apiUrl}/enrollments/${id}`, body);
  }

  /**
   * Moves many pupils into one class of one year. Each result has its own status, so a reply that
   * succeeds can still hold 'echec' for a pupil: callers must look at the results one by one.
   */
  reenroll(
    vadovoYearId: number,
    vadovoClassId: number,
    userIds: number[],
    context?: HttpContext,
  ): Observable<WriteReply<ReenrollResult[]>> {
    return this.http.post<WriteReply<ReenrollResult[]>>(
      `${apiUrl}/enrollments/reenroll`,
      { vadovo_year_id: vadovoYearId, vadovo_class_id: vadovoClassId, user_ids: userIds },
      { context },
    );
  }

  /**
   * A POST because the ids travel in the body. Missing parts of the reply become an empty list or
   * 0, so callers need no null checks; a failed request still reaches them as an error.
   */
  previewReenroll(userIds: number[]): Observable<ReenrollPreview> {
    return this.http
      .post<Reply<Partial<ReenrollPreview>>>(
        `${apiUrl}/enrollments/reenroll-preview`,
        { user_ids: userIds },
        { context: liveOnly() },
      )
      .pipe(
        map((reply) => ({
          rows: reply?.data?.rows ?? [],
          total_old_unpaid_cents: reply?.data?.total_old_unpaid_cents ?? 0,
          students_with_debt_count: reply?.data?.students_with_debt_count ?? 0,
        })),
      );
  }
}
