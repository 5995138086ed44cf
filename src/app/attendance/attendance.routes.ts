/*
 * Maps the attendance and leave addresses to their pages, grouped by the section they stand under.
 * Pages are loaded only when visited, and the one for teachers leads to another section.
 */
import { SectionPages } from '../core/section-pages';

export const ATTENDANCE_PAGES: SectionPages = {
  '': [
    { path: 'attendance', loadComponent: () => import('./attendance/attendance.component') },
    { path: 'leaves', loadComponent: () => import('./leaves/leaves.component') },
    { path: 'holidays', loadComponent: () => import('./holidays/holidays.component') },
  ],
  attendance: [
    {
      path: 'student-attendance',
      // The import is handed over without picking a member, which the router resolves to the
      // default export; such a component must therefore be exported as default.
      loadComponent: () => import('./student-attendance/student-attendance.component'),
    },
    {
      path: 'staff-attendance',
      loadComponent: () => import('./staff-attendance/staff-attendance.component'),
    },
    { path: 'teacher-attendance', redirectTo: '/teachers/teacher-attendance' },
    {
      path: 'staffs-attendance',
      // One letter apart from the path "staff-attendance", yet a page of its own.
      loadComponent: () => import('./staffs-attendance/staffs-attendance.component'),
    },
  ],
  leaves: [
    {
      path: 'approve-request',
      loadComponent: () => import('./approve-request/approve-request.component'),
    },
    { path: 'list-leaves', loadComponent: () => import('./list-leaves/list-leaves.component') },
  ],
};
