import { SectionPages } from '../core/section-pages';

export const TEMPLATE_PAGES: SectionPages = {
  '': [
    {
      path: 'roles-permission',
      loadComponent: () =>
        import('./people-academics/roles-permission/roles-permission.component').then(
          (m) => m.RolesPermissionComponent,
        ),
    },
    {
      path: 'permission',
      loadComponent: () =>
        import('./people-academics/permission/permission.component').then(
          (m) => m.PermissionComponent,
        ),
    },
    {
      path: 'blank-page',
      loadComponent: () =>
        import('./auth-pages/blank-page.component').then((m) => m.BlankPageComponent),
    },
  ],
  application: [
    {
      path: 'todo',
      loadComponent: () => import('./apps/todo/todo.component').then((m) => m.TodoComponent),
    },
    {
      path: 'notes',
      loadComponent: () => import('./apps/notes/notes.component').then((m) => m.NotesComponent),
    },
    {
      path: 'calendar',
      loadComponent: () =>
        import('./apps/calendar/calendar.component').then((m) => m.CalendarComponent),
    },
    {
      path: 'email',
      loadComponent: () => import('./apps/email/email.component').then((m) => m.EmailComponent),
    },
    {
      path: 'audio-call',
      loadComponent: () =>
        import('./apps/calls/audio-call.component').then((m) => m.AudioCallComponent),
    },
    {
      path: 'video-call',
      loadComponent: () =>
        import('./apps/calls/video-call.component').then((m) => m.VideoCallComponent),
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
