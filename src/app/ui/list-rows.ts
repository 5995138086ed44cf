import { PageWindow } from './pagination.service';

/** What a list does with its rows, free of any screen. */

export interface Sort {
  /** The sort key of the heading, '' when none is marked. */
  readonly active: string;
  readonly direction: 'asc' | 'desc' | '';
}

/**
 * 'value': numbers by value and texts by character code, with "desc" the exact reverse of "asc".
 * 'language' and 'lowerCase': as text in the order of the language; equal values keep their order both ways.
 */
export type SortOrder = 'value' | 'language' | 'lowerCase';

/** A date, a phone, a number or a code: a browser would break it at its hyphens and blanks. */
export const isFigure = (text: string) => /^(\+?[\d\s./-]+|[A-Z]+-?\d+)$/.test(text);

const field = (row: object, key: string): unknown => (row as Record<string, unknown>)[key];

/** The texts in a value, those of nested records too. */
function texts(value: unknown): string[] {
  if (value === null || value === undefined) return [];
  return typeof value === 'object' ? Object.values(value).flatMap(texts) : [String(value)];
}

/** Looks for a text, each field by itself and whatever the case; `fields` names what to look in. */
export function filterRows<T extends object>(
  rows: readonly T[],
  search: string,
  fields: (row: T) => readonly unknown[] = (row) => Object.values(row),
): readonly T[] {
  const wanted = search.trim().toLowerCase();
  if (!wanted) return rows;
  return rows.filter((row) =>
    texts(fields(row)).some((text) => text.toLowerCase().includes(wanted)),
  );
}

export function sortRows<T extends object>(
  rows: readonly T[],
  { active, direction }: Sort,
  order: SortOrder = 'value',
): readonly T[] {
  if (!active || !direction) return rows;
  const descending = direction === 'desc';
  if (order === 'value') {
    const sorted = [...rows].sort((a, b) => compareValues(field(a, active), field(b, active)));
    return descending ? sorted.reverse() : sorted;
  }
  const collator = new Intl.Collator();
  const text = (row: T) => {
    const value = String(field(row, active) ?? '');
    return order === 'lowerCase' ? value.toLowerCase() : value;
  };
  return [...rows].sort((a, b) => collator.compare(text(a), text(b)) * (descending ? -1 : 1));
}

/** Missing values come first, then numbers, then texts: a mixed column still has one order. */
function compareValues(a: unknown, b: unknown): number {
  const rankA = rank(a);
  const rankB = rank(b);
  if (rankA !== rankB) return rankA - rankB;
  if (rankA === 0) return 0;
  const [x, y] = rankA === 1 ? [Number(a), Number(b)] : [String(a), String(b)];
  return x < y ? -1 : x > y ? 1 : 0;
}

const rank = (value: unknown) =>
  value === null || value === undefined
    ? 0
    : typeof value === 'number' || typeof value === 'boolean'
      ? 1
      : 2;

/** The page asked for, or the last one that has rows when the list has become shorter. */
export function windowWithRows(window: PageWindow, count: number): PageWindow {
  const { pageSize } = window;
  if (window.skip < count || !count) return window;
  const skip = Math.floor((count - 1) / pageSize) * pageSize;
  return { skip, limit: skip + pageSize, pageSize };
}

/** Copies of the rows of one page, each with its place in the list under `serial`. */
export function windowRows<T extends object>(
  rows: readonly T[],
  { skip, limit }: PageWindow,
  serial: string,
): readonly T[] {
  return rows.slice(skip, limit).map((row, index) => ({ ...row, [serial]: skip + index + 1 }));
}
