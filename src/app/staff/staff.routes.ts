/*
 * Maps the paths of the staff section to components, in three groups: one under the empty key, one
 * for staff and one for teachers. The names of the latter two are also paths in the first group. A
 * component's code is fetched when its route is first loaded, not when this table is read.
 */
import { SectionPages } from '../core/section-pages';

/**
 * None of the imports picks a member from its module, so the router takes the default export: each
 * component named here has to be exported as default, as PayrollComponent and StaffListComponent
 * are. The import paths are written out in full because the bundler must read them to split the
 * code, so moving a folder means changing its text here.
 */
export const STAFF_PAGES: SectionPages = {
  '': [
    { path: 'payroll', loadComponent: () => import('./payroll/payroll.component') },
    { path: 'teachers', loadComponent: () => import('./teachers/teachers.component') },
    { path: 'staff', loadComponent: () => import('./staff/staff.component') },
    { path: 'departments', loadComponent: () => import('./departments/departments.component') },
    { path: 'designation', loadComponent: () => import('./designation/designation.component') },
  ],
  staff: [
    { path: 'staff-list', loadComponent: () => import('./staff-list/staff-list.component') },
    { path: 'add-staff', loadComponent: () => import('./add-staff/add-staff.component') },
    { path: 'edit-staff', loadComponent: () => import('./edit-staff/edit-staff.component') },
    {
      path: 'staff-details',
      // The path has no parameter for an id; the component gets its member through injectMember.
      loadComponent: () => import('./staff-details/staff-details.component'),
    },
    { path: 'invite-user', loadComponent: () => import('./invite-user/invite-user.component') },
  ],
  teachers: [
    {
      path: 'teachers-list',
      loadComponent: () => import('./teachers-list/teachers-list.component'),
    },
    { path: 'teacher-grid', loadComponent: () => import('./teacher-grid/teacher-grid.component') },
    {
      path: 'teacher-details',
      loadComponent: () => import('./teacher-details/teacher-details.component'),
    },
    { path: 'add-teacher', loadComponent: () => import('./add-teacher/add-teacher.component') },
    { path: 'edit-teacher', loadComponent: () => import('./edit-teacher/edit-teacher.component') },
    {
      path: 'teacher-library',
      loadComponent: () => import('./teacher-library/teacher-library.component'),
    },
    {
      path: 'teacher-leaves',
      loadComponent: () => import('./teacher-leaves/teacher-leaves.component'),
    },
    {
      path: 'teacher-salary',
      loadComponent: () => import('./teacher-salary/teacher-salary.component'),
    },
    {
      path: 'teacher-attendance',
      loadComponent: () => import('./teacher-attendance/teacher-attendance.component'),
    },
    {
      path: 'teacher-courses',
      loadComponent: () => import('./teacher-courses/teacher-courses.component'),
    },
    {
      path: 'teacher-performance',
      loadComponent: () => import('./teacher-performance/teacher-performance.component'),
    },
  ],
};
