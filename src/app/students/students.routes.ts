/*
 * Lists the pages for pupils and parents, grouped by section, each loaded only when its route is
 * first opened. The keys 'students' and 'parents' repeat the two paths under the empty key, whose
 * components are the frames for those groups. The imports need no then(), because Angular takes
 * the default export of a loaded module; a page added in this style must export its component as
 * default.
 */
import { SectionPages } from '../core/section-pages';

/**
 * Each loader serves two paths, one plain and one with an id in the address. The component behind
 * it must therefore cope with draftId or id being absent.
 */
const admission = () => import('./add-student/add-student.component');
const details = () => import('./student-details/student-details.component');

export const STUDENT_PAGES: SectionPages = {
  '': [
    { path: 'students', loadComponent: () => import('./students/students.component') },
    { path: 'parents', loadComponent: () => import('./parents/parents.component') },
  ],
  students: [
    {
      path: 'student-result',
      loadComponent: () => import('./student-result/student-result.component'),
    },
    { path: 'edit-student', loadComponent: () => import('./edit-student/edit-student.component') },
    { path: 'add-student', loadComponent: admission },
    { path: 'add-student/:draftId', loadComponent: admission },
    {
      path: 'student-time-table',
      loadComponent: () => import('./student-time-table/student-time-table.component'),
    },
    {
      path: 'students-list',
      loadComponent: () => import('./students-list/students-list.component'),
    },
    { path: 'student-fees', loadComponent: () => import('./student-fees/student-fees.component') },
    {
      path: 'student-library',
      loadComponent: () => import('./student-library/student-library.component'),
    },
    {
      path: 'student-leaves',
      loadComponent: () => import('./student-leaves/student-leaves.component'),
    },
    { path: 'student-grid', loadComponent: () => import('./student-grid/student-grid.component') },
    {
      path: 'students-import',
      loadComponent: () => import('./student-import/student-import.component'),
    },
    { path: 'student-details', loadComponent: details },
    { path: 'student-details/:id', loadComponent: details },
  ],
  parents: [
    { path: 'parent-grid', loadComponent: () => import('./parent-grid/parent-grid.component') },
    { path: 'parents-list', loadComponent: () => import('./parents-list/parents-list.component') },
    {
      path: 'parent-details',
      loadComponent: () => import('./parent-details/parent-details.component'),
    },
    { path: 'add-parent', loadComponent: () => import('./add-parent/add-parent.component') },
    { path: 'edit-parent', loadComponent: () => import('./edit-parent/edit-parent.component') },
  ],
};
