import { HttpErrorResponse, HttpRequest } from '@angular/common/http';
import { environment } from '../../../environments/environment';
import { saidIn } from '../correction';
import { LIVE_ONLY } from './request-marks';
import { EntityType, Owner, SyncQueueItem } from './offline.model';

export const REPLAY_MARK = 'X-Offline-Synced';

const WRITES = ['POST', 'PUT', 'PATCH', 'DELETE'];
const SECRETS = ['password', 'current_password', 'password_confirmation'];

/** A write that leaves the queue: it was somebody's own when it went in. */
export const isReplay = ({ headers }: HttpRequest<unknown>) => headers.has(REPLAY_MARK);

/** Requests that the offline step neither answers nor keeps. */
export function isLeftAlone(request: HttpRequest<unknown>): boolean {
  return (
    request.context.get(LIVE_ONLY) ||
    isReplay(request) ||
    /\/auth\/(login|register)/.test(request.url)
  );
}

/** Writes that may wait on the device: JSON or no body, and no password anywhere in it. */
export function isQueueable(request: HttpRequest<unknown>): boolean {
  const { method, body } = request;
  const isJson =
    body === null ||
    (request.detectContentTypeHeader() === 'application/json' &&
      !(body instanceof Blob) &&
      !(body instanceof URLSearchParams));
  return WRITES.includes(method) && !isLeftAlone(request) && isJson && !holdsSecret(body);
}

/** A file that is stored ahead of the record that will name it: alone it says nothing. */
export const isPartOfAnother = (url: string) => /\/(attachment|course-uploads)$/.test(url);

type Fields = Record<string, unknown>;
type Sent = Pick<SyncQueueItem, 'method' | 'url' | 'body'>;
type Own = Sent & { owner?: Owner | null };

/** Made twice, it changes nothing more: corrections, a picture, a pupil's copy, a class's sheet of presences or marks. */
export function isRepeatable({ method, url }: Pick<Sent, 'method' | 'url'>): boolean {
  return (
    method !== 'POST' ||
    /((attendances|marks)\/bulk|\/(reorder|settings|submission|avatar|logo))$/.test(url)
  );
}

/**
 * Where somebody's write must not overtake their earlier one: at the record, or the sheet of one class and day, that
 * both say anew.
 */
export function wayOf({ method, url, body, owner }: Own): string | undefined {
  if (!isRepeatable({ method, url })) return undefined;
  const sheet = url.endsWith('/bulk') ? Object.entries(Object(body) as Fields) : [];
  return JSON.stringify([owner, url, sheet.filter(([, value]) => typeof value !== 'object')]);
}

export function isSameWay(one: Own, other: Own): boolean {
  const way = wayOf(one);
  return !!way && way === wayOf(other);
}

/** Whether nothing is left of an earlier picture, copy or removal. A password is not kept here, so nobody can tell. */
export const replaces = (later: Own, earlier: Own) =>
  earlier.method !== 'PATCH' && isSameWay(later, earlier) && !leftOf(earlier, later);

/**
 * Whether a write that was recorded later speaks for one of which nobody knows whether it was: it says the
 * same record anew, or may have undone it. Another record added to the same list does neither.
 */
export function speaksFor(later: Sent, unclear: Sent): boolean {
  if (later.url === unclear.url) return isRepeatable(later) && leftOf(unclear, later) === undefined;
  const record = /.*\/\d+/.exec(unclear.url)?.[0];
  const isWithin = `${later.url}/`.startsWith(`${record ?? unclear.url}/`);
  return isWithin && (!!record || later.method === 'DELETE');
}

/** Whom a line of a roll or a sheet of marks is about. */
function personIn(line: unknown): unknown {
  const { enrollment_id, teacher_user_id } = Object(line) as Fields;
  return enrollment_id ?? teacher_user_id;
}
const isOfPeople = (lines: unknown) => Array.isArray(lines) && !!personIn(lines[0]);

/** The fields of an older correction, or the people on a sheet, that a newer one has not superseded; nothing when it says all anew. */
export function leftOf(older: Sent, newer: Sent): unknown {
  if (older.url !== newer.url || !isRepeatable(newer)) return older.body;
  const isWhole = newer.method === 'DELETE' || newer.method === 'PUT';
  if (isWhole || newer.url.endsWith('/submission')) return undefined;
  const [before, now] = [older, newer].map(({ body }) => saidIn(body) ?? {}) as Fields[];
  // A sheet of presences or marks names its class and day beside the list.
  const isOther = ([name, value]: [string, unknown]) =>
    typeof value !== 'object' && value !== now[name];
  if (newer.method === 'POST' && Object.entries(before).some(isOther)) return older.body;
  const others = Object.entries(before).filter(([name, lines]) => isOfPeople(lines) && name in now);
  for (const [name, lines] of others as [string, object[]][]) {
    const said = new Set((now[name] as object[]).map(personIn));
    const left = lines.filter((line) => !said.has(personIn(line)));
    if (left.length) return left.length < lines.length ? { ...before, [name]: left } : older.body;
  }
  const form = Object(older.body) as Fields & { typed_fields?: readonly string[] };
  // Of a correction, parts of a profile count one by one, see `correctionOf`.
  const names = form.typed_fields ?? Object.keys(before);
  const left = names.filter((name) => !isSaid(now, name));
  if (!left.length) return undefined;
  if (left.length === names.length) return older.body;
  const rest = Object.entries(form).filter(([name]) =>
    form.typed_fields ? !(name.startsWith('seen_') && name in now) : left.includes(name),
  );
  return { ...Object.fromEntries(rest), ...(form.typed_fields && { typed_fields: left }) };
}

/** "phone", or "profile.phone" within. */
const isSaid = (now: unknown, name: string) =>
  name.split('.').reduce((part, one) => (Object(part) as Fields)[one], now) !== undefined;

function holdsSecret(value: unknown): boolean {
  if (value === null || typeof value !== 'object') return false;
  return Object.entries(value).some(([name, v]) => SECRETS.includes(name) || holdsSecret(v));
}

/** A copy of what was typed, for telling later what it was. Files stay out, and what nobody may read. */
export function withoutSecrets(body: unknown): unknown {
  if (body === null || body === undefined) return body;
  const fields = body instanceof FormData ? Object.fromEntries(body) : body;
  return JSON.parse(
    JSON.stringify(fields, (name, value: unknown) =>
      SECRETS.includes(name) || value instanceof Blob ? undefined : value,
    ),
  );
}

/** Language files and demo data come with the application and belong to nobody. */
export function isPackagedFile(url: string): boolean {
  return /^(\.?\/)?(i18n|assets)\//.test(url);
}

export function goesToServer(url: string): boolean {
  return !isPackagedFile(url) && url.startsWith(environment.apiBaseUrl || '/');
}

/** What a screen opens with, as opposed to one record or a part that somebody asked for. */
export function isWholeList(url: string): boolean {
  return !/\?|\/\d+(\/|$)/.test(url);
}

const ENTITIES: readonly [EntityType, RegExp, string][] = [
  ['attendance', /attendance/, "d'appel / présences"],
  ['marks', /mark|grade|rubric/, 'de notes / évaluations'],
  ['homework', /homework/, 'de devoir / cahier de texte'],
  ['invoice', /invoice|payment|fee/, 'de reçu / paiement'],
];
const entityOf = (url: string) => ENTITIES.find(([, words]) => words.test(url.toLowerCase()));

export const offlineEntityType = (url: string): EntityType => entityOf(url)?.[0] ?? 'generic';

export function offlineActionSummary(method: string, url: string): string {
  const verb = method === 'POST' ? 'Création' : method === 'DELETE' ? 'Suppression' : 'Mise à jour';
  const path = url.split('?')[0];
  const last = path.slice(path.lastIndexOf('/') + 1) || 'données';
  return `${verb} ${entityOf(url)?.[2] ?? `(${last})`}`;
}

/** Nobody has judged the request: no answer, an unreadable one, one of a gateway, or "not now". */
export const isOutage = (status: number) =>
  status < 400 || [408, 429, 502, 503, 504].includes(status);

/** The server has not looked at the request: what was known of it before still holds. */
export const isTurnedAway = (status: number) => [401, 408, 429].includes(status);

export const INTERRUPTED_RUN = 'Connexion réseau interrompue pendant la synchronisation.';

export interface ReplayOutcome {
  entry: Partial<SyncQueueItem>;
  /** Why the run ends here; absent when it goes on with the next entry. */
  ends?: 'outage' | 'other session';
  runError?: string;
}

/** What a failed replay does to its entry and to the run. */
export function replayOutcome(item: SyncQueueItem, error: unknown): ReplayOutcome {
  const status = error instanceof HttpErrorResponse ? error.status : 0;
  const errorMessage = status < 400 ? INTERRUPTED_RUN : messageOf(error);
  const tried = {
    retryCount: item.retryCount + 1,
    errorMessage,
    ...(isTurnedAway(status) && { sentAt: item.sentAt }),
  };

  if (status === 401) return { entry: { ...tried, status: 'pending' }, ends: 'other session' };
  if (isOutage(status))
    return {
      entry: { ...tried, status: 'pending' },
      ends: 'outage',
      runError: errorMessage,
    };
  // One entry on which the server itself fails must not hold up the others for ever.
  if (status >= 500) return { entry: { ...tried, status: 'pending', isAside: true } };
  // A removal says nothing of what was seen: what kept it back may go.
  const isOvertaken = status === 409 && item.method !== 'DELETE';
  return { entry: { ...tried, status: 'failed', isOvertaken } };
}

/** The server's words; the browser's own ("Http failure response for …") tell nobody anything. */
function messageOf(error: unknown): string {
  const told = (error as { error?: { message?: unknown } | null }).error?.message;
  return typeof told === 'string' && told ? told : 'Erreur de synchronisation';
}

/** A failure that says nothing but its status, so that screens say their own sentence. */
export function wordless(status: number, url: string | null): HttpErrorResponse {
  return new HttpErrorResponse({ status, url: url ?? undefined });
}
