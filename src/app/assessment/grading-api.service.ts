/*
 * Wraps the HTTP endpoints for grading rubrics and for the audit of marks. Reads share one private
 * helper that takes the record out of the reply, while writes return the reply as it came.
 * Requests are cold: nothing is sent until the caller subscribes, and each further subscription
 * sends the request again.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { showsLeaving } from '../core/offline/request-marks';
import { withWaiting } from '../core/offline/with-waiting';
import { whenSet } from '../core/query-params';
import { record, Reply, WriteReply } from '../core/reply';
import { GradingAuditSummary, GradingRubric, RubricBody } from './grading.model';

/**
 * All fields are optional and may be null, so a screen can pass its unset choices directly.
 */
interface RubricFilter {
  scopeType?: string | null;
  vadovoClassId?: number | null;
  subjectId?: number | null;
}

/** Rubrics and the audit of marks. A write hands on the whole reply, for `ui/write-outcome`. */
@Injectable({ providedIn: 'root' })
export class GradingApiService {
  private readonly http = inject(HttpClient);
  private readonly rubrics = `${apiUrl}/grading-rubrics`;
  private readonly audit = `${apiUrl}/grading-audit`;

  /**
   * Translates the filter into the server's parameter names and passes a request context that the
   * other reads here do without. A reply without a record becomes an empty array, so callers can
   * loop over it at once.
   */
  listRubrics(filter: RubricFilter = {}): Observable<GradingRubric[]> {
    const params = whenSet({
      scope_type: filter.scopeType,
      vadovo_class_id: filter.vadovoClassId,
      subject_id: filter.subjectId,
    });
    return this.read<GradingRubric[]>(this.rubrics, params, showsLeaving(withWaiting())).pipe(
      map((rubrics) => rubrics ?? []),
    );
  }

  createRubric(body: RubricBody): Observable<WriteReply<GradingRubric>> {
    return this.http.post<WriteReply<GradingRubric>>(this.rubrics, body);
  }

  /**
   * The type argument of `read` is inferred from the return type; undefined means the reply held
   * no record.
   */
  getRubric(id: number): Observable<GradingRubric | undefined> {
    return this.read(`${this.rubrics}/${id}`);
  }

  updateRubric(id: number, body: RubricBody): Observable<WriteReply<GradingRubric>> {
    return this.http.patch<WriteReply<GradingRubric>>(`${this.rubrics}/${id}`, body);
  }

  deleteRubric(id: number): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${this.rubrics}/${id}`);
  }

  /** The rubric that applies to a subject of a class; nothing where the school has none. */
  getEffectiveRubric(class_subject_id: number): Observable<GradingRubric | undefined> {
    return this.read(`${this.rubrics}/effective`, { class_subject_id });
  }

  seedDefaults(): Observable<WriteReply> {
    return this.http.post<WriteReply>(`${this.rubrics}/seed-defaults`, {});
  }

  /**
   * The period is always sent, while the optional class goes through `whenSet` first.
   */
  getAuditSummary(
    assessment_period_id: number,
    vadovo_class_id?: number | null,
  ): Observable<GradingAuditSummary | undefined> {
    return this.read(this.audit, { assessment_period_id, ...whenSet({ vadovo_class_id }) });
  }

  /** Without teachers, everybody who is late is reminded. */
  notifyTeachers(
    assessment_period_id: number,
    teacher_ids: readonly number[] = [],
  ): Observable<WriteReply> {
    // With an empty array, `length` is 0 and spreading 0 adds nothing: period 5 alone sends {
    // assessment_period_id: 5 }. With teachers 7 and 9, the body also carries teacher_ids: [7, 9].
    // An empty list is thus never sent as such.
    return this.http.post<WriteReply>(`${this.audit}/notify-teachers`, {
      assessment_period_id,
      ...(teacher_ids.length && { teacher_ids }),
    });
  }

  /**
   * Takes the same period and optional class as `getAuditSummary`, but in the body of a POST.
   */
  recalculateGrades(
    assessment_period_id: number,
    vadovo_class_id?: number | null,
  ): Observable<WriteReply> {
    return this.http.post<WriteReply>(`${this.audit}/recalculate`, {
      assessment_period_id,
      ...whenSet({ vadovo_class_id }),
    });
  }

  /**
   * Keeps the reply's wrapping in one place. The body may be null, so the result can be undefined,
   * and each caller either passes that on or replaces it, as `listRubrics` does.
   */
  private read<T>(
    url: string,
    params: ReturnType<typeof whenSet> = {},
    context?: HttpContext,
  ): Observable<T | undefined> {
    return this.http.get<Reply<T> | null>(url, { params, context }).pipe(record);
  }
}
