/*
 * Wraps the HTTP calls for student attendance: the classes that can be marked, one class's sheet
 * for a day, saving a roll, and the figures of a pupil or parent. Each method unwraps the server's
 * reply into what callers need, except the save, which returns the reply as it is. Parameters
 * named in snake case go into the query or body under those same names.
 */
import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { whenGiven } from '../core/query-params';
import { records, Reply, WriteReply } from '../core/reply';
import { VadovoClass } from '../school-data/academic.model';
import {
  AttendanceSummary,
  ChildAttendance,
  DailySheet,
  StudentAttendanceEntry,
  StudentAttendanceRecord,
} from './student-attendance.model';

/**
 * These stand beside `data` in the reply, not inside it, and either may be absent.
 */
interface OwnFigures {
  summary?: AttendanceSummary;
  children?: ChildAttendance[];
}

@Injectable({ providedIn: 'root' })
export class StudentAttendanceService {
  private readonly http = inject(HttpClient);
  private readonly base = `${apiUrl}/student-attendances`;

  listMarkableClasses(): Observable<VadovoClass[]> {
    return this.http.get<Reply<VadovoClass[]>>(`${this.base}/markable-classes`).pipe(records);
  }

  /**
   * Here `data` is a single object that holds the rows, so it is taken out with a plain `map` and
   * not with `records`, which serves the lists.
   */
  dailySheet(vadovo_class_id: number, attendance_date: string): Observable<DailySheet> {
    return this.http
      .get<{ data: DailySheet }>(`${this.base}/daily-sheet`, {
        params: { vadovo_class_id, attendance_date },
      })
      .pipe(map((reply) => reply.data));
  }

  /**
   * Sends the entries of one class and day in a single request. `context` lets the caller attach
   * marks to it, as the roll call does with the label of the class.
   */
  saveBulk(
    vadovo_class_id: number,
    attendance_date: string,
    entries: readonly StudentAttendanceEntry[],
    context?: HttpContext,
  ): Observable<WriteReply> {
    return this.http.post<WriteReply>(
      `${this.base}/bulk`,
      { vadovo_class_id, attendance_date, entries },
      { context },
    );
  }

  /** The signed-in pupil's own record, or that of a parent's children. */
  mine(from?: string, to?: string): Observable<{ rows: StudentAttendanceRecord[] } & OwnFigures> {
    // Missing `data` becomes an empty array, so `rows` can be looped over without a check;
    // `summary` and `children` may still be undefined.
    return this.http
      .get<Reply<StudentAttendanceRecord[]> & OwnFigures>(`${this.base}/mine`, {
        params: whenGiven({ from, to }),
      })
      .pipe(map(({ data, summary, children }) => ({ rows: data ?? [], summary, children })));
  }
}
