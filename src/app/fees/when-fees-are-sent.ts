import { inject } from '@angular/core';
import { SyncManager } from '../core/offline/sync-manager';
import { whenSent } from '../core/offline/when-sent';

/** Runs `work` each time fees or payments have left the queue: what the screen shows is then old. */
export function whenFeesAreSent(work: () => void): void {
  const sync = inject(SyncManager);
  whenSent(
    () => sync.queueItems().filter(({ entityType }) => entityType === 'invoice').length,
    work,
  );
}
