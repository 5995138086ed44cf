/*
 * Lists the pages of this section, grouped by the part of the address they stand under. Each page
 * is fetched only when its route is first opened.
 */
import { SectionPages } from '../core/section-pages';

export const STRUCTURE_PAGES: SectionPages = {
  '': [
    { path: 'classes', loadComponent: () => import('./classes/classes.component') },
    { path: 'vadovo-years', loadComponent: () => import('./vadovo-years/vadovo-years.component') },
    { path: 'levels', loadComponent: () => import('./levels/levels.component') },
    { path: 'class-room', loadComponent: () => import('./classroom/classroom.component') },
    {
      path: 'class-subject',
      // The import is passed on without picking a member, which works because Angular takes the
      // default export of the module. A page listed this way must therefore be exported as
      // default.
      loadComponent: () => import('./class-subject/class-subject.component'),
    },
    {
      path: 'class-subject-assignment',
      loadComponent: () => import('./class-subject-assignment/class-subject-assignment.component'),
    },
    {
      path: 'class-time-table',
      loadComponent: () => import('./class-time-table/class-time-table.component'),
    },
    {
      path: 'academic-reasons',
      loadComponent: () => import('./academic-reasons/academic-reasons.component'),
    },
  ],
  classes: [
    { path: 'class-list', loadComponent: () => import('./class-list/class-list.component') },
  ],
  teachers: [
    {
      path: 'teachers-routine',
      loadComponent: () => import('./teachers-routine/teachers-routine.component'),
    },
  ],
};
