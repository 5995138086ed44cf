/*
 * Runs the project's checks one after another and exits with 1 if any failed. The install and the
 * search for Chromium come first, since every step gets the browser's path in its environment. A
 * failing step doesn't end the loop, so the closing totals cover all steps.
 */
import { existsSync, readFileSync } from 'node:fs';
import { stripVTControlCharacters } from 'node:util';
import { findChromium } from './chromium.mjs';
import { install, projectNode, run, stop } from './project.mjs';

await install();
const CHROMIUM_PATH =
  (await findChromium()) ??
  (await installChromium()) ??
  stop('The browser tests need Chromium: install it, or name it with CHROMIUM_PATH.');

const STEPS = [
  ['Lint', 'npx', ['eslint', '.']],
  ['Types', 'npx', ['tsc', '--build', 'local-server', 'e2e', 'fault-tests']],
  ['Texts', projectNode, ['tools/check-i18n.mjs']],
  ['Icons', 'npm', ['run', 'icons']],
  ['Unit tests', 'npx', ['ng', 'test', '--watch=false']],
  ['Fault tests', 'npx', ['vitest', 'run', '--config', 'fault-tests/vitest.config.ts']],
  ['Widget tests', 'npx', ['ng', 'run', 'app:test-browser', '--watch=false']],
  ['Build', 'npx', ['ng', 'build']],
  ['Browser tests', 'npx', ['playwright', 'test']],
];

let passed = 0;
let failed = 0;
let secondTries = '';
for (const [name, command, args] of STEPS) {
  console.log(`\n── ${name}`);
  const { code, output } = await run(command, args, {
    env: { CHROMIUM_PATH, CHROME_BIN: CHROMIUM_PATH, NG_CLI_ANALYTICS: 'false' },
    onOutput: (text) => process.stdout.write(text),
  });
  // The test runners name their own figures; any other step counts as one.
  const text = stripVTControlCharacters(output);
  const count = (word) => {
    // Takes the first match on a line start, so "Tests  1 failed | 12 passed" gives 12 for passed,
    // while a "Test Files" line can't match.
    const line = new RegExp(`^ *(?:Tests .*?)?(\\d+) ${word}`, 'm');
    return Number(text.match(line)?.[1] ?? 0);
  };
  secondTries += text.match(/^ *\d+ flaky\n((?: {4}.*\n)+)/m)?.[1] ?? '';
  // A flaky test passed in the end, so it counts as passed.
  const tests = name.endsWith('tests') ? count('passed') + count('flaky') : Number(code === 0);
  passed += tests;
  // A runner that crashes before naming any failure still adds 1.
  failed += code ? Math.max(1, count('failed')) : 0;
}
if (secondTries)
  console.log(`\nPassed at their second try only, so look for the reason:\n${secondTries}`);
console.log(`\n${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);

async function installChromium() {
  console.log('Installing Chromium for the browser tests …');
  const release = existsSync('/etc/os-release') ? readFileSync('/etc/os-release', 'utf8') : '';
  const env = { DEBIAN_FRONTEND: 'noninteractive' };
  // Only the exact line ID=debian matches, not ID_LIKE=debian; where getuid doesn't exist, as on
  // Windows, Playwright installs the browser.
  if (process.getuid?.() === 0 && /^ID=debian$/m.test(release)) {
    await run('apt-get', ['update'], { quiet: true, env });
    const apt = ['install', '-y', '--no-install-recommends', 'chromium-headless-shell'];
    await run('apt-get', apt, { quiet: true, env });
  } else {
    await run('npx', ['playwright', 'install', 'chromium'], { quiet: true });
  }
  // The new search decides, as no exit code is read here.
  return findChromium();
}
