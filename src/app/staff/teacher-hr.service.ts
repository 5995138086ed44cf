/*
 * Builds one HTTP request under `apiUrl` for each thing the staff pages do with teachers'
 * attendance, course logs, evaluations and pay. List reads share the private `list`, which unwraps
 * the reply with `records`, while the payroll summary uses `record`. Two writes, a new course log
 * and a salary payment, go through `SingleWriteService`; the others call `HttpClient` directly.
 * The service keeps no data between calls, so callers hold what they read. Where a method takes an
 * `HttpContext`, it is passed on untouched.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { called } from '../core/offline/request-marks';
import { SingleWriteService } from '../core/offline/single-write.service';
import { whenSet } from '../core/query-params';
import { record, records, Reply, WriteReply } from '../core/reply';
import {
  CourseLog,
  CourseLogFilter,
  Month,
  NewCourseLog,
  NewPerformance,
  PayrollPayment,
  PayrollSummary,
  TeacherAttendanceEntry,
  TeacherAttendanceSheetRow,
  TeacherPayroll,
  TeacherPerformance,
  TeacherSalaryPayment,
} from './teacher-hr.model';

/**
 * The teachers' attendance, hours, evaluations and pay. The server computes every figure. Writes hand
 * on the whole reply: one that waits has no `data`.
 */
@Injectable({ providedIn: 'root' })
export class TeacherHrService {
  private readonly http = inject(HttpClient);
  private readonly singleWrite = inject(SingleWriteService);

  dailyAttendanceSheet(attendance_date: string): Observable<TeacherAttendanceSheetRow[]> {
    return this.list('/teacher-attendances/daily-sheet', { attendance_date });
  }

  /**
   * The whole day travels in one request. The context is fixed here, whereas other writes take
   * theirs from the caller.
   */
  saveAttendanceBulk(
    attendance_date: string,
    entries: readonly TeacherAttendanceEntry[],
  ): Observable<WriteReply> {
    return this.http.post<WriteReply>(
      `${apiUrl}/teacher-attendances/bulk`,
      { attendance_date, entries },
      { context: called('Enseignants') },
    );
  }

  /**
   * Picks four known keys from the filter, so any other property of the object stays out of the
   * query string.
   */
  listCourseLogs(filter: CourseLogFilter = {}): Observable<CourseLog[]> {
    const { period_year, period_month, status, teacher_user_id } = filter;
    return this.list(
      '/teacher-course-logs',
      whenSet({ period_year, period_month, status, teacher_user_id }),
    );
  }

  createCourseLog(body: NewCourseLog, context?: HttpContext): Observable<WriteReply<CourseLog>> {
    return this.singleWrite.post(`${apiUrl}/teacher-course-logs`, body, context);
  }

  validateCourseLog(
    id: number,
    status: 'validated' | 'rejected',
    context?: HttpContext,
  ): Observable<WriteReply<CourseLog>> {
    return this.http.post<WriteReply<CourseLog>>(
      `${apiUrl}/teacher-course-logs/${id}/validate`,
      { status },
      { context },
    );
  }

  deleteCourseLog(id: number, context?: HttpContext): Observable<WriteReply> {
    return this.http.delete<WriteReply>(`${apiUrl}/teacher-course-logs/${id}`, { context });
  }

  /**
   * Year and month are required and stay outside `whenSet`; only the teacher is optional.
   */
  listPerformances(
    period_year: number,
    period_month: number,
    teacher_user_id?: number,
  ): Observable<TeacherPerformance[]> {
    return this.list('/teacher-performances', {
      period_year,
      period_month,
      ...whenSet({ teacher_user_id }),
    });
  }

  /**
   * The body names the teacher and month, and the path has no id: this service has no separate
   * call for changing an evaluation.
   */
  savePerformance(
    body: NewPerformance,
    context?: HttpContext,
  ): Observable<WriteReply<TeacherPerformance>> {
    return this.http.post<WriteReply<TeacherPerformance>>(`${apiUrl}/teacher-performances`, body, {
      context,
    });
  }

  listPayrolls(
    { period_year, period_month }: Month,
    context?: HttpContext,
  ): Observable<TeacherPayroll[]> {
    return this.list('/teacher-payrolls', { period_year, period_month }, context);
  }

  /**
   * The result can be undefined, so callers need a state for a month without a summary.
   */
  payrollSummary({ period_year, period_month }: Month): Observable<PayrollSummary | undefined> {
    return this.http
      .get<Reply<PayrollSummary> | null>(`${apiUrl}/teacher-payrolls/summary`, {
        params: { period_year, period_month },
      })
      .pipe(record);
  }

  /** Without a teacher, the whole month. */
  generatePayrolls(
    month: Month,
    teacher_user_id?: number,
  ): Observable<WriteReply<TeacherPayroll[]>> {
    // The month is spread whole, unlike in the reads, so an extra property on it would be sent
    // too.
    return this.http.post<WriteReply<TeacherPayroll[]>>(`${apiUrl}/teacher-payrolls/generate`, {
      ...month,
      ...whenSet({ teacher_user_id }),
    });
  }

  /**
   * `id` is the payroll's. `payment` is optional in the reply, so callers must check for it.
   */
  payPayroll(
    id: number,
    body: PayrollPayment,
    context?: HttpContext,
  ): Observable<WriteReply<{ payment?: TeacherSalaryPayment }>> {
    return this.singleWrite.post(`${apiUrl}/teacher-payrolls/${id}/pay`, body, context);
  }

  /**
   * Takes the id of a payment, not of a payroll. With `responseType: 'blob'` HttpClient hands over
   * the raw bytes and parses no JSON.
   */
  downloadSalaryReceiptPdf(paymentId: number): Observable<Blob> {
    return this.http.get(`${apiUrl}/teacher-salary-payments/${paymentId}/receipt-pdf`, {
      responseType: 'blob',
    });
  }

  /**
   * `path` is joined to `apiUrl` as it stands, so it must begin with a slash.
   */
  private list<T>(
    path: string,
    params: ReturnType<typeof whenSet>,
    context?: HttpContext,
  ): Observable<T[]> {
    return this.http.get<Reply<T[]>>(apiUrl + path, { params, context }).pipe(records);
  }
}
