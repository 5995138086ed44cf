/*
 * Opens each sample page as a super admin, wide and narrow, and checks that it is usable and
 * reports no error. The addresses are gathered by group, partly by hand and partly from the
 * application's own routes, then cut into visits, and a test is declared for each visit. All this
 * happens while the module loads, so the groups must be complete before the visits are computed.
 */
import type { Routes } from '@angular/router';
import { COMPONENT_SAMPLES } from '../src/app/samples/component-samples.routes';
import { SIGN_IN_SAMPLES } from '../src/app/samples/auth-pages/sign-in-samples.routes';
import { expect, expectUsable, signIn, test } from './school';

/** The pages that only show the look, by what they show. A new page is added to its list here. */
const PAGES: Record<string, readonly string[]> = {
  'settings and membership': [
    '/academic-settings/vadovo-settings',
    '/academic-settings/religion',
    '/financial-settings/payment-gateways',
    '/financial-settings/tax-rates',
    ...[
      'company-settings',
      'localization',
      'prefixes',
      'preferences',
      'social-authentication',
      'language-settings',
    ].map((page) => `/website-settings/${page}`),
    '/general-settings/connected-apps',
    ...['email-settings', 'email-templates', 'sms-settings', 'otp-settings', 'gdpr-cookies'].map(
      (page) => `/system-settings/${page}`,
    ),
    '/app-settings/invoice-settings',
    '/app-settings/custom-fields',
    '/other-settings/storage',
    '/other-settings/ban-ip-address',
    '/membership-plans',
    '/membership-addons',
    '/activities',
  ],
  'sign-in': SIGN_IN_SAMPLES.map(({ path }) => `/${path}`),
  status: [
    '/error',
    '/error/error-404',
    '/error/error-500',
    '/coming-soon',
    '/under-maintenance',
    '/blank-page',
  ],
  looks: [
    '/layout-default',
    '/layout-mini',
    '/layout-box',
    '/dashboard/layout-rtl',
    '/layout-dark',
  ],
  'sample lists': [
    '/guardians/guardian-list',
    '/guardians/guardian-grid',
    '/roles-permission',
    '/permission',
    '/class-routine',
    '/class-syllabus',
    '/class-section',
    '/classes/schedule-classes',
    '/staff/staff-leaves',
    '/staff/staff-payroll',
    '/application/file-manager',
    '/application/call-history',
    '/contact-messages',
    '/membership-transactions',
    '/delete-account',
  ],
  content: [
    '/faq',
    '/testimonials',
    '/pages',
    ...['all-blog', 'blog-categories', 'blog-tags', 'blog-comments'].map((page) => `/blog/${page}`),
    ...['countries', 'states', 'cities'].map((page) => `/location/${page}`),
  ],
  applications: ['todo', 'notes', 'calendar', 'email', 'audio-call', 'video-call'].map(
    (page) => `/application/${page}`,
  ),
};

/** Samples that are pale on purpose, by their page. */
const PALE: Record<string, string> = {
  '/base-ui/ui-links': '[class*=link-]',
  '/forms/form-floating-labels': '[class*=floating-]',
  '/forms/form-validation': '.valid-feedback',
};

// The samples name their own pages; a section's own address only holds their frame.
for (const [section, pages] of Object.entries(COMPONENT_SAMPLES)) {
  // The entry with an empty section name is passed over. For the others the section goes before
  // each path, as in /base-ui/ui-links.
  if (section) PAGES[section] = (pages as Routes).map(({ path }) => `/${section}/${path}`);
}

/** So many pages share a sign-in; all of a group would keep one browser busy for minutes. */
const AT_ONCE = 8;
/**
 * The number of visits is rounded up so that no page is lost. The 15 sample lists give two visits,
 * one of eight pages and one of seven; the six status pages fit into one.
 */
const visits = Object.entries(PAGES).flatMap(([group, pages]) =>
  Array.from({ length: Math.ceil(pages.length / AT_ONCE) }, (_, visit) => ({
    group,
    addresses: pages.slice(visit * AT_ONCE, (visit + 1) * AT_ONCE),
  })),
);

for (const { group, addresses } of visits) {
  // The first address is part of the title because the visits of one group would otherwise have
  // the same name, and Playwright refuses two tests with one title in a file.
  test(`${group}: every page from ${addresses[0]} on is usable, on a phone too`, async ({
    page,
  }) => {
    // The list runs through the whole visit, sign-in included. As the check after each page stops
    // the test at the first entry, errors of one page are not carried over to the next.
    const errors: string[] = [];
    page.on('console', (message) => message.type() === 'error' && errors.push(message.text()));
    page.on('pageerror', ({ message }) => errors.push(message));
    await signIn(page, 'super_admin');
    for (const address of addresses) {
      await test.step(address, async () => {
        for (const width of [1280, 360]) {
          await page.setViewportSize({ width, height: 800 });
          // The page is loaded at the wide size only. For the phone it is merely made narrower, so
          // it has to adapt while open.
          if (width === 1280) await page.goto(address);
          // For most addresses there is no entry for pale samples, and the second argument is
          // undefined.
          await expectUsable(page, PALE[address]);
        }
        // A page that sent the visitor elsewhere could still look usable, so the path must be the
        // one asked for.
        expect(new URL(page.url()).pathname).toBe(address);
        expect(errors, address).toEqual([]);
      });
    }
  });
}
