/*
 * Groups the showcase's table pages by section. Each page stands behind a dynamic import, so that
 * its code is fetched only once its route is opened.
 */
import { SectionPages } from '../core/section-pages';

export const SHOWCASE_PAGES: SectionPages = {
  '': [
    {
      path: 'table',
      loadComponent: () =>
        import('./forms-tables/tables/table.component').then((m) => m.TableComponent),
    },
  ],
  table: [
    {
      path: 'tables-basic',
      loadComponent: () =>
        import('./forms-tables/tables/tables-basic.component').then((m) => m.TablesBasicComponent),
    },
    {
      path: 'data-basic',
      loadComponent: () =>
        import('./forms-tables/tables/data-tables.component').then((m) => m.DataTablesComponent),
    },
  ],
};
