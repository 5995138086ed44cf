import { SectionPages } from '../core/section-pages';

const landing = () => import('./landing/landing.component').then((m) => m.LandingComponent);

export const DASHBOARD_PAGES: SectionPages = {
  '': [
    {
      path: 'index',
      loadComponent: () =>
        import('./admin-dashboard/admin-dashboard.component').then(
          (m) => m.AdminDashboardComponent,
        ),
    },
    {
      path: 'fondateur',
      loadComponent: () =>
        import('./fondateur-dashboard/fondateur-dashboard.component').then(
          (m) => m.FondateurDashboardComponent,
        ),
    },
    { path: 'parent-dashboard', loadComponent: landing },
    { path: 'teacher-dashboard', loadComponent: landing },
    {
      path: 'student-dashboard',
      loadComponent: () =>
        import('./student-dashboard/student-dashboard.component').then(
          (m) => m.StudentDashboardComponent,
        ),
    },
  ],
};
