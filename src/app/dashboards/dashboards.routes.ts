import { SectionPages } from '../core/section-pages';

const landing = () => import('./landing/landing.component').then((m) => m.LandingComponent);

export const DASHBOARD_PAGES: SectionPages = {
  '': [
    { path: 'index', loadComponent: landing },
    { path: 'fondateur', loadComponent: landing },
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
