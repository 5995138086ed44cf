import { HttpClient } from '@angular/common/http';
import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { lastValueFrom } from 'rxjs';
import { AuthService } from '../auth.service';
import { NetworkService } from './network.service';
import { OFFLINE_PAUSES } from './offline-pauses';
import { INTERRUPTED_RUN, REPLAY_MARK, ReplayOutcome, replayOutcome } from './offline-rules';
import { OfflineStore } from './offline-store';
import { SyncQueueItem } from './offline.model';
import { SyncQueue } from './sync-queue';
import { WriteRecord } from './write-record';

export interface SyncResult {
  successCount: number;
  errorCount: number;
}

const RUNS = 'ecole.offline.sync';

/** Sends what waits, one entry after another in the order they were made, and tries again later. */
@Injectable({ providedIn: 'root' })
export class SyncRun {
  private readonly http = inject(HttpClient);
  private readonly auth = inject(AuthService);
  private readonly network = inject(NetworkService);
  private readonly store = inject(OfflineStore);
  private readonly queue = inject(SyncQueue);
  private readonly record = inject(WriteRecord);
  private readonly pauses = inject(OFFLINE_PAUSES);
  private readonly destroyRef = inject(DestroyRef);

  readonly isSyncing = this.record.isRunning;
  readonly endedAt = signal<Date | null>(null);
  readonly error = signal<string | null>(null);

  private run: Promise<SyncResult> | null = null;
  private retryPause = this.pauses.firstRetry;
  private retryTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    this.destroyRef.onDestroy(() => clearTimeout(this.retryTimer));
  }

  /** Gives the run under way, if there is anything to send. */
  start(): Promise<SyncResult> | null {
    if (this.network.isOnline() && !this.isSyncing() && this.queue.isAnyWaiting()) {
      void this.sendAll(false);
    }
    return this.run;
  }

  /** The network is back: whatever made the pauses long is over. */
  hurry(): void {
    this.retryPause = this.pauses.firstRetry;
    void this.start();
  }

  /** With `refusedToo` also what the server refused before: its owner asked for it. */
  sendAll(refusedToo: boolean): Promise<SyncResult> {
    const nothing = { successCount: 0, errorCount: 0 };
    if (this.isSyncing()) return Promise.resolve(nothing);
    if (this.network.isOffline()) {
      console.warn('[SyncManager] Cannot sync: device is offline.');
      return Promise.resolve(nothing);
    }
    this.isSyncing.set(true);
    this.error.set(null);
    clearTimeout(this.retryTimer);
    this.run = this.pass(refusedToo);
    return this.run;
  }

  async executeItem(item: SyncQueueItem): Promise<unknown> {
    const headers: Record<string, string> = {
      [REPLAY_MARK]: 'true',
      'X-Sync-Id': item.id,
      'X-Sync-Timestamp': String(item.timestamp),
    };
    for (const [name, value] of Object.entries(item.headers))
      if (name.toLowerCase() !== 'content-type') headers[name] = value;
    const request = this.http.request(item.method, item.url, {
      body: item.body,
      headers,
      timeout: this.pauses.answer,
    });
    return lastValueFrom(request.pipe(takeUntilDestroyed(this.destroyRef)));
  }

  /** Entries left in the middle of a send by a run that no longer exists wait again. */
  async releaseCutOff(): Promise<void> {
    try {
      await oneAtATime(() => this.store.release(isOfRun), { ifAvailable: true });
    } catch {
      // Without a database nothing can have been cut off.
    }
  }

  private async pass(refusedToo: boolean): Promise<SyncResult> {
    const result = { successCount: 0, errorCount: 0 };
    let ending: ReplayOutcome['ends'];
    const ended: string[] = [];
    try {
      ending = await oneAtATime(() => this.sendEach(refusedToo, result, ended));
      this.endedAt.set(new Date());
    } catch (error) {
      console.error('[SyncManager] Sync loop error:', error);
      this.error.set((error as Error | null)?.message || 'Erreur lors de la synchronisation.');
      ending = 'no verdict';
    }
    await this.queue.reload();
    this.isSyncing.set(false);
    this.record.report(ended);
    this.continueAfter(ending);
    return result;
  }

  private async sendEach(
    refusedToo: boolean,
    result: SyncResult,
    ended: string[],
  ): Promise<ReplayOutcome['ends']> {
    if (!(await this.auth.settle())) {
      this.error.set(INTERRUPTED_RUN);
      return 'no verdict';
    }
    const owner = this.auth.owner();
    const isStillTheirs = () => this.auth.owner() === owner && !this.auth.isUncertain();
    await this.store.release(isOfRun);
    const items = (await this.store.queue()).filter(
      (item) =>
        item.owner === owner && (item.status === 'pending' || (refusedToo && isOfRun(item))),
    );
    const aside = new Set<string>();
    for (const item of items) {
      if (aside.has(item.url)) continue;
      const isStillThere = await this.queue.mark(item.id, { status: 'syncing' });
      if (!isStillThere) continue;
      // From here to the request nothing may be awaited: it must leave with its owner's token.
      if (!isStillTheirs()) {
        await this.queue.mark(item.id, { status: item.status });
        return 'other session';
      }
      ended.push(item.url);
      let reply: unknown;
      try {
        reply = await this.executeItem(item);
      } catch (error) {
        // As if the device had been switched off: the next start finds the entry as it is.
        if (this.destroyRef.destroyed) return 'other session';
        const outcome = replayOutcome(item, error);
        result.errorCount++;
        await this.queue.mark(item.id, outcome.entry);
        if (outcome.runError) this.error.set(outcome.runError);
        if (outcome.ends) return outcome.ends;
        if (outcome.entry.isAside) aside.add(item.url);
        continue;
      }
      this.record.sent(item, reply);
      await this.queue.drop(item.id);
      result.successCount++;
      this.retryPause = this.pauses.firstRetry;
    }
    return aside.size ? 'no verdict' : undefined;
  }

  private continueAfter(ending: ReplayOutcome['ends']): void {
    if (this.destroyRef.destroyed || this.network.isOffline()) return;
    if (ending === 'no verdict') {
      this.retryTimer = setTimeout(() => void this.start(), this.retryPause);
      this.retryPause = Math.min(this.retryPause * 2, this.pauses.longestRetry);
    } else {
      // Entries stored or retried during the run, or those of somebody who has just signed in.
      void this.start();
    }
  }
}

/** Not one that its window is sending for the first time. */
const isOfRun = ({ window }: SyncQueueItem) => !window;

/** One run for all windows; two would send the same entries side by side. */
function oneAtATime<T>(work: () => Promise<T>, options: LockOptions = {}): Promise<T | undefined> {
  if (!navigator.locks) return work();
  return navigator.locks.request(RUNS, options, async (lock) => (lock ? work() : undefined));
}
