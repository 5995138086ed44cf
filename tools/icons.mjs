// Cuts the icon font to the glyphs that the application names, and writes the style sheet for them.
// An icon is named as `ti-bell` anywhere in src, or as the plain name in an `icon` field or input (icon: 'bell').
import { mkdir, readFile, readdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import subsetFont from 'subset-font';

const root = join(dirname(fileURLToPath(import.meta.url)), '..');
const source = join(root, 'node_modules/@tabler/icons-webfont/dist');
const target = join(root, 'src/styles/generated');

/** Icon names in a file's text. `ti-` inside a longer word ("multi-level") is none. */
export function iconNames(text) {
  const classes = text.matchAll(/(?<![\w-])ti-([a-z0-9]+(?:-[a-z0-9]+)*)(?![\w-])/g);
  const fields = text.matchAll(/\bicon\]?\s*[:=]\s*["']{1,2}(?:ti-)?([a-z0-9-]+)["']/g);
  return [...classes, ...fields].map((match) => match[1]);
}

async function namesIn(folder) {
  const files = await readdir(join(root, folder), { recursive: true });
  const found = new Map();
  for (const file of files.filter((name) => /(?<!\.spec)\.(html|ts|json)$/.test(name))) {
    for (const name of iconNames(await readFile(join(root, folder, file), 'utf8'))) {
      if (!found.has(name)) found.set(name, join(folder, file));
    }
  }
  return found;
}

async function main() {
  const css = await readFile(join(source, 'tabler-icons.css'), 'utf8');
  const glyphs = new Map(
    [...css.matchAll(/\.ti-([a-z0-9-]+):before\s*{\s*content:\s*"\\([0-9a-f]+)"/g)].map((match) => [
      match[1],
      match[2],
    ]),
  );
  const used = new Map([...(await namesIn('src')), ...(await namesIn('public/i18n'))]);
  const missing = [...used].filter(([name]) => !glyphs.has(name));
  if (missing.length) {
    for (const [name, file] of missing) {
      console.error(`The icon "ti-${name}" in ${file} has no glyph in @tabler/icons-webfont.`);
    }
    process.exit(1);
  }

  // The sign-in page has a font of its own, so that a first visit does not load the icons of all menus.
  const first = new Set((await namesIn('src/app/core')).keys());
  const names = [...used.keys()].sort();
  const font = await readFile(join(source, 'fonts/tabler-icons.ttf'));
  const code = (name) => glyphs.get(name);
  const faces = [
    ['icons', names.filter((name) => !first.has(name)), 'U+E000-FFFF'],
    ['icons-first', names.filter((name) => first.has(name)), null],
  ];
  await mkdir(target, { recursive: true });
  let sheet = '';
  for (const [file, cut, range] of faces) {
    if (!cut.length) continue;
    const text = cut.map((name) => String.fromCodePoint(parseInt(code(name), 16))).join('');
    const woff2 = await subsetFont(font, text, { targetFormat: 'woff2' });
    await writeFile(join(target, `${file}.woff2`), woff2);
    const codes = range ?? cut.map((name) => `U+${code(name)}`).join(',');
    sheet += `@font-face{font-family:icons;font-display:block;src:url('./${file}.woff2') format('woff2');unicode-range:${codes}}\n`;
    console.log(`${file}.woff2: ${cut.length} icons, ${(woff2.length / 1024).toFixed(1)} kB`);
  }
  sheet += names.map((name) => `.ti-${name}::before{content:'\\${code(name)}'}`).join('\n') + '\n';
  await writeFile(join(target, 'icons.css'), sheet);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await main();
