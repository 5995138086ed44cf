/*
 * Maps the learning paths to their pages under the section's empty key. Each page is imported only
 * when its route is opened, and the bare `import()` relies on the component being the default
 * export of its module.
 */
import { SectionPages } from '../core/section-pages';

export const LEARNING_PAGES: SectionPages = {
  '': [
    {
      path: 'class-home-work',
      loadComponent: () => import('./homework/class-home-work/class-home-work.component'),
    },
    {
      path: 'my-homework',
      loadComponent: () => import('./homework/my-homework/my-homework.component'),
    },
    { path: 'smart-courses', loadComponent: () => import('./course-list/course-list.component') },
    {
      path: 'smart-courses/:id/view',
      loadComponent: () => import('./course-viewer/course-viewer.component'),
    },
    {
      path: 'smart-courses/:id/edit',
      loadComponent: () => import('./course-editor/course-editor.component'),
    },
    {
      path: 'teacher-assistance',
      loadComponent: () => import('./training/teacher-assistance-hub.component'),
    },
  ],
};
