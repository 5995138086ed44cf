import { computed, DestroyRef, inject, Injectable, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { auditTime, fromEvent } from 'rxjs';
import { AuthService } from '../auth.service';
import { newId } from '../new-id';
import { OFFLINE_PAUSES, within } from './offline-pauses';
import { leftOf } from './offline-rules';
import { OfflineStore } from './offline-store';
import { Owner, QueuedWrite, SyncQueueItem, SyncStatus } from './offline.model';
import { OwnWrite } from './own-write';

const CHANGES = 'ecole.offline.queue';
const WINDOW = 'ecole.offline.window.';
const FOLLOW_DELAY = 200;

/**
 * The writes that the server has not answered, as every window of the browser sees them. Each is stored
 * before it leaves, so that a reload or a crash loses nothing. While its window lives, that one alone
 * sends it; only without an answer does it wait.
 */
@Injectable({ providedIn: 'root' })
export class SyncQueue {
  private readonly auth = inject(AuthService);
  private readonly store = inject(OfflineStore);
  private readonly pauses = inject(OFFLINE_PAUSES);
  private readonly destroyRef = inject(DestroyRef);

  private readonly window = newId();
  /** What this window is sending, by its id: resolves once it is stored, or cannot be. */
  private readonly onTheirWay = new Map<string, Promise<unknown>>();

  /** Without what this window is sending: `WriteRecord` follows that. */
  private readonly everybodysItems = signal<SyncQueueItem[]>([]);
  /** Those of whoever is signed in, oldest first, also what other windows are sending. */
  readonly all = computed(() =>
    this.everybodysItems().filter(({ owner }) => owner === this.auth.owner()),
  );
  readonly items = computed(() => this.itemsOf(this.auth.owner()));
  /** Whether a run would find anything; the rest waits for its owner. */
  readonly isAnyWaiting = computed(() => this.items().some(leavesByItself));
  readonly otherWindows = computed(() =>
    this.everybodysItems().flatMap(({ window }) => window ?? []),
  );

  private readonly changes = new BroadcastChannel(CHANGES);
  private loads = { begun: 0, shown: 0 };

  constructor() {
    void navigator.locks?.request(
      WINDOW + this.window,
      () => new Promise<void>((end) => this.destroyRef.onDestroy(end)),
    );
    // A run in another window reports every entry; reading the queue for each would be felt here.
    fromEvent(this.changes, 'message')
      .pipe(auditTime(FOLLOW_DELAY), takeUntilDestroyed())
      .subscribe(() => void this.load());
    this.destroyRef.onDestroy(() => this.changes.close());
  }

  itemsOf(owner: Owner | null): SyncQueueItem[] {
    return this.everybodysItems().filter((item) => item.owner === owner && !item.window);
  }

  /** An entry on which the server itself failed holds up only what goes to the same address. */
  isAnyBefore(url: string): boolean {
    return this.items().some((item) => leavesByItself(item) && (!item.isAside || item.url === url));
  }

  /** A write sets out from this window; should that end now, it counts as sent. */
  send(write: QueuedWrite): void {
    this.everybodysItems.update((items) => items.filter(({ id }) => id !== write.id));
    const { window } = this;
    const session = this.auth.session();
    const stored = this.store
      .put({ ...write, window, session, sentAt: write.sentAt ?? Date.now() }, 'syncing')
      .then(() => this.tellOthers())
      .catch(() => undefined);
    this.onTheirWay.set(write.id, stored);
  }

  /** Resolves once it is stored; a slow device does not hold it up. */
  async isStored({ id }: QueuedWrite): Promise<void> {
    await within(this.pauses.store, this.onTheirWay.get(id));
  }

  /** A write of this window has come to its end; `left` is what then stands on the device. */
  async settle({ id }: QueuedWrite, left?: Partial<SyncQueueItem>): Promise<void> {
    if (!this.onTheirWay.has(id)) return;
    await this.arrived(id);
    const settled = left
      ? this.store.change(id, { ...left, window: undefined })
      : this.store.remove(id);
    await settled.catch(() => undefined);
    await (left ? this.reload() : this.tellOthers());
  }

  /** Resolves once the write waits safely on the device. */
  async keep(write: QueuedWrite, status?: SyncStatus): Promise<SyncQueueItem> {
    await this.arrived(write.id);
    const item = await this.store.put(write, status);
    await this.reload();
    return item;
  }

  /** Resolves when that window has ended: what it was sending then waits. */
  async takeOver(window: string): Promise<void> {
    if (navigator.locks) await navigator.locks.request(WINDOW + window, () => undefined);
    else await new Promise((resolve) => setTimeout(resolve, this.pauses.answer));
    if (this.destroyRef.destroyed) return;
    await this.store.release(window, this.auth.session());
    await this.reload();
  }

  /**
   * Sent again by its owner, an older correction must not undo what was recorded since. And whether this one
   * comes on top of others is no longer a question.
   */
  async dropSuperseded(newer: OwnWrite): Promise<void> {
    for (const id of newer.single?.onTopOf ?? [])
      await this.store.change(id, { 'single.isDecided': true }).catch(() => false);
    // Other writes have let those that wait go first.
    const older = untracked(this.items).filter(
      (item) => (newer.isTrace || !leavesByItself(item)) && item.timestamp < newer.timestamp,
    );
    for (const { id, body, ...item } of older) {
      const left = leftOf({ ...item, body }, newer);
      if (left === body) continue;
      await (left ? this.store.change(id, { body: left }) : this.store.remove(id));
      await this.reload();
    }
  }

  async load(): Promise<SyncQueueItem[]> {
    const load = ++this.loads.begun;
    try {
      const items = (await this.store.queue()).filter(
        ({ id, window }) => window !== this.window && !this.onTheirWay.has(id),
      );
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

  /** After a change in the store: here and in the other windows. */
  async reload(): Promise<void> {
    if (this.destroyRef.destroyed) return;
    this.tellOthers();
    await this.load();
  }

  /** One entry of a run. The others stay as they are, so that a long queue does not slow the page. */
  async mark(id: string, changes: Partial<SyncQueueItem>): Promise<boolean> {
    const isThere = await this.store.change(id, changes);
    this.everybodysItems.update((items) =>
      items.map((item) => (item.id === id ? { ...item, ...changes } : item)),
    );
    this.tellOthers();
    return isThere;
  }

  async drop(id: string): Promise<void> {
    await this.store.remove(id);
    this.everybodysItems.update((items) => items.filter((item) => item.id !== id));
  }

  private async arrived(id: string): Promise<void> {
    const stored = this.onTheirWay.get(id);
    this.onTheirWay.delete(id);
    await stored;
  }

  private tellOthers(): void {
    if (!this.destroyRef.destroyed) this.changes.postMessage('changed');
  }
}

/** What was refused, or cut off, leaves only when its owner says so. */
export const leavesByItself = ({ status }: SyncQueueItem) =>
  status === 'pending' || status === 'syncing';
