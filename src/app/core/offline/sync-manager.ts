import { computed, effect, inject, Injectable, untracked } from '@angular/core';
import { apiUrl } from '../../../environments/environment';
import { AuthService } from '../auth.service';
import { localStore } from '../local-store';
import { newId } from '../new-id';
import { NetworkService } from './network.service';
import { OFFLINE_PAUSES } from './offline-pauses';
import { OfflineStore } from './offline-store';
import { QueuedWrite, SyncQueueItem, SyncStatus } from './offline.model';
import { SyncQueue } from './sync-queue';
import { isUnanswered, OwnWrite } from './own-write';
import { SyncResult, SyncRun } from './sync-run';
import { WriteRecord } from './write-record';

const STORAGE_ASKED = 'ecole.offline.storageAsked';

/** The writes that wait, for whoever adds, shows or sends them. */
@Injectable({ providedIn: 'root' })
export class SyncManager {
  private readonly auth = inject(AuthService);
  private readonly network = inject(NetworkService);
  private readonly store = inject(OfflineStore);
  private readonly queue = inject(SyncQueue);
  private readonly run = inject(SyncRun);
  private readonly record = inject(WriteRecord);
  private readonly pauses = inject(OFFLINE_PAUSES);

  readonly isSyncing = this.run.isSyncing.asReadonly();
  readonly lastSyncAt = this.run.endedAt.asReadonly();
  readonly queueItems = this.queue.items;
  readonly lastSyncError = this.run.error.asReadonly();
  /** What the server has not answered yet, oldest first. */
  readonly unanswered = this.record.unanswered;
  /** Every write of this person, and what became of it, see `WriteRecord`. */
  readonly writes = this.record.writes;
  readonly pendingItems = computed(() =>
    this.queueItems().filter(({ status }) => status !== 'syncing'),
  );
  readonly pendingCount = computed(() => this.pendingItems().length);
  readonly stats = computed(() => {
    const stats = { pending: 0, syncing: 0, failed: 0 };
    for (const { status } of this.queueItems()) stats[status]++;
    return stats;
  });

  private isLoaded = false;
  private readonly loading = this.begin();

  constructor() {
    effect(() => {
      this.auth.owner();
      untracked(() => {
        this.run.error.set(null);
        void this.run.start();
      });
    });
    effect(() => {
      if (this.network.isOnline()) untracked(() => this.run.hurry());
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
   * Resolves once the write is safely stored, and rejects when it could not be. With 'failed' it leaves
   * only when its owner says so.
   */
  async enqueue(write: QueuedWrite, status?: SyncStatus): Promise<SyncQueueItem> {
    let item: SyncQueueItem;
    try {
      item = await this.store.add(write, status);
    } catch (error) {
      console.error('[SyncManager] Error enqueuing item:', error);
      throw error;
    }
    askToKeepStorage();
    await this.queue.reload();
    void this.run.start();
    return item;
  }

  /** Everything is in order for a new write to leave at once. */
  isClear(): boolean {
    return this.isLoaded && !this.isSyncing() && !this.queue.isAnyWaiting();
  }

  /** Lets the writes that wait go first, for a while; tells whether the way is then clear. */
  async letOlderGoFirst(): Promise<boolean> {
    const older = this.loading.then(() => this.run.start());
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
    return this.run.sendAll(true);
  }

  async retryItem(id: string): Promise<void> {
    await this.store.change(id, { status: 'pending', errorMessage: undefined });
    await this.queue.reload();
    void this.run.start();
  }

  /** Writes to this address that the server has not answered yet, oldest first. */
  waitingAt(path: string): OwnWrite[] {
    return this.unanswered().filter(({ url }) => url === apiUrl + path);
  }

  /** Records added there that wait for the network, as they were typed. */
  waitingAdditions<T>(path: string): T[] {
    return this.queueItems()
      .filter(({ url, method, status }) => {
        return url === apiUrl + path && method === 'POST' && status !== 'failed';
      })
      .map(({ body }) => body as T);
  }

  /** The same for an address and everything below it. */
  waitingUnder(path: string): OwnWrite[] {
    return this.unanswered().filter(({ url }) => `${url}/`.startsWith(`${apiUrl}${path}/`));
  }

  /** Those that no list has shown yet, recorded ones too. */
  unreadAt(path: string): OwnWrite[] {
    return this.writes().filter(
      (write) =>
        write.url === apiUrl + path && (isUnanswered(write) || this.record.isUnread(write)),
    );
  }

  /**
   * What somebody changed in a record since it was last read: lay it over the older copy. A read of
   * whole records does that by itself when it is marked `withWaiting()`.
   */
  waitingChanges(path: string): object {
    return Object.assign({}, ...this.unreadAt(path).map(({ body }) => body)) as object;
  }

  /** A record that is gone, or leaves with the next connection: nothing more can be done to it. */
  isRemovalWaiting(path: string): boolean {
    return this.unreadAt(path).some(({ method }) => method === 'DELETE');
  }

  async removeItem(id: string): Promise<void> {
    const removed = this.queueItems().find((item) => item.id === id);
    await this.store.remove(id);
    await this.queue.reload();
    if (removed) this.record.report([removed.url]);
  }

  generateUUID(): string {
    return newId();
  }

  private async begin(): Promise<void> {
    await this.run.releaseCutOff();
    await this.queue.load();
    this.isLoaded = true;
    void this.run.start();
  }
}

/** Asked with the first entry ever; a refusal changes nothing. */
function askToKeepStorage(): void {
  if (localStore.read(STORAGE_ASKED)) return;
  localStore.write(STORAGE_ASKED, 'true');
  void navigator.storage?.persist?.().catch(() => false);
}
