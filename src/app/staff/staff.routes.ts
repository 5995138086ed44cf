import { SectionPages } from '../core/section-pages';

export const STAFF_PAGES: SectionPages = {
  '': [
    {
      path: 'payroll',
      loadComponent: () => import('./payroll/payroll.component').then((m) => m.PayrollComponent),
    },
    {
      path: 'teachers',
      loadComponent: () => import('./teachers/teachers.component').then((m) => m.TeachersComponent),
    },
  ],
  teachers: [
    {
      path: 'teacher-salary',
      loadComponent: () =>
        import('./teacher-salary/teacher-salary.component').then((m) => m.TeacherSalaryComponent),
    },
    {
      path: 'teacher-attendance',
      loadComponent: () =>
        import('./teacher-attendance/teacher-attendance.component').then(
          (m) => m.TeacherAttendanceComponent,
        ),
    },
    {
      path: 'teacher-courses',
      loadComponent: () =>
        import('./teacher-courses/teacher-courses.component').then(
          (m) => m.TeacherCoursesComponent,
        ),
    },
    {
      path: 'teacher-performance',
      loadComponent: () =>
        import('./teacher-performance/teacher-performance.component').then(
          (m) => m.TeacherPerformanceComponent,
        ),
    },
  ],
};
