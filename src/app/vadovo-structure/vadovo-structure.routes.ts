import { SectionPages } from '../core/section-pages';

export const STRUCTURE_PAGES: SectionPages = {
  '': [
    {
      path: 'classes',
      loadComponent: () => import('./classes/classes.component').then((m) => m.ClassesComponent),
    },
    {
      path: 'vadovo-years',
      loadComponent: () =>
        import('./vadovo-years/vadovo-years.component').then((m) => m.VadovoYearsComponent),
    },
    {
      path: 'levels',
      loadComponent: () => import('./levels/levels.component').then((m) => m.LevelsComponent),
    },
    {
      path: 'class-room',
      loadComponent: () =>
        import('./classroom/classroom.component').then((m) => m.ClassroomComponent),
    },
    {
      path: 'class-subject',
      loadComponent: () =>
        import('./class-subject/class-subject.component').then((m) => m.ClassSubjectComponent),
    },
    {
      path: 'class-subject-assignment',
      loadComponent: () =>
        import('./class-subject-assignment/class-subject-assignment.component').then(
          (m) => m.ClassSubjectAssignmentComponent,
        ),
    },
    {
      path: 'class-time-table',
      loadComponent: () =>
        import('./class-time-table/class-time-table.component').then(
          (m) => m.ClassTimeTableComponent,
        ),
    },
    {
      path: 'attendance',
      loadComponent: () =>
        import('./attendance/attendance.component').then((m) => m.AttendanceComponent),
    },
    {
      path: 'leaves',
      loadComponent: () => import('./leaves/leaves.component').then((m) => m.LeavesComponent),
    },
    {
      path: 'holidays',
      loadComponent: () => import('./holidays/holidays.component').then((m) => m.HolidaysComponent),
    },
    {
      path: 'academic-reasons',
      loadComponent: () =>
        import('./academic-reasons/academic-reasons.component').then(
          (m) => m.AcademicReasonsComponent,
        ),
    },
  ],
  classes: [
    {
      path: 'class-list',
      loadComponent: () =>
        import('./class-list/class-list.component').then((m) => m.ClassListComponent),
    },
  ],
  teachers: [
    {
      path: 'teachers-routine',
      loadComponent: () =>
        import('./teachers-routine/teachers-routine.component').then(
          (m) => m.TeachersRoutineComponent,
        ),
    },
  ],
  attendance: [
    {
      path: 'student-attendance',
      loadComponent: () =>
        import('./student-attendance/student-attendance.component').then(
          (m) => m.StudentAttendanceComponent,
        ),
    },
    {
      path: 'staff-attendance',
      loadComponent: () =>
        import('./staff-attendance/staff-attendance.component').then(
          (m) => m.StaffAttendanceComponent,
        ),
    },
    {
      path: 'teacher-attendance',
      loadComponent: () =>
        import('./teacher-attendance/teacher-attendance.component').then(
          (m) => m.TeacherAttendanceComponent,
        ),
    },
    {
      path: 'staffs-attendance',
      loadComponent: () =>
        import('./staffs-attendance/staffs-attendance.component').then(
          (m) => m.StaffsAttendanceComponent,
        ),
    },
  ],
  leaves: [
    {
      path: 'approve-request',
      loadComponent: () =>
        import('./approve-request/approve-request.component').then(
          (m) => m.ApproveRequestComponent,
        ),
    },
    {
      path: 'list-leaves',
      loadComponent: () =>
        import('./list-leaves/list-leaves.component').then((m) => m.ListLeavesComponent),
    },
  ],
};
