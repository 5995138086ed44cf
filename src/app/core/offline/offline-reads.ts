import {
  HttpContext,
  HttpContextToken,
  HttpErrorResponse,
  HttpEvent,
  HttpHandlerFn,
  HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import {
  BehaviorSubject,
  catchError,
  concatMap,
  connect,
  defer,
  EMPTY,
  filter,
  finalize,
  from,
  map,
  merge,
  Observable,
  of,
  share,
  switchMap,
  takeUntil,
  tap,
  throwError,
  timeout,
  timer,
} from 'rxjs';
import { AuthService } from '../auth.service';
import { LIST_BEGINS } from '../json-reply';
import { NetworkService } from './network.service';
import { OFFLINE_PAUSES } from './offline-pauses';
import { goesToServer, isPackagedFile, isWholeList, offlineEntityType } from './offline-rules';
import { OfflineStore } from './offline-store';
import { CachedQuery, EntityType, Owner } from './offline.model';

type Events = Observable<HttpEvent<unknown>>;
type Reply = HttpResponse<unknown>;

const BEHIND_SCREENS = new HttpContextToken(() => false);

/**
 * Marks a read of what the screen or the device has already, after it may have changed. Only the server
 * answers it: without a word from there it ends without an answer, and no older copy comes back.
 */
export const behindScreens = () => new HttpContext().set(BEHIND_SCREENS, true);

const ANSWERS_ONCE = new HttpContextToken(() => false);

/**
 * Marks a read of what somebody fills in and sends back whole, a roll or a marks sheet. It waits for
 * the server's word and answers once; the copy counts only where none comes.
 */
export const answersOnce = (context = new HttpContext()) => context.set(ANSWERS_ONCE, true);

const NOT_AVAILABLE =
  'Données non disponibles hors ligne. Connectez-vous au réseau pour les charger.';
const NOT_MODIFIED = 304;
/** A database that is slower than the server is no help. */
const LOOKUP = 2_000;

/**
 * Reads, and the copies that the device keeps of them. A whole or long list that was here before is
 * shown at once and read behind it: if it has changed, the same read answers a second time. Anything
 * else travels quickly, so the server has some seconds before its copy is shown.
 *
 * Several lists together: `combineLatest` shows what is on the device at once; `forkJoin` waits for
 * the server's word on each. What somebody fills in is read with `answersOnce`, and what they tick in
 * a list stays with `keptTicks`.
 */
@Injectable({ providedIn: 'root' })
export class OfflineReads {
  private readonly auth = inject(AuthService);
  private readonly network = inject(NetworkService);
  private readonly store = inject(OfflineStore);
  private readonly pauses = inject(OFFLINE_PAUSES);

  private readonly underWay = new Map<string, { since: number; answer: Observable<Reply> }>();
  /** When the server last confirmed a copy, and when this device last wrote to it. */
  private readonly confirmedAt = new Map<string, number>();
  private readonly wroteAt = new Map<EntityType, number>();
  private lastPress = 0;
  private readonly screenReads = new BehaviorSubject(0);
  /** A screen is reading: whatever can wait leaves the line to it. */
  readonly isScreenReading = this.screenReads.pipe(map((reads) => reads > 0));

  constructor() {
    // Dictation and filled-in addresses press no key.
    for (const press of ['pointerdown', 'keydown', 'input'])
      addEventListener(press, () => (this.lastPress = Date.now()), {
        capture: true,
        passive: true,
      });
  }

  /** The server has recorded a write: what was read before may have changed. */
  noteWrite(url: string): void {
    this.wroteAt.set(offlineEntityType(url), Date.now());
  }

  read(request: HttpRequest<unknown>, send: HttpHandlerFn, owner: Owner | null): Events {
    const url = request.urlWithParams;
    const key = `GET:${url}`;
    const isEverybodys = isPackagedFile(request.url);
    const isTheirs = () =>
      isEverybodys || (owner === this.auth.owner() && !this.auth.isUncertain());

    const findCopy = defer(() => this.store.reply(key)).pipe(
      timeout(LOOKUP),
      catchError(() => of(undefined)),
      map((kept) =>
        kept &&
        (isEverybodys || (kept.owner === (owner ?? undefined) && owner === this.auth.owner()))
          ? kept
          : null,
      ),
    );
    const keep = (reply: Reply) => {
      // Asked before a profile switch and answered behind it, a reply is the other school's.
      if (!isTheirs()) return;
      const kept = {
        key,
        url,
        data: reply.body,
        cachedAt: Date.now(),
        etag: reply.headers.get('ETag') ?? undefined,
        isAtOnce: isAtOnce(url, reply.body),
      };
      this.store
        .keepReply(isEverybodys || !owner ? kept : { ...kept, owner })
        .catch((error) => console.error('[OfflineInterceptor] Error saving query cache:', error));
    };

    const isBehind = request.context.get(BEHIND_SCREENS);
    if (this.network.isOffline()) {
      if (isBehind) return EMPTY;
      return findCopy.pipe(
        switchMap((copy) => {
          const without = () =>
            goesToServer(request.url) ? throwError(() => notAvailable(url)) : send(request);
          return copy ? show(copy, request, without) : without();
        }),
      );
    }
    // The application's own files are not asked about first: the first visit waits for its texts.
    if (isEverybodys)
      return send(request).pipe(
        tap((event) => event instanceof HttpResponse && keep(event)),
        catchError((error: HttpErrorResponse) => {
          const failed = () => throwError(() => error);
          const copy = switchMap((kept: CachedQuery | null) =>
            kept ? show(kept, request, failed) : failed(),
          );
          return ifUnanswered(error, findCopy.pipe(copy));
        }),
      );

    const answer = findCopy.pipe(
      switchMap((copy) => {
        const asker = [owner, request.headers.get('Authorization')].join();
        const ask = this.ask(request, send, copy, keep, asker);
        if (!copy) return ask;
        if (request.context.get(ANSWERS_ONCE)) return this.oneAnswer(request, send, copy, ask);
        return isBehind
          ? ask.pipe(
              catchError((error: HttpErrorResponse) => {
                const isConfirmed = error.status === NOT_MODIFIED;
                return ifUnanswered(error, isConfirmed ? show(copy, request, () => EMPTY) : EMPTY);
              }),
            )
          : this.copyThenAnswer(request, send, copy, ask);
      }),
    );
    return isBehind ? answer : this.counted(answer);
  }

  /** One answer for all who ask for the same address at once, unless somebody wrote in between. */
  private ask(
    request: HttpRequest<unknown>,
    send: HttpHandlerFn,
    copy: CachedQuery | null,
    keep: (reply: Reply) => void,
    asker: string,
  ): Observable<Reply> {
    const key = `GET:${request.urlWithParams}`;
    const id = [key, request.responseType, asker, copy?.etag].join(' ');
    const since = Date.now();
    const known = this.underWay.get(id);
    const isFresh = known && since - known.since < this.pauses.answer;
    if (isFresh && this.lastWriteFor(request.url) < known.since) return known.answer;

    const asked = copy?.etag
      ? request.clone({ setHeaders: { 'If-None-Match': copy.etag } })
      : request;
    const answer: Observable<Reply> = send(asked).pipe(
      filter(isReply),
      tap({
        next: (reply) => {
          this.confirmedAt.set(key, since);
          keep(reply);
        },
        error: ({ status }: HttpErrorResponse) =>
          status === NOT_MODIFIED && this.confirmedAt.set(key, since),
      }),
      finalize(() => {
        if (this.underWay.get(id)?.answer === answer) this.underWay.delete(id);
      }),
      // A list on its way comes in even if its screen is left: the next one would ask again.
      share({ resetOnRefCountZero: !copy?.isAtOnce }),
    );
    this.underWay.set(id, { since, answer });
    return answer;
  }

  private oneAnswer(
    request: HttpRequest<unknown>,
    send: HttpHandlerFn,
    copy: CachedQuery,
    ask: Events,
  ): Events {
    const showCopy = show(copy, request, () => send(request).pipe(filter(isReply)));
    return ask.pipe(
      timeout({ first: this.pauses.answer, with: () => showCopy }),
      catchError((error: HttpErrorResponse) => ifUnanswered(error, showCopy)),
    );
  }

  private copyThenAnswer(
    request: HttpRequest<unknown>,
    send: HttpHandlerFn,
    copy: CachedQuery,
    ask: Events,
  ): Events {
    const confirmedAt = this.confirmedAt.get(copy.key) ?? copy.cachedAt;
    const isOutdated = this.lastWriteFor(request.url) >= confirmedAt;
    const isAtOnce = !!copy.isAtOnce && !isOutdated;
    const patience = isOutdated ? this.pauses.outdatedCopy : this.pauses.copy;
    let shownAt = 0;
    const showCopy: Events = defer(() => {
      if (shownAt) return EMPTY;
      shownAt = Date.now();
      return show(copy, request, () => send(request).pipe(filter(isReply)));
    });
    const answer = ask.pipe(
      concatMap((reply) => {
        if (!shownAt) return of(reply);
        // Nothing that somebody has begun to change is replaced by an answer that comes late.
        if (!isAtOnce && this.lastPress > shownAt) return EMPTY;
        return from(isSame(copy, reply as Reply)).pipe(
          switchMap((same) => (same ? EMPTY : of(reply))),
        );
      }),
      catchError((error: HttpErrorResponse) => ifUnanswered(error, showCopy)),
    );
    return answer.pipe(
      connect((answered) =>
        merge(
          (isAtOnce ? showCopy : timer(patience).pipe(switchMap(() => showCopy))).pipe(
            takeUntil(answered),
          ),
          answered,
        ),
      ),
    );
  }

  /** Money taken at the desk changes no list of pupils; any other write may change everything. */
  private lastWriteFor(url: string): number {
    return Math.max(
      this.wroteAt.get('generic') ?? 0,
      this.wroteAt.get(offlineEntityType(url)) ?? 0,
    );
  }

  private counted<T>(read: Observable<T>): Observable<T> {
    return defer(() => {
      this.screenReads.next(this.screenReads.value + 1);
      return read.pipe(finalize(() => this.screenReads.next(this.screenReads.value - 1)));
    });
  }
}

const isReply = (event: HttpEvent<unknown>): event is Reply => event instanceof HttpResponse;

/** `otherwise`: the browser may have lost the file behind a copy. */
function show(copy: CachedQuery, request: HttpRequest<unknown>, otherwise: () => Events): Events {
  const headers = request.headers.set('X-From-Offline-Cache', 'true');
  return defer(() => bodyOf(copy, request.responseType)).pipe(
    map((body) => new HttpResponse({ status: 200, body, headers, url: copy.url })),
    catchError(otherwise),
  );
}

/** Copies made by earlier versions hold the value instead of the server's text. */
async function bodyOf({ data }: CachedQuery, type: string): Promise<unknown> {
  if (type !== 'arraybuffer') return data;
  return data instanceof Blob ? data.arrayBuffer() : bytes(JSON.stringify(data));
}

const bytes = (text: string) => new TextEncoder().encode(text).buffer;

async function isSame(copy: CachedQuery, { body }: Reply): Promise<boolean> {
  // With a mark of its own, the server would not have sent it again.
  if (copy.etag || !(copy.data instanceof Blob) || !(body instanceof ArrayBuffer)) return false;
  if (copy.data.size !== body.byteLength) return false;
  const [kept, sent] = [new Uint8Array(await copy.data.arrayBuffer()), new Uint8Array(body)];
  return kept.every((byte, at) => byte === sent[at]);
}

const LONG = 50_000;

/** Anything else may be the record or the lines of a form that somebody is filling in. */
function isAtOnce(url: string, body: unknown): boolean {
  if (!(body instanceof ArrayBuffer)) return false;
  const isList = LIST_BEGINS.test(new TextDecoder().decode(body.slice(0, 40)));
  return isList && (isWholeList(url) || body.byteLength > LONG);
}

/** Unchanged, unanswered or broken: the copy stands. A refusal is one. */
function ifUnanswered<T>(error: unknown, copy: Observable<T>): Observable<T> {
  const { status } = error as HttpErrorResponse;
  const isRefusal = status !== NOT_MODIFIED && status !== 0 && !(status >= 500);
  return isRefusal ? throwError(() => error) : copy;
}

function notAvailable(url: string): HttpErrorResponse {
  return new HttpErrorResponse({
    status: 503,
    statusText: 'Service Unavailable (Offline)',
    url,
    error: { message: NOT_AVAILABLE, offline: true },
  });
}
