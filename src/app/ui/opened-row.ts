import { inject, linkedSignal, Signal, signal, untracked } from '@angular/core';
import { UnsentWrites } from './unsent-writes';

interface Row {
  readonly id: number | string;
}

export interface OpenedRow<T> extends Signal<T | null> {
  /** Another value each time something is opened; null while nothing is. */
  readonly opening: Signal<unknown>;
  /** Without a row a new record begins. */
  open(row: T | null): void;
  close(): void;
}

/**
 * The row of a list that is open in a dialog or form, to be changed, paid, decided on or handed out. It opens at
 * once with what is known; the list is read again behind it, and the row follows what others have made of it.
 * Take the form's values from it with `recordForm`, which leaves alone what somebody has typed.
 *
 *   protected readonly opened = openedRow(this.list, this.items, changesAt('/books'));
 *   (click)="opened.open(row)"
 *   protected readonly form = recordForm(this.opened, (row) => formOf(row));
 */
export function openedRow<T extends Row>(
  list: { renew(): void },
  rows: () => readonly T[],
  changes?: (row: T) => object,
): OpenedRow<T> {
  const opening = signal<{ readonly row: T | null } | null>(null);
  const row = linkedSignal<{ opening: unknown; chosen?: T | null; rows: readonly T[] }, T | null>({
    source: () => ({ opening: opening(), chosen: opening()?.row, rows: rows() }),
    computation: ({ opening, chosen, rows }, before) => {
      if (!chosen) return null;
      const last = before?.source.opening === opening ? before?.value : chosen;
      // The answer may leave it out: removed, or filtered away by what it has become.
      const row = rows.find(({ id }) => id === chosen.id) ?? last ?? chosen;
      return changes ? { ...row, ...untracked(() => changes(row)) } : row;
    },
  }).asReadonly();
  return Object.assign(row, {
    opening,
    open(row: T | null) {
      opening.set({ row });
      if (row) list.renew();
    },
    close: () => opening.set(null),
  });
}

/** What was just saved of a row and its list has not shown yet: whoever puts it back must differ from that. */
export function changesAt(path: string): (row: Row) => object {
  const unsent = inject(UnsentWrites);
  return ({ id }) => unsent.changes(`${path}/${id}`);
}
