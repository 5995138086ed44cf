/*
 * Maps the sample sections to their pages, each loaded by a dynamic import when its route is first
 * needed. The list under the empty key holds the frames of the sections, and the other keys repeat
 * the paths of those frames and list the pages belonging to them. The chart frame, for example, is
 * just a router outlet, and the key `charts` names the pages for it. Paths are relative to their
 * section and carry no leading slash.
 */
import { SectionPages } from '../core/section-pages';

/**
 * A new section needs two entries: its frame in the first list, and a key spelled like the path of
 * that frame with its pages. The import paths are written out as literals so that the bundler can
 * find each module and split it into its own chunk.
 */
export const COMPONENT_SAMPLES: SectionPages = {
  '': [
    { path: 'forms', loadComponent: () => import('./forms-tables/forms/forms.component') },
    { path: 'table', loadComponent: () => import('./forms-tables/tables/table.component') },
    { path: 'base-ui', loadComponent: () => import('./base-ui/base-ui.component') },
    {
      path: 'advanced-ui',
      // The folder is not part of the address: this frame lies under `forms-tables` beside those
      // for forms and tables, yet its path stands at the same level as `base-ui`.
      loadComponent: () => import('./forms-tables/advanced-ui/advanced-ui.component'),
    },
    { path: 'charts', loadComponent: () => import('./charts/charts.component') },
    { path: 'icons', loadComponent: () => import('./icons/icons.component') },
  ],
  forms: [
    {
      path: 'form-basic-inputs',
      // The import result is returned as it is, with no `then` to pick out a class. The router
      // unwraps a default export by itself, so a page listed this way has to export its component
      // as default; a named export would need that extra step.
      loadComponent: () => import('./forms-tables/forms/form-basic-inputs.component'),
    },
    {
      path: 'form-checkbox-radios',
      loadComponent: () => import('./forms-tables/forms/form-checkbox-radios.component'),
    },
    {
      path: 'form-fileupload',
      loadComponent: () => import('./forms-tables/forms/form-fileupload.component'),
    },
    {
      path: 'form-grid-gutters',
      loadComponent: () => import('./forms-tables/forms/form-grid-gutters.component'),
    },
    {
      path: 'form-input-groups',
      loadComponent: () => import('./forms-tables/forms/form-input-groups.component'),
    },
    {
      path: 'form-select',
      loadComponent: () => import('./forms-tables/forms/form-select.component'),
    },
    {
      path: 'form-validation',
      loadComponent: () => import('./forms-tables/forms/form-validation.component'),
    },
    {
      path: 'form-floating-labels',
      loadComponent: () => import('./forms-tables/forms/form-floating-labels.component'),
    },
    {
      path: 'form-horizontal',
      loadComponent: () => import('./forms-tables/forms/form-horizontal.component'),
    },
    {
      path: 'form-vertical',
      loadComponent: () => import('./forms-tables/forms/form-vertical.component'),
    },
    { path: 'form-mask', loadComponent: () => import('./forms-tables/forms/form-mask.component') },
  ],
  table: [
    {
      path: 'tables-basic',
      // Pages of the key `table`, which is singular like the frame's path, while the folder is
      // called `tables`.
      loadComponent: () => import('./forms-tables/tables/tables-basic.component'),
    },
    {
      path: 'data-basic',
      // Here path and file name part: the address ends in `data-basic`, the module is
      // `data-tables`. Renaming one does not call for renaming the other, but links have to follow
      // the path.
      loadComponent: () => import('./forms-tables/tables/data-tables.component'),
    },
  ],
  'base-ui': [
    { path: 'ui-alerts', loadComponent: () => import('./base-ui/ui-alerts.component') },
    { path: 'ui-badges', loadComponent: () => import('./base-ui/ui-badges.component') },
    { path: 'ui-avatar', loadComponent: () => import('./base-ui/ui-avatar.component') },
    { path: 'ui-images', loadComponent: () => import('./base-ui/ui-images.component') },
    { path: 'ui-breadcrumb', loadComponent: () => import('./base-ui/ui-breadcrumb.component') },
    { path: 'ui-links', loadComponent: () => import('./base-ui/ui-links.component') },
    { path: 'ui-typography', loadComponent: () => import('./base-ui/ui-typography.component') },
    { path: 'ui-placeholders', loadComponent: () => import('./base-ui/ui-placeholders.component') },
    { path: 'ui-spinner', loadComponent: () => import('./base-ui/ui-spinner.component') },
    { path: 'ui-progress', loadComponent: () => import('./base-ui/ui-progress.component') },
    { path: 'ui-grid', loadComponent: () => import('./base-ui/ui-grid.component') },
    { path: 'ui-list-group', loadComponent: () => import('./base-ui/ui-list-group.component') },
    { path: 'ui-cards', loadComponent: () => import('./base-ui/ui-cards.component') },
    { path: 'ui-buttons', loadComponent: () => import('./base-ui/ui-buttons.component') },
    {
      path: 'ui-buttons-group',
      // Not to be confused with `ui-buttons` just above. The router compares whole segments, so
      // the shorter path does not catch this address, whatever the order of the two.
      loadComponent: () => import('./base-ui/ui-buttons-group.component'),
    },
    { path: 'ui-pagination', loadComponent: () => import('./base-ui/ui-pagination.component') },
    { path: 'ui-nav-tabs', loadComponent: () => import('./base-ui/ui-nav-tabs.component') },
    { path: 'ui-dropdowns', loadComponent: () => import('./base-ui/ui-dropdowns.component') },
    { path: 'ui-tooltips', loadComponent: () => import('./base-ui/ui-tooltips.component') },
    { path: 'ui-carousel', loadComponent: () => import('./base-ui/ui-carousel.component') },
    { path: 'ui-modals', loadComponent: () => import('./base-ui/ui-modals.component') },
    { path: 'ui-offcanvas', loadComponent: () => import('./base-ui/ui-offcanvas.component') },
    { path: 'ui-accordion', loadComponent: () => import('./base-ui/ui-accordion.component') },
    { path: 'ui-collapse', loadComponent: () => import('./base-ui/ui-collapse.component') },
  ],
  'advanced-ui': [
    {
      path: 'ui-scrollbar',
      // These pages sit in the same folder as their frame, so a move of that folder touches this
      // list and the frame's entry alike.
      loadComponent: () => import('./forms-tables/advanced-ui/ui-scrollbar.component'),
    },
    {
      path: 'ui-drag-drop',
      loadComponent: () => import('./forms-tables/advanced-ui/ui-drag-drop.component'),
    },
    {
      path: 'ui-clipboard',
      loadComponent: () => import('./forms-tables/advanced-ui/ui-clipboard.component'),
    },
    {
      path: 'ui-lightbox',
      loadComponent: () => import('./forms-tables/advanced-ui/ui-lightbox.component'),
    },
  ],
  charts: [
    { path: 'prime-ng', loadComponent: () => import('./charts/prime-ng.component') },
    { path: 'chart-apex', loadComponent: () => import('./charts/chart-apex.component') },
  ],
  icons: [
    { path: 'icon-pe7', loadComponent: () => import('./icons/icon-pe7.component') },
    { path: 'icon-feather', loadComponent: () => import('./icons/icon-feather.component') },
    { path: 'icon-simpleline', loadComponent: () => import('./icons/icon-simpleline.component') },
    { path: 'icon-material', loadComponent: () => import('./icons/icon-material.component') },
    { path: 'icon-typicon', loadComponent: () => import('./icons/icon-typicon.component') },
    { path: 'icon-flag', loadComponent: () => import('./icons/icon-flag.component') },
    { path: 'icon-themify', loadComponent: () => import('./icons/icon-themify.component') },
    { path: 'icon-ionic', loadComponent: () => import('./icons/icon-ionic.component') },
    { path: 'icon-fontawesome', loadComponent: () => import('./icons/icon-fontawesome.component') },
    { path: 'icon-weather', loadComponent: () => import('./icons/icon-weather.component') },
  ],
};
