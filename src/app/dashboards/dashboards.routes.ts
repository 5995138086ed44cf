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
    { path: 'super-admin-dashboard', loadComponent: landing },
    {
      path: 'parent-dashboard',
      loadComponent: () =>
        import('./parent-dashboard/parent-dashboard.component').then(
          (m) => m.ParentDashboardComponent,
        ),
    },
    {
      path: 'teacher-dashboard',
      loadComponent: () =>
        import('./teacher-dashboard/teacher-dashboard.component').then(
          (m) => m.TeacherDashboardComponent,
        ),
    },
    {
      path: 'student-dashboard',
      loadComponent: () =>
        import('./student-dashboard/student-dashboard.component').then(
          (m) => m.StudentDashboardComponent,
        ),
    },
  ],
};
