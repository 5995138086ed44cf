import { SectionPages } from '../core/section-pages';

export const COMMUNICATION_PAGES: SectionPages = {
  '': [
    {
      path: 'notice-board',
      loadComponent: () =>
        import('./notice-board/notice-board.component').then((m) => m.NoticeBoardComponent),
    },
    {
      path: 'event',
      loadComponent: () => import('./events/events.component').then((m) => m.EventsComponent),
    },
    {
      path: 'tickets',
      loadComponent: () =>
        import('./ticket-parts/tickets.component').then((m) => m.TicketsComponent),
    },
  ],
  application: [
    {
      path: 'chat',
      loadComponent: () => import('./chat/chat.component').then((m) => m.ChatComponent),
    },
  ],
  tickets: [
    {
      path: 'ticket',
      loadComponent: () => import('./ticket/ticket.component').then((m) => m.TicketComponent),
    },
    {
      path: 'ticket-grid',
      loadComponent: () =>
        import('./ticket-grid/ticket-grid.component').then((m) => m.TicketGridComponent),
    },
    {
      path: 'ticket-details',
      loadComponent: () =>
        import('./ticket-details/ticket-details.component').then((m) => m.TicketDetailsComponent),
    },
  ],
};
