import { readCorrection } from '../server/correction.ts';
import type { Fields } from '../server/store.ts';

/** A line of a sheet that several people keep: who wrote each field last. */
export interface Authored {
  authors?: Record<string, number>;
}

const NOBODY = 0;

/** "12.50" is 12.5, and an empty comment is none. */
function plain(value: unknown): unknown {
  const text = String(value ?? '').trim();
  return text && Number.isFinite(Number(text)) ? Number(text) : text;
}

/**
 * What an entry of a sheet changes in the line that is `known`. It may have waited on a phone: of the fields that
 * were typed, those stay that somebody else has changed since the page showed them (`seen_status`), and the entry
 * `isOvertaken`. Without `typed_fields` and `seen_…` it is taken as it comes. What was only `assumed` is nobody's
 * word, and whatever somebody says takes its place.
 */
export function newestOf(
  fields: readonly string[],
  entry: object,
  known: object | undefined,
  userId: number,
): { changes: Fields & Authored; isOvertaken: boolean } {
  const now = (known ?? {}) as Fields & Authored;
  const { said, seen } = known ? readCorrection(entry) : { said: entry as Fields, seen: {} };
  const typed = fields.filter((field) => !known || field in said);
  const isNewest = (field: string) =>
    !(field in seen) ||
    [userId, NOBODY].some((id) => id === now.authors?.[field]) ||
    [seen[field], said[field]].some((value) => plain(value) === plain(now[field]));
  const newest = typed.filter(isNewest);
  const author = (entry as { assumed?: boolean }).assumed ? NOBODY : userId;
  const by = Object.fromEntries(newest.map((name) => [name, author]));
  return {
    changes: {
      ...Object.fromEntries(newest.map((name) => [name, said[name] ?? null])),
      authors: { ...now.authors, ...by },
    },
    isOvertaken: newest.length < typed.length,
  };
}
