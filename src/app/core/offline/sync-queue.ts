import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { AuthService } from '../auth.service';
import { OfflineStore } from './offline-store';
import { Owner, SyncQueueItem } from './offline.model';

const CHANGES = 'ecole.offline.queue';
const FOLLOW_DELAY = 200;

/** The waiting writes as every window of the browser sees them. */
@Injectable({ providedIn: 'root' })
export class SyncQueue {
  private readonly auth = inject(AuthService);
  private readonly store = inject(OfflineStore);
  private readonly destroyRef = inject(DestroyRef);

  private readonly everybodysItems = signal<SyncQueueItem[]>([]);
  /** The entries of whoever is signed in, oldest first. */
  readonly items = computed(() => this.itemsOf(this.auth.owner()));
  /** Whether a run would find anything; what was refused waits for its owner. */
  readonly isAnyWaiting = computed(() => this.items().some(({ status }) => status !== 'failed'));

  private readonly otherWindows = new BroadcastChannel(CHANGES);
  private loads = { begun: 0, shown: 0 };

  constructor() {
    let followTimer: ReturnType<typeof setTimeout> | undefined;
    this.otherWindows.onmessage = () => {
      // A run in another window reports every entry; reading the queue for each would be felt here.
      followTimer ??= setTimeout(() => {
        followTimer = undefined;
        void this.load();
      }, FOLLOW_DELAY);
    };
    this.destroyRef.onDestroy(() => {
      this.otherWindows.close();
      clearTimeout(followTimer);
    });
  }

  itemsOf(owner: Owner | null): SyncQueueItem[] {
    return this.everybodysItems().filter((item) => item.owner === owner);
  }

  async load(): Promise<SyncQueueItem[]> {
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

  private tellOthers(): void {
    if (!this.destroyRef.destroyed) this.otherWindows.postMessage('changed');
  }
}
