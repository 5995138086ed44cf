/*
 * Checks which status the roll shows for one pupil when saves wait on the device. The sheet always
 * says 'late', so any other result must come from the queue. The real `RollCallService` runs
 * against stubs, and each case differs only in the items that wait.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { OfflineStore } from '../core/offline/offline-store';
import { SyncManager } from '../core/offline/sync-manager';
import { RollCallService } from './roll-call.service';
import { AttendanceStatus } from './student-attendance.model';
import { StudentAttendanceService } from './student-attendance.service';

const DAY = '2026-03-02';
/**
 * Builds a queued bulk save holding one entry, for the same enrollment 1 as the sheet, so that a
 * save which is picked visibly replaces the sheet's status.
 */
const waiting = (classId: number, day: string, status: AttendanceStatus, state = 'pending') => ({
  url: '/api/student-attendances/bulk',
  status: state,
  body: {
    vadovo_class_id: classId,
    attendance_date: day,
    entries: [{ enrollment_id: 1, status, notes: null }],
  },
});

// In the second case both saves fit class 5 and the day, so the later one wins and gives
// 'half_day', even though it is already syncing. In the third case each save misses on one point,
// the class, the day or its failed state, so 'late' stays.
it.each([
  ['the sheet when nothing waits', [], 'late'],
  [
    'the newest save that waits',
    [waiting(5, DAY, 'absent'), waiting(5, DAY, 'half_day', 'syncing')],
    'half_day',
  ],
  [
    'neither another class or day nor a refused save',
    [
      waiting(6, DAY, 'absent'),
      waiting(5, '2026-03-03', 'absent'),
      waiting(5, DAY, 'absent', 'failed'),
    ],
    'late',
  ],
])('shows %s', async (_case, items, shown) => {
  const attendance = { status: 'late', notes: null };
  const sheet = { rows: [{ enrollment_id: 1, attendance }] };
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { owner: signal('1/') } },
      { provide: OfflineStore, useValue: {} },
      {
        provide: SyncManager,
        useValue: {
          // `waitingAt` is borrowed from the real class and runs with this stub as its `this`,
          // which is why the stub carries `unanswered` without the failed items.
          loadQueueFromDb: () => Promise.resolve(items),
          unanswered: signal(items.filter((item) => item.status !== 'failed')),
          waitingAt: SyncManager.prototype.waitingAt,
        },
      },
      { provide: StudentAttendanceService, useValue: { dailySheet: () => of(sheet) } },
    ],
  });
  const [mark] = await firstValueFrom(TestBed.inject(RollCallService).marks(5, DAY));
  expect(mark.status).toBe(shown);
});
