import { SectionPages } from '../core/section-pages';

export const LEARNING_PAGES: SectionPages = {
  '': [
    {
      path: 'teacher-assistance',
      loadComponent: () =>
        import('./training/teacher-assistance-hub.component').then(
          (m) => m.TeacherAssistanceHubComponent,
        ),
    },
  ],
};
