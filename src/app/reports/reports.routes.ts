/*
 * Maps the address of each report page to a function that loads its component lazily. The record
 * joins the other sections in routes.ts, where pagesIn turns them all into router entries.
 */
import { SectionPages } from '../core/section-pages';

export const REPORT_PAGES: SectionPages = {
  '': [
    {
      path: 'attendance-report',
      // The router takes the default export of the loaded module, so no then is needed to pick the
      // class, and each page must keep its component as the default export. The import stays
      // written out inside the function, because routes.spec.ts looks for that word in the
      // function's own text.
      loadComponent: () => import('./attendance-report/attendance-report.component'),
    },
    { path: 'class-report', loadComponent: () => import('./class-report/class-report.component') },
    {
      path: 'daily-attendance',
      loadComponent: () => import('./daily-attendance/daily-attendance.component'),
    },
    { path: 'grade-report', loadComponent: () => import('./grade-report/grade-report.component') },
    { path: 'leave-report', loadComponent: () => import('./leave-report/leave-report.component') },
    {
      path: 'staff-day-wise',
      loadComponent: () => import('./staff-day-wise/staff-day-wise.component'),
    },
    { path: 'staff-report', loadComponent: () => import('./staff-report/staff-report.component') },
    {
      path: 'student-attendance-type',
      loadComponent: () => import('./student-attendance-type/student-attendance-type.component'),
    },
    {
      path: 'student-day-wise',
      loadComponent: () => import('./student-day-wise/student-day-wise.component'),
    },
    {
      path: 'student-report',
      loadComponent: () => import('./student-report/student-report.component'),
    },
    {
      path: 'teacher-day-wise',
      loadComponent: () => import('./teacher-day-wise/teacher-day-wise.component'),
    },
    {
      path: 'teacher-report',
      loadComponent: () => import('./teacher-report/teacher-report.component'),
    },
  ],
};
