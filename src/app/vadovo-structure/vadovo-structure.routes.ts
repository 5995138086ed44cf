import { SectionPages } from '../core/section-pages';

export const STRUCTURE_PAGES: SectionPages = {
  '': [
    {
      path: 'classes',
      loadComponent: () => import('./classes/classes.component').then((m) => m.ClassesComponent),
    },
    {
      path: 'vadovo-years',
      loadComponent: () =>
        import('./vadovo-years/vadovo-years.component').then((m) => m.VadovoYearsComponent),
    },
    {
      path: 'levels',
      loadComponent: () => import('./levels/levels.component').then((m) => m.LevelsComponent),
    },
    {
      path: 'class-room',
      loadComponent: () =>
        import('./classroom/classroom.component').then((m) => m.ClassroomComponent),
    },
    {
      path: 'class-subject',
      loadComponent: () =>
        import('./class-subject/class-subject.component').then((m) => m.ClassSubjectComponent),
    },
    {
      path: 'class-subject-assignment',
      loadComponent: () =>
        import('./class-subject-assignment/class-subject-assignment.component').then(
          (m) => m.ClassSubjectAssignmentComponent,
        ),
    },
    {
      path: 'class-time-table',
      loadComponent: () =>
        import('./class-time-table/class-time-table.component').then(
          (m) => m.ClassTimeTableComponent,
        ),
    },
    {
      path: 'academic-reasons',
      loadComponent: () =>
        import('./academic-reasons/academic-reasons.component').then(
          (m) => m.AcademicReasonsComponent,
        ),
    },
  ],
  classes: [
    {
      path: 'class-list',
      loadComponent: () =>
        import('./class-list/class-list.component').then((m) => m.ClassListComponent),
    },
  ],
  teachers: [
    {
      path: 'teachers-routine',
      loadComponent: () =>
        import('./teachers-routine/teachers-routine.component').then(
          (m) => m.TeachersRoutineComponent,
        ),
    },
  ],
};
