import {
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
  concat,
  connect,
  defer,
  delayWhen,
  EMPTY,
  filter,
  finalize,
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
import { apiUrl } from '../../../environments/environment';
import { AuthService } from '../auth.service';
import { firstRowsOf, LIST_BEGINS, PIECE } from '../json-reply';
import { NetworkService } from './network.service';
import { OFFLINE_PAUSES } from './offline-pauses';
import { goesToServer, isPackagedFile, isWholeList, wordless } from './offline-rules';
import { OfflineStore } from './offline-store';
import { CachedQuery, Owner } from './offline.model';
import { clock, COPY_OF, isOutcomeUnknown } from './own-write';
import { familyOf, standsFor } from './families';
import { Freshness } from './freshness';
import {
  ANSWERS_ONCE,
  BEHIND_SCREENS,
  FIRST_ROWS,
  GOOD_SINCE,
  MORE_FOLLOW,
  RENEWS,
  WAITING,
} from './request-marks';

type Events = Observable<HttpEvent<unknown>>;
type Reply = HttpResponse<unknown>;

const NOT_AVAILABLE =
  'Données non disponibles hors ligne. Connectez-vous au réseau pour les charger.';
const NOT_MODIFIED = 304;
/** A server that can answer waits this long for the database to name the copy. */
const LOOKUP = 2_000;

interface FeeLine {
  student_user_id: number;
}

interface Read {
  request: HttpRequest<unknown>;
  send: HttpHandlerFn;
  owner: Owner | null;
}

/**
 * Reads, and the copies that the device keeps of them. A whole or long list that was here before is
 * shown at once and read behind it. Anything else travels quickly, so the server has some seconds before
 * its copy is shown. Its answer takes the copy's place whenever it comes: the same read answers twice.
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
  private readonly freshness = inject(Freshness);
  private readonly pauses = inject(OFFLINE_PAUSES);

  private readonly underWay = new Map<string, { since: number; answer: Observable<Reply> }>();
  private readonly screenReads = new BehaviorSubject(0);
  /** A screen is reading: whatever can wait leaves the line to it. */
  readonly isScreenReading = this.screenReads.pipe(map((reads) => reads > 0));

  read(request: HttpRequest<unknown>, send: HttpHandlerFn, owner: Owner | null): Events {
    const read = { request, send, owner };
    const isBehind = request.context.get(BEHIND_SCREENS);
    if (this.network.isOffline()) return isBehind ? EMPTY : this.withoutNetwork(read);
    if (isPackagedFile(request.url)) return this.packagedFile(read);
    return isBehind ? this.copyThenAnswer(read) : this.counted(this.copyThenAnswer(read));
  }

  /** Nobody else can answer: the database has as long as it takes to open. */
  private withoutNetwork(read: Read): Events {
    const { url, urlWithParams } = read.request;
    const none = () =>
      goesToServer(url) ? throwError(() => notAvailable(urlWithParams)) : this.fetch(read);
    return this.findCopy(read).pipe(
      switchMap((copy) => {
        if (!copy) return none();
        const isOlder = isNewerShown(read.request) && this.freshness.isOutdated(copy);
        return isOlder ? EMPTY : show(copy, read.request, none);
      }),
    );
  }

  /** The first visit waits for its texts, so nothing is looked up before `pauses.copy` is over. */
  private packagedFile(read: Read): Events {
    const answer = this.fetch(read).pipe(tap((reply) => this.keep(read, reply)));
    const copy = timer(this.pauses.copy).pipe(switchMap(() => this.findCopy(read)));
    return this.answerAfter(copy, read, answer);
  }

  /**
   * A long list at once, anything else after `pauses.copy`, and the answer if it says something new. What
   * somebody fills in has its copy only instead of an answer; what is newer than its copy, never.
   */
  private copyThenAnswer(read: Read): Events {
    const { request } = read;
    const waitsForAnswer = request.context.get(ANSWERS_ONCE) || isNewerShown(request);
    return this.findCopyInTime(read).pipe(
      switchMap((known) => {
        if (known && this.isGoodEnough(known, request))
          return show(known, request, () => this.fetch(read));
        const copy = known === undefined ? this.findCopy(read) : of(known);
        const inTime = copy.pipe(delayWhen((found) => this.patienceBefore(found, request)));
        return this.answerAfter(
          waitsForAnswer ? EMPTY : inTime,
          read,
          this.ask(read, known),
          known,
        );
      }),
    );
  }

  /** Somebody has only come back to the window. */
  private isGoodEnough(copy: CachedQuery, { context, url }: HttpRequest<unknown>): boolean {
    const since = context.get(GOOD_SINCE);
    if (since === Infinity || this.freshness.isOutdated(copy)) return false;
    return copy.cachedAt >= since - standsFor(url);
  }

  private patienceBefore(copy: CachedQuery | null, request: HttpRequest<unknown>) {
    if (!copy) return of(0);
    if (isRenewal(request)) return timer(this.pauses.mendedCopy);
    if (this.freshness.isOutdated(copy)) return timer(this.pauses.outdatedCopy);
    return copy.isAtOnce ? of(0) : timer(this.pauses.copy);
  }

  /** `early` is shown if it comes before the answer. */
  private answerAfter(
    early: Observable<CachedQuery | null>,
    read: Read,
    answer: Observable<Reply>,
    known?: CachedQuery | null,
  ): Events {
    let isShown = false;
    const showEarly = early.pipe(
      switchMap((copy) => {
        if (!copy) return EMPTY;
        isShown = true;
        return show(copy, read.request, () => this.fetch(read));
      }),
    );
    const news = answer.pipe(
      catchError((error: HttpErrorResponse) =>
        isShown && !isRefusal(error) ? EMPTY : this.copyInstead(error, read, known),
      ),
    );
    return news.pipe(connect((answered) => merge(showEarly.pipe(takeUntil(answered)), answered)));
  }

  /** Unchanged, unanswered or broken: the copy stands, also one that the database finds only now. */
  private copyInstead(error: HttpErrorResponse, read: Read, known?: CachedQuery | null): Events {
    const failed = () => throwError(() => error);
    if (isRefusal(error)) return failed();
    return (known ? of(known) : this.findCopy(read)).pipe(
      switchMap((copy) => {
        if (!copy) return failed();
        const isOlder = isNewerShown(read.request) && error.status !== NOT_MODIFIED;
        const confirmed = { ...copy, cachedAt: this.freshness.readAt(copy) };
        return isOlder ? EMPTY : show(confirmed, read.request, () => this.fetch(read));
      }),
    );
  }

  /** One answer for all who ask for the same address at once, unless somebody wrote in between. */
  private ask(read: Read, copy?: CachedQuery | null): Observable<Reply> {
    const { request, owner } = read;
    const key = keyOf(request);
    const asker = [owner, request.headers.get('Authorization')].join();
    const id = [key, request.responseType, asker, copy?.etag].join(' ');
    const since = clock();
    const known = this.underWay.get(id);
    const isFresh = known && since - known.since < this.pauses.answer;
    if (isFresh && this.freshness.changedAt([familyOf(request.url)]) < known.since)
      return known.answer;

    const asked = copy?.etag
      ? request.clone({ setHeaders: { 'If-None-Match': copy.etag } })
      : request;
    const answer: Observable<Reply> = this.fetch({ ...read, request: asked }).pipe(
      tap({
        next: (reply) => {
          this.freshness.noteRead(request.urlWithParams, since);
          this.keep(read, reply, since);
        },
        error: ({ status }: HttpErrorResponse) => {
          if (status !== NOT_MODIFIED) return;
          this.freshness.noteRead(request.urlWithParams, since);
          this.store.confirmReply(key, since).catch(() => undefined);
        },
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

  /** Goes on for as long as something arrives; a line silent for `pauses.answer` is dead. */
  fetch({ request, send }: Pick<Read, 'request' | 'send'>): Observable<Reply> {
    return send(request.clone({ reportDownloadProgress: true })).pipe(
      timeout({
        each: request.timeout ?? this.pauses.answer,
        with: () => throwError(() => wordless(0, request.urlWithParams)),
      }),
      filter(isReply),
    );
  }

  /** Null when the device has none for this person. */
  private findCopy({ request, owner }: Read): Observable<CachedQuery | null> {
    return defer(() => this.store.reply(keyOf(request))).pipe(
      catchError(() => of(undefined)),
      map((copy) => {
        const isTheirs =
          isPackagedFile(request.url) ||
          (copy?.owner === (owner ?? undefined) && owner === this.auth.owner());
        if (!copy || !isTheirs) return null;
        return { ...copy, cachedAt: this.freshness.readAt(copy) };
      }),
    );
  }

  /** Undefined when the database keeps the server waiting: the copy may still come. */
  private findCopyInTime(read: Read): Observable<CachedQuery | null | undefined> {
    return this.findCopy(read).pipe(timeout({ first: LOOKUP, with: () => of(undefined) }));
  }

  /** A payment is answered with what its payer owes now: that is the newest copy of those lines. */
  keepFeeLines(answer: unknown, owner: Owner | null): void {
    const { student_fees: data } = Object(answer) as { student_fees?: FeeLine[] };
    if (!data?.length) return;
    const address = `${apiUrl}/student-fees?student_user_id=${data[0].student_user_id}`;
    const request = new HttpRequest('GET', address);
    const body = new Blob([JSON.stringify({ data })]);
    const at = clock();
    this.freshness.noteRead(address, at);
    this.keep({ request, owner }, new HttpResponse({ body }), at);
  }

  private keep(
    { request, owner }: Omit<Read, 'send'>,
    { body, headers }: Reply,
    cachedAt = Date.now(),
  ): void {
    const isEverybodys = isPackagedFile(request.url);
    // Asked before a profile switch and answered behind it, a reply is the other school's.
    if (!isEverybodys && (owner !== this.auth.owner() || this.auth.isUncertain())) return;
    const url = request.urlWithParams;
    const kept = {
      key: keyOf(request),
      url,
      data: body,
      cachedAt,
      etag: headers.get('ETag') ?? undefined,
      isAtOnce: isAtOnce(url, body),
    };
    this.store
      .keepReply(isEverybodys || !owner ? kept : { ...kept, owner })
      .catch((error) => console.error('[OfflineInterceptor] Error saving query cache:', error));
  }

  private counted<T>(read: Observable<T>): Observable<T> {
    return defer(() => {
      this.screenReads.next(this.screenReads.value + 1);
      return read.pipe(finalize(() => this.screenReads.next(this.screenReads.value - 1)));
    });
  }
}

const isRenewal = ({ context }: HttpRequest<unknown>) => context.get(RENEWS);
/** No older copy may come back, unless what was recorded since lies over it, see `withWaiting`. */
const isNewerShown = ({ context }: HttpRequest<unknown>) =>
  context.get(BEHIND_SCREENS) || (context.get(RENEWS) && !context.get(WAITING));

const keyOf = (request: HttpRequest<unknown>) => `GET:${request.urlWithParams}`;

const isReply = (event: HttpEvent<unknown>): event is Reply => event instanceof HttpResponse;

/** `otherwise`: the browser may have lost the file behind a copy. */
function show(copy: CachedQuery, request: HttpRequest<unknown>, otherwise: () => Events): Events {
  const headers = request.headers
    .set('X-From-Offline-Cache', 'true')
    .set(COPY_OF, String(copy.cachedAt));
  const isText = request.responseType === 'arraybuffer' && copy.data instanceof Blob;
  const whole = defer(() => (isText ? (copy.data as Blob).arrayBuffer() : of(copy.data)));
  return concat(beginOf(copy, request), whole).pipe(
    map((body) => new HttpResponse({ status: 200, body, headers, url: copy.url })),
    catchError(otherwise),
  );
}

/** The device takes a second or more to hand out a list of thousands. */
function beginOf({ data }: CachedQuery, request: HttpRequest<unknown>): Observable<unknown> {
  const isWanted = request.context.get(FIRST_ROWS) && !isRenewal(request);
  if (!isWanted || !(data instanceof Blob) || data.size < 5 * PIECE) return EMPTY;
  return defer(() => data.slice(0, 2 * PIECE).arrayBuffer()).pipe(
    map(firstRowsOf),
    catchError(() => EMPTY),
    tap(() => request.context.set(MORE_FOLLOW, true)),
    finalize(() => request.context.set(MORE_FOLLOW, false)),
  );
}

const LONG = 50_000;

/** Anything else may be the record or the lines of a form that somebody is filling in. */
function isAtOnce(url: string, body: unknown): boolean {
  if (!(body instanceof ArrayBuffer)) return false;
  const isList = LIST_BEGINS.test(new TextDecoder().decode(body.slice(0, 40)));
  return isList && (isWholeList(url) || body.byteLength > LONG);
}

const isRefusal = (error: HttpErrorResponse) =>
  error.status !== NOT_MODIFIED && !isOutcomeUnknown(error);

function notAvailable(url: string): HttpErrorResponse {
  return new HttpErrorResponse({
    status: 503,
    statusText: 'Service Unavailable (Offline)',
    url,
    error: { message: NOT_AVAILABLE, offline: true },
  });
}
