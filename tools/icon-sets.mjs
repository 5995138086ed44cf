// Makes the fonts and style sheets of the icon galleries from the sets' own packages, each cut to the
// icons that its gallery shows. The results are kept in public/assets/icon-sets; run it after a change
// of the lists: `node_modules/node/bin/node tools/icon-sets.mjs`. It fetches the packages (90 MB) itself.
import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import subsetFont from 'subset-font';
import { entriesOf } from '../src/app/samples/icons/sets/icon-set.ts';

const root = fileURLToPath(new URL('..', import.meta.url));
const lists = join(root, 'src/app/samples/icons/sets');
const target = join(root, 'public/assets/icon-sets');
/**
 * Lies in the system's temporary folder, so a second run finds the packages there and skips the
 * download.
 */
const fetched = join(tmpdir(), 'icon-set-packages');

/**
 * Versions are pinned because FONTS and PICTURES name files inside these packages, and a release
 * may move files or rename icons.
 */
const PACKAGES = [
  '@fortawesome/fontawesome-free@7.3.1',
  '@icon/themify-icons@1.0.6',
  '@mdi/font@7.4.47',
  'country-flag-icons@1.6.20',
  'feather-icons@4.29.2',
  'ionicons@2.0.1',
  'simple-line-icons@2.5.5',
  'typicons.font@2.1.2',
  'weathericons@2.1.0',
];

/** The thin set may not be passed on: its names draw the nearest thin glyph of the application's own icons. */
const THIN = new Map(
  `
  add-user:user-plus airplay:cast albums:library-photo angle-down:chevron-down
  angle-down-circle:circle-chevron-down angle-left:chevron-left
  angle-left-circle:circle-chevron-left angle-right:chevron-right
  angle-right-circle:circle-chevron-right angle-up:chevron-up angle-up-circle:circle-chevron-up
  arc:rainbow attention:alert-triangle back:arrow-back-up back-2:circle-arrow-left
  ball:ball-football bandaid:bandage bicycle:bike bottom-arrow:arrow-bar-to-down box1:package
  box2:cube call:phone-call cart:shopping-cart chat:messages close:x close-circle:circle-x
  comment:message-2 config:adjustments-horizontal copy-file:files credit:credit-card
  culture:building-bank date:calendar-event delete-user:user-minus disk:device-sd-card
  diskette:device-floppy display1:device-desktop display2:device-imac door-lock:lock-square
  drawer:inbox drop:droplet exapnd2:arrows-diagonal expand1:arrows-maximize
  eyedropper:color-picker female:gender-female film:movie glasses:eyeglass gleam:sparkles
  global:globe graph1:chart-pie graph2:chart-line graph3:chart-bar gym:barbell
  helm:steering-wheel help1:help-circle help2:lifebuoy info:info-circle joy:mood-happy
  junk:trash-x keypad:grid-dots left-arrow:arrow-bar-to-left less:minus light:bulb like:heart
  like2:thumb-up lintern:lamp look:zoom loop:repeat magic-wand:wand mail-open:mail-opened
  mail-open-file:mail-share male:gender-male map-marker:map-pin micro:microphone
  monitor:device-tv more:dots musiclist:playlist mute:volume-off news-paper:news
  next:arrow-forward-up next-2:circle-arrow-right note2:notes paint-bucket:bucket-droplet
  paper-plane:send pen:pencil pendrive:device-usb photo-gallery:photo-scan piggy:pig-money
  play:player-play plugin:puzzle portfolio:briefcase prev:player-track-prev print:printer
  refresh-2:refresh-dot refresh-cloud:cloud-computing ribbon:award
  right-arrow:arrow-bar-to-right safe:shield-lock science:flask shopbag:shopping-bag
  shuffle:arrows-shuffle signal:antenna-bars-5 smile:mood-smile speaker:device-speaker
  study:school timer:hourglass-high unlock:lock-open up-arrow:arrow-bar-to-up user-female:woman
  voicemail:record-mail volume1:volume-2 volume2:volume-3 way:route wine:glass-full
  wristwatch:device-watch
  `
    .trim()
    .split(/\s+/)
    .map((pair) => pair.split(':')),
);

/** Three names that the first editions of this set had and its last one dropped. */
const DROPPED = new Map([
  ['game-controller-a', 'ios-game-controller-a'],
  ['game-controller-b', 'ios-game-controller-b'],
  ['flask', 'erlenmeyer-flask'],
]);

/**
 * Used for sets whose icon names already match those in their package's style sheet.
 */
const same = (name) => name;
/** Where each set keeps its glyphs: style sheet, font, the prefix there, and the name there. */
const FONTS = {
  pe7: {
    sheet: join(root, 'node_modules/@tabler/icons-webfont/dist/tabler-icons-200.css'),
    font: join(root, 'node_modules/@tabler/icons-webfont/dist/fonts/tabler-icons-200.ttf'),
    prefix: 'ti-',
    // The application's own installed font draws this set: add-user is looked up as user-plus and
    // so found under ti-user-plus. A name that THIN does not list is tried unchanged.
    nameThere: (name) => THIN.get(name) ?? name,
    licence: 'Tabler Icons, Paweł Kuna, MIT',
  },
  simpleline: {
    sheet: 'simple-line-icons/dist/styles/simple-line-icons.css',
    font: 'simple-line-icons/dist/fonts/Simple-Line-Icons.ttf',
    prefix: 'icon-',
    licence: 'Simple Line Icons, Sabbir Ahmed and contributors, MIT',
  },
  material: {
    sheet: '@mdi/font/css/materialdesignicons.css',
    font: '@mdi/font/fonts/materialdesignicons-webfont.ttf',
    prefix: 'mdi-',
    licence: 'Material Design Icons, Pictogrammers, Apache 2.0',
  },
  typicon: {
    sheet: 'typicons.font/src/font/typicons.css',
    font: 'typicons.font/src/font/typicons.ttf',
    prefix: 'typcn-',
    licence: 'Typicons, Stephen Hutchings, SIL OFL 1.1',
  },
  themify: {
    sheet: '@icon/themify-icons/themify-icons.css',
    font: '@icon/themify-icons/themify-icons.ttf',
    prefix: 'ti-',
    licence: 'Themify Icons, Themify, SIL OFL 1.1',
  },
  ionic: {
    sheet: 'ionicons/css/ionicons.css',
    font: 'ionicons/fonts/ionicons.ttf',
    prefix: 'ion-',
    nameThere: (name) => DROPPED.get(name) ?? name,
    licence: 'Ionicons, Ben Sperry, MIT',
  },
  fontawesome: {
    sheet: '@fortawesome/fontawesome-free/css/all.css',
    font: '@fortawesome/fontawesome-free/webfonts/fa-solid-900.woff2',
    other: { fab: '@fortawesome/fontawesome-free/webfonts/fa-brands-400.woff2' },
    prefix: 'fa-',
    licence: 'Font Awesome Free, Fonticons, Inc., SIL OFL 1.1 (fonts) and CC BY 4.0 (icons)',
  },
  weather: {
    sheet: 'weathericons/css/weather-icons.css',
    font: 'weathericons/font/weathericons-regular-webfont.ttf',
    prefix: 'wi-',
    licence: 'Weather Icons, Erik Flowers and Lukas Bischoff, SIL OFL 1.1',
  },
};

/**
 * Sets without a font: each icon is an SVG file of its own. A set's file name must be a key here
 * or in FONTS, since the loop below looks it up in both.
 */
const PICTURES = {
  feather: {
    file: (name) => `feather-icons/dist/icons/${name}.svg`,
    licence: 'Feather, Cole Bemis, MIT',
  },
  flag: {
    // The package names its files in capitals, so fr is read from 3x2/FR.svg.
    file: (name) => `country-flag-icons/3x2/${name.toUpperCase()}.svg`,
    licence: 'Country Flag Icons, Nikolay Kuchumov, MIT',
  },
};

/**
 * Absolute paths, such as those of pe7 in the project's own node_modules, stay as they are; the
 * others are taken from the fetched packages.
 */
const inPackages = (file) => (file.startsWith('/') ? file : join(fetched, 'node_modules', file));

/** The code of every class that a font's style sheet draws, also of those that share a rule. */
function codesIn(css) {
  // Maps a class name to its hex code without the backslash. A class that has several matching
  // rules keeps the code of the last one.
  const codes = new Map();
  for (const [, selectors, code] of css.matchAll(
    /([^{}]+)\{\s*(?:content|--fa):\s*["'](\\[0-9a-f]+|\\?.)["']/gi,
  )) {
    // A sheet may write the glyph as an escape or as the character itself: "\F101" becomes f101,
    // and "A" becomes 41, its character code in hex.
    const hex = /^\\[0-9a-f]+$/i.test(code)
      ? code.slice(1).toLowerCase()
      : code.at(-1).charCodeAt(0).toString(16);
    // Selectors that share a rule get the same code: .fa-a,.fa-b{--fa:"\f001"} enters both fa-a
    // and fa-b.
    for (const [, name] of selectors.matchAll(/\.([\w-]+)/g)) codes.set(name, hex);
  }
  return codes;
}

/**
 * Ends the run with the names of the set and the icon when a lookup came back undefined; otherwise
 * a misspelt or dropped icon would go into the sheet without a drawing.
 */
const find = (found, entry, file) => {
  if (found === undefined) throw new Error(`The set "${file}" has no "${entry}".`);
  return found;
};

/**
 * Builds one set's sheet in two passes: the first finds each icon's code and sorts the codes by
 * font, the second cuts each font to its codes. The second needs the complete lists, since a font
 * is cut once.
 */
async function fontSheet({ file, prefix }, entries) {
  const { sheet, font, other = {}, nameThere = same, prefix: there } = FONTS[file];
  const codes = codesIn(await readFile(inPackages(sheet), 'utf8'));
  const cuts = new Map();
  let rules = '';
  for (const classes of entries) {
    // An entry may hold several classes, such as "fab fa-github"; the last one names the icon.
    const icon = classes.split(' ').at(-1);
    // The gallery's prefix is taken off and the package's own put before the translated name, so
    // the two prefixes may differ.
    const code = find(codes.get(there + nameThere(icon.slice(prefix.length))), icon, file);
    // The first class chooses the font: fab leads to the brands file, while a class without an
    // entry in other falls back to the set's main font.
    const from = other[classes.split(' ')[0]] ?? font;
    cuts.set(from, [...(cuts.get(from) ?? []), code]);
    rules += `.icons-list .${icon}::before{content:"\\${code}"}\n`;
  }
  let faces = '';
  for (const [from, cut] of cuts) {
    // The main font keeps the set's name and another one gets a suffix, so Font Awesome with both
    // fonts in use writes fontawesome.woff2 and fontawesome-2.woff2.
    const name = from === font ? file : `${file}-${cuts.size}`;
    // subsetFont takes the glyphs to keep as text, so each hex code is turned into its character.
    const text = cut.map((code) => String.fromCodePoint(parseInt(code, 16))).join('');
    const woff2 = await subsetFont(await readFile(inPackages(from)), text, {
      targetFormat: 'woff2',
    });
    await writeFile(join(target, `${name}.woff2`), woff2);
    // Two cuts share one font family, and the range tells the browser which file has which
    // character. The array joins itself with commas: U+f001,U+f002. A single cut needs no range.
    const range = cuts.size > 1 ? `;unicode-range:${cut.map((code) => `U+${code}`)}` : '';
    faces += `@font-face{font-family:"${file} icons";font-display:block;src:url("${name}.woff2") format("woff2")${range}}\n`;
  }
  return `${faces}.icons-list i::before{font-family:"${file} icons"}\n${rules}`;
}

/**
 * The counterpart of fontSheet for sets of SVG files: each drawing goes into the sheet as a data
 * address in --icon, so no further files are written.
 */
async function pictureSheet({ file, prefix }, entries) {
  let rules = '';
  for (const classes of entries) {
    const icon = classes.split(' ').at(-1);
    const path = inPackages(PICTURES[file].file(icon.slice(prefix.length)));
    // A missing file is passed on as undefined, so it ends in the same message as a missing glyph
    // rather than a bare read error.
    const svg = find(existsSync(path) ? await readFile(path, 'utf8') : undefined, icon, file);
    // The address stands between double quotes in url("…"), so those of the drawing become single
    // ones. Line breaks shrink to spaces because a CSS string cannot run over a line end.
    const short = svg
      .replace(/ class="[^"]*"/, '')
      .replaceAll('"', "'")
      .replaceAll(/\s+/g, ' ');
    // A bare # would begin the fragment and cut the drawing off. One pass handles all four
    // characters, so the % of a new escape such as %23 is not escaped again.
    const address = short.replace(/[%#<>]/g, encodeURIComponent);
    rules += `.icons-list .${icon}{--icon:url("data:image/svg+xml,${address}")}\n`;
  }
  // Flags keep their own colours and are drawn as a background, 1.5em by 1em for their 3:2 shape.
  // Other pictures serve as a mask over currentColor and so take the colour of the text.
  const drawing =
    file === 'flag'
      ? 'width:1.5em;background:var(--icon) center/contain no-repeat'
      : 'width:1em;background:currentColor;mask:var(--icon) center/contain no-repeat';
  return `.icons-list i::before{content:"";height:1em;${drawing}}\n${rules}`;
}

// Only the folder's presence is checked. After a change to PACKAGES, delete icon-set-packages from
// the temporary folder, or the earlier packages are used again.
if (!existsSync(join(fetched, 'node_modules'))) {
  await mkdir(fetched, { recursive: true });
  // With a package.json of its own the folder is a project to npm, which might otherwise install
  // into a parent folder that has one.
  await writeFile(join(fetched, 'package.json'), '{"private":true}');
  // Only files are read from these packages, so their install scripts need not run.
  const options = ['--ignore-scripts', '--legacy-peer-deps', '--no-audit', '--no-fund'];
  execFileSync('npm', ['install', ...options, ...PACKAGES], { cwd: fetched, stdio: 'inherit' });
}
await mkdir(target, { recursive: true });
// Every file in the lists folder except the shared helper is taken for a set, so a new list needs
// no registration here, only its entry in FONTS or PICTURES.
for (const module of (await readdir(lists)).filter((name) => name !== 'icon-set.ts')) {
  // The first export is taken as the set. A module's exports come in alphabetical order of their
  // names, so a further export in a list could take its place.
  const [set] = Object.values(await import(join(lists, module)));
  // An icon that is listed twice gets one rule and is counted once.
  const entries = [...new Set(entriesOf(set).map(({ classes }) => classes))];
  const sheet = await (FONTS[set.file] ? fontSheet : pictureSheet)(set, entries);
  const { licence } = FONTS[set.file] ?? PICTURES[set.file];
  await writeFile(join(target, `${set.file}.css`), `/*! ${licence} */\n${sheet}`);
  console.log(`${set.file}: ${entries.length} icons`);
}
