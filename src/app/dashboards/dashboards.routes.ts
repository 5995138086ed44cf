import { SectionPages } from '../core/section-pages';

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
