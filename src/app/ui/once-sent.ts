import { effect, inject, WritableSignal } from '@angular/core';
import { SyncManager } from '../core/offline/sync-manager';
import { Notice } from './notice.component';
import { WriteOutcome } from './write-outcome';

/** Takes "kept for later" away once nothing waits any more: it would be untrue. */
export function clearOnceSent<T extends Notice>(outcome: WritableSignal<T | null>): void {
  const sync = inject(SyncManager);
  effect(() => {
    const isKept = (outcome() as WriteOutcome | null)?.state === 'kept';
    const isWaiting = sync.queueItems().some(({ status }) => status !== 'failed');
    if (isKept && !isWaiting) outcome.set(null);
  });
}
