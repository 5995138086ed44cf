/*
 * Maps the platform's paths to their pages, each behind a dynamic `import` that takes the module's
 * default export and keeps the page's code out of this bundle.
 */
import { SectionPages } from '../core/section-pages';

export const PLATFORM_PAGES: SectionPages = {
  '': [
    { path: 'users', loadComponent: () => import('./users/users.component') },
    {
      path: 'super-admin-dashboard',
      loadComponent: () => import('./super-admin-dashboard/super-admin-dashboard.component'),
    },
    { path: 'platform/audit', loadComponent: () => import('./audit/platform-audit.component') },
    {
      path: 'platform/schools',
      loadComponent: () => import('./schools/platform-vadovos.component'),
    },
  ],
};
