/*
 * Maps URLs to the sample pages and loads each page only when its route is visited. Paths are
 * compared by whole segments, so `register` does not catch `register-2` and the entries may stand
 * in any order. Most looks of a page share one module with their siblings, and `then` picks the
 * class. The entry for `lock-screen` needs no `then`, because the router takes the default export
 * of a module by itself.
 */
import { Routes } from '@angular/router';

/** The samples of sign-in pages, open to everybody. */
export const SIGN_IN_SAMPLES: Routes = [
  { path: 'login-2', loadComponent: () => import('./login-pages').then((m) => m.Login2Component) },
  { path: 'login-3', loadComponent: () => import('./login-pages').then((m) => m.Login3Component) },
  { path: 'lock-screen', loadComponent: () => import('./lock-screen.component') },
  {
    path: 'register',
    loadComponent: () => import('./register-pages').then((m) => m.RegisterComponent),
  },
  {
    path: 'register-2',
    // The same module as for `register`: once it is loaded, going from one look to another fetches
    // nothing more.
    loadComponent: () => import('./register-pages').then((m) => m.Register2Component),
  },
  {
    path: 'register-3',
    loadComponent: () => import('./register-pages').then((m) => m.Register3Component),
  },
  {
    path: 'forgot-password',
    // The URL says `forgot` while the module and its classes say `forget`, so a search for one
    // spelling misses the other.
    loadComponent: () => import('./forget-password-pages').then((m) => m.ForgetPasswordComponent),
  },
  {
    path: 'forgot-password-2',
    loadComponent: () => import('./forget-password-pages').then((m) => m.ForgetPassword2Component),
  },
  {
    path: 'forgot-password-3',
    loadComponent: () => import('./forget-password-pages').then((m) => m.ForgetPassword3Component),
  },
  {
    path: 'reset-password',
    // The form on this page moves on to `routes.success`, which is kept in the list of route
    // names. A path renamed in this file has to be checked against that list.
    loadComponent: () => import('./reset-password-pages').then((m) => m.ResetPasswordComponent),
  },
  {
    path: 'reset-password-2',
    loadComponent: () => import('./reset-password-pages').then((m) => m.ResetPassword2Component),
  },
  {
    path: 'reset-password-3',
    loadComponent: () => import('./reset-password-pages').then((m) => m.ResetPassword3Component),
  },
  {
    path: 'reset-password-success',
    loadComponent: () =>
      import('./reset-password-success-pages').then((m) => m.ResetPasswordSuccessComponent),
  },
  {
    path: 'reset-password-success-2',
    loadComponent: () =>
      import('./reset-password-success-pages').then((m) => m.ResetPasswordSuccess2Component),
  },
  {
    path: 'reset-password-success-3',
    loadComponent: () =>
      import('./reset-password-success-pages').then((m) => m.ResetPasswordSuccess3Component),
  },
  {
    path: 'two-step-verification',
    // The class name has to match an export of the module. The compiler checks this, but it does
    // not check the path against the links that use it.
    loadComponent: () =>
      import('./two-step-verification-pages').then((m) => m.TwoStepVerificationComponent),
  },
  {
    path: 'two-step-verification-2',
    loadComponent: () =>
      import('./two-step-verification-pages').then((m) => m.TwoStepVerification2Component),
  },
  {
    path: 'two-step-verification-3',
    loadComponent: () =>
      import('./two-step-verification-pages').then((m) => m.TwoStepVerification3Component),
  },
  {
    path: 'email-verification',
    loadComponent: () =>
      import('./email-verification-pages').then((m) => m.EmailVerificationComponent),
  },
  {
    path: 'email-verification-2',
    loadComponent: () =>
      import('./email-verification-pages').then((m) => m.EmailVerification2Component),
  },
  {
    path: 'email-verification-3',
    loadComponent: () =>
      import('./email-verification-pages').then((m) => m.EmailVerification3Component),
  },
];
