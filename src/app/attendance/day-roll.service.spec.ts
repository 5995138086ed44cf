/*
 * Tests how saves made on this device are laid over a sheet from the server, and how statements
 * about people are kept until they are sent. The first part runs the service on a stubbed record
 * of writes. The second needs only signals, but its tests share them and build on each other, so
 * they must run in the order written.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { apiUrl } from '../../environments/environment';
import { AuthService } from '../core/auth.service';
import { OfflineStore } from '../core/offline/offline-store';
import { WriteRecord } from '../core/offline/write-record';
import { DayRollService, sayings, withAttendance } from './day-roll.service';

const DAY = '2026-03-02';
/**
 * `of` is spread after the day and can therefore replace it, as the cases with 2026-03-03 do. Only
 * a recorded write has an end, at 20.
 */
const write = (path: string, of: object, status: string, state = 'waiting') => ({
  url: `${apiUrl}/${path}/bulk`,
  state,
  endedAt: state === 'recorded' ? 20 : undefined,
  body: { attendance_date: DAY, ...of, entries: [{ id: 1, status }] },
});
const pupils = (classId: number, status: string, state?: string) =>
  write('student-attendances', { vadovo_class_id: classId }, status, state);

it.each([
  ['the sheet when nothing was saved here', [], 'late', 'late'],
  [
    'the newest save that is not on it, of the right people',
    [
      pupils(5, 'absent', 'recorded'),
      pupils(5, 'half_day', 'sending'),
      write('teacher-attendances', {}, 'excused'),
    ],
    'half_day',
    'excused',
  ],
  [
    'neither another class or day nor a refused save',
    [
      pupils(6, 'absent'),
      pupils(5, 'absent', 'refused'),
      write('student-attendances', { vadovo_class_id: 5, attendance_date: '2026-03-03' }, 'absent'),
      write('teacher-attendances', { attendance_date: '2026-03-03' }, 'absent'),
    ],
    'late',
    'late',
  ],
])('shows %s', (_case, writes, ofPupil, ofTeacher) => {
  // The store can be an empty object because withOwn() does not touch it.
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { owner: signal('1/') } },
      { provide: OfflineStore, useValue: {} },
      { provide: WriteRecord, useValue: { writes: signal(writes) } },
    ],
  });
  // Pupil and teacher both have id 1 on the same sheet, so only the address and the names of the
  // roll can keep their saves apart.
  const sheet = [{ id: 1, attendance: { status: 'late' } }];
  const statusIn = (path: string, names: Record<string, string | number>) => {
    const roll = {
      path,
      of: names,
      withEntries: (rows: typeof sheet, entries: readonly { id: number; status: string }[]) =>
        withAttendance(rows, entries, 'id'),
    };
    // The sheet was asked for at 10, before the recorded save ended at 20, so it may lack that
    // save.
    return TestBed.inject(DayRollService).withOwn(roll, { sheet, askedAt: 10 })[0].attendance
      .status;
  };
  const day = { attendance_date: DAY };
  expect(statusIn('/student-attendances', { vadovo_class_id: 5, ...day })).toBe(ofPupil);
  expect(statusIn('/teacher-attendances', day)).toBe(ofTeacher);
});

describe('what is said of people on a roll', () => {
  const row = (id: number, status?: string) => ({ id, attendance: status ? { status } : null });
  const about = signal('today');
  const rows = signal([row(1), row(2, 'excused'), row(3, 'late')]);
  const said = sayings(rows, ({ id }) => id, about);
  const sent = () => said.entries(({ id }) => ({ id }));
  const typed = { typed_fields: ['status'] };
  // Nothing is recorded of person 1, who is therefore sent as present but marked as assumed.
  const nobody = { id: 1, status: 'present', assumed: true };

  it('lies over newer rows, and is sent with what was seen', () => {
    said.setStatus({ id: 3, status: 'absent' });
    // The new rows arrive after the statement: person 2 follows them, person 3 stays absent. What
    // was seen remains "late", as shown when it was said.
    rows.set([row(1), row(2, 'present'), row(3, 'half_day')]);
    expect(rows().map(said.statusOf)).toEqual(['present', 'present', 'absent']);
    expect(sent()).toEqual([nobody, { id: 3, status: 'absent', ...typed, seen_status: 'late' }]);
  });

  it('is nothing where it repeats what is recorded, and ends with its roll', () => {
    said.forget();
    said.setStatus({ id: 3, status: 'half_day' });
    // Person 3 has been "half_day" since the test before, so saying it again leaves nothing to
    // send.
    expect(said.isAny()).toBe(false);
    expect(sent()).toEqual([nobody]);
    // Of whom nothing is recorded, "present" is somebody's word too.
    said.setStatus({ id: 1, status: 'present' });
    // The same status as before, but no longer assumed; null tells that nothing was recorded when
    // it was said.
    expect(sent()).toEqual([{ id: 1, status: 'present', ...typed, seen_status: null }]);
    // Another roll empties the statements without a call to forget().
    about.set('tomorrow');
    expect(said.isAny()).toBe(false);
  });

  it('is taken back by another save where the last one may be recorded', () => {
    const takeBack = () => {
      // Says something new, then returns to what is recorded.
      said.setStatus({ id: 3, status: 'absent' });
      said.setStatus({ id: 3, status: 'half_day' });
    };
    said.setStatus({ id: 3, status: 'absent' });
    // Called for its effect: from here on person 3 counts as sent, so the return to "half_day" has
    // to be sent too.
    sent();
    takeBack();
    const back = { id: 3, status: 'half_day', ...typed, seen_status: 'half_day' };
    expect(sent()).toEqual([nobody, back]);
    // Also clears who was sent, so the same two steps now cancel out.
    said.forget();
    takeBack();
    expect(sent()).toEqual([nobody]);
  });
});
