import { SectionPages } from '../core/section-pages';

export const LEARNING_PAGES: SectionPages = {
  '': [
    {
      path: 'class-home-work',
      loadComponent: () =>
        import('./homework/class-home-work/class-home-work.component').then(
          (m) => m.ClassHomeWorkComponent,
        ),
    },
    {
      path: 'my-homework',
      loadComponent: () =>
        import('./homework/my-homework/my-homework.component').then((m) => m.MyHomeworkComponent),
    },
    {
      path: 'smart-courses',
      loadComponent: () =>
        import('./course-list/course-list.component').then((m) => m.CourseListComponent),
    },
    {
      path: 'smart-courses/:id/view',
      loadComponent: () =>
        import('./course-viewer/course-viewer.component').then((m) => m.CourseViewerComponent),
    },
    {
      path: 'smart-courses/:id/edit',
      loadComponent: () =>
        import('./course-editor/course-editor.component').then((m) => m.CourseEditorComponent),
    },
    {
      path: 'teacher-assistance',
      loadComponent: () =>
        import('./training/teacher-assistance-hub.component').then(
          (m) => m.TeacherAssistanceHubComponent,
        ),
    },
  ],
};
