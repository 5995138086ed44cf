import type { Routes } from '@angular/router';
import { SHOWCASE_PAGES } from '../src/app/showcase/showcase.routes';
import { expect, expectUsable, signIn, test } from './school';

/** The pages that only show the look, by what they show. A new page is added to its list here. */
const PAGES: Record<string, readonly string[]> = {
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
  applications: ['todo', 'notes', 'calendar', 'email', 'audio-call', 'video-call'].map(
    (page) => `/application/${page}`,
  ),
};

/** Samples that are pale on purpose, by their page. */
const PALE: Record<string, string> = {};

// The showcase names its own pages; a section's own address only holds their frame.
for (const [section, pages] of Object.entries(SHOWCASE_PAGES)) {
  if (section) PAGES[section] = (pages as Routes).map(({ path }) => `/${section}/${path}`);
}

for (const [group, addresses] of Object.entries(PAGES)) {
  test(`${group}: every page is usable, on a phone too`, async ({ page }) => {
    test.setTimeout(30_000 + addresses.length * 15_000);
    const errors: string[] = [];
    page.on('console', (message) => message.type() === 'error' && errors.push(message.text()));
    page.on('pageerror', ({ message }) => errors.push(message));
    await signIn(page, 'super_admin');
    for (const address of addresses) {
      await test.step(address, async () => {
        for (const width of [1280, 360]) {
          await page.setViewportSize({ width, height: 800 });
          if (width === 1280) await page.goto(address);
          await expectUsable(page, PALE[address]);
        }
        expect(new URL(page.url()).pathname).toBe(address);
        expect(errors, address).toEqual([]);
      });
    }
  });
}
