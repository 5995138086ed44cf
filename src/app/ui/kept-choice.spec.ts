/*
 * Checks `keptTicks` against a list of rows that is replaced twice.
 */
import { signal } from '@angular/core';
import { keptTicks } from './kept-choice';

it('keeps ticks while the list is renewed, but not those of rows that have gone', () => {
  const rows = signal([{ id: 1 }, { id: 2 }, { id: 3 }]);
  const ticks = keptTicks(rows, ({ id }) => id);
  ticks.set(new Set([1, 3]));
  rows.set([{ id: 3 }, { id: 2 }, { id: 4 }]);
  expect([...ticks()]).toEqual([3]);
  // Id 1 returns unticked only because the read above already recomputed the set without it.
  rows.set([{ id: 1 }, { id: 3 }]);
  expect([...ticks()]).toEqual([3]);
});
