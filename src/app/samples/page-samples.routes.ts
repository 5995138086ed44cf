/*
 * Maps section names to the routes of the sample pages, with the code of each page behind a
 * dynamic import, so that it is fetched when its route is first opened. Most entries pair one path
 * with one component. The exceptions are the layout pages, which share one component, the error
 * pages, which nest under a parent, and the sign-in pages, whose own route table is fetched only
 * after a guard has looked at the address. The paths are relative to wherever a section is
 * mounted.
 */
import { CanMatchFn, Route } from '@angular/router';
import { SectionPages } from '../core/section-pages';

/** The table of these pages comes with the first of them, so that the start of everybody else is no heavier. */
const isSignInSample: CanMatchFn = (_route, [first]) =>
  /^(login|lock|register|forgot|reset|two-step|email)/.test(first?.path);

/**
 * Builds a fresh route for each address that shows the same dashboard. The four looks give
 * layout-default, layout-mini, layout-box and layout-dark, and the fifth call gives
 * dashboard/layout-rtl, a path of two segments that the router matches as a whole. As these are
 * separate route objects, the router by default builds the component anew when moving from one to
 * another.
 */
const layoutPage = (path: string): Route => ({
  path,
  // The import has no then(), so the router takes the default export of the module. A component
  // file named this way must keep its export default, or the route fails when it is opened. The
  // path stays a literal text because the bundler has to find it to split off the code.
  loadComponent: () => import('./auth-pages/modal-dashboard.component'),
});

/**
 * The keys are section names and the empty key holds pages that belong to no named section. A word
 * can occur in both roles: academic-settings is a page under the empty key and also the key of a
 * section with vadovo-settings and religion. Renaming one does not rename the other. Some keys,
 * such as classes and staff, have no page of the same name here.
 */
export const PAGE_SAMPLES: SectionPages = {
  '': [
    { path: 'faq', loadComponent: () => import('./content/faq.component') },
    { path: 'testimonials', loadComponent: () => import('./content/testimonials.component') },
    { path: 'pages', loadComponent: () => import('./content/pages.component') },
    { path: 'blog', loadComponent: () => import('./content/blog/blog.component') },
    { path: 'location', loadComponent: () => import('./content/location/location.component') },
    {
      path: 'guardians',
      loadComponent: () => import('./people-academics/guardians/guardians.component'),
    },
    {
      path: 'class-routine',
      loadComponent: () => import('./people-academics/class-routine/class-routine.component'),
    },
    {
      path: 'class-syllabus',
      loadComponent: () => import('./people-academics/class-syllabus/class-syllabus.component'),
    },
    {
      path: 'class-section',
      loadComponent: () => import('./people-academics/class-section/class-section.component'),
    },
    {
      path: 'contact-messages',
      loadComponent: () => import('./apps/contact-messages/contact-messages.component'),
    },
    {
      path: 'membership-transactions',
      loadComponent: () =>
        import('./settings/membership-transactions/membership-transactions.component'),
    },
    {
      path: 'delete-account',
      loadComponent: () => import('./settings/delete-account/delete-account.component'),
    },
    {
      path: 'roles-permission',
      loadComponent: () => import('./people-academics/roles-permission/roles-permission.component'),
    },
    {
      path: 'permission',
      loadComponent: () => import('./people-academics/permission/permission.component'),
    },
    { path: 'blank-page', loadComponent: () => import('./auth-pages/blank-page.component') },
    {
      path: 'academic-settings',
      loadComponent: () => import('./settings/academic/academic-settings.component'),
    },
    {
      path: 'financial-settings',
      loadComponent: () => import('./settings/financial/financial-settings.component'),
    },
    {
      path: 'website-settings',
      // This module is read by the name of its export, unlike its neighbours, which rely on the
      // default one. Renaming the class therefore means changing this line as well.
      loadComponent: () =>
        import('./settings/website/website-settings.component').then(
          (m) => m.WebsiteSettingsComponent,
        ),
    },
    {
      path: 'system-settings',
      loadComponent: () => import('./settings/system/system-settings.component'),
    },
    { path: 'app-settings', loadComponent: () => import('./settings/app/app-settings.component') },
    {
      path: 'other-settings',
      loadComponent: () => import('./settings/other/other-settings.component'),
    },
    {
      path: 'membership-plans',
      loadComponent: () => import('./settings/membership/membership-plans.component'),
    },
    {
      path: 'membership-addons',
      loadComponent: () => import('./settings/membership/membership-addons.component'),
    },
    {
      path: 'activities',
      loadComponent: () => import('./settings/membership/activities.component'),
    },
    ...['default', 'mini', 'box', 'dark'].map((look) => layoutPage(`layout-${look}`)),
    layoutPage('dashboard/layout-rtl'),
  ],
  'general-settings': [
    {
      path: 'connected-apps',
      loadComponent: () => import('./settings/website/connected-apps.component'),
    },
  ],
  'academic-settings': [
    {
      path: 'vadovo-settings',
      loadComponent: () => import('./settings/academic/vadovo-settings.component'),
    },
    { path: 'religion', loadComponent: () => import('./settings/academic/religion.component') },
  ],
  'financial-settings': [
    {
      path: 'payment-gateways',
      loadComponent: () => import('./settings/financial/payment-gateways.component'),
    },
    { path: 'tax-rates', loadComponent: () => import('./settings/financial/tax-rates.component') },
  ],
  'website-settings': [
    {
      path: 'preferences',
      loadComponent: () => import('./settings/website/preferences.component'),
    },
    { path: 'prefixes', loadComponent: () => import('./settings/website/prefixes.component') },
    {
      path: 'language-settings',
      loadComponent: () => import('./settings/website/language-settings.component'),
    },
    {
      path: 'localization',
      loadComponent: () => import('./settings/website/localization.component'),
    },
    {
      path: 'company-settings',
      loadComponent: () => import('./settings/website/company-settings.component'),
    },
    {
      path: 'social-authentication',
      loadComponent: () => import('./settings/website/social-authentication.component'),
    },
  ],
  'system-settings': [
    {
      path: 'email-settings',
      loadComponent: () => import('./settings/system/email-settings.component'),
    },
    {
      path: 'email-templates',
      loadComponent: () => import('./settings/system/email-templates.component'),
    },
    {
      path: 'gdpr-cookies',
      loadComponent: () => import('./settings/system/gdpr-cookies.component'),
    },
    {
      path: 'otp-settings',
      loadComponent: () => import('./settings/system/otp-settings.component'),
    },
    {
      path: 'sms-settings',
      loadComponent: () => import('./settings/system/sms-settings.component'),
    },
  ],
  'app-settings': [
    {
      path: 'custom-fields',
      loadComponent: () => import('./settings/app/custom-fields.component'),
    },
    {
      path: 'invoice-settings',
      loadComponent: () => import('./settings/app/invoice-settings.component'),
    },
  ],
  'other-settings': [
    {
      path: 'ban-ip-address',
      loadComponent: () => import('./settings/other/ban-ip-address.component'),
    },
    { path: 'storage', loadComponent: () => import('./settings/other/storage.component') },
  ],
  'signed-out': [
    {
      path: '',
      canMatch: [isSignInSample],
      // An empty path uses up no segment, so it would fit every address; the guard above decides
      // by the first segment not yet matched. It compares beginnings: login and login-2 pass, blog
      // does not. With no segment left, the test runs on the text "undefined", which begins with
      // none of the words, and the answer is false. A pass only gets the table loaded, and a route
      // in it must still fit. A sign-in page whose path begins with another word needs that word
      // in the guard, or it is never reached.
      loadChildren: () =>
        import('./auth-pages/sign-in-samples.routes').then((m) => m.SIGN_IN_SAMPLES),
    },
  ],
  blog: [
    {
      path: 'blog-categories',
      loadComponent: () => import('./content/blog/blog-categories.component'),
    },
    {
      path: 'blog-comments',
      loadComponent: () => import('./content/blog/blog-comments.component'),
    },
    { path: 'blog-tags', loadComponent: () => import('./content/blog/blog-tags.component') },
    { path: 'all-blog', loadComponent: () => import('./content/blog/all-blog.component') },
  ],
  location: [
    { path: 'countries', loadComponent: () => import('./content/location/countries.component') },
    { path: 'states', loadComponent: () => import('./content/location/states.component') },
    { path: 'cities', loadComponent: () => import('./content/location/cities.component') },
  ],
  guardians: [
    {
      path: 'guardian-list',
      loadComponent: () => import('./people-academics/guardian-list/guardian-list.component'),
    },
    {
      path: 'guardian-grid',
      loadComponent: () => import('./people-academics/guardian-grid/guardian-grid.component'),
    },
  ],
  classes: [
    {
      path: 'schedule-classes',
      loadComponent: () => import('./people-academics/schedule-classes/schedule-classes.component'),
    },
  ],
  staff: [
    {
      path: 'staff-leaves',
      loadComponent: () => import('./people-academics/staff-leaves/staff-leaves.component'),
    },
    {
      path: 'staff-payroll',
      loadComponent: () => import('./people-academics/staff-payroll/staff-payroll.component'),
    },
  ],
  application: [
    {
      path: 'file-manager',
      loadComponent: () => import('./apps/file-manager/file-manager.component'),
    },
    {
      path: 'call-history',
      loadComponent: () => import('./apps/call-history/call-history.component'),
    },
    { path: 'todo', loadComponent: () => import('./apps/todo/todo.component') },
    { path: 'notes', loadComponent: () => import('./apps/notes/notes.component') },
    { path: 'calendar', loadComponent: () => import('./apps/calendar/calendar.component') },
    { path: 'email', loadComponent: () => import('./apps/email/email.component') },
    { path: 'audio-call', loadComponent: () => import('./apps/calls/audio-call.component') },
    { path: 'video-call', loadComponent: () => import('./apps/calls/video-call.component') },
  ],
  'stand-alone': [
    {
      path: 'error',
      // The parent is created first and its children are drawn in the router outlet of its
      // template, so that outlet has to stay there. The child paths continue the address, as in
      // error/error-500.
      loadComponent: () => import('./auth-pages/error.component'),
      children: [
        ...['', 'error-404'].map((path) => ({
          path,
          // Two routes come out of this map, so error alone and error/error-404 show the same
          // component. Without the empty path, the bare address would show the parent with nothing
          // in its outlet.
          loadComponent: () => import('./auth-pages/error-404.component'),
        })),
        { path: 'error-500', loadComponent: () => import('./auth-pages/error-500.component') },
      ],
    },
    { path: 'coming-soon', loadComponent: () => import('./auth-pages/coming-soon.component') },
    {
      path: 'under-maintenance',
      loadComponent: () => import('./auth-pages/under-maintenance.component'),
    },
  ],
};
