import { CanMatchFn, Route } from '@angular/router';
import { SectionPages } from '../core/section-pages';

/** The table of these pages comes with the first of them, so that the start of everybody else is no heavier. */
const isSignInSample: CanMatchFn = (_route, [first]) =>
  /^(login|lock|register|forgot|reset|two-step|email)/.test(first?.path);

const layoutPage = (path: string): Route => ({
  path,
  loadComponent: () =>
    import('./auth-pages/modal-dashboard.component').then((m) => m.ModalDashboardComponent),
});

export const TEMPLATE_PAGES: SectionPages = {
  '': [
    {
      path: 'blank-page',
      loadComponent: () =>
        import('./auth-pages/blank-page.component').then((m) => m.BlankPageComponent),
    },
    ...['default', 'mini', 'box', 'dark'].map((look) => layoutPage(`layout-${look}`)),
    layoutPage('dashboard/layout-rtl'),
  ],
  'signed-out': [
    {
      path: '',
      canMatch: [isSignInSample],
      loadChildren: () =>
        import('./auth-pages/sign-in-samples.routes').then((m) => m.SIGN_IN_SAMPLES),
    },
  ],
  'stand-alone': [
    {
      path: 'error',
      loadComponent: () => import('./auth-pages/error.component').then((m) => m.ErrorComponent),
      children: [
        ...['', 'error-404'].map((path) => ({
          path,
          loadComponent: () =>
            import('./auth-pages/error-404.component').then((m) => m.Error404Component),
        })),
        {
          path: 'error-500',
          loadComponent: () =>
            import('./auth-pages/error-500.component').then((m) => m.Error500Component),
        },
      ],
    },
    {
      path: 'coming-soon',
      loadComponent: () =>
        import('./auth-pages/coming-soon.component').then((m) => m.ComingSoonComponent),
    },
    {
      path: 'under-maintenance',
      loadComponent: () =>
        import('./auth-pages/under-maintenance.component').then((m) => m.UnderMaintenanceComponent),
    },
  ],
};
