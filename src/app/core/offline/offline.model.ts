/** Whose data it is: the person and the profile they act in. See `AuthService.owner`. */
export type Owner = string;

/** One stored reply of a read. */
export interface CachedQuery {
  key: string;
  url: string;
  /** The reply as the server sent it: a Blob, which costs next to nothing to store. */
  data: unknown;
  /** Of a Blob whose bytes alone could be kept. */
  type?: string;
  cachedAt: number;
  /** The server's mark for this content; given back, an unchanged reply need not travel. */
  etag?: string;
  /** Shown before the server has answered, see `OfflineReads`. */
  isAtOnce?: boolean;
  /** Absent for the application's own files, which are everybody's. */
  owner?: Owner;
}

export type EntityType = 'attendance' | 'marks' | 'homework' | 'invoice' | 'generic';
/** "unclear": sent without an answer, and it leaves again only when its owner says so. */
export type SyncStatus = 'pending' | 'syncing' | 'failed' | 'unclear';

/** One write that the server has not answered, or has refused. */
export interface SyncQueueItem {
  id: string;
  url: string;
  method: string;
  body?: unknown;
  headers: Record<string, string>;
  entityType: EntityType;
  summary: string;
  /** Order of sending; every entry has its own. */
  timestamp: number;
  status: SyncStatus;
  retryCount: number;
  errorMessage?: string;
  owner: Owner;
  /** The page on which it was entered. */
  page?: string;
  /** The name of what it is about. */
  called?: string;
  /** What tells it from a second one, see `SingleWriteService`. */
  single?: Single;
  /** The window that is sending it for the first time, and the session in which it does. */
  window?: string;
  session?: string | null;
  /** When it first left the device, if it has: until the server answers, it may be recorded. */
  sentAt?: number;
  /** It holds a password or a file: only what people are told of it is kept, and nothing to send. */
  isTrace?: boolean;
  /** How many equal records were shown when it was sent: one more, and it was recorded. */
  recorded?: number;
  /** The server itself failed on it, or a picture is on its way there: what goes to other addresses may pass it. */
  isAside?: boolean;
  /** Refused because what its author saw is no longer so: sent again, it would be refused again. */
  isOvertaken?: boolean;
}

/** A write that must count once, as the record keeps it. */
export interface Single {
  /** The same for each try. */
  id: string;
  /** Equal content has an equal key. */
  key: string;
  about?: string;
  words?: string;
  /** Those for the same that were unconfirmed before it; others may go out beside it. */
  onTopOf: readonly string[];
  /** Somebody has decided that another write for the same comes on top. */
  isDecided?: boolean;
}

export type QueuedWrite = Omit<SyncQueueItem, 'timestamp' | 'status' | 'retryCount'>;

/** The body that answers a write kept for later. */
export interface OfflineQueuedReply {
  success: true;
  offline: true;
  queue_id: string;
  message: string;
}
