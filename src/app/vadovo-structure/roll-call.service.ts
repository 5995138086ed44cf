import { HttpParams } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { defer, map, Observable, switchMap, tap } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { AuthService } from '../core/auth.service';
import { OfflineStore } from '../core/offline/offline-store';
import { SyncManager } from '../core/offline/sync-manager';
import { WriteReply } from '../core/reply';
import {
  DailySheet,
  StudentAttendanceEntry,
  StudentAttendanceMark,
  toEntries,
  toMarks,
  withEntries,
} from './student-attendance.model';
import { StudentAttendanceService } from './student-attendance.service';

interface RollCall {
  vadovo_class_id: number;
  attendance_date: string;
  entries: StudentAttendanceEntry[];
}

/** The roll of a class, with the marks that this device has saved and the server may not have yet. */
@Injectable({ providedIn: 'root' })
export class RollCallService {
  private readonly attendance = inject(StudentAttendanceService);
  private readonly owner = inject(AuthService).owner;
  private readonly store = inject(OfflineStore);
  private readonly sync = inject(SyncManager);

  /** The queue is read first: what leaves it meanwhile is in the sheet, or lies over it. */
  marks(classId: number, day: string): Observable<StudentAttendanceMark[]> {
    return defer(() => this.sync.loadQueueFromDb()).pipe(
      map(() => this.waitingEntries(classId, day)),
      switchMap((waiting) =>
        this.attendance
          .dailySheet(classId, day)
          .pipe(map((sheet) => toMarks(withEntries(sheet, waiting).rows))),
      ),
    );
  }

  save(
    classId: number,
    day: string,
    marks: readonly StudentAttendanceMark[],
  ): Observable<WriteReply> {
    const entries = toEntries(marks);
    return this.attendance
      .saveBulk(classId, day, entries)
      .pipe(tap(() => void this.keepInCopy(classId, day, entries)));
  }

  /** Those of the newest save that waits. A refused one is older than what was recorded since. */
  private waitingEntries(classId: number, day: string): StudentAttendanceEntry[] {
    const newest = this.sync
      .waitingAt('/student-attendances/bulk')
      .map(({ body }) => body as RollCall)
      .filter((call) => call.vadovo_class_id === classId && call.attendance_date === day)
      .at(-1);
    return newest?.entries ?? [];
  }

  private async keepInCopy(
    vadovo_class_id: number,
    attendance_date: string,
    entries: StudentAttendanceEntry[],
  ): Promise<void> {
    const params = new HttpParams({ fromObject: { vadovo_class_id, attendance_date } });
    await this.store.mendReply<{ data: DailySheet }>(
      `${apiUrl}/student-attendances/daily-sheet?${params}`,
      this.owner(),
      ({ data }) => ({ data: withEntries(data, entries) }),
    );
  }
}
