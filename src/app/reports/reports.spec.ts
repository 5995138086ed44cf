/*
 * Checks what the report pages ask of the server, and how marks and percentages are drawn. The
 * filter tests build a page class without rendering it, drive its report object as the panel
 * would, and compare the addresses that reach a fake HTTP backend. They need fake timers, which
 * are set before each test of that group. The last two tables test markOfDay and the report cell
 * without any page.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal, Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../core/auth.service';
import { VadovoYearContextService } from '../school-data/vadovo-year-context.service';
import { DayFlags, markOfDay } from './attendance-grid/day-marks';
import { PERCENT } from './attendance-grid/grid-columns';
import AttendanceReportComponent from './attendance-report/attendance-report.component';
import ClassReportComponent from './class-report/class-report.component';
import DailyAttendanceComponent from './daily-attendance/daily-attendance.component';
import GradeReportComponent from './grade-report/grade-report.component';
import LeaveReportComponent from './leave-report/leave-report.component';
import { Report } from './report';
import { ReportCellComponent } from './report-page/report-cell.component';
import StaffDayWiseComponent from './staff-day-wise/staff-day-wise.component';
import StaffReportComponent from './staff-report/staff-report.component';
import StudentAttendanceTypeComponent from './student-attendance-type/student-attendance-type.component';
import StudentDayWiseComponent from './student-day-wise/student-day-wise.component';
import StudentReportComponent from './student-report/student-report.component';
import TeacherDayWiseComponent from './teacher-day-wise/teacher-day-wise.component';
import TeacherReportComponent from './teacher-report/teacher-report.component';

/**
 * Creates a page with new inside an injection context, so its inject calls work though no template
 * is rendered. The cast reaches the report field, which is protected on the pages. No request is
 * ever answered here; only the addresses matter.
 */
function open(page: Type<unknown>) {
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: AuthService, useValue: { owner: signal('1/1') } },
      { provide: VadovoYearContextService, useValue: { years: signal([]) } },
    ],
  });
  const http = TestBed.inject(HttpTestingController);
  const { report } = TestBed.runInInjectionContext(() => new page()) as { report: Report<object> };
  /** The addresses asked for since, each with its query as typed. */
  const asked = () => {
    // The first tick runs waiting effects, the clock then moves past any delay of up to 500 ms,
    // and the second tick runs the effects which that delay set off. Leaving one out could miss a
    // request that is still on its way.
    TestBed.tick();
    vi.advanceTimersByTime(500);
    TestBed.tick();
    // Taking a match removes it from the open requests, so the next call sees newer ones only.
    // Decoding keeps spaces and accents readable: a result looks like "staff?search= Aï ".
    return http
      .match(({ url }) => url.includes('/reports/'))
      .map(({ request }) => decodeURIComponent(request.urlWithParams.replace('/api/reports/', '')));
  };
  return { report, asked };
}

describe('the filters of a report', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  const period = 'from=2026-10-01&to=2026-10-31';
  // Each query holds just the filters that the page sends, in its own order. The typed " Aï "
  // shows how pages differ: some send it untouched, some trimmed, some trimmed and in lower case.
  it.each<[Type<unknown>, path: string, query: string]>([
    [AttendanceReportComponent, 'attendance', 'vadovo_class_id=7'],
    [StaffReportComponent, 'staff', 'search= Aï '],
    [TeacherReportComponent, 'teachers', 'search= Aï '],
    [StudentReportComponent, 'students', 'vadovo_class_id=7&search= Aï '],
    [GradeReportComponent, 'grades', 'search=aï'],
    [ClassReportComponent, 'classes', 'vadovo_class_id=7&search=Aï'],
    [LeaveReportComponent, 'leave', `vadovo_class_id=7&status=rejected&${period}&search=aï`],
    [StudentDayWiseComponent, 'student-day-wise', `vadovo_class_id=7&search=Aï&${period}`],
    [TeacherDayWiseComponent, 'teacher-day-wise', `vadovo_class_id=7&search=Aï&${period}`],
    [StaffDayWiseComponent, 'staff-day-wise', `search=Aï&${period}`],
    [DailyAttendanceComponent, 'daily-attendance', `vadovo_class_id=7&search=Aï&${period}`],
    [
      StudentAttendanceTypeComponent,
      'student-attendance-type',
      `vadovo_class_id=7&search=Aï&${period}`,
    ],
  ])('%o sends them in its order, once', (page, path, query) => {
    const { report, asked } = open(page);
    // The class report asks for two lists with the same filters, so "classes?search=Aï" also
    // expects "classes/students?search=Aï". Only the first "classes" is replaced.
    const both = (address: string) =>
      page === ClassReportComponent
        ? [address, address.replace('classes', 'classes/students')]
        : [address];
    expect(asked()).toEqual(both(path));

    // Picking values alone must send nothing. The class change and the apply that follow must
    // together give one request, not two.
    report.pick('status', 'rejected');
    report.pick('from', '2026-10-01');
    report.pick('to', '2026-10-31');
    report.pick('search', ' Aï ');
    expect(asked()).toEqual([]);
    report.onClassChange('7');
    report.applyFilters();
    expect(asked()).toEqual(both(`${path}?${query}`));

    report.onClassChange('all');
    report.resetFilters();
    expect(asked()).toEqual(both(path));
  });

  // The box and the panel hold separate texts. Resetting clears "Bah" from the panel but leaves
  // "diallo" in the box, and the one request carries neither.
  it('keeps the box over the table where the panel has a text of its own', () => {
    const { report, asked } = open(StudentReportComponent);
    report.list.searchData('Diallo');
    report.pick('search', 'Bah');
    report.resetFilters();
    expect([report.list.searchText(), report.valueOf('search')]).toEqual(['diallo', '']);
    expect(asked()).toEqual(['students']);
  });
});

// The flags change the marks of some days: bgDark turns day 2 into a half day and leaves days 4
// and 12 alone, while bgSuccess makes all three present.
it.each<[DayFlags, second: string, fourth: string, twelfth: string]>([
  [{}, 'present', 'absent', 'late'],
  [{ bgDark: true }, 'halfday', 'absent', 'late'],
  [{ bgSuccess: true }, 'present', 'present', 'present'],
])('a row with %o has its marks on three days', (flags, ...marks) => {
  expect([2, 4, 12].map((day) => markOfDay(day, flags))).toEqual(marks);
  // Days count from 1, hence index + 1. Whatever the flags, 7 of the 23 days are holidays.
  const month = Array.from({ length: 23 }, (_, index) => markOfDay(index + 1, flags));
  expect(month.filter((mark) => mark === 'holiday')).toHaveLength(7);
});

// Colours depend on the exact string: "100" is success, but "100%" and the number 100 fall back to
// light. With null the expected colour is undefined, as no badge is found.
it.each([
  ['100', 'success'],
  ['45', 'danger'],
  ['32', 'danger'],
  ['99', 'info'],
  ['88', 'light'],
  ['100%', 'light'],
  [100, 'light'],
  [null, undefined],
])('the percentage %o has the colour %s', (percent, color) => {
  const cell = TestBed.createComponent(ReportCellComponent);
  cell.componentRef.setInput('appReportCell', PERCENT);
  cell.componentRef.setInput('row', { percent });
  cell.detectChanges();
  const badge = (cell.nativeElement as HTMLElement).querySelector('.badge');
  // Takes what follows "badge-soft-", so the colour must be the end of the class name.
  expect(badge?.className.split('badge-soft-')[1]).toBe(color);
});
