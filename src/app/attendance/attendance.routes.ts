import { SectionPages } from '../core/section-pages';

export const ATTENDANCE_PAGES: SectionPages = {
  '': [
    {
      path: 'attendance',
      loadComponent: () =>
        import('../attendance/attendance/attendance.component').then((m) => m.AttendanceComponent),
    },
    {
      path: 'leaves',
      loadComponent: () =>
        import('../attendance/leaves/leaves.component').then((m) => m.LeavesComponent),
    },
    {
      path: 'holidays',
      loadComponent: () =>
        import('../attendance/holidays/holidays.component').then((m) => m.HolidaysComponent),
    },
  ],
  attendance: [
    {
      path: 'student-attendance',
      loadComponent: () =>
        import('../attendance/student-attendance/student-attendance.component').then(
          (m) => m.StudentAttendanceComponent,
        ),
    },
    {
      path: 'staff-attendance',
      loadComponent: () =>
        import('../attendance/staff-attendance/staff-attendance.component').then(
          (m) => m.StaffAttendanceComponent,
        ),
    },
    { path: 'teacher-attendance', redirectTo: '/teachers/teacher-attendance' },
    {
      path: 'staffs-attendance',
      loadComponent: () =>
        import('../attendance/staffs-attendance/staffs-attendance.component').then(
          (m) => m.StaffsAttendanceComponent,
        ),
    },
  ],
  leaves: [
    {
      path: 'approve-request',
      loadComponent: () =>
        import('../attendance/approve-request/approve-request.component').then(
          (m) => m.ApproveRequestComponent,
        ),
    },
    {
      path: 'list-leaves',
      loadComponent: () =>
        import('../attendance/list-leaves/list-leaves.component').then(
          (m) => m.ListLeavesComponent,
        ),
    },
  ],
};
