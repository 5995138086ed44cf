import { effect, untracked } from '@angular/core';

/** Runs `work` each time the writes that `isWaiting` looks for have left the queue. */
export function whenSent(isWaiting: () => boolean, work: () => void): void {
  let wasWaiting = false;
  effect(() => {
    const waits = isWaiting();
    if (wasWaiting && !waits) untracked(work);
    wasWaiting = waits;
  });
}
