import { isLacking, saidIn } from '../../src/app/core/correction.ts';
import type { Fields } from './store.ts';

/** Before the name of a field whose value the caller's page showed. */
const SEEN = 'seen_';

/** What a form has only proposed gives way to what somebody else has written there since. */
export function withoutOvertaken(said: Fields, body: Fields, record: Fields = {}): Fields {
  const proposed = (body['proposed_fields'] ?? []) as readonly string[];
  const stands = ([name, value]: [string, unknown]) =>
    !proposed.includes(name) || isLacking(record[name], value);
  return Object.fromEntries(Object.entries(said).filter(stands));
}

/** What a call, or one line of a sheet, says of its record, and what its author saw there before. */
export function readCorrection(body: object): { said: Fields; seen: Fields } {
  const [said, seen]: Fields[] = [{}, {}];
  for (const [name, value] of Object.entries(saidIn(body) as Fields))
    if (name.startsWith(SEEN)) seen[name.slice(SEEN.length)] = value;
    else said[name] = value;
  return { said, seen };
}
