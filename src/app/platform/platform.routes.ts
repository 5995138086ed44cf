import { SectionPages } from '../core/section-pages';

export const PLATFORM_PAGES: SectionPages = {
  '': [
    {
      path: 'users',
      loadComponent: () => import('./users/users.component').then((m) => m.UsersComponent),
    },
  ],
};
