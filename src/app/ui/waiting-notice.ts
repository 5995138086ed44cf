import { computed, inject, linkedSignal, WritableSignal } from '@angular/core';
import { apiUrl } from '../../environments/environment';
import { SyncManager } from '../core/offline/sync-manager';
import { accepted, WriteOutcome } from './write-outcome';

/**
 * The queue's sentence as long as writes to this address, or below it, wait. Whoever comes back to a
 * page would otherwise miss what they wrote, and write it again. Set to null, it is silent until the
 * next one.
 *
 *   private readonly waiting = waitingNotice(() => '/announcements');
 *   protected readonly notice = computed(() => this.writes.outcome() ?? this.waiting());
 */
export function waitingNotice(path: () => string | undefined): WritableSignal<WriteOutcome | null> {
  const sync = inject(SyncManager);
  const waiting = computed(() => {
    const address = `${apiUrl}${path()}/`;
    return sync
      .queueItems()
      .filter(({ status, url }) => status !== 'failed' && `${url}/`.startsWith(address)).length;
  });
  return linkedSignal(() => (waiting() ? accepted(undefined, '') : null));
}
