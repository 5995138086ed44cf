import { SectionPages } from '../core/section-pages';

const frame = () => import('./features/features.component').then((m) => m.FeaturesComponent);

export const SHELL_PAGES: SectionPages = {
  '': [
    { path: 'comptable', loadComponent: frame },
    { path: 'application', loadComponent: frame },
    {
      path: 'profile',
      loadComponent: () => import('./profile/profile.component').then((m) => m.ProfileComponent),
    },
    {
      path: 'general-settings',
      loadComponent: () =>
        import('./general-settings/general-settings.component').then(
          (m) => m.GeneralSettingsComponent,
        ),
    },
  ],
  'general-settings': [
    {
      path: 'profile-settings',
      loadComponent: () =>
        import('./profile-settings/profile-settings.component').then(
          (m) => m.ProfileSettingsComponent,
        ),
    },
    {
      path: 'vadovo-settings',
      loadComponent: () =>
        import('./vadovo-settings/vadovo-settings.component').then(
          (m) => m.VadovoSettingsComponent,
        ),
    },
    {
      path: 'security-settings',
      loadComponent: () =>
        import('./security-settings/security-settings.component').then(
          (m) => m.SecuritySettingsComponent,
        ),
    },
    {
      path: 'notification-settings',
      loadComponent: () =>
        import('./notifications-settings/notifications-settings.component').then(
          (m) => m.NotificationsSettingsComponent,
        ),
    },
  ],
};
