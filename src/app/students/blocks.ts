const BLOCK = 20;

/**
 * Long results without a pager, in portions that a template draws when they come into view:
 * a thousand people then open, and answer to each key, as quickly as twenty.
 */
export function inBlocks<T>(rows: readonly T[]): (readonly T[])[] {
  return Array.from({ length: Math.ceil(rows.length / BLOCK) }, (_, n) =>
    rows.slice(n * BLOCK, (n + 1) * BLOCK),
  );
}
