/*
 * Maps paths to the home pages and loads each component only when its route is first visited. The
 * imports pick no export, because Angular takes a loaded module's default one: a page must stay
 * the default export.
 */
import { SectionPages } from '../core/section-pages';

export const DASHBOARD_PAGES: SectionPages = {
  '': [
    { path: 'index', loadComponent: () => import('./admin-dashboard/admin-dashboard.component') },
    {
      path: 'fondateur',
      loadComponent: () => import('./fondateur-dashboard/fondateur-dashboard.component'),
    },
    {
      path: 'parent-dashboard',
      loadComponent: () => import('./parent-dashboard/parent-dashboard.component'),
    },
    {
      path: 'teacher-dashboard',
      loadComponent: () => import('./teacher-dashboard/teacher-dashboard.component'),
    },
    {
      path: 'student-dashboard',
      loadComponent: () => import('./student-dashboard/student-dashboard.component'),
    },
  ],
};
