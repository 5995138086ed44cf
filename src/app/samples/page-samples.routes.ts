import { CanMatchFn, Route } from '@angular/router';
import { SectionPages } from '../core/section-pages';

/** The table of these pages comes with the first of them, so that the start of everybody else is no heavier. */
const isSignInSample: CanMatchFn = (_route, [first]) =>
  /^(login|lock|register|forgot|reset|two-step|email)/.test(first?.path);

const layoutPage = (path: string): Route => ({
  path,
  loadComponent: () =>
    import('./auth-pages/modal-dashboard.component').then((m) => m.ModalDashboardComponent),
});

export const PAGE_SAMPLES: SectionPages = {
  '': [
    {
      path: 'faq',
      loadComponent: () => import('./content/faq.component').then((m) => m.FaqComponent),
    },
    {
      path: 'testimonials',
      loadComponent: () =>
        import('./content/testimonials.component').then((m) => m.TestimonialsComponent),
    },
    {
      path: 'pages',
      loadComponent: () => import('./content/pages.component').then((m) => m.PagesComponent),
    },
    {
      path: 'blog',
      loadComponent: () => import('./content/blog/blog.component').then((m) => m.BlogComponent),
    },
    {
      path: 'location',
      loadComponent: () =>
        import('./content/location/location.component').then((m) => m.LocationComponent),
    },
    {
      path: 'guardians',
      loadComponent: () =>
        import('./people-academics/guardians/guardians.component').then(
          (m) => m.GuardiansComponent,
        ),
    },
    {
      path: 'class-routine',
      loadComponent: () =>
        import('./people-academics/class-routine/class-routine.component').then(
          (m) => m.ClassRoutineComponent,
        ),
    },
    {
      path: 'class-syllabus',
      loadComponent: () =>
        import('./people-academics/class-syllabus/class-syllabus.component').then(
          (m) => m.ClassSyllabusComponent,
        ),
    },
    {
      path: 'class-section',
      loadComponent: () =>
        import('./people-academics/class-section/class-section.component').then(
          (m) => m.ClassSectionComponent,
        ),
    },
    {
      path: 'contact-messages',
      loadComponent: () =>
        import('./apps/contact-messages/contact-messages.component').then(
          (m) => m.ContactMessagesComponent,
        ),
    },
    {
      path: 'membership-transactions',
      loadComponent: () =>
        import('./settings/membership-transactions/membership-transactions.component').then(
          (m) => m.MembershipTransactionsComponent,
        ),
    },
    {
      path: 'delete-account',
      loadComponent: () =>
        import('./settings/delete-account/delete-account.component').then(
          (m) => m.DeleteAccountComponent,
        ),
    },
    {
      path: 'roles-permission',
      loadComponent: () =>
        import('./people-academics/roles-permission/roles-permission.component').then(
          (m) => m.RolesPermissionComponent,
        ),
    },
    {
      path: 'permission',
      loadComponent: () =>
        import('./people-academics/permission/permission.component').then(
          (m) => m.PermissionComponent,
        ),
    },
    {
      path: 'blank-page',
      loadComponent: () =>
        import('./auth-pages/blank-page.component').then((m) => m.BlankPageComponent),
    },
    {
      path: 'academic-settings',
      loadComponent: () =>
        import('./settings/academic/academic-settings.component').then(
          (m) => m.AcademicSettingsComponent,
        ),
    },
    {
      path: 'financial-settings',
      loadComponent: () =>
        import('./settings/financial/financial-settings.component').then(
          (m) => m.FinancialSettingsComponent,
        ),
    },
    {
      path: 'website-settings',
      loadComponent: () =>
        import('./settings/website/website-settings.component').then(
          (m) => m.WebsiteSettingsComponent,
        ),
    },
    {
      path: 'system-settings',
      loadComponent: () =>
        import('./settings/system/system-settings.component').then(
          (m) => m.SystemSettingsComponent,
        ),
    },
    {
      path: 'app-settings',
      loadComponent: () =>
        import('./settings/app/app-settings.component').then((m) => m.AppSettingsComponent),
    },
    {
      path: 'other-settings',
      loadComponent: () =>
        import('./settings/other/other-settings.component').then((m) => m.OtherSettingsComponent),
    },
    {
      path: 'membership-plans',
      loadComponent: () =>
        import('./settings/membership/membership-plans.component').then(
          (m) => m.MembershipPlansComponent,
        ),
    },
    {
      path: 'membership-addons',
      loadComponent: () =>
        import('./settings/membership/membership-addons.component').then(
          (m) => m.MembershipAddonsComponent,
        ),
    },
    {
      path: 'activities',
      loadComponent: () =>
        import('./settings/membership/activities.component').then((m) => m.ActivitiesComponent),
    },
    ...['default', 'mini', 'box', 'dark'].map((look) => layoutPage(`layout-${look}`)),
    layoutPage('dashboard/layout-rtl'),
  ],
  'general-settings': [
    {
      path: 'connected-apps',
      loadComponent: () =>
        import('./settings/website/connected-apps.component').then((m) => m.ConnectedAppsComponent),
    },
  ],
  'academic-settings': [
    {
      path: 'vadovo-settings',
      loadComponent: () =>
        import('./settings/academic/vadovo-settings.component').then(
          (m) => m.VadovoSettingsComponent,
        ),
    },
    {
      path: 'religion',
      loadComponent: () =>
        import('./settings/academic/religion.component').then((m) => m.ReligionComponent),
    },
  ],
  'financial-settings': [
    {
      path: 'payment-gateways',
      loadComponent: () =>
        import('./settings/financial/payment-gateways.component').then(
          (m) => m.PaymentGatewaysComponent,
        ),
    },
    {
      path: 'tax-rates',
      loadComponent: () =>
        import('./settings/financial/tax-rates.component').then((m) => m.TaxRatesComponent),
    },
  ],
  'website-settings': [
    {
      path: 'preferences',
      loadComponent: () =>
        import('./settings/website/preferences.component').then((m) => m.PreferencesComponent),
    },
    {
      path: 'prefixes',
      loadComponent: () =>
        import('./settings/website/prefixes.component').then((m) => m.PrefixesComponent),
    },
    {
      path: 'language-settings',
      loadComponent: () =>
        import('./settings/website/language-settings.component').then(
          (m) => m.LanguageSettingsComponent,
        ),
    },
    {
      path: 'localization',
      loadComponent: () =>
        import('./settings/website/localization.component').then((m) => m.LocalizationComponent),
    },
    {
      path: 'company-settings',
      loadComponent: () =>
        import('./settings/website/company-settings.component').then(
          (m) => m.CompanySettingsComponent,
        ),
    },
    {
      path: 'social-authentication',
      loadComponent: () =>
        import('./settings/website/social-authentication.component').then(
          (m) => m.SocialAuthenticationComponent,
        ),
    },
  ],
  'system-settings': [
    {
      path: 'email-settings',
      loadComponent: () =>
        import('./settings/system/email-settings.component').then((m) => m.EmailSettingsComponent),
    },
    {
      path: 'email-templates',
      loadComponent: () =>
        import('./settings/system/email-templates.component').then(
          (m) => m.EmailTemplatesComponent,
        ),
    },
    {
      path: 'gdpr-cookies',
      loadComponent: () =>
        import('./settings/system/gdpr-cookies.component').then((m) => m.GdprCookiesComponent),
    },
    {
      path: 'otp-settings',
      loadComponent: () =>
        import('./settings/system/otp-settings.component').then((m) => m.OtpSettingsComponent),
    },
    {
      path: 'sms-settings',
      loadComponent: () =>
        import('./settings/system/sms-settings.component').then((m) => m.SmsSettingsComponent),
    },
  ],
  'app-settings': [
    {
      path: 'custom-fields',
      loadComponent: () =>
        import('./settings/app/custom-fields.component').then((m) => m.CustomFieldsComponent),
    },
    {
      path: 'invoice-settings',
      loadComponent: () =>
        import('./settings/app/invoice-settings.component').then((m) => m.InvoiceSettingsComponent),
    },
  ],
  'other-settings': [
    {
      path: 'ban-ip-address',
      loadComponent: () =>
        import('./settings/other/ban-ip-address.component').then((m) => m.BanIpAddressComponent),
    },
    {
      path: 'storage',
      loadComponent: () =>
        import('./settings/other/storage.component').then((m) => m.StorageComponent),
    },
  ],
  'signed-out': [
    {
      path: '',
      canMatch: [isSignInSample],
      loadChildren: () =>
        import('./auth-pages/sign-in-samples.routes').then((m) => m.SIGN_IN_SAMPLES),
    },
  ],
  blog: [
    {
      path: 'blog-categories',
      loadComponent: () =>
        import('./content/blog/blog-categories.component').then((m) => m.BlogCategoriesComponent),
    },
    {
      path: 'blog-comments',
      loadComponent: () =>
        import('./content/blog/blog-comments.component').then((m) => m.BlogCommentsComponent),
    },
    {
      path: 'blog-tags',
      loadComponent: () =>
        import('./content/blog/blog-tags.component').then((m) => m.BlogTagsComponent),
    },
    {
      path: 'all-blog',
      loadComponent: () =>
        import('./content/blog/all-blog.component').then((m) => m.AllBlogComponent),
    },
  ],
  location: [
    {
      path: 'countries',
      loadComponent: () =>
        import('./content/location/countries.component').then((m) => m.CountriesComponent),
    },
    {
      path: 'states',
      loadComponent: () =>
        import('./content/location/states.component').then((m) => m.StatesComponent),
    },
    {
      path: 'cities',
      loadComponent: () =>
        import('./content/location/cities.component').then((m) => m.CitiesComponent),
    },
  ],
  guardians: [
    {
      path: 'guardian-list',
      loadComponent: () =>
        import('./people-academics/guardian-list/guardian-list.component').then(
          (m) => m.GuardianListComponent,
        ),
    },
    {
      path: 'guardian-grid',
      loadComponent: () =>
        import('./people-academics/guardian-grid/guardian-grid.component').then(
          (m) => m.GuardianGridComponent,
        ),
    },
  ],
  classes: [
    {
      path: 'schedule-classes',
      loadComponent: () =>
        import('./people-academics/schedule-classes/schedule-classes.component').then(
          (m) => m.ScheduleClassesComponent,
        ),
    },
  ],
  staff: [
    {
      path: 'staff-leaves',
      loadComponent: () =>
        import('./people-academics/staff-leaves/staff-leaves.component').then(
          (m) => m.StaffLeavesComponent,
        ),
    },
    {
      path: 'staff-payroll',
      loadComponent: () =>
        import('./people-academics/staff-payroll/staff-payroll.component').then(
          (m) => m.StaffPayrollComponent,
        ),
    },
  ],
  application: [
    {
      path: 'file-manager',
      loadComponent: () =>
        import('./apps/file-manager/file-manager.component').then((m) => m.FileManagerComponent),
    },
    {
      path: 'call-history',
      loadComponent: () =>
        import('./apps/call-history/call-history.component').then((m) => m.CallHistoryComponent),
    },
    {
      path: 'todo',
      loadComponent: () => import('./apps/todo/todo.component').then((m) => m.TodoComponent),
    },
    {
      path: 'notes',
      loadComponent: () => import('./apps/notes/notes.component').then((m) => m.NotesComponent),
    },
    {
      path: 'calendar',
      loadComponent: () =>
        import('./apps/calendar/calendar.component').then((m) => m.CalendarComponent),
    },
    {
      path: 'email',
      loadComponent: () => import('./apps/email/email.component').then((m) => m.EmailComponent),
    },
    {
      path: 'audio-call',
      loadComponent: () =>
        import('./apps/calls/audio-call.component').then((m) => m.AudioCallComponent),
    },
    {
      path: 'video-call',
      loadComponent: () =>
        import('./apps/calls/video-call.component').then((m) => m.VideoCallComponent),
    },
  ],
  'stand-alone': [
    {
      path: 'error',
      loadComponent: () => import('./auth-pages/error.component').then((m) => m.ErrorComponent),
      children: [
        ...['', 'error-404'].map((path) => ({
          path,
          loadComponent: () =>
            import('./auth-pages/error-404.component').then((m) => m.Error404Component),
        })),
        {
          path: 'error-500',
          loadComponent: () =>
            import('./auth-pages/error-500.component').then((m) => m.Error500Component),
        },
      ],
    },
    {
      path: 'coming-soon',
      loadComponent: () =>
        import('./auth-pages/coming-soon.component').then((m) => m.ComingSoonComponent),
    },
    {
      path: 'under-maintenance',
      loadComponent: () =>
        import('./auth-pages/under-maintenance.component').then((m) => m.UnderMaintenanceComponent),
    },
  ],
};
