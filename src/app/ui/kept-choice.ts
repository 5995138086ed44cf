import { linkedSignal, WritableSignal } from '@angular/core';

/**
 * The id chosen from a list. It stays while its record is in the list, which may be read again at any
 * moment; otherwise `pick` chooses, by itself the first.
 */
export function keptChoice<T>(
  rows: () => readonly T[],
  idOf: (row: T) => number,
  pick: (rows: readonly T[]) => T | undefined = ([first]) => first,
): WritableSignal<number | null> {
  return linkedSignal<readonly T[], number | null>({
    source: rows,
    computation: (list, before) => {
      const chosen = before?.value ?? null;
      if (list.some((row) => idOf(row) === chosen)) return chosen;
      const picked = pick(list);
      return picked ? idOf(picked) : null;
    },
  });
}

/** The same ids with this one ticked, or no longer. */
export function toggled<T>(ids: ReadonlySet<T>, id: T): ReadonlySet<T> {
  const after = new Set(ids);
  if (!after.delete(id)) after.add(id);
  return after;
}

/** The ids ticked in a list. They stay while their records are in it, however often it is read. */
export function keptTicks<T>(
  rows: () => readonly T[],
  idOf: (row: T) => number,
): WritableSignal<ReadonlySet<number>> {
  return linkedSignal<readonly T[], ReadonlySet<number>>({
    source: rows,
    computation: (list, before) => {
      const ticked = before?.value;
      return new Set(ticked?.size ? list.map(idOf).filter((id) => ticked.has(id)) : []);
    },
  });
}
