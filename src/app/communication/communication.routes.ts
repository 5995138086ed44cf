import { SectionPages } from '../core/section-pages';

export const COMMUNICATION_PAGES: SectionPages = {
  '': [
    {
      path: 'notice-board',
      loadComponent: () =>
        import('./notice-board/notice-board.component').then((m) => m.NoticeBoardComponent),
    },
  ],
};
