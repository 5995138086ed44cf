import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';

/** The request chain with a real browser database, against the local server over HTTP. */
export default defineConfig({
  root: import.meta.dirname,
  cacheDir: '../.angular/fault-tests',
  test: {
    include: ['*.test.ts'],
    globalSetup: './server.ts',
    setupFiles: './setup.ts',
    testTimeout: 60_000,
    // All files share one server and its faults.
    fileParallelism: false,
    env: { SEED: process.env['SEED'] ?? '' },
    browser: {
      enabled: true,
      headless: true,
      screenshotFailures: false,
      provider: playwright({
        launchOptions: { executablePath: process.env['CHROMIUM_PATH'] || '/usr/bin/chromium' },
      }),
      instances: [{ browser: 'chromium' }],
    },
  },
});
