/* Makes the phone project in android/, which is not kept, and puts the built application into it. */
import { cpSync, existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { install, run, stop } from './project.mjs';

const APP = 'android/app';
const MAIN = `${APP}/src/main`;

function change(file, replacements) {
  let text = readFileSync(file, 'utf8');
  for (const [before, after] of replacements) {
    if (!text.match(before)) stop(`${file} has changed: it no longer says ${before}.`);
    text = text.replace(before, after);
  }
  writeFileSync(file, text);
}

async function capacitor(...args) {
  const { code } = await run('npx', ['cap', ...args]);
  if (code) stop(`The phone project could not be made: the reason stands above.`);
}

await install();
if (!existsSync('dist/app/browser/index.html'))
  stop('Build the application for your school’s server first: docs/phone.md says how.');

if (!existsSync('android')) {
  await capacitor('add', 'android');
  // What the application keeps on the phone, the session included, belongs in no backup.
  change(`${MAIN}/AndroidManifest.xml`, [
    [
      'android:allowBackup="true"',
      'android:allowBackup="false"\n        android:dataExtractionRules="@xml/kept_here"',
    ],
    ['@mipmap/ic_launcher_round', '@mipmap/ic_launcher'],
  ]);
  for (const folder of readdirSync(`${MAIN}/res`).filter((name) => /^(drawable|mipmap)/.test(name)))
    rmSync(join(MAIN, 'res', folder), { recursive: true });
  cpSync('tools/android/res', `${MAIN}/res`, { recursive: true });
}

// A phone takes an update only with a higher number.
const { version } = JSON.parse(readFileSync('package.json', 'utf8'));
const [major, minor, patch] = version.split('.').map(Number);
change(`${APP}/build.gradle`, [
  [/versionCode \d+/, `versionCode ${major * 10_000 + minor * 100 + patch}`],
  [/versionName ".*"/, `versionName "${version}"`],
]);
await capacitor('sync', 'android');
