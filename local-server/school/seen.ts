import type { Fields } from '../server/store.ts';

/** A line of a sheet that several people keep: who wrote each field last. */
export interface Authored {
  authors?: Record<string, number>;
}

/** "12.50" is 12.5, and an empty comment is none. */
function plain(value: unknown): unknown {
  const text = String(value ?? '').trim();
  return text && Number.isFinite(Number(text)) ? Number(text) : text;
}

/**
 * What an entry of a sheet changes in the line that is `known`. It may have waited on a phone: of the fields that
 * were typed, those stay that somebody else has changed since the page showed them (`seen_status`), and the entry
 * `isOvertaken`. Without `typed_fields` and `seen_…` it is taken as it comes.
 */
export function newestOf(
  fields: readonly string[],
  entry: object,
  known: object | undefined,
  userId: number,
): { changes: Fields & Authored; isOvertaken: boolean } {
  const [said, now] = [entry, known ?? {}] as (Fields & Authored)[];
  const typed = (known && (said['typed_fields'] as string[] | undefined)) ?? fields;
  const isNewest = (field: string) =>
    !known ||
    said[`seen_${field}`] === undefined ||
    now.authors?.[field] === userId ||
    [said[`seen_${field}`], said[field]].some((value) => plain(value) === plain(now[field]));
  const newest = typed.filter(isNewest);
  const authors = { ...now.authors, ...Object.fromEntries(newest.map((name) => [name, userId])) };
  return {
    changes: { ...Object.fromEntries(newest.map((name) => [name, said[name] ?? null])), authors },
    isOvertaken: newest.length < typed.length,
  };
}
