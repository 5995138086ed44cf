import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findChromium } from '../tools/chromium.mjs';

/** The request chain with a real browser database, against the local server over HTTP. */
export default defineConfig({
  root: import.meta.dirname,
  cacheDir: '../node_modules/.vite/fault-tests',
  // Found later, they would reload the page in the middle of a test.
  optimizeDeps: {
    include: ['dexie', '@capacitor/network', '@angular/compiler', '@angular/core/rxjs-interop'],
  },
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
        launchOptions: { executablePath: await findChromium() },
      }),
      instances: [{ browser: 'chromium' }],
    },
  },
});
