import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { run, stop } from './project.mjs';

// The one without a window needs half the processor time.
const NAMES = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
];
const ELSEWHERE = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

async function findChromium() {
  if (process.env.CHROMIUM_PATH) {
    if (existsSync(process.env.CHROMIUM_PATH)) return process.env.CHROMIUM_PATH;
    stop(`CHROMIUM_PATH names ${process.env.CHROMIUM_PATH}, where there is no file.`);
  }
  const folders = (process.env.PATH ?? '').split(delimiter);
  const { chromium } = await import('@playwright/test');
  return [
    ...folders.flatMap((folder) => NAMES.map((name) => join(folder, name))),
    ...ELSEWHERE,
    chromium.executablePath(),
  ].find((path) => existsSync(path));
}

/** The path of a Chromium for the browser tests, installed when the machine has none. */
export async function needChromium() {
  const found = await findChromium();
  if (found) return found;
  console.log('Installing Chromium for the browser tests …');
  const release = existsSync('/etc/os-release') ? readFileSync('/etc/os-release', 'utf8') : '';
  const env = { DEBIAN_FRONTEND: 'noninteractive' };
  if (process.getuid?.() === 0 && /^ID=debian$/m.test(release)) {
    await run('apt-get', ['update'], { quiet: true, env });
    const apt = ['install', '-y', '--no-install-recommends', 'chromium-headless-shell'];
    await run('apt-get', apt, { quiet: true, env });
  } else {
    await run('npx', ['playwright', 'install', 'chromium'], { quiet: true });
  }
  return (
    (await findChromium()) ??
    stop('The browser tests need Chromium: install it, or name it with CHROMIUM_PATH.')
  );
}
