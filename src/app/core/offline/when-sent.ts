import { effect, untracked } from '@angular/core';

/**
 * Runs `work` each time fewer of certain writes are left in the queue. `waiting` counts them, or
 * tells whether there are any.
 */
export function whenSent(waiting: () => number | boolean, work: () => void): void {
  let before = 0;
  effect(() => {
    const left = Number(waiting());
    if (left < before) untracked(work);
    before = left;
  });
}
