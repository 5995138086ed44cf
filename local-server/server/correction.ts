import { isLacking, saidIn } from '../../src/app/core/correction.ts';
import type { Fields } from './store.ts';

/** Before the name of a field whose value the caller's page showed. */
const SEEN = 'seen_';

/** What a form has only `proposed` gives way to what somebody else has written there since. */
export function withoutOvertaken(
  said: Fields,
  proposed: readonly string[],
  record: Fields,
): Fields {
  const standing = Object.entries(said).flatMap(([name, value]) => {
    if (proposed.includes(name)) return isLacking(record[name], value) ? [[name, value]] : [];
    const begin = `${name}.`;
    const within = proposed
      .filter((one) => one.startsWith(begin))
      .map((one) => one.slice(begin.length));
    if (!within.length) return [[name, value]];
    return [[name, withoutOvertaken(value as Fields, within, (record[name] ?? {}) as Fields)]];
  });
  return Object.fromEntries(standing) as Fields;
}

/** What a call, or one line of a sheet, says of its record, and what its author saw there before. */
export function readCorrection(body: object): { said: Fields; seen: Fields } {
  const [said, seen]: Fields[] = [{}, {}];
  for (const [name, value] of Object.entries(saidIn(body) as Fields))
    if (name.startsWith(SEEN)) seen[name.slice(SEEN.length)] = value;
    else said[name] = value;
  return { said, seen };
}
