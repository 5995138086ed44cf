import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

// The one without a window needs half the processor time.
const NAMES = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
];
const ON_MAC = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
];

/** The Chromium that CHROMIUM_PATH names, or one of this machine; undefined when there is none. */
export async function findChromium() {
  const named = process.env.CHROMIUM_PATH;
  if (named) {
    if (existsSync(named)) return named;
    throw new Error(`CHROMIUM_PATH names ${named}, where there is no file.`);
  }
  const folders = (process.env.PATH ?? '').split(delimiter);
  const { chromium } = await import('@playwright/test');
  return [
    ...folders.flatMap((folder) => NAMES.map((name) => join(folder, name))),
    ...ON_MAC,
    chromium.executablePath(),
  ].find((path) => existsSync(path));
}
