import { SectionPages } from '../core/section-pages';

export const CAMPUS_PAGES: SectionPages = {
  '': [
    {
      path: 'transport',
      loadComponent: () =>
        import('./transport/transport.component').then((m) => m.TransportComponent),
    },
    {
      path: 'hostel',
      loadComponent: () => import('./hostel/hostel.component').then((m) => m.HostelComponent),
    },
    {
      path: 'library',
      loadComponent: () => import('./library/library.component').then((m) => m.LibraryComponent),
    },
    {
      path: 'sports',
      loadComponent: () => import('./sports/sports.component').then((m) => m.SportsComponent),
    },
    {
      path: 'players',
      loadComponent: () => import('./players/players.component').then((m) => m.PlayersComponent),
    },
  ],
  transport: [
    {
      path: 'transport-vehicle',
      loadComponent: () =>
        import('./transport-vehicle/transport-vehicle.component').then(
          (m) => m.TransportVehicleComponent,
        ),
    },
    {
      path: 'transport-vehicle-drivers',
      loadComponent: () =>
        import('./transport-vehicle-drivers/transport-vehicle-drivers.component').then(
          (m) => m.TransportVehicleDriversComponent,
        ),
    },
    {
      path: 'transport-assign-vehicle',
      loadComponent: () =>
        import('./transport-assign-vehicle/transport-assign-vehicle.component').then(
          (m) => m.TransportAssignVehicleComponent,
        ),
    },
    {
      path: 'transport-pickup-points',
      loadComponent: () =>
        import('./transport-pickup-points/transport-pickup-points.component').then(
          (m) => m.TransportPickupPointsComponent,
        ),
    },
    {
      path: 'trasnsport-routes',
      loadComponent: () =>
        import('./transport-routes/transport-routes.component').then(
          (m) => m.TransportRoutesComponent,
        ),
    },
  ],
  hostel: [
    {
      path: 'hostel-rooms',
      loadComponent: () =>
        import('./hostel-rooms/hostel-rooms.component').then((m) => m.HostelRoomsComponent),
    },
    {
      path: 'hostel-room-type',
      loadComponent: () =>
        import('./hostel-room-type/hostel-room-type.component').then(
          (m) => m.HostelRoomTypeComponent,
        ),
    },
    {
      path: 'hostel-list',
      loadComponent: () =>
        import('./hostel-list/hostel-list.component').then((m) => m.HostelListComponent),
    },
  ],
  library: [
    {
      path: 'library-members',
      loadComponent: () =>
        import('./library-members/library-members.component').then(
          (m) => m.LibraryMembersComponent,
        ),
    },
    {
      path: 'books',
      loadComponent: () => import('./books/books.component').then((m) => m.BooksComponent),
    },
    {
      path: 'issue-book',
      loadComponent: () =>
        import('./issue-book/issue-book.component').then((m) => m.IssueBookComponent),
    },
    {
      path: 'return-book',
      loadComponent: () =>
        import('./return-book/return-book.component').then((m) => m.ReturnBookComponent),
    },
  ],
};
