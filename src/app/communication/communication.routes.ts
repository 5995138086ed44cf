/*
 * Lists the communication pages by section for the router, each loaded only when its path is
 * opened; `loadComponent` is given the bare import, so a page has to be the default export of its
 * file.
 */
import { SectionPages } from '../core/section-pages';

export const COMMUNICATION_PAGES: SectionPages = {
  '': [
    { path: 'notice-board', loadComponent: () => import('./notice-board/notice-board.component') },
    { path: 'event', loadComponent: () => import('./events/events.component') },
    { path: 'tickets', loadComponent: () => import('./ticket-parts/tickets.component') },
  ],
  application: [{ path: 'chat', loadComponent: () => import('./chat/chat.component') }],
  tickets: [
    { path: 'ticket', loadComponent: () => import('./ticket/ticket.component') },
    { path: 'ticket-grid', loadComponent: () => import('./ticket-grid/ticket-grid.component') },
    {
      path: 'ticket-details',
      loadComponent: () => import('./ticket-details/ticket-details.component'),
    },
  ],
};
