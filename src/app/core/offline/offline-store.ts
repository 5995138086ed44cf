import { inject, Injectable } from '@angular/core';
import type { EntityTable, UpdateSpec } from 'dexie';
import { OFFLINE_PAUSES, within } from './offline-pauses';
import { isWholeList } from './offline-rules';
import { CachedQuery, Owner, QueuedWrite, SyncQueueItem, SyncStatus } from './offline.model';

/** What the device keeps: replies of reads, and writes that wait. Every call may fail. */
@Injectable({ providedIn: 'root' })
export class OfflineStore {
  private readonly pauses = inject(OFFLINE_PAUSES);

  async reply(key: string): Promise<CachedQuery | undefined> {
    const copy = await (await this.open()).cachedQueries.get(key);
    return copy && withBlob(copy);
  }

  async keepReply(reply: CachedQuery): Promise<void> {
    const { cachedQueries } = await this.open();
    const keep = (copy: CachedQuery) =>
      makingRoom(cachedQueries, () => cachedQueries.put(copy), false);
    const copy = withBlob(reply);
    await keep(copy).catch(async (error: unknown) => {
      // Safari's private windows keep no Blob.
      if (!(copy.data instanceof Blob) || isOutOfSpace(error)) throw error;
      await keep({ ...copy, data: await copy.data.arrayBuffer(), type: copy.data.type });
    });
  }

  /**
   * Lets the copy of a read know of a write since: it would come back without a network, and the next
   * save undo the last one. Somebody else's copy is left alone.
   */
  async mendReply<T>(url: string, owner: Owner | null, mend: (data: T) => T): Promise<void> {
    try {
      const copy = await this.reply(`GET:${url}`);
      if (!copy || copy.owner !== owner) return;
      const body = copy.data instanceof Blob ? JSON.parse(await copy.data.text()) : copy.data;
      const data = new Blob([JSON.stringify(mend(body as T))]);
      // It is no longer what the server knows by its mark.
      await this.keepReply({ ...copy, data, etag: undefined });
    } catch {
      // Without a database there is no copy to mend.
    }
  }

  /** The server says that the copy still stands: the other windows need not ask. */
  async confirmReply(key: string, cachedAt: number): Promise<void> {
    await (await this.open()).cachedQueries.update(key, { cachedAt });
  }

  async newest(
    isWanted: (copy: CachedQuery) => boolean,
    most: number,
    since = 0,
  ): Promise<CachedQuery[]> {
    const { cachedQueries } = await this.open();
    const newer = cachedQueries.where('cachedAt').above(since).reverse();
    return (await newer.filter(isWanted).limit(most).toArray()).map(withBlob);
  }

  async countReplies(): Promise<number> {
    return (await this.open()).cachedQueries.count();
  }

  async clearReplies(): Promise<void> {
    await (await this.open()).cachedQueries.clear();
  }

  async queue(): Promise<SyncQueueItem[]> {
    return (await this.open()).syncQueue.orderBy('timestamp').toArray();
  }

  /** Resolves once the entry is safely on the device. One that is there already keeps its place and its owner. */
  async put(write: QueuedWrite, status: SyncStatus = 'pending'): Promise<SyncQueueItem> {
    const db = await this.open();
    const store = () =>
      db.transaction('rw', db.syncQueue, async () => {
        const known = await db.syncQueue.get(write.id);
        const newest = known ?? (await db.syncQueue.orderBy('timestamp').last());
        const timestamp = known?.timestamp ?? Math.max(Date.now(), (newest?.timestamp ?? 0) + 1);
        // Meanwhile its owner's profile may have got a name, see `handOver`.
        const owner = known?.owner ?? write.owner;
        const item: SyncQueueItem = { ...write, owner, timestamp, status, retryCount: 0 };
        await db.syncQueue.put(item);
        return item;
      });
    return makingRoom(db.cachedQueries, store, true);
  }

  /** False when the entry is no longer there. A field set to undefined is removed. */
  async change(id: string, changes: UpdateSpec<SyncQueueItem>): Promise<boolean> {
    return (await (await this.open()).syncQueue.update(id, changes)) > 0;
  }

  async remove(id: string): Promise<void> {
    await (await this.open()).syncQueue.delete(id);
  }

  /** What was this owner's is from now on the other's: they are the same person. */
  async handOver(from: Owner, owner: Owner): Promise<void> {
    const { syncQueue, cachedQueries } = await this.open();
    await syncQueue.filter((item) => item.owner === from).modify({ owner });
    await cachedQueries.filter((copy) => copy.owner === from).modify({ owner });
  }

  /**
   * Entries that were being sent by a window, or a run, which no longer exists wait again; if the session in
   * which they left is over too, for their owner's word.
   */
  async release(window?: string, session?: string | null): Promise<void> {
    const { syncQueue } = await this.open();
    const sending = syncQueue.where('status').equals('syncing');
    await sending
      .filter((item) => item.window === window)
      .modify((item) => {
        const isCutOff = !!window && item.session !== session;
        item.status = item.isTrace || isCutOff ? 'unclear' : 'pending';
        delete item.window;
      });
  }

  private async open() {
    const { offlineDb } = await import('./offline-db');
    if (!offlineDb.isOpen()) await within(this.pauses.open, offlineDb.open());
    if (!offlineDb.isOpen()) throw new Error('The offline database does not open.');
    return offlineDb;
  }
}

const withBlob = ({ type, ...copy }: CachedQuery): CachedQuery =>
  copy.data instanceof ArrayBuffer ? { ...copy, data: new Blob([copy.data], { type }) } : copy;

/**
 * On a full device the oldest copies go one by one, and the whole lists that screens open with only
 * for a write, after all others.
 */
async function makingRoom<T>(
  copies: EntityTable<CachedQuery, 'key'>,
  store: () => PromiseLike<T>,
  forWrite: boolean,
): Promise<T> {
  for (;;) {
    try {
      return await store();
    } catch (error) {
      if (!isOutOfSpace(error)) throw error;
      const keys = await copies.orderBy('cachedAt').primaryKeys();
      const oldest = keys.find((key) => !isWholeList(key)) ?? (forWrite ? keys[0] : undefined);
      if (!oldest) throw error;
      await copies.delete(oldest);
    }
  }
}

function isOutOfSpace(error: unknown): boolean {
  const { name, inner } = error as { name?: string; inner?: unknown };
  return name === 'QuotaExceededError' || (!!inner && isOutOfSpace(inner));
}
