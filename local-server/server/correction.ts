import { saidIn } from '../../src/app/core/correction.ts';
import type { Fields } from './store.ts';

/** Before the name of a field whose value the caller's page showed. */
const SEEN = 'seen_';

/** What a call, or one line of a sheet, says of its record, and what its author saw there before. */
export function readCorrection(body: object): { said: Fields; seen: Fields } {
  const [said, seen]: Fields[] = [{}, {}];
  for (const [name, value] of Object.entries(saidIn(body) as Fields))
    if (name.startsWith(SEEN)) seen[name.slice(SEEN.length)] = value;
    else said[name] = value;
  return { said, seen };
}
