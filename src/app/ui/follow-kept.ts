import { effect, inject, WritableSignal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { isUnderWay } from '../core/offline/own-write';
import { WriteRecord } from '../core/offline/write-record';
import { WriteOutcome } from './write-outcome';

/** "Kept for later" becomes untrue once the write has been sent: then this says that it was recorded. */
export function followKept(outcome: WritableSignal<WriteOutcome | null>): void {
  const record = inject(WriteRecord);
  const translate = inject(TranslateService);

  effect(() => {
    const shown = outcome();
    if (shown?.state !== 'kept' || !shown.entry) return;
    const sent = record.writes().find(({ id }) => id === shown.entry);
    if (sent && isUnderWay(sent)) return;
    // What was refused, or taken out of the queue, is told by the frame.
    if (sent?.state !== 'recorded') return outcome.set(null);
    const { rows } = sent;
    const key = sent.method === 'DELETE' ? 'common.deleted' : 'common.recorded';
    const text = translate.instant(rows ? 'writes.rows' : key, rows) as string;
    outcome.set({ state: 'recorded', kind: rows?.refused ? 'warning' : 'success', text });
  });
}
