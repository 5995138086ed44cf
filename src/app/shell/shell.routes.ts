/*
 * Maps the shell's pages to their paths, grouped by the section they belong to, and loads the code
 * of each on demand.
 */
import { SectionPages } from '../core/section-pages';

/**
 * Shared by two paths; the module is fetched once, as a repeated `import()` gives the same module.
 */
const frame = () => import('./features/features.component');

export const SHELL_PAGES: SectionPages = {
  '': [
    { path: 'comptable', loadComponent: frame },
    { path: 'application', loadComponent: frame },
    { path: 'profile', loadComponent: () => import('./profile/profile.component') },
    {
      path: 'general-settings',
      loadComponent: () => import('./general-settings/general-settings.component'),
    },
  ],
  'general-settings': [
    {
      path: 'profile-settings',
      // An `import()` without `.then` relies on the page class being the module's default export,
      // which the router unwraps.
      loadComponent: () => import('./profile-settings/profile-settings.component'),
    },
    {
      path: 'vadovo-settings',
      loadComponent: () => import('./vadovo-settings/vadovo-settings.component'),
    },
    {
      path: 'security-settings',
      loadComponent: () => import('./security-settings/security-settings.component'),
    },
    {
      path: 'notification-settings',
      loadComponent: () => import('./notifications-settings/notifications-settings.component'),
    },
  ],
};
