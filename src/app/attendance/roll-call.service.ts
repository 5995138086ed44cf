import { inject, Injectable } from '@angular/core';
import { catchError, concatMap, EMPTY, Observable, switchMap } from 'rxjs';
import { called } from '../core/offline/request-marks';
import { WriteReply } from '../core/reply';
import { ClassChoice } from '../school-data/academic.model';
import { DayRoll, DayRollService, SheetAt } from './day-roll.service';
import { DailySheet, StudentAttendanceEntry, withEntries } from './student-attendance.model';
import { StudentAttendanceService } from './student-attendance.service';

/** The roll of a class. */
@Injectable({ providedIn: 'root' })
export class RollCallService {
  private readonly attendance = inject(StudentAttendanceService);
  private readonly rolls = inject(DayRollService);

  sheet(classId: number, day: string): Observable<SheetAt<DailySheet>> {
    return this.rolls.read(this.attendance.dailySheet(classId, day));
  }

  /** With what was saved here and is not on the sheet yet. */
  withOwn(classId: number, day: string, sheet: SheetAt<DailySheet>): DailySheet {
    return this.rolls.withOwn(rollOf(classId, day), sheet);
  }

  /** Every day has sheets of its own: once read, they can be filled in where there is no network. */
  readAhead(day: string): Observable<unknown> {
    return this.attendance.listMarkableClasses().pipe(
      switchMap((classes) => classes),
      concatMap(({ id }) => this.attendance.dailySheet(id, day).pipe(catchError(() => EMPTY))),
    );
  }

  save(
    { id, label }: Pick<ClassChoice, 'id' | 'label'>,
    day: string,
    entries: readonly StudentAttendanceEntry[],
  ): Observable<WriteReply> {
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
