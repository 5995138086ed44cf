import { Location } from '@angular/common';
import {
  HttpContext,
  HttpErrorResponse,
  HttpEvent,
  HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { computed, inject, Injectable, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import {
  catchError,
  filter,
  finalize,
  from,
  map,
  merge,
  Observable,
  of,
  ReplaySubject,
  Subject,
  switchMap,
  takeWhile,
  tap,
  throwError,
} from 'rxjs';
import { currentAsker } from '../asker';
import { AuthService } from '../auth.service';
import { newId } from '../new-id';
import { SheetReply } from '../reply';
import { familyOf, touchedBy } from './families';
import { Freshness } from './freshness';
import { OFFLINE_PAUSES, within } from './offline-pauses';
import {
  goesToServer,
  isLeftAlone,
  isPartOfAnother,
  isQueueable,
  isRepeatable,
  isReplay,
  isSameWay,
  isTurnedAway,
  leftOf,
  offlineActionSummary,
  offlineEntityType,
  replaces,
  speaksFor,
  wayOf,
  withoutSecrets,
  wordless,
} from './offline-rules';
import { QueuedWrite, SyncQueueItem } from './offline.model';
import {
  asOwnWrite,
  clock,
  isOutcomeUnknown,
  isQueuedReply,
  isUnderWay,
  NotSentError,
  OwnWrite,
  readable,
  saysAll,
  verdictsIn,
} from './own-write';
import { CALLED, OWN_WRITE, SESSION_CALL, SINGLE } from './request-marks';
import { leavesByItself, SyncQueue } from './sync-queue';

type Events = Observable<HttpEvent<unknown>>;
type Ending = HttpResponse<unknown> | HttpErrorResponse;

interface RecordedReply extends SheetReply {
  data?: unknown;
  student_fees?: readonly object[];
  /** The account exists, but its owner may not have been told. */
  meta?: { credentials_delivery?: { status?: string; message?: string } };
}

type Way = QueuedWrite & { readonly end: Promise<unknown> };

/** Enough for an evening's work between two reads of the same list. */
const MOST_KEPT = 200;

/**
 * What became of each write of a person, whichever screen sent it. Screens need not ask: their reads
 * are made again when a write that touches them has ended (`latestRead`, `PagedList`), corrections lie
 * over older replies (`withWaiting`), and the frame tells the ends that no screen has told.
 */
@Injectable({ providedIn: 'root' })
export class WriteRecord {
  private readonly auth = inject(AuthService);
  private readonly location = inject(Location);
  private readonly queue = inject(SyncQueue);
  private readonly freshness = inject(Freshness);
  private readonly pauses = inject(OFFLINE_PAUSES);

  /** What this window sends or has sent; the rest stands in the queue. */
  private readonly live = signal<readonly OwnWrite[]>([]);
  private readonly unheard = signal<ReadonlySet<string>>(new Set());
  /** While a queue is being sent, lists wait for its end instead of following each entry. */
  readonly isRunning = signal(false);

  /** Oldest first: the newest correction lies on top. */
  readonly writes = computed<readonly OwnWrite[]>(() => {
    const owner = this.auth.owner();
    const unheard = this.unheard();
    const live = new Map(this.live().map((write) => [write.id, write]));
    // Of a write that nothing sends any more, this window knows most.
    const kept = this.queue
      .all()
      .map(asOwnWrite)
      .map((write) => (write.state === 'unclear' && live.get(write.id)) || write);
    for (const { id } of kept) live.delete(id);
    return [...kept, ...live.values()]
      .filter((write) => write.owner === owner)
      .sort((a, b) => a.timestamp - b.timestamp)
      .map((write) => (unheard.has(write.id) ? { ...write, isUnheard: true } : write));
  });
  /** What the server has not answered yet, oldest first. */
  readonly underWay = computed(() => this.writes().filter(isUnderWay));

  /** How many writes of this run were refused, or ended without anybody knowing how. */
  failures = 0;

  /** Counts the pages that were opened: an answer is heard on the page that asked. */
  private visit = 0;
  private path = '';
  private readonly visits = new Map<string, number>();
  private readonly lists = new Map<string, () => readonly object[]>();
  /** The last correction under way to each record. */
  private readonly ways = new Map<string | undefined, Way>();
  private readonly overtakes = new Subject<QueuedWrite>();
  /** Just ended, while older entries of the queue lose what they say of the same. */
  private readonly superseding = new Set<OwnWrite>();

  constructor() {
    inject(Router)
      .events.pipe(takeUntilDestroyed())
      .subscribe((event) => event instanceof NavigationEnd && this.turnPage());
  }

  /** One may write while the page is made: only its address is there then. */
  private turnPage(): string {
    const path = this.location.path().split('?')[0];
    if (path !== this.path) this.visit++;
    return (this.path = path);
  }

  /**
   * A write of whoever is signed in gets its id, is stored if it may wait, and followed to its end. Goes on
   * when the screen that asked has been left.
   */
  follow(request: HttpRequest<unknown>, send: (request: HttpRequest<unknown>) => Events): Events {
    const { method, urlWithParams: url, body, headers } = request;
    const owner = this.auth.owner();
    const isOwn = method !== 'GET' && goesToServer(request.url) && !isReplay(request);
    if (!owner || !isOwn || request.context.get(SESSION_CALL)) return send(request);
    const key = isLeftAlone(request) ? undefined : JSON.stringify([method, url, body], readable);
    const id = headers.get('X-Sync-Id') ?? this.unclearId(key) ?? newId();
    const earlier = untracked(this.writes).find((sent) => sent.id === id);
    const { recorded, ...single } = request.context.get(SINGLE) ?? {};
    // The screen may go on changing its own object meanwhile.
    const typed = withoutSecrets(body);
    const write: QueuedWrite = {
      id,
      url,
      method,
      body: typed,
      headers: storedHeaders(request),
      entityType: offlineEntityType(url),
      summary: offlineActionSummary(method, url),
      owner,
      page: this.turnPage(),
      called: request.context.get(CALLED) || currentAsker()?.called,
      single: 'key' in single ? single : undefined,
      isTrace: !isQueueable(request),
      sentAt: earlier?.sentAt,
      recorded: earlier ? earlier.recorded : (recorded ?? this.countLike({ url, body: typed })),
    };
    // A context may serve several requests, and this one may have to wait.
    const context = new HttpContext();
    for (const token of request.context.keys()) context.set(token, request.context.get(token));
    context.set(OWN_WRITE, write);
    const sent = request.clone({ context, setHeaders: key ? { 'X-Sync-Id': write.id } : {} });
    // A second correction must not overtake a slow first one.
    const before = this.ways.get(wayOf(write));
    const end = this.begin(write, key);
    const turn = before ? from(this.freeWay(write, before)) : of(undefined);
    const events = turn.pipe(
      switchMap(() => send(sent)),
      tap({
        next: (event) => event instanceof HttpResponse && end(event),
        error: end,
      }),
      catchError((error: HttpErrorResponse) =>
        throwError(() => (error.status || write.sentAt ? error : new NotSentError({ url }))),
      ),
      finalize(() => end()),
    );
    if (write.isTrace) {
      if (write.single || (body instanceof FormData && !isPartOfAnother(url)))
        this.queue.send(traceOf(write));
      return events;
    }
    this.queue.send(write);
    const replay = new ReplaySubject<HttpEvent<unknown>>();
    events.subscribe(replay);
    return replay.asObservable();
  }

  /** The rows of a list on screen, until it is left; `url` is where new ones are sent. */
  show(url: string, rows: () => readonly object[]): () => void {
    this.lists.set(url, rows);
    return () => this.lists.get(url) === rows && this.lists.delete(url);
  }

  rowsAt(url: string): readonly object[] {
    return this.lists.get(url)?.() ?? [];
  }

  /** How many records that say the same the list on screen shows. */
  countLike({ url, body }: Pick<OwnWrite, 'url' | 'body'>): number {
    return untracked(() => this.rowsAt(url)).filter((row) => saysAll(row, body)).length;
  }

  /** Resolves when the correction under way to the same record has ended. */
  wayIsFree(write: QueuedWrite): Promise<unknown> | undefined {
    return this.ways.get(wayOf(write))?.end;
  }

  /**
   * A file or a password has no time limit. A photo or a logo is answered as soon as it has arrived, so the next write
   * waits a moment for it; for anything else, as long as for an answer.
   */
  private async freeWay(write: QueuedWrite, before: Way): Promise<void> {
    const isFree = before.end.then(() => true);
    const isPicture = /\/(avatar|logo)$/.test(before.url);
    const pause = isPicture ? this.pauses.olderFirst : this.pauses.answer;
    const isLimited = !before.isTrace && !write.isTrace;
    while (!(await (isLimited ? isFree : within(pause, isFree)))) this.overtake(write);
  }

  /** Ends the connection of what is still on its way to the same record: it would arrive behind this write. */
  overtake(write: QueuedWrite): void {
    this.overtakes.next(write);
  }

  /** Fails without an answer when a later write overtakes it. */
  untilOvertaken(request: HttpRequest<unknown>, events: Events): Events {
    const { method, urlWithParams: url, body } = request;
    const write = { method, url, body, owner: this.auth.owner() };
    const end = this.overtakes.pipe(
      filter((later) => isSameWay(later, write)),
      map(() => {
        throw wordless(0, url);
      }),
    );
    return merge(events, end).pipe(takeWhile((event) => !(event instanceof HttpResponse), true));
  }

  /** Whether what can't wait, a file or a form with a password, is on its way and says some of it anew. */
  isSaidAnew(write: QueuedWrite): boolean {
    const onTheirWay = untracked(this.writes).filter(({ state }) => state === 'sending');
    return [...onTheirWay, ...this.superseding].some(
      (later) => later.isTrace && isSameWay(later, write) && leftOf(write, later) !== write.body,
    );
  }

  /** The write leaves the device. */
  markSent(write: QueuedWrite): void {
    const sentAt = (write.sentAt ??= Date.now());
    this.live.update((writes) =>
      writes.map((item) => (item.id === write.id ? { ...item, sentAt } : item)),
    );
  }

  /** The write sets out. Tell the answer or the failure, or nothing when it was given up. */
  private begin(write: QueuedWrite, key?: string): (ending?: Ending) => void {
    const item = { ...write, key, timestamp: Date.now(), retryCount: 0, state: 'sending' } as const;
    const { visit } = this;
    const wasUnclear = untracked(this.writes).some(
      ({ id, state }) => id === item.id && state === 'unclear',
    );
    const asker = currentAsker();
    const isHeard = asker?.isHeard ?? (() => this.visit === visit);
    this.visits.set(item.id, visit);
    this.live.update((writes) => [...writes.filter(({ id }) => id !== item.id), item]);
    let arrive: () => void = () => undefined;
    const arrival = new Promise<void>((resolve) => (arrive = resolve));
    const place = wayOf(item);
    // Given up while it waits for the one before, it doesn't free the way for the next.
    const end = Promise.all([this.ways.get(place)?.end, arrival]);
    const way = { ...write, end };
    void end.then(() => this.ways.get(place) === way && this.ways.delete(place));
    if (place) this.ways.set(place, way);

    let hasEnded = false;
    return (ending) => {
      if (hasEnded) return;
      hasEnded = true;
      arrive();
      const status = ending?.status ?? 0;
      if (!status && this.isReplaced(item)) {
        this.live.update((writes) => writes.filter(({ id }) => id !== item.id));
        return void this.queue.settle(item);
      }
      // Whoever must sign in again reads no answer on the page.
      if (!isHeard() || status === 401) this.unheard.update((ids) => new Set(ids).add(item.id));
      if (ending instanceof HttpResponse && isQueuedReply(ending.body)) {
        this.live.update((writes) => writes.filter(({ id }) => id !== item.id));
        if (asker) asker.kept = item.id;
      } else {
        const outcome = isTurnedAway(status) && wasUnclear ? UNCLEAR : outcomeOf(ending);
        const { sentAt } = isTurnedAway(status) ? item : write;
        this.end({ ...item, sentAt }, outcome);
        // What nobody has judged stays on the device, and leaves only when its owner says so. An enrolment
        // that was not sent is no question, nor is a file without words that did not leave or can be sent anew.
        const isQuestion = item.single
          ? !!sentAt
          : item.isTrace && (hasWords(item) || (!!sentAt && !isRepeatable(item)));
        const isKept = outcome.state === 'unclear' && isQuestion;
        const isKnown = outcome.state === 'recorded' || namesPupil(ending);
        // Of several tries for one child, the last speaks for all.
        if (isKept || isKnown)
          this.forgetTraces(({ id }) => !!item.single?.onTopOf.includes(id), isKnown);
        if (isKept) void this.queue.settle(item, { status: 'unclear', sentAt });
        else if (status === 401) void this.queue.settle(item, { ...SESSION_ENDED, sentAt });
        else void this.queue.settle(item);
      }
      this.freshness.report([item.url]);
    };
  }

  /** Entered since the page was opened: the page itself speaks of it. */
  isOfThisVisit(id: string): boolean {
    return this.visits.get(id) === this.visit;
  }

  /**
   * The id of an equal write without a clear answer, as long as its page stays open: that says that a new
   * try counts once.
   */
  private unclearId(key?: string): string | undefined {
    const isSame = (write: OwnWrite) =>
      write.state === 'unclear' && !!key && write.key === key && this.isOfThisVisit(write.id);
    return untracked(this.writes).filter(isSame).at(-1)?.id;
  }

  /** A run has sent an entry of the queue. No screen has read what the answer adds. */
  sent(item: SyncQueueItem, reply: unknown): void {
    const outcome = recordedBy(reply);
    if (outcome.notFor || (outcome.rows && !this.isOfThisVisit(item.id)))
      this.unheard.update((ids) => new Set(ids).add(item.id));
    this.end(asOwnWrite(item), outcome);
  }

  /** When any of this last changed; 0 while a write that touches it is still on its way. */
  changedAt(families: ReadonlySet<string>): number {
    const changedAt = this.freshness.changedAt(families);
    if (this.isRunning()) return 0;
    const isTouched = ({ state, url }: OwnWrite) =>
      state === 'sending' && [...touchedBy(familyOf(url))].some((family) => families.has(family));
    return this.live().some(isTouched) ? 0 : changedAt;
  }

  /** Recorded, but no list has been read since: nobody has seen it there yet. */
  isUnread({ url, method, state, endedAt = 0 }: OwnWrite): boolean {
    // A correction shows in its own list, which may be slower than others of the family.
    const list =
      method === 'POST' ? undefined : this.freshness.lastRead(url.slice(0, url.lastIndexOf('/')));
    return state === 'recorded' && (list ?? this.freshness.lastRead(familyOf(url)) ?? 0) < endedAt;
  }

  /** Its end has been read, or is of no interest. */
  dismiss(id: string): void {
    this.unheard.update((ids) => new Set([...ids].filter((other) => other !== id)));
    this.live.update((writes) => writes.filter((write) => write.id !== id || !isRefusal(write)));
  }

  /** The server has told of this child: what became of earlier tries is no question any more. */
  forgetAbout(about: string): void {
    this.forgetTraces(({ single }) => single?.about === about, true);
  }

  private forgetTraces(isMeant: (write: OwnWrite) => boolean, isKnown: boolean): void {
    const traces = untracked(this.writes)
      .filter((write) => write.isTrace && write.state === 'unclear' && isMeant(write))
      .map(({ id }) => id);
    if (!traces.length) return;
    if (isKnown) this.live.update((writes) => writes.filter(({ id }) => !traces.includes(id)));
    void Promise.all(traces.map((id) => this.queue.drop(id))).then(() => this.queue.reload());
  }

  /** A later write says all of it anew, and tells how that ends. */
  private isReplaced(write: OwnWrite): boolean {
    return untracked(this.live).some(
      (later) => later.state === 'sending' && later.id !== write.id && replaces(later, write),
    );
  }

  private async supersede(write: OwnWrite): Promise<void> {
    this.superseding.add(write);
    try {
      await this.queue.dropSuperseded(write);
    } finally {
      this.superseding.delete(write);
    }
  }

  private end(item: OwnWrite, outcome: Partial<OwnWrite>): void {
    // Somebody wanted this one on top of those whose end nobody knows: that question is answered.
    if (outcome.state === 'recorded' && item.single)
      for (const { id, single } of untracked(this.live))
        if (single && item.single.onTopOf.includes(id)) single.isDecided = true;
    if (outcome.state === 'recorded') {
      void this.supersede(item);
      this.freshness.reportRecorded(item.url, item.owner);
      // What money may come on top of is asked about, see `SingleWriteService`.
      this.live.update((writes) =>
        writes.filter((write) => !isFailure(write) || write.single || !speaksFor(item, write)),
      );
    } else this.failures++;
    const ended = { ...item, ...outcome, endedAt: clock() };
    // What waits for the same record arrives behind it: a new try counts again.
    const isBehind = (older: SyncQueueItem) => leavesByItself(older) && isSameWay(older, item);
    if (ended.state === 'unclear' && this.queue.all().some(isBehind)) ended.key = undefined;
    const isKept = !isRefusal(ended) || this.unheard().has(item.id);
    this.live.update((writes) =>
      [...writes.filter(({ id }) => id !== item.id), ...(isKept ? [ended] : [])].slice(-MOST_KEPT),
    );
  }
}

const storedHeaders = ({ headers }: HttpRequest<unknown>) =>
  Object.fromEntries(
    headers
      .keys()
      .filter((name) => headers.get(name) && name.toLowerCase() !== 'authorization')
      .map((name) => [name, headers.get(name) ?? '']),
  );

const UNCLEAR = { state: 'unclear' } as const;
const SESSION_ENDED = {
  status: 'failed',
  errorMessage: "La session a pris fin avant l'envoi.",
} as const;

/** Of a child who is enrolled only the name and the payment, never a password; of a pupil's copy the text. */
const TOLD = /^(first_name|last_name|birth_date|type|label|title|body_text)$|_(cents|method|at)$/;
const traceOf = (write: QueuedWrite): QueuedWrite => ({
  ...write,
  headers: {},
  body: Object.fromEntries(Object.entries(write.body ?? {}).filter(([name]) => TOLD.test(name))),
  // The key repeats all that was typed.
  single: write.single && { ...write.single, key: '' },
});

const hasWords = (write: QueuedWrite) => Object.keys(Object(traceOf(write).body)).length > 0;

/** A refusal that names the pupil whom the server knows already. */
const namesPupil = (ending?: Ending) =>
  ending instanceof HttpErrorResponse && !!(ending.error as { pupil?: object } | null)?.pupil;

const isFailure = ({ state }: OwnWrite) => state === 'unclear' || state === 'refused';
const isRefusal = ({ state }: OwnWrite) => state === 'refused';

function outcomeOf(ending?: Ending): Partial<OwnWrite> {
  if (ending instanceof HttpResponse) return recordedBy(ending.body);
  if (isOutcomeUnknown(ending)) return { state: 'unclear' };
  const message = (ending?.error as { message?: unknown } | null)?.message;
  return { state: 'refused', ...(typeof message === 'string' && { errorMessage: message }) };
}

function recordedBy(reply: unknown): Partial<OwnWrite> {
  const { data: record, student_fees, meta, left_out, overtaken } = (reply ?? {}) as RecordedReply;
  const delivery = meta?.credentials_delivery;
  return {
    state: 'recorded',
    ...(isRecord(record) && { record }),
    ...(student_fees && { feeLines: student_fees }),
    ...((left_out?.length || overtaken?.length) && { notFor: { left_out, overtaken } }),
    rows: verdictsIn(reply),
    // Also in place of an earlier refusal's reason.
    errorMessage: delivery?.status === 'failed' ? delivery.message : undefined,
  };
}

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && 'id' in value;
