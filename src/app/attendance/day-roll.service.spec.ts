import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { AuthService } from '../core/auth.service';
import { OfflineStore } from '../core/offline/offline-store';
import { SyncManager } from '../core/offline/sync-manager';
import { WriteRecord } from '../core/offline/write-record';
import { DayRollService, withAttendance } from './day-roll.service';

const DAY = '2026-03-02';
const waiting = (path: string, of: object, status: string, state = 'pending') => ({
  url: `/api/${path}/bulk`,
  status: state,
  body: { attendance_date: DAY, ...of, entries: [{ id: 1, status }] },
});
const pupils = (classId: number, status: string, state?: string) =>
  waiting('student-attendances', { vadovo_class_id: classId }, status, state);

it.each([
  ['the sheet when nothing waits', [], 'late', 'late'],
  [
    'the newest save that waits, of the right people',
    [
      pupils(5, 'absent'),
      pupils(5, 'half_day', 'syncing'),
      waiting('teacher-attendances', {}, 'excused'),
    ],
    'half_day',
    'excused',
  ],
  [
    'neither another class or day nor a refused save',
    [
      pupils(6, 'absent'),
      pupils(5, 'absent', 'failed'),
      waiting(
        'student-attendances',
        { vadovo_class_id: 5, attendance_date: '2026-03-03' },
        'absent',
      ),
      waiting('teacher-attendances', { attendance_date: '2026-03-03' }, 'absent'),
    ],
    'late',
    'late',
  ],
])('shows %s', async (_case, items, ofPupil, ofTeacher) => {
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { owner: signal('1/') } },
      { provide: OfflineStore, useValue: {} },
      {
        provide: SyncManager,
        useValue: { loadQueueFromDb: () => Promise.resolve(items) },
      },
      {
        provide: WriteRecord,
        useValue: { unanswered: signal(items.filter((item) => item.status !== 'failed')) },
      },
    ],
  });
  const sheet = [{ id: 1, attendance: { status: 'late' } }];
  const statusIn = async (path: string, names: Record<string, string | number>) => {
    const roll = {
      path,
      of: names,
      withEntries: (rows: typeof sheet, entries: readonly { id: number; status: string }[]) =>
        withAttendance(rows, entries, 'id'),
    };
    const [row] = await firstValueFrom(TestBed.inject(DayRollService).sheet(roll, of(sheet)));
    return row.attendance.status;
  };
  const day = { attendance_date: DAY };
  expect(await statusIn('/student-attendances', { vadovo_class_id: 5, ...day })).toBe(ofPupil);
  expect(await statusIn('/teacher-attendances', day)).toBe(ofTeacher);
});
