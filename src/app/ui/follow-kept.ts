import { effect, inject, untracked, WritableSignal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { SyncManager } from '../core/offline/sync-manager';
import { WriteOutcome } from './write-outcome';

/** "Kept for later" becomes untrue once the write has been sent: then this says that it was recorded. */
export function followKept(outcome: WritableSignal<WriteOutcome | null>): void {
  const sync = inject(SyncManager);
  const translate = inject(TranslateService);
  let kept: WriteOutcome | null = null;
  let id: string | undefined;

  effect(() => {
    const shown = outcome();
    if (shown?.state !== 'kept') return;
    const waiting = sync.queueItems().filter(({ status }) => status !== 'failed');
    if (shown !== kept) id = waiting.at(-1)?.id;
    kept = shown;
    if (waiting.some((item) => item.id === id)) return;
    const sent = untracked(sync.writes).find((write) => write.id === id);
    // What was refused, or taken out of the queue, is told by the frame.
    if (sent?.state !== 'recorded') return outcome.set(null);
    const key = sent.method === 'DELETE' ? 'common.deleted' : 'common.recorded';
    const text = translate.instant(key) as string;
    outcome.set({ state: 'recorded', kind: 'success', text });
  });
}
