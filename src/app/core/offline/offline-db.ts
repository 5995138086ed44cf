import { Dexie, EntityTable } from 'dexie';
import { CachedQuery, SyncQueueItem } from './offline.model';

/** Import this only through `OfflineStore`, which loads it when it is first needed. */
export const offlineDb = new Dexie('EcoleOfflineDB', {
  // An entry counts as stored once it would survive the phone going dark.
  chromeTransactionDurability: 'strict',
}) as Dexie & {
  cachedQueries: EntityTable<CachedQuery, 'key'>;
  syncQueue: EntityTable<SyncQueueItem, 'id'>;
};

// Nothing uses `offlineDrafts` and `expiresAt`; to take them out, every device must upgrade its database.
offlineDb.version(1).stores({
  cachedQueries: 'key, url, cachedAt, expiresAt',
  syncQueue: 'id, url, method, status, timestamp, entityType',
  offlineDrafts: 'id, type, updatedAt',
});
