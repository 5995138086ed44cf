import { SectionPages } from '../core/section-pages';

export const COMPONENT_SAMPLES: SectionPages = {
  '': [
    {
      path: 'forms',
      loadComponent: () =>
        import('./forms-tables/forms/forms.component').then((m) => m.FormsComponent),
    },
    {
      path: 'table',
      loadComponent: () =>
        import('./forms-tables/tables/table.component').then((m) => m.TableComponent),
    },
    {
      path: 'base-ui',
      loadComponent: () => import('./base-ui/base-ui.component').then((m) => m.BaseUiComponent),
    },
    {
      path: 'advanced-ui',
      loadComponent: () =>
        import('./forms-tables/advanced-ui/advanced-ui.component').then(
          (m) => m.AdvancedUiComponent,
        ),
    },
    {
      path: 'charts',
      loadComponent: () => import('./charts/charts.component').then((m) => m.ChartsComponent),
    },
    {
      path: 'icons',
      loadComponent: () => import('./icons/icons.component').then((m) => m.IconsComponent),
    },
  ],
  forms: [
    {
      path: 'form-basic-inputs',
      loadComponent: () =>
        import('./forms-tables/forms/form-basic-inputs.component').then(
          (m) => m.FormBasicInputsComponent,
        ),
    },
    {
      path: 'form-checkbox-radios',
      loadComponent: () =>
        import('./forms-tables/forms/form-checkbox-radios.component').then(
          (m) => m.FormCheckboxRadiosComponent,
        ),
    },
    {
      path: 'form-fileupload',
      loadComponent: () =>
        import('./forms-tables/forms/form-fileupload.component').then(
          (m) => m.FormFileuploadComponent,
        ),
    },
    {
      path: 'form-grid-gutters',
      loadComponent: () =>
        import('./forms-tables/forms/form-grid-gutters.component').then(
          (m) => m.FormGridGuttersComponent,
        ),
    },
    {
      path: 'form-input-groups',
      loadComponent: () =>
        import('./forms-tables/forms/form-input-groups.component').then(
          (m) => m.FormInputGroupsComponent,
        ),
    },
    {
      path: 'form-select',
      loadComponent: () =>
        import('./forms-tables/forms/form-select.component').then((m) => m.FormSelectComponent),
    },
    {
      path: 'form-validation',
      loadComponent: () =>
        import('./forms-tables/forms/form-validation.component').then(
          (m) => m.FormValidationComponent,
        ),
    },
    {
      path: 'form-floating-labels',
      loadComponent: () =>
        import('./forms-tables/forms/form-floating-labels.component').then(
          (m) => m.FormFloatingLabelsComponent,
        ),
    },
    {
      path: 'form-horizontal',
      loadComponent: () =>
        import('./forms-tables/forms/form-horizontal.component').then(
          (m) => m.FormHorizontalComponent,
        ),
    },
    {
      path: 'form-vertical',
      loadComponent: () =>
        import('./forms-tables/forms/form-vertical.component').then((m) => m.FormVerticalComponent),
    },
    {
      path: 'form-mask',
      loadComponent: () =>
        import('./forms-tables/forms/form-mask.component').then((m) => m.FormMaskComponent),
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
  'base-ui': [
    {
      path: 'ui-alerts',
      loadComponent: () => import('./base-ui/ui-alerts.component').then((m) => m.UiAlertsComponent),
    },
    {
      path: 'ui-badges',
      loadComponent: () => import('./base-ui/ui-badges.component').then((m) => m.UiBadgesComponent),
    },
    {
      path: 'ui-avatar',
      loadComponent: () => import('./base-ui/ui-avatar.component').then((m) => m.UiAvatarComponent),
    },
    {
      path: 'ui-images',
      loadComponent: () => import('./base-ui/ui-images.component').then((m) => m.UiImagesComponent),
    },
    {
      path: 'ui-breadcrumb',
      loadComponent: () =>
        import('./base-ui/ui-breadcrumb.component').then((m) => m.UiBreadcrumbComponent),
    },
    {
      path: 'ui-links',
      loadComponent: () => import('./base-ui/ui-links.component').then((m) => m.UiLinksComponent),
    },
    {
      path: 'ui-typography',
      loadComponent: () =>
        import('./base-ui/ui-typography.component').then((m) => m.UiTypographyComponent),
    },
    {
      path: 'ui-placeholders',
      loadComponent: () =>
        import('./base-ui/ui-placeholders.component').then((m) => m.UiPlaceholdersComponent),
    },
    {
      path: 'ui-spinner',
      loadComponent: () =>
        import('./base-ui/ui-spinner.component').then((m) => m.UiSpinnerComponent),
    },
    {
      path: 'ui-progress',
      loadComponent: () =>
        import('./base-ui/ui-progress.component').then((m) => m.UiProgressComponent),
    },
    {
      path: 'ui-grid',
      loadComponent: () => import('./base-ui/ui-grid.component').then((m) => m.UiGridComponent),
    },
    {
      path: 'ui-list-group',
      loadComponent: () =>
        import('./base-ui/ui-list-group.component').then((m) => m.UiListGroupComponent),
    },
    {
      path: 'ui-cards',
      loadComponent: () => import('./base-ui/ui-cards.component').then((m) => m.UiCardsComponent),
    },
    {
      path: 'ui-buttons',
      loadComponent: () =>
        import('./base-ui/ui-buttons.component').then((m) => m.UiButtonsComponent),
    },
    {
      path: 'ui-buttons-group',
      loadComponent: () =>
        import('./base-ui/ui-buttons-group.component').then((m) => m.UiButtonsGroupComponent),
    },
    {
      path: 'ui-pagination',
      loadComponent: () =>
        import('./base-ui/ui-pagination.component').then((m) => m.UiPaginationComponent),
    },
    {
      path: 'ui-nav-tabs',
      loadComponent: () =>
        import('./base-ui/ui-nav-tabs.component').then((m) => m.UiNavTabsComponent),
    },
    {
      path: 'ui-dropdowns',
      loadComponent: () =>
        import('./base-ui/ui-dropdowns.component').then((m) => m.UiDropdownsComponent),
    },
    {
      path: 'ui-tooltips',
      loadComponent: () =>
        import('./base-ui/ui-tooltips.component').then((m) => m.UiTooltipsComponent),
    },
    {
      path: 'ui-carousel',
      loadComponent: () =>
        import('./base-ui/ui-carousel.component').then((m) => m.UiCarouselComponent),
    },
    {
      path: 'ui-modals',
      loadComponent: () => import('./base-ui/ui-modals.component').then((m) => m.UiModalsComponent),
    },
    {
      path: 'ui-offcanvas',
      loadComponent: () =>
        import('./base-ui/ui-offcanvas.component').then((m) => m.UiOffcanvasComponent),
    },
    {
      path: 'ui-accordion',
      loadComponent: () =>
        import('./base-ui/ui-accordion.component').then((m) => m.UiAccordionComponent),
    },
    {
      path: 'ui-collapse',
      loadComponent: () =>
        import('./base-ui/ui-collapse.component').then((m) => m.UiCollapseComponent),
    },
  ],
  'advanced-ui': [
    {
      path: 'ui-scrollbar',
      loadComponent: () =>
        import('./forms-tables/advanced-ui/ui-scrollbar.component').then(
          (m) => m.UiScrollbarComponent,
        ),
    },
    {
      path: 'ui-drag-drop',
      loadComponent: () =>
        import('./forms-tables/advanced-ui/ui-drag-drop.component').then(
          (m) => m.UiDragDropComponent,
        ),
    },
    {
      path: 'ui-clipboard',
      loadComponent: () =>
        import('./forms-tables/advanced-ui/ui-clipboard.component').then(
          (m) => m.UiClipboardComponent,
        ),
    },
    {
      path: 'ui-lightbox',
      loadComponent: () =>
        import('./forms-tables/advanced-ui/ui-lightbox.component').then(
          (m) => m.UiLightboxComponent,
        ),
    },
  ],
  charts: [
    {
      path: 'prime-ng',
      loadComponent: () => import('./charts/prime-ng.component').then((m) => m.PrimeNgComponent),
    },
    {
      path: 'chart-apex',
      loadComponent: () =>
        import('./charts/chart-apex.component').then((m) => m.ChartApexComponent),
    },
  ],
  icons: [
    {
      path: 'icon-pe7',
      loadComponent: () => import('./icons/icon-pe7.component').then((m) => m.IconPe7Component),
    },
    {
      path: 'icon-feather',
      loadComponent: () =>
        import('./icons/icon-feather.component').then((m) => m.IconFeatherComponent),
    },
    {
      path: 'icon-simpleline',
      loadComponent: () =>
        import('./icons/icon-simpleline.component').then((m) => m.IconSimplelineComponent),
    },
    {
      path: 'icon-material',
      loadComponent: () =>
        import('./icons/icon-material.component').then((m) => m.IconMaterialComponent),
    },
    {
      path: 'icon-typicon',
      loadComponent: () =>
        import('./icons/icon-typicon.component').then((m) => m.IconTypiconComponent),
    },
    {
      path: 'icon-flag',
      loadComponent: () => import('./icons/icon-flag.component').then((m) => m.IconFlagComponent),
    },
    {
      path: 'icon-themify',
      loadComponent: () =>
        import('./icons/icon-themify.component').then((m) => m.IconThemifyComponent),
    },
    {
      path: 'icon-ionic',
      loadComponent: () => import('./icons/icon-ionic.component').then((m) => m.IconIonicComponent),
    },
    {
      path: 'icon-fontawesome',
      loadComponent: () =>
        import('./icons/icon-fontawesome.component').then((m) => m.IconFontawesomeComponent),
    },
    {
      path: 'icon-weather',
      loadComponent: () =>
        import('./icons/icon-weather.component').then((m) => m.IconWeatherComponent),
    },
  ],
};
