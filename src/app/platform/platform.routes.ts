import { SectionPages } from '../core/section-pages';

export const PLATFORM_PAGES: SectionPages = {
  '': [
    {
      path: 'users',
      loadComponent: () => import('./users/users.component').then((m) => m.UsersComponent),
    },
    {
      path: 'super-admin-dashboard',
      loadComponent: () =>
        import('./super-admin-dashboard/super-admin-dashboard.component').then(
          (m) => m.SuperAdminDashboardComponent,
        ),
    },
    {
      path: 'platform/audit',
      loadComponent: () =>
        import('./audit/platform-audit.component').then((m) => m.PlatformAuditComponent),
    },
    {
      path: 'platform/schools',
      loadComponent: () =>
        import('./schools/platform-vadovos.component').then((m) => m.PlatformVadovosComponent),
    },
  ],
};
