import { inject, WritableSignal } from '@angular/core';
import { SyncManager } from '../core/offline/sync-manager';
import { whenSent } from '../core/offline/when-sent';
import { Notice } from '../ui/notice.component';

/**
 * Runs `work` each time fees or payments have been sent, accepted or not: what the screen shows is
 * then old, and so is the queue's sentence in `notice`.
 */
export function whenFeesAreSent<T extends Notice>(
  work: () => void,
  notice?: WritableSignal<T | null>,
): void {
  const sync = inject(SyncManager);
  whenSent(
    () =>
      sync
        .queueItems()
        .filter(({ entityType, status }) => entityType === 'invoice' && status !== 'failed').length,
    () => {
      if (notice?.()?.kind === 'warning') notice.set(null);
      work();
    },
  );
}
