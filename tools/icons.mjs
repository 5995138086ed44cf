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

async function namesIn(folder, except) {
  const files = await readdir(join(root, folder), { recursive: true });
  const found = new Map();
  for (const file of files) {
    if (!/(?<!\.spec)\.(html|ts|json)$/.test(file) || except?.test(file)) continue;
    for (const name of iconNames(await readFile(join(root, folder, file), 'utf8'))) {
      if (!found.has(name)) found.set(name, join(folder, file));
    }
  }
  return found;
}

/** The glyphs of one of the package's fonts; those of the filled font end in `-filled`. */
async function readFont(file, ending = '') {
  const css = await readFile(join(source, `${file}.css`), 'utf8');
  const font = await readFile(join(source, `fonts/${file}.ttf`));
  const rules = css.matchAll(/\.ti-([a-z0-9-]+):before\s*{\s*content:\s*"\\([0-9a-f]+)"/g);
  return [...rules].map(([, name, code]) => [name + ending, { font, code }]);
}

async function main() {
  const glyphs = new Map([
    ...(await readFont('tabler-icons-filled', '-filled')),
    ...(await readFont('tabler-icons')),
  ]);
  const used = new Map([...(await namesIn('src')), ...(await namesIn('public/i18n'))]);
  const missing = [...used].filter(([name]) => !glyphs.has(name));
  if (missing.length) {
    for (const [name, file] of missing) {
      console.error(`The icon "ti-${name}" in ${file} has no glyph in @tabler/icons-webfont.`);
    }
    process.exit(1);
  }

  // The sign-in page has a font of its own, so that a first visit does not load the icons of all menus;
  // so have the pages that only show the look, since hardly anybody opens them.
  const samples = new Set([...(await namesIn('src/app/samples')).keys()]);
  const everyday = await namesIn('src', /^app\/samples\//);
  for (const name of [...everyday.keys(), ...(await namesIn('public/i18n')).keys()]) {
    samples.delete(name);
  }
  const first = new Set((await namesIn('src/app/core')).keys());
  const names = [...used.keys()].sort();
  const filled = (name) => name.endsWith('-filled');
  const plain = names.filter((name) => !filled(name));
  const cuts = {
    icons: plain.filter((name) => !first.has(name) && !samples.has(name)),
    'icons-filled': names.filter((name) => filled(name) && !samples.has(name)),
    'icons-first': plain.filter((name) => first.has(name)),
    'icons-samples': plain.filter((name) => samples.has(name)),
    'icons-samples-filled': names.filter((name) => filled(name) && samples.has(name)),
  };
  await mkdir(target, { recursive: true });
  let sheet = '';
  for (const [file, cut] of Object.entries(cuts).filter(([, cut]) => cut.length)) {
    const codes = cut.map((name) => glyphs.get(name).code);
    // The browser takes a line's height from the font that has the space, and icons stand in its middle.
    if (file === 'icons-first') codes.push('20');
    const text = codes.map((code) => String.fromCodePoint(parseInt(code, 16))).join('');
    const woff2 = await subsetFont(glyphs.get(cut[0]).font, text, { targetFormat: 'woff2' });
    await writeFile(join(target, `${file}.woff2`), woff2);
    const range = codes.map((code) => `U+${code}`).join(',');
    sheet += `@font-face{font-family:icons;font-display:block;src:url('./${file}.woff2') format('woff2');unicode-range:${range}}\n`;
    console.log(`${file}.woff2: ${cut.length} icons, ${(woff2.length / 1024).toFixed(1)} kB`);
  }
  for (const name of names) sheet += `.ti-${name}::before{content:'\\${glyphs.get(name).code}'}\n`;
  await writeFile(join(target, 'icons.css'), sheet);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await main();
