import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, map, mergeMap, Observable, switchMap } from 'rxjs';
import { called } from '../core/offline/request-marks';
import { WriteReply } from '../core/reply';
import { ClassChoice } from '../school-data/academic.model';
import { DayRoll, DayRollService } from './day-roll.service';
import {
  DailySheet,
  StudentAttendanceEntry,
  StudentAttendanceMark,
  toEntries,
  toMarks,
  withEntries,
} from './student-attendance.model';
import { StudentAttendanceService } from './student-attendance.service';

/** The roll of a class. */
@Injectable({ providedIn: 'root' })
export class RollCallService {
  private readonly attendance = inject(StudentAttendanceService);
  private readonly rolls = inject(DayRollService);

  marks(classId: number, day: string): Observable<StudentAttendanceMark[]> {
    return this.rolls
      .sheet(rollOf(classId, day), this.attendance.dailySheet(classId, day))
      .pipe(map((sheet) => toMarks(sheet.rows)));
  }

  /** Every day has sheets of its own: once read, they can be filled in where there is no network. */
  readAhead(day: string): Observable<unknown> {
    return this.attendance.listMarkableClasses().pipe(
      switchMap((classes) => classes),
      mergeMap(({ id }) => this.attendance.dailySheet(id, day).pipe(catchError(() => EMPTY)), 1),
    );
  }

  save(
    { id, label }: Pick<ClassChoice, 'id' | 'label'>,
    day: string,
    marks: readonly StudentAttendanceMark[],
  ): Observable<WriteReply> {
    const entries = toEntries(marks);
    const write = this.attendance.saveBulk(id, day, entries, called(label));
    return this.rolls.save(rollOf(id, day), entries, write);
  }
}

const rollOf = (
  vadovo_class_id: number,
  attendance_date: string,
): DayRoll<DailySheet, StudentAttendanceEntry> => ({
  path: '/student-attendances',
  of: { vadovo_class_id, attendance_date },
  withEntries,
});
