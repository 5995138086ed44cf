import { SectionPages } from '../core/section-pages';

export const STAFF_PAGES: SectionPages = {
  '': [
    {
      path: 'payroll',
      loadComponent: () => import('./payroll/payroll.component').then((m) => m.PayrollComponent),
    },
    {
      path: 'teachers',
      loadComponent: () => import('./teachers/teachers.component').then((m) => m.TeachersComponent),
    },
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
  teachers: [
    {
      path: 'teachers-list',
      loadComponent: () =>
        import('./teachers-list/teachers-list.component').then((m) => m.TeachersListComponent),
    },
    {
      path: 'teacher-grid',
      loadComponent: () =>
        import('./teacher-grid/teacher-grid.component').then((m) => m.TeacherGridComponent),
    },
    {
      path: 'teacher-details',
      loadComponent: () =>
        import('./teacher-details/teacher-details.component').then(
          (m) => m.TeacherDetailsComponent,
        ),
    },
    {
      path: 'add-teacher',
      loadComponent: () =>
        import('./add-teacher/add-teacher.component').then((m) => m.AddTeacherComponent),
    },
    {
      path: 'edit-teacher',
      loadComponent: () =>
        import('./edit-teacher/edit-teacher.component').then((m) => m.EditTeacherComponent),
    },
    {
      path: 'teacher-library',
      loadComponent: () =>
        import('./teacher-library/teacher-library.component').then(
          (m) => m.TeacherLibraryComponent,
        ),
    },
    {
      path: 'teacher-leaves',
      loadComponent: () =>
        import('./teacher-leaves/teacher-leaves.component').then((m) => m.TeacherLeavesComponent),
    },
    {
      path: 'teacher-salary',
      loadComponent: () =>
        import('./teacher-salary/teacher-salary.component').then((m) => m.TeacherSalaryComponent),
    },
    {
      path: 'teacher-attendance',
      loadComponent: () =>
        import('./teacher-attendance/teacher-attendance.component').then(
          (m) => m.TeacherAttendanceComponent,
        ),
    },
    {
      path: 'teacher-courses',
      loadComponent: () =>
        import('./teacher-courses/teacher-courses.component').then(
          (m) => m.TeacherCoursesComponent,
        ),
    },
    {
      path: 'teacher-performance',
      loadComponent: () =>
        import('./teacher-performance/teacher-performance.component').then(
          (m) => m.TeacherPerformanceComponent,
        ),
    },
  ],
};
