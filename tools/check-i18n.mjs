/* Every text must exist in all four languages. */
import { readFileSync } from 'node:fs';

const LANGUAGES = ['fr', 'en', 'es', 'de'];

/**
 * Flattens nested texts into dotted paths: {menu: {home: 'x'}} gives menu.home.
 */
const keysOf = (texts, prefix = '') =>
  Object.entries(texts).flatMap(([key, value]) =>
    typeof value === 'object' ? keysOf(value, `${prefix}${key}.`) : `${prefix}${key}`,
  );
const keys = new Map(
  LANGUAGES.map((language) => {
    const file = new URL(`../public/i18n/${language}.json`, import.meta.url);
    return [language, new Set(keysOf(JSON.parse(readFileSync(file, 'utf8'))))];
  }),
);
/**
 * The union of the four files is the measure, so no language leads: a key found only in de.json is
 * reported for fr, en and es.
 */
const all = new Set([...keys.values()].flatMap((own) => [...own]));
const missing = LANGUAGES.flatMap((language) =>
  [...all].filter((key) => !keys.get(language).has(key)).map((key) => `${language}.json: ${key}`),
);
// Exit code 1 makes a calling script or pipeline fail.
if (missing.length) {
  console.error(`Missing texts:\n${missing.join('\n')}`);
  process.exit(1);
}
console.log(`${all.size} texts in ${LANGUAGES.length} languages.`);
