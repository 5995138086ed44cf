import { SectionPages } from '../core/section-pages';

export const REPORT_PAGES: SectionPages = {
  '': [
    {
      path: 'attendance-report',
      loadComponent: () =>
        import('./attendance-report/attendance-report.component').then(
          (m) => m.AttendanceReportComponent,
        ),
    },
    {
      path: 'class-report',
      loadComponent: () =>
        import('./class-report/class-report.component').then((m) => m.ClassReportComponent),
    },
    {
      path: 'daily-attendance',
      loadComponent: () =>
        import('./daily-attendance/daily-attendance.component').then(
          (m) => m.DailyAttendanceComponent,
        ),
    },
    {
      path: 'grade-report',
      loadComponent: () =>
        import('./grade-report/grade-report.component').then((m) => m.GradeReportComponent),
    },
    {
      path: 'leave-report',
      loadComponent: () =>
        import('./leave-report/leave-report.component').then((m) => m.LeaveReportComponent),
    },
    {
      path: 'staff-day-wise',
      loadComponent: () =>
        import('./staff-day-wise/staff-day-wise.component').then((m) => m.StaffDayWiseComponent),
    },
    {
      path: 'staff-report',
      loadComponent: () =>
        import('./staff-report/staff-report.component').then((m) => m.StaffReportComponent),
    },
    {
      path: 'student-attendance-type',
      loadComponent: () =>
        import('./student-attendance-type/student-attendance-type.component').then(
          (m) => m.StudentAttendanceTypeComponent,
        ),
    },
    {
      path: 'student-day-wise',
      loadComponent: () =>
        import('./student-day-wise/student-day-wise.component').then(
          (m) => m.StudentDayWiseComponent,
        ),
    },
    {
      path: 'student-report',
      loadComponent: () =>
        import('./student-report/student-report.component').then((m) => m.StudentReportComponent),
    },
    {
      path: 'teacher-day-wise',
      loadComponent: () =>
        import('./teacher-day-wise/teacher-day-wise.component').then(
          (m) => m.TeacherDayWiseComponent,
        ),
    },
    {
      path: 'teacher-report',
      loadComponent: () =>
        import('./teacher-report/teacher-report.component').then((m) => m.TeacherReportComponent),
    },
  ],
};
