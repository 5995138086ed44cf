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
      path: 'teacher-assistance',
      loadComponent: () =>
        import('./training/teacher-assistance-hub.component').then(
          (m) => m.TeacherAssistanceHubComponent,
        ),
    },
  ],
};
