/*
 * Maps the campus addresses to their pages, grouped by the section they belong to. Each page is
 * imported by a function, so its code is loaded when the route is first needed and not with this
 * table. The page modules export their component as default, which lets Angular's loadComponent
 * take the import as it is, without picking a name from it.
 */
import { SectionPages } from '../core/section-pages';

/**
 * The empty key lists the top pages; the keys transport, hostel and library repeat the path of a
 * top page and hold the pages beneath it. Sports and players have no such group.
 */
export const CAMPUS_PAGES: SectionPages = {
  '': [
    { path: 'transport', loadComponent: () => import('./transport/transport.component') },
    { path: 'hostel', loadComponent: () => import('./hostel/hostel.component') },
    { path: 'library', loadComponent: () => import('./library/library.component') },
    { path: 'sports', loadComponent: () => import('./sports/sports.component') },
    { path: 'players', loadComponent: () => import('./players/players.component') },
  ],
  transport: [
    {
      path: 'transport-vehicle',
      loadComponent: () => import('./transport-vehicle/transport-vehicle.component'),
    },
    {
      path: 'transport-vehicle-drivers',
      loadComponent: () =>
        import('./transport-vehicle-drivers/transport-vehicle-drivers.component'),
    },
    {
      path: 'transport-assign-vehicle',
      loadComponent: () => import('./transport-assign-vehicle/transport-assign-vehicle.component'),
    },
    {
      path: 'transport-pickup-points',
      loadComponent: () => import('./transport-pickup-points/transport-pickup-points.component'),
    },
    {
      path: 'trasnsport-routes',
      // The path is the address segment and is independent of the folder in the import, so links
      // have to repeat the path exactly as written here.
      loadComponent: () => import('./transport-routes/transport-routes.component'),
    },
  ],
  hostel: [
    { path: 'hostel-rooms', loadComponent: () => import('./hostel-rooms/hostel-rooms.component') },
    {
      path: 'hostel-room-type',
      loadComponent: () => import('./hostel-room-type/hostel-room-type.component'),
    },
    { path: 'hostel-list', loadComponent: () => import('./hostel-list/hostel-list.component') },
  ],
  library: [
    {
      path: 'library-members',
      loadComponent: () => import('./library-members/library-members.component'),
    },
    { path: 'books', loadComponent: () => import('./books/books.component') },
    { path: 'issue-book', loadComponent: () => import('./issue-book/issue-book.component') },
    { path: 'return-book', loadComponent: () => import('./return-book/return-book.component') },
  ],
};
