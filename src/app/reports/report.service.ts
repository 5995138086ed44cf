/*
 * Fetches the rows of each report over HTTP. The public methods only pair a path with a row type,
 * and `read` does the rest: it builds the address, leaves out unset filters and unwraps the reply.
 * Nothing is sent until a caller subscribes, and each subscription sends a new request.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { whenSet } from '../core/query-params';
import { Reply } from '../core/reply';
import {
  AttendanceReportRow,
  ClassReportRow,
  ClassReportStudentRow,
  DailyAttendanceRow,
  DayWiseAttendanceRow,
  GradeReportRow,
  LeaveReportRow,
  ReportFilters,
  StudentAttendanceTypeRow,
  StudentReportRow,
  TeacherReportRow,
} from './report.model';

/** The school's reports, as the server computes them. Each answers with all its rows. */
@Injectable({ providedIn: 'root' })
export class ReportService {
  private readonly http = inject(HttpClient);

  getAttendanceReport(filters?: ReportFilters): Observable<AttendanceReportRow[]> {
    return this.read('/attendance', filters);
  }

  /**
   * Staff come in the same row type as pupils, so the same columns can show both.
   */
  getStaffReport(filters?: ReportFilters): Observable<AttendanceReportRow[]> {
    return this.read('/staff', filters);
  }

  getTeacherReport(filters?: ReportFilters): Observable<TeacherReportRow[]> {
    return this.read('/teachers', filters);
  }

  getStudentReport(filters?: ReportFilters): Observable<StudentReportRow[]> {
    return this.read('/students', filters);
  }

  getGradeReport(filters?: ReportFilters): Observable<GradeReportRow[]> {
    return this.read('/grades', filters);
  }

  getClassReport(filters?: ReportFilters): Observable<ClassReportRow[]> {
    return this.read('/classes', filters);
  }

  /**
   * Gives the pupils of all classes within the filters as one list, which the class report divides
   * by class and section.
   */
  getClassReportStudents(filters?: ReportFilters): Observable<ClassReportStudentRow[]> {
    return this.read('/classes/students', filters);
  }

  getLeaveReport(filters?: ReportFilters): Observable<LeaveReportRow[]> {
    return this.read('/leave', filters);
  }

  /**
   * Pupils, teachers and staff share one row type by day, which lets the columns in `by-day.ts`
   * serve all three.
   */
  getStudentDayWiseReport(filters?: ReportFilters): Observable<DayWiseAttendanceRow[]> {
    return this.read('/student-day-wise', filters);
  }

  getTeacherDayWiseReport(filters?: ReportFilters): Observable<DayWiseAttendanceRow[]> {
    return this.read('/teacher-day-wise', filters);
  }

  getStaffDayWiseReport(filters?: ReportFilters): Observable<DayWiseAttendanceRow[]> {
    return this.read('/staff-day-wise', filters);
  }

  getDailyAttendanceReport(filters?: ReportFilters): Observable<DailyAttendanceRow[]> {
    return this.read('/daily-attendance', filters);
  }

  getStudentAttendanceTypeReport(filters?: ReportFilters): Observable<StudentAttendanceTypeRow[]> {
    return this.read('/student-attendance-type', filters);
  }

  /**
   * `T` follows from the caller's return type and isn't checked at run time, so a changed field on
   * the server won't show up as a compile error.
   */
  private read<T>(path: string, filters: ReportFilters = {}): Observable<T[]> {
    // A reply whose `data` is null, missing or not an array becomes an empty list, so callers
    // always get an array. A failed request is not caught here and reaches the subscriber as an
    // error.
    return this.http
      .get<Reply<T[]>>(`${apiUrl}/reports${path}`, { params: whenSet({ ...filters }) })
      .pipe(map(({ data }) => (Array.isArray(data) ? data : [])));
  }
}
