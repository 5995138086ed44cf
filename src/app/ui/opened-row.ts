import { linkedSignal, Signal, signal } from '@angular/core';

interface Row {
  readonly id: number | string;
}

interface OpenedRow<T> extends Signal<T | null> {
  readonly opening: () => unknown;
  open(row: T | null): void;
  close(): void;
}

/**
 * The row of a list that is open in a dialog, to be changed, paid, decided on or handed out. The dialog opens
 * at once with what is known; the list is read again behind it, and the row follows what others have made of
 * it. Take the form's values from it with `recordForm`, which leaves alone what somebody has typed.
 *
 *   protected readonly opened = openedRow(this.list, this.items);
 *   (click)="opened.open(row)"
 *   protected readonly form = recordForm(this.opened, (row) => formOf(row));
 */
export function openedRow<T extends Row>(
  list: { renew(): void },
  rows: () => readonly T[],
): OpenedRow<T> {
  const chosen = signal<T | null>(null);
  const row = linkedSignal<{ chosen: T | null; rows: readonly T[] }, T | null>({
    source: () => ({ chosen: chosen(), rows: rows() }),
    computation: ({ chosen, rows }, before) => {
      if (!chosen) return null;
      const isSame = before?.source.chosen === chosen;
      // The answer may leave it out: removed, or filtered away by what it has become.
      return rows.find(({ id }) => id === chosen.id) ?? (isSame ? before.value : chosen);
    },
  }).asReadonly();
  return Object.assign(row, {
    opening: chosen,
    open(opened: T | null) {
      chosen.set(opened && { ...opened });
      if (opened) list.renew();
    },
    close: () => chosen.set(null),
  });
}
