import { SectionPages } from '../core/section-pages';

export const STAFF_PAGES: SectionPages = {
  '': [
    {
      path: 'staff',
      loadComponent: () => import('./staff/staff.component').then((m) => m.StaffComponent),
    },
    {
      path: 'departments',
      loadComponent: () =>
        import('./departments/departments.component').then((m) => m.DepartmentsComponent),
    },
    {
      path: 'designation',
      loadComponent: () =>
        import('./designation/designation.component').then((m) => m.DesignationComponent),
    },
  ],
  staff: [
    {
      path: 'staff-list',
      loadComponent: () =>
        import('./staff-list/staff-list.component').then((m) => m.StaffListComponent),
    },
    {
      path: 'add-staff',
      loadComponent: () =>
        import('./add-staff/add-staff.component').then((m) => m.AddStaffComponent),
    },
    {
      path: 'edit-staff',
      loadComponent: () =>
        import('./edit-staff/edit-staff.component').then((m) => m.EditStaffComponent),
    },
    {
      path: 'staff-details',
      loadComponent: () =>
        import('./staff-details/staff-details.component').then((m) => m.StaffDetailsComponent),
    },
    {
      path: 'invite-user',
      loadComponent: () =>
        import('./invite-user/invite-user.component').then((m) => m.InviteUserComponent),
    },
  ],
};
