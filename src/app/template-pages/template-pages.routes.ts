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
  ],
};
