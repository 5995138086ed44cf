import { HttpClient } from '@angular/common/http';
import { computed, DestroyRef, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom, lastValueFrom } from 'rxjs';
import { AuthService } from '../auth.service';
import { localStore } from '../local-store';
import { newId } from '../new-id';
import { Freshness } from './freshness';
import { NetworkService } from './network.service';
import { OFFLINE_PAUSES, within } from './offline-pauses';
import {
  INTERRUPTED_RUN,
  isSameWay,
  REPLAY_MARK,
  ReplayOutcome,
  replayOutcome,
} from './offline-rules';
import { OfflineStore } from './offline-store';
import { QueuedWrite, SyncQueueItem, SyncStatus } from './offline.model';
import { leavesByItself, SyncQueue } from './sync-queue';
import { WriteRecord } from './write-record';

export interface SyncResult {
  successCount: number;
  errorCount: number;
}

/** 'aside': the server itself fails on an entry, which is tried ever more rarely. */
type Ending = ReplayOutcome['ends'] | 'aside';

const RUNS = 'ecole.offline.sync';
const STORAGE_ASKED = 'ecole.offline.storageAsked';

/**
 * The writes that wait, for whoever adds or shows them. They are sent one after another in the order in
 * which they were made, and tried again later.
 */
@Injectable({ providedIn: 'root' })
export class SyncManager {
  private readonly auth = inject(AuthService);
  private readonly network = inject(NetworkService);
  private readonly store = inject(OfflineStore);
  private readonly queue = inject(SyncQueue);
  private readonly record = inject(WriteRecord);
  private readonly freshness = inject(Freshness);
  private readonly pauses = inject(OFFLINE_PAUSES);
  private readonly http = inject(HttpClient);
  private readonly destroyRef = inject(DestroyRef);

  readonly isSyncing = this.record.isRunning;
  readonly lastSyncAt = signal<Date | null>(null);
  readonly queueItems = this.queue.items;
  private readonly items$ = toObservable(this.queueItems);
  readonly lastSyncError = signal<string | null>(null);
  readonly pendingItems = computed(() =>
    this.queueItems().filter(({ status, isOvertaken }) => status !== 'syncing' && !isOvertaken),
  );
  readonly pendingCount = computed(() => this.pendingItems().length);
  readonly stats = computed(() => {
    const stats = { pending: 0, syncing: 0, failed: 0 };
    for (const { status } of this.queueItems()) stats[status === 'unclear' ? 'failed' : status]++;
    return stats;
  });

  private run: Promise<SyncResult> | null = null;
  private retryPause = this.pauses.firstRetry;
  private retryTimer?: ReturnType<typeof setTimeout>;
  /** Since when entries wait for a server that gives no answer, and whether a read has had one since. */
  private outage: { lastTry: number; isOver: boolean } | null = null;
  private isLoaded = false;
  private readonly loading = this.begin();

  constructor() {
    effect(() => {
      this.auth.owner();
      untracked(() => {
        this.lastSyncError.set(null);
        void this.queue.load();
      });
    });
    effect(() => {
      this.auth.owner();
      // Also what a window left that had no time to tell the others.
      this.queue.isAnyWaiting();
      if (!this.network.isOnline()) return;
      // Whatever made the pauses long is over.
      this.retryPause = this.pauses.firstRetry;
      untracked(() => this.start());
    });
    this.destroyRef.onDestroy(() => clearTimeout(this.retryTimer));
    const known = new Set<string>();
    effect(() => {
      for (const window of this.queue.otherWindows()) {
        if (known.has(window)) continue;
        known.add(window);
        void this.queue.takeOver(window).then(() => this.start());
      }
    });
  }

  loadQueueFromDb(): Promise<SyncQueueItem[]> {
    return this.queue.load();
  }

  /** What waits in the other profiles of this person, which the server takes from there alone. */
  readonly elsewhere = computed(() =>
    this.auth
      .profiles()
      .map((profile) => ({ profile, items: this.queue.itemsOf(this.auth.ownerIn(profile.id)) }))
      .filter(({ profile, items }) => items.length && profile.id !== this.auth.activeProfileId()),
  );

  /**
   * Resolves once the write is safely stored, and rejects when it could not be. With 'unclear' it leaves
   * only when its owner says so.
   */
  async enqueue(write: QueuedWrite, status?: SyncStatus): Promise<SyncQueueItem> {
    const item = await this.queue.keep(write, status).catch((error: unknown) => {
      console.error('[SyncManager] Error enqueuing item:', error);
      throw error;
    });
    // Asked with the first entry ever; a refusal changes nothing.
    if (!localStore.read(STORAGE_ASKED)) void navigator.storage?.persist?.().catch(() => false);
    localStore.write(STORAGE_ASKED, 'true');
    void this.start();
    return item;
  }

  /** Stores a new write and lets those that wait go first, for a while; tells whether the way is then clear. */
  async makeWay(write: QueuedWrite): Promise<boolean> {
    await this.queue.isStored(write);
    const isClear = () => this.isLoaded && !this.isSyncing() && !this.queue.isAnyBefore(write.url);
    if (isClear()) return true;
    const older = this.loading.then(() => this.start());
    await within(this.pauses.olderFirst, older);
    return isClear();
  }

  /** Resolves when no older word on the same record is being sent any more, or after a while. */
  whenArrived(write: QueuedWrite): Promise<unknown> {
    const isOver = this.items$.pipe(filter(() => !this.isSending(write)));
    return within(this.pauses.olderFirst, firstValueFrom(isOver));
  }

  /** Whether an older word on the same record is being sent. */
  isSending(write: QueuedWrite): boolean {
    return this.queueItems().some((item) => item.status === 'syncing' && isSameWay(item, write));
  }

  /** Sends everything that waits, refused entries too: their owner asked for it. */
  async syncAll(): Promise<SyncResult> {
    await this.newerFirst(this.queueItems());
    return this.sendAll(true);
  }

  async retryItem(id: string): Promise<void> {
    await this.newerFirst(this.queueItems().filter((item) => item.id === id));
    await this.store.change(id, { status: 'pending', errorMessage: undefined });
    await this.queue.reload();
    void this.start();
  }

  /** Sent again, a refused correction must not undo what this window is sending. */
  private async newerFirst(items: readonly SyncQueueItem[]): Promise<void> {
    const refused = items.filter((item) => !leavesByItself(item));
    await Promise.all(refused.map((item) => this.record.wayIsFree(item)));
  }

  async removeItem(id: string): Promise<void> {
    const removed = this.queueItems().find((item) => item.id === id);
    await this.store.remove(id);
    await this.queue.reload();
    if (removed) this.freshness.report([removed.url]);
  }

  generateUUID(): string {
    return newId();
  }

  /**
   * Whether the server has answered a read. The first answer after an outage ends the pause of what waits, but
   * only once: where reads arrive and writes don't, the pauses go on growing.
   */
  hear(isAnswered: boolean): void {
    const { outage } = this;
    if (!outage || this.isSyncing() || outage.isOver === isAnswered) return;
    outage.isOver = isAnswered;
    const { firstRetry } = this.pauses;
    // The device's clock may have been put back since.
    if (isAnswered) this.startIn(Math.min(outage.lastTry + firstRetry - Date.now(), firstRetry));
  }

  private startIn(pause: number): void {
    clearTimeout(this.retryTimer);
    this.retryTimer = setTimeout(() => void this.start(), pause);
  }

  /** Gives the run under way, if there is anything to send. */
  private start(): Promise<SyncResult> | null {
    if (this.network.isOnline() && !this.isSyncing() && this.queue.isAnyWaiting()) {
      void this.sendAll(false);
    }
    return this.run;
  }

  /** With `refusedToo` also what the server refused before. */
  private sendAll(refusedToo: boolean): Promise<SyncResult> {
    const result = { successCount: 0, errorCount: 0 };
    if (this.isSyncing()) return Promise.resolve(result);
    if (this.network.isOffline()) {
      console.warn('[SyncManager] Cannot sync: device is offline.');
      return Promise.resolve(result);
    }
    this.isSyncing.set(true);
    this.lastSyncError.set(null);
    clearTimeout(this.retryTimer);
    return (this.run = this.pass(refusedToo, result));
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

  private async pass(refusedToo: boolean, result: SyncResult): Promise<SyncResult> {
    let ending: Ending;
    const ended: string[] = [];
    try {
      ending = await oneAtATime(() => this.sendEach(refusedToo, result, ended));
      this.lastSyncAt.set(new Date());
    } catch (error) {
      console.error('[SyncManager] Sync loop error:', error);
      this.lastSyncError.set(
        (error as Error | null)?.message || 'Erreur lors de la synchronisation.',
      );
      ending = 'aside';
    }
    const isOver = this.outage?.isOver ?? false;
    this.outage = ending === 'outage' ? { lastTry: Date.now(), isOver } : null;
    await this.queue.reload();
    this.isSyncing.set(false);
    this.freshness.report(ended);
    if (this.destroyRef.destroyed || this.network.isOffline()) return result;
    if (ending === 'outage' || ending === 'aside') {
      this.startIn(this.retryPause);
      this.retryPause = Math.min(this.retryPause * 2, this.pauses.longestRetry);
    }
    // Entries stored or retried during the run, or those of somebody who has just signed in.
    else void this.start();
    return result;
  }

  private async sendEach(
    refusedToo: boolean,
    result: SyncResult,
    ended: string[],
  ): Promise<Ending> {
    if (!(await this.auth.settle())) {
      this.lastSyncError.set(INTERRUPTED_RUN);
      return 'outage';
    }
    const owner = this.auth.owner();
    const isStillTheirs = () => this.auth.owner() === owner && !this.auth.isUncertain();
    await this.store.release();
    const items = (await this.store.queue()).filter(
      (item) =>
        item.owner === owner &&
        !item.isTrace &&
        !item.isOvertaken &&
        (item.status === 'pending' || (refusedToo && !item.window)),
    );
    const aside = new Set<string>();
    for (const item of items) {
      if (aside.has(item.url)) continue;
      const sentAt = item.sentAt ?? Date.now();
      const isStillThere = await this.queue.mark(item.id, { status: 'syncing', sentAt });
      if (!isStillThere) continue;
      // A newer write may have taken fields from it meanwhile.
      const entry = this.queueItems().find(({ id }) => id === item.id) ?? item;
      // From here to the request nothing may be awaited: it must leave with its owner's token.
      const before = { status: item.status, sentAt: item.sentAt };
      if (!isStillTheirs()) {
        await this.queue.mark(item.id, before);
        return 'other session';
      }
      if (this.record.isSaidAnew(entry)) {
        await this.queue.mark(item.id, { ...before, isAside: true });
        aside.add(item.url);
        continue;
      }
      ended.push(item.url);
      let reply: unknown;
      try {
        reply = await this.executeItem(entry);
      } catch (error) {
        // As if the device had been switched off: the next start finds the entry as it is.
        if (this.destroyRef.destroyed) return 'other session';
        const outcome = replayOutcome(item, error);
        result.errorCount++;
        await this.queue.mark(item.id, outcome.entry);
        if (outcome.runError) this.lastSyncError.set(outcome.runError);
        if (outcome.ends) return outcome.ends;
        if (outcome.entry.isAside) aside.add(item.url);
        continue;
      }
      this.record.sent(entry, reply);
      await this.queue.drop(item.id);
      result.successCount++;
      this.retryPause = this.pauses.firstRetry;
    }
    return aside.size ? 'aside' : undefined;
  }

  private async begin(): Promise<void> {
    // Left in the middle by a run that no longer exists. Without a database there is none.
    await oneAtATime(() => this.store.release(), { ifAvailable: true }).catch(() => null);
    await this.queue.load();
    this.isLoaded = true;
  }
}

/** One run for all windows; two would send the same entries side by side. */
function oneAtATime<T>(work: () => Promise<T>, options: LockOptions = {}): Promise<T | undefined> {
  if (!navigator.locks) return work();
  return navigator.locks.request(RUNS, options, async (lock) => (lock ? work() : undefined));
}
