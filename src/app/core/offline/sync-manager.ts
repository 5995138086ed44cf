import { HttpClient } from '@angular/common/http';
import { computed, DestroyRef, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { lastValueFrom } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { AuthService } from '../auth.service';
import { localStore } from '../local-store';
import { newId } from '../new-id';
import { NetworkService } from './network.service';
import { OFFLINE_PAUSES } from './offline-pauses';
import { REPLAY_MARK, ReplayOutcome, replayOutcome } from './offline-rules';
import { OfflineStore } from './offline-store';
import { QueuedWrite, SyncQueueItem } from './offline.model';

export interface SyncResult {
  successCount: number;
  errorCount: number;
}

const RUNS = 'ecole.offline.sync';
const CHANGES = 'ecole.offline.queue';
const FOLLOW_DELAY = 200;
const STORAGE_ASKED = 'ecole.offline.storageAsked';

/** Keeps the writes that wait, and sends them in the order they were made. */
@Injectable({ providedIn: 'root' })
export class SyncManager {
  private readonly http = inject(HttpClient);
  private readonly auth = inject(AuthService);
  private readonly network = inject(NetworkService);
  private readonly store = inject(OfflineStore);
  private readonly pauses = inject(OFFLINE_PAUSES);
  private readonly destroyRef = inject(DestroyRef);

  private readonly syncing = signal(false);
  private readonly syncedAt = signal<Date | null>(null);
  private readonly everybodysItems = signal<SyncQueueItem[]>([]);
  private readonly runError = signal<string | null>(null);

  readonly isSyncing = this.syncing.asReadonly();
  readonly lastSyncAt = this.syncedAt.asReadonly();
  /** The entries of whoever is signed in, oldest first. */
  readonly queueItems = computed(() => {
    const owner = this.auth.offlineOwner();
    return this.everybodysItems().filter((item) => item.owner === owner);
  });
  private readonly leaving = signal<SyncQueueItem[]>([]);
  /** What the server has not answered yet, oldest first: the writes that wait, and those on their first way. */
  readonly unanswered = computed(() => {
    const waiting = this.queueItems().filter(({ status }) => status !== 'failed');
    const owner = this.auth.offlineOwner();
    const isKnown = (id: string) => this.queueItems().some((item) => item.id === id);
    return [
      ...waiting,
      ...this.leaving().filter((item) => item.owner === owner && !isKnown(item.id)),
    ];
  });
  readonly lastSyncError = this.runError.asReadonly();
  readonly pendingItems = computed(() =>
    this.queueItems().filter(({ status }) => status !== 'syncing'),
  );
  readonly pendingCount = computed(() => this.pendingItems().length);
  readonly stats = computed(() => {
    const stats = { pending: 0, syncing: 0, failed: 0 };
    for (const { status } of this.queueItems()) stats[status]++;
    return stats;
  });

  private readonly otherWindows = new BroadcastChannel(CHANGES);
  private readonly loading: Promise<void>;
  private isLoaded = false;
  private loads = { begun: 0, shown: 0 };
  private run: Promise<SyncResult> | null = null;
  private retryPause = this.pauses.firstRetry;
  private retryTimer?: ReturnType<typeof setTimeout>;
  private followTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    this.otherWindows.onmessage = () => {
      // A run in another window reports every entry; reading the queue for each would be felt here.
      this.followTimer ??= setTimeout(() => {
        this.followTimer = undefined;
        void this.loadQueueFromDb();
      }, FOLLOW_DELAY);
    };
    this.destroyRef.onDestroy(() => {
      this.otherWindows.close();
      clearTimeout(this.followTimer);
      clearTimeout(this.retryTimer);
    });
    this.loading = this.begin();

    effect(() => {
      this.auth.offlineOwner();
      untracked(() => {
        this.runError.set(null);
        this.startRun();
      });
    });
    effect(() => {
      if (!this.network.isOnline()) return;
      this.retryPause = this.pauses.firstRetry;
      untracked(() => this.startRun());
    });
  }

  async loadQueueFromDb(): Promise<SyncQueueItem[]> {
    const load = ++this.loads.begun;
    try {
      const items = await this.store.queue();
      // A read that began earlier may end later; it knows less.
      if (load > this.loads.shown) {
        this.loads.shown = load;
        this.everybodysItems.set(items);
      }
      return items;
    } catch (error) {
      console.error('[SyncManager] Error loading queue from DB:', error);
      return [];
    }
  }

  /** Resolves once the write is safely stored, and rejects when it could not be. */
  async enqueue(write: QueuedWrite): Promise<SyncQueueItem> {
    let item: SyncQueueItem;
    try {
      item = await this.store.add(write);
    } catch (error) {
      console.error('[SyncManager] Error enqueuing item:', error);
      throw error;
    }
    askToKeepStorage();
    await this.reload();
    this.startRun();
    return item;
  }

  /** Everything is in order for a new write to leave at once. */
  isClear(): boolean {
    return this.isLoaded && !this.syncing() && !this.isAnyWaiting();
  }

  /** Lets the writes that wait go first, for a while; tells whether the way is then clear. */
  async letOlderGoFirst(): Promise<boolean> {
    const older = this.loading.then(() => {
      this.startRun();
      return this.run;
    });
    let timer: ReturnType<typeof setTimeout> | undefined;
    const patience = new Promise((resolve) => {
      timer = setTimeout(resolve, this.pauses.olderFirst);
    });
    await Promise.race([older, patience]);
    clearTimeout(timer);
    return this.isClear();
  }

  /** Sends everything that waits, refused entries too: their owner asked for it. */
  async syncAll(): Promise<SyncResult> {
    return this.startPass(true);
  }

  async executeItem(item: SyncQueueItem): Promise<void> {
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
    await lastValueFrom(request.pipe(takeUntilDestroyed(this.destroyRef)));
  }

  async retryItem(id: string): Promise<void> {
    await this.store.change(id, { status: 'pending', errorMessage: undefined });
    await this.reload();
    this.startRun();
  }

  /** Its screen may be left and opened again before the answer comes. Call the result when it has. */
  setOut(write: QueuedWrite): () => void {
    const item = { ...write, timestamp: Date.now(), status: 'syncing', retryCount: 0 } as const;
    this.leaving.update((items) => [...items, item]);
    return () => this.leaving.update((items) => items.filter((other) => other !== item));
  }

  /** Writes to this address that the server has not answered yet, oldest first. */
  waitingAt(path: string): SyncQueueItem[] {
    return this.unanswered().filter(({ url }) => url === apiUrl + path);
  }

  /**
   * What somebody changed in a record since its copy was made: lay it over the copy. A read of whole
   * records does that by itself when it is marked `withWaiting()`.
   */
  waitingChanges(path: string): object {
    return Object.assign({}, ...this.waitingAt(path).map(({ body }) => body)) as object;
  }

  async removeItem(id: string): Promise<void> {
    await this.store.remove(id);
    await this.reload();
  }

  generateUUID(): string {
    return newId();
  }

  private async begin(): Promise<void> {
    try {
      await oneAtATime(() => this.store.releaseCutOff(), { ifAvailable: true });
    } catch {
      // Without a database nothing can have been cut off.
    }
    await this.loadQueueFromDb();
    this.isLoaded = true;
    this.startRun();
  }

  private async reload(): Promise<void> {
    if (this.destroyRef.destroyed) return;
    this.otherWindows.postMessage('changed');
    await this.loadQueueFromDb();
  }

  /** One entry of a run. The others stay as they are, so that a long queue does not slow the page. */
  private async mark(id: string, changes: Partial<SyncQueueItem>): Promise<boolean> {
    const isThere = await this.store.change(id, changes);
    this.everybodysItems.update((items) =>
      items.map((item) => (item.id === id ? { ...item, ...changes } : item)),
    );
    if (!this.destroyRef.destroyed) this.otherWindows.postMessage('changed');
    return isThere;
  }

  private isAnyWaiting(): boolean {
    return this.queueItems().some(({ status }) => status !== 'failed');
  }

  private startRun(): void {
    if (this.network.isOnline() && !this.syncing() && this.isAnyWaiting()) {
      void this.startPass(false);
    }
  }

  private startPass(refusedToo: boolean): Promise<SyncResult> {
    const nothing = { successCount: 0, errorCount: 0 };
    if (this.syncing()) return Promise.resolve(nothing);
    if (this.network.isOffline()) {
      console.warn('[SyncManager] Cannot sync: device is offline.');
      return Promise.resolve(nothing);
    }
    this.syncing.set(true);
    this.runError.set(null);
    clearTimeout(this.retryTimer);
    this.run = this.pass(refusedToo);
    return this.run;
  }

  private async pass(refusedToo: boolean): Promise<SyncResult> {
    const result = { successCount: 0, errorCount: 0 };
    const session = this.session();
    let ending: ReplayOutcome['ends'];
    try {
      ending = await oneAtATime(() => this.sendAll(refusedToo, result));
      this.syncedAt.set(new Date());
    } catch (error) {
      console.error('[SyncManager] Sync loop error:', error);
      this.runError.set((error as Error | null)?.message || 'Erreur lors de la synchronisation.');
      ending = 'no verdict';
    }
    await this.reload();
    this.syncing.set(false);
    this.continueAfter(ending, session !== this.session());
    return result;
  }

  private async sendAll(refusedToo: boolean, result: SyncResult): Promise<ReplayOutcome['ends']> {
    const owner = this.auth.offlineOwner();
    await this.store.releaseCutOff();
    const items = (await this.store.queue()).filter(
      (item) => item.owner === owner && (refusedToo || item.status === 'pending'),
    );
    for (const item of items) {
      const isStillThere = await this.mark(item.id, { status: 'syncing' });
      if (!isStillThere) continue;
      // From here to the request nothing may be awaited: it must leave with its owner's token.
      if (this.auth.offlineOwner() !== owner) {
        await this.mark(item.id, { status: item.status });
        return 'signed out';
      }
      try {
        await this.executeItem(item);
      } catch (error) {
        // As if the device had been switched off: the next start finds the entry as it is.
        if (this.destroyRef.destroyed) return 'signed out';
        const outcome = replayOutcome(item, error);
        result.errorCount++;
        await this.mark(item.id, outcome.entry);
        if (outcome.runError) this.runError.set(outcome.runError);
        if (outcome.ends) return outcome.ends;
        continue;
      }
      await this.store.remove(item.id);
      this.everybodysItems.update((items) => items.filter(({ id }) => id !== item.id));
      result.successCount++;
      this.retryPause = this.pauses.firstRetry;
    }
    return undefined;
  }

  private continueAfter(ending: ReplayOutcome['ends'], isOtherSession: boolean): void {
    if (this.destroyRef.destroyed || !this.isAnyWaiting()) return;
    if (ending === 'no verdict') {
      if (this.network.isOffline()) return;
      this.retryTimer = setTimeout(() => this.startRun(), this.retryPause);
      this.retryPause = Math.min(this.retryPause * 2, this.pauses.longestRetry);
    } else if (!ending || isOtherSession) {
      // Entries stored or retried during the run, or those of somebody who has just signed in.
      this.startRun();
    }
  }

  private session(): string {
    return `${this.auth.offlineOwner()} ${this.auth.token()}`;
  }
}

/** One run for all windows; two would send the same entries side by side. */
function oneAtATime<T>(work: () => Promise<T>, options: LockOptions = {}): Promise<T | undefined> {
  if (!navigator.locks) return work();
  return navigator.locks.request(RUNS, options, async (lock) => (lock ? work() : undefined));
}

/** Asked with the first entry ever; a refusal changes nothing. */
function askToKeepStorage(): void {
  if (localStore.read(STORAGE_ASKED)) return;
  localStore.write(STORAGE_ASKED, 'true');
  void navigator.storage?.persist?.().catch(() => false);
}
