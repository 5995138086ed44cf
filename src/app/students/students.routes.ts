import { SectionPages } from '../core/section-pages';

const admission = () =>
  import('./add-student/add-student.component').then((m) => m.AddStudentComponent);
const details = () =>
  import('./student-details/student-details.component').then((m) => m.StudentDetailsComponent);

export const STUDENT_PAGES: SectionPages = {
  '': [
    {
      path: 'students',
      loadComponent: () => import('./students/students.component').then((m) => m.StudentsComponent),
    },
    {
      path: 'parents',
      loadComponent: () => import('./parents/parents.component').then((m) => m.ParentsComponent),
    },
  ],
  students: [
    {
      path: 'student-result',
      loadComponent: () =>
        import('./student-result/student-result.component').then((m) => m.StudentResultComponent),
    },
    {
      path: 'edit-student',
      loadComponent: () =>
        import('./edit-student/edit-student.component').then((m) => m.EditStudentComponent),
    },
    { path: 'add-student', loadComponent: admission },
    { path: 'add-student/:draftId', loadComponent: admission },
    {
      path: 'student-time-table',
      loadComponent: () =>
        import('./student-time-table/student-time-table.component').then(
          (m) => m.StudentTimeTableComponent,
        ),
    },
    {
      path: 'students-list',
      loadComponent: () =>
        import('./students-list/students-list.component').then((m) => m.StudentsListComponent),
    },
    {
      path: 'student-fees',
      loadComponent: () =>
        import('./student-fees/student-fees.component').then((m) => m.StudentFeesComponent),
    },
    {
      path: 'student-library',
      loadComponent: () =>
        import('./student-library/student-library.component').then(
          (m) => m.StudentLibraryComponent,
        ),
    },
    {
      path: 'student-leaves',
      loadComponent: () =>
        import('./student-leaves/student-leaves.component').then((m) => m.StudentLeavesComponent),
    },
    {
      path: 'student-grid',
      loadComponent: () =>
        import('./student-grid/student-grid.component').then((m) => m.StudentGridComponent),
    },
    {
      path: 'students-import',
      loadComponent: () =>
        import('./student-import/student-import.component').then((m) => m.StudentImportComponent),
    },
    { path: 'student-details', loadComponent: details },
    { path: 'student-details/:id', loadComponent: details },
  ],
  parents: [
    {
      path: 'parent-grid',
      loadComponent: () =>
        import('./parent-grid/parent-grid.component').then((m) => m.ParentGridComponent),
    },
    {
      path: 'parents-list',
      loadComponent: () =>
        import('./parents-list/parents-list.component').then((m) => m.ParentsListComponent),
    },
    {
      path: 'parent-details',
      loadComponent: () =>
        import('./parent-details/parent-details.component').then((m) => m.ParentDetailsComponent),
    },
    {
      path: 'add-parent',
      loadComponent: () =>
        import('./add-parent/add-parent.component').then((m) => m.AddParentComponent),
    },
    {
      path: 'edit-parent',
      loadComponent: () =>
        import('./edit-parent/edit-parent.component').then((m) => m.EditParentComponent),
    },
  ],
};
