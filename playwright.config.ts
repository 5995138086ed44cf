import { defineConfig } from '@playwright/test';
import './e2e/same-moment';
import { findChromium } from './tools/chromium.mjs';

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  // Limits end what hangs; they are no measure of speed, and a busy machine needs them wide.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  forbidOnly: !!process.env['CI'],
  // A busy machine may make a click miss its moment; a second try tells that from a fault, and is reported.
  retries: process.env['CI'] ? 1 : 0,
  workers: process.env['CI'] ? 4 : '50%',
  reporter: 'list',
  use: {
    locale: 'fr-FR',
    timezoneId: process.env['TZ'],
    // Tests answer requests themselves; `kept-files.spec.ts` is about the worker that keeps files.
    serviceWorkers: 'block',
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: await findChromium(),
      args: ['--no-sandbox'],
    },
  },
});
