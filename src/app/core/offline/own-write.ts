import { HttpErrorResponse, HttpResponse } from '@angular/common/http';
import { SheetReply } from '../reply';
import { OfflineQueuedReply, SyncQueueItem } from './offline.model';

/** On a copy from this device: when the server was asked for it. */
export const COPY_OF = 'X-Copy-Of';

/** From when the reply to a read is: one from this device is older than the question. */
export const givenAt = ({ headers }: HttpResponse<unknown>, askedAt: number) =>
  Number(headers.get(COPY_OF) ?? askedAt);

/**
 * A write of whoever is signed in, from its first way to the server until a later read shows it:
 *
 *   sending → recorded | refused | unclear        sending → waiting → recorded | refused
 *
 * `waiting`: there was no network or no answer, and the queue sends it as often as it takes. `unclear`: the
 * server failed on its first try, a sign-out cut it off, or it can't be stored; only its owner sends it again.
 * What the server has of either, `known` tells.
 */
export interface OwnWrite extends Omit<SyncQueueItem, 'status'> {
  state: 'sending' | 'waiting' | 'recorded' | 'refused' | 'unclear';
  /** By `clock()`. */
  endedAt?: number;
  /** Equal for what was sent with the same content. */
  key?: string;
  /** The record that the server has made of it. */
  record?: object;
  /** Of a payment: its payer's lines as they are after it. */
  feeLines?: readonly object[];
  /** Whom a sheet was not recorded for. */
  notFor?: SheetReply;
  /** Where the server judges row by row, as with an import: recorded may then mean that nothing was. */
  rows?: Verdicts;
  /** The screen that sent it is gone: the frame tells how it ended. */
  isUnheard?: boolean;
}

export interface Verdicts {
  taken: number;
  refused: number;
  each: readonly unknown[];
}

interface RowReply {
  data?: unknown;
  /** Names of those who are no longer in the class. */
  left_out?: readonly string[];
}

const REFUSED_ROWS = ['erreur', 'echec'];
const ROWS = ['cree', 'existant', 'promu', 'deja_inscrit', ...REFUSED_ROWS];

/** What a reply says of each row: of an import, a re-enrolment, fees assigned to a class, a roll or marks sheet. */
export function verdictsIn(reply: unknown): Verdicts | undefined {
  const { data, left_out = [] } = (reply ?? {}) as RowReply;
  const { provisioned_count, skipped = [] } = (data ?? {}) as {
    provisioned_count?: number;
    skipped?: readonly unknown[];
  };
  // Whoever was skipped had these fees already.
  if (provisioned_count !== undefined)
    return { taken: provisioned_count, refused: 0, each: skipped };
  const each = Array.isArray(data) ? (data as { status?: string }[]) : [];
  const isJudged = each.some(({ status = '' }) => ROWS.includes(status));
  if (!isJudged && !left_out.length) return undefined;
  const failed = each.filter(({ status = '' }) => REFUSED_ROWS.includes(status)).length;
  return { taken: each.length - failed, refused: failed + left_out.length, each };
}

/**
 * The three states that people are told of, in lists, sums, questions and minutes alike:
 *
 *   unsent        it has not left the device
 *   unconfirmed   it has, and no answer came: it may be recorded
 *   answered      recorded or refused
 */
export type Known = 'unsent' | 'unconfirmed' | 'answered';

export function known({ state, sentAt }: Pick<OwnWrite, 'state' | 'sentAt'>): Known {
  if (state === 'recorded' || state === 'refused') return 'answered';
  return sentAt ? 'unconfirmed' : 'unsent';
}

/** An answer will come: it is on its way, or the queue sends it. */
export const isUnderWay = ({ state }: Partial<Pick<OwnWrite, 'state'>>) =>
  state === 'waiting' || state === 'sending';

/** The addresses of the records that a write removes, one or several together. */
export function removedBy({ url, method, body }: OwnWrite): readonly string[] {
  const [, list] = /(.*)\/bulk-delete$/.exec(url) ?? [];
  if (!list) return method === 'DELETE' ? [url] : [];
  return (body as { ids: readonly number[] }).ids.map((id) => `${list}/${id}`);
}

/** Whether a reply that was asked for at this time lacks the write: it waits, or was recorded since. */
export const isMissingAt = (askedAt: number) => (write: OwnWrite) =>
  write.state === 'recorded' ? (write.endedAt ?? 0) > askedAt : isUnderWay(write);

let last = 0;
/** The time, and never the same twice: what came first stays first. */
export const clock = () => (last = Math.max(Date.now(), last + 0.001));

const STATES = {
  pending: 'waiting',
  syncing: 'waiting',
  failed: 'refused',
  unclear: 'unclear',
} as const;

export const asOwnWrite = ({ status, ...item }: SyncQueueItem): OwnWrite => ({
  ...item,
  state: item.window ? 'sending' : STATES[status],
});

/** Whether a record says all that was typed. A day may have become a moment, and what it names a record. */
export function saysAll(record: object, typed: unknown): boolean {
  const fields = Object.entries((typed ?? {}) as object).filter(
    ([name, value]) =>
      name in record && ['string', 'number'].includes(typeof value) && value !== '',
  );
  return (
    fields.length > 0 &&
    fields.every(([name, value]) => {
      const said = String((record as Record<string, unknown>)[name]);
      const text = String(value).trim();
      return said === text || (/^\d{4}-\d\d-\d\d$/.test(text) && said.startsWith(`${text}T`));
    })
  );
}

export const isQueuedReply = (body: unknown): body is OfflineQueuedReply =>
  (body as Partial<OfflineQueuedReply> | null)?.offline === true;

/** How a write fails that has not left the device: none of it is recorded. */
export class NotSentError extends HttpErrorResponse {}

/** No answer, or a failure inside the server: the write may have been recorded all the same. */
export function isOutcomeUnknown(error: unknown): boolean {
  if (error instanceof NotSentError) return false;
  return !(error instanceof HttpErrorResponse) || error.status === 0 || error.status >= 500;
}

/** Written as JSON, every form and every file would read "{}". */
export function readable(_: string, value: unknown): unknown {
  if (value instanceof FormData) return [...value];
  return value instanceof File ? [value.name, value.size, value.lastModified] : value;
}
