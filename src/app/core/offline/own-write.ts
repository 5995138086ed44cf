import { HttpErrorResponse, HttpResponse } from '@angular/common/http';
import { OfflineQueuedReply, SyncQueueItem } from './offline.model';

/** On a copy from this device: when the server was asked for it. */
export const COPY_OF = 'X-Copy-Of';

/** From when the reply to a read is: one from this device is older than the question. */
export const givenAt = ({ headers }: HttpResponse<unknown>, askedAt: number) =>
  Number(headers.get(COPY_OF) ?? askedAt);

/**
 * A write of whoever is signed in, from its first way to the server until a later read shows it:
 *
 *   sending → recorded | refused | unclear        sending → waiting → sending …
 *
 * `unclear`: no answer, or a failure inside the server, and it cannot wait. Nobody knows whether it
 * was recorded.
 */
export interface OwnWrite extends Omit<SyncQueueItem, 'status'> {
  state: 'sending' | 'waiting' | 'recorded' | 'refused' | 'unclear';
  /** By `clock()`. */
  endedAt?: number;
  /** Equal for what was sent with the same content. */
  key?: string;
  /** The record that the server has made of it. */
  record?: object;
  /** The screen that sent it is gone: the frame tells how it ended. */
  isUnheard?: boolean;
}

/** The server has not said anything to it yet. */
export const isUnanswered = ({ state }: OwnWrite) => state === 'waiting' || state === 'sending';

/** The addresses of the records that a write removes, one or several together. */
export function removedBy({ url, method, body }: OwnWrite): readonly string[] {
  const [, list] = /(.*)\/bulk-delete$/.exec(url) ?? [];
  if (!list) return method === 'DELETE' ? [url] : [];
  return (body as { ids: readonly number[] }).ids.map((id) => `${list}/${id}`);
}

/** Whether a reply that was asked for at this time lacks the write: it waits, or was recorded since. */
export const isMissingAt = (askedAt: number) => (write: OwnWrite) =>
  write.state === 'recorded' ? (write.endedAt ?? 0) > askedAt : isUnanswered(write);

let last = 0;
/** The time, and never the same twice: what came first stays first. */
export const clock = () => (last = Math.max(Date.now(), last + 0.001));

const STATES = { pending: 'waiting', syncing: 'sending', failed: 'refused' } as const;

export const asOwnWrite = ({ status, ...item }: SyncQueueItem): OwnWrite => ({
  ...item,
  state: status === 'failed' && item.window ? 'unclear' : STATES[status],
});

export const isQueuedReply = (body: unknown): body is OfflineQueuedReply =>
  (body as Partial<OfflineQueuedReply> | null)?.offline === true;

/** No answer, or a failure inside the server: the write may have been recorded all the same. */
export function isOutcomeUnknown(error: unknown): boolean {
  return !(error instanceof HttpErrorResponse) || error.status === 0 || error.status >= 500;
}

/** Written as JSON, every form and every file would read "{}". */
export function readable(_: string, value: unknown): unknown {
  if (value instanceof FormData) return [...value];
  return value instanceof File ? [value.name, value.size, value.lastModified] : value;
}
