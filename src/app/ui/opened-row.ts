import { linkedSignal, Signal, signal } from '@angular/core';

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
 *   protected readonly opened = openedRow(this.list, this.items);
 *   (click)="opened.open(row)"
 *   protected readonly form = recordForm(this.opened, (row) => formOf(row));
 */
export function openedRow<T extends Row>(
  list: { renew(): void },
  rows: () => readonly T[],
): OpenedRow<T> {
  const opening = signal<{ readonly row: T | null } | null>(null);
  const row = linkedSignal<{ opening: unknown; chosen?: T | null; rows: readonly T[] }, T | null>({
    source: () => ({ opening: opening(), chosen: opening()?.row, rows: rows() }),
    computation: ({ opening, chosen, rows }, before) => {
      if (!chosen) return null;
      const last = before?.source.opening === opening ? before?.value : chosen;
      // The answer may leave it out: removed, or filtered away by what it has become.
      return rows.find(({ id }) => id === chosen.id) ?? last ?? null;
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
