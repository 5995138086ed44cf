import {
  HttpErrorResponse,
  HttpEvent,
  HttpHandlerFn,
  HttpInterceptorFn,
  HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { inject, Injectable, untracked } from '@angular/core';
import {
  catchError,
  defer,
  finalize,
  map,
  Observable,
  of,
  ReplaySubject,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import { AuthService } from '../auth.service';
import { NetworkService } from './network.service';
import {
  goesToServer,
  isLeftAlone,
  isPackagedFile,
  isQueueable,
  offlineActionSummary,
  offlineEntityType,
} from './offline-rules';
import { OfflineStore } from './offline-store';
import { OfflineQueuedReply, Owner, QueuedWrite } from './offline.model';
import { SyncManager } from './sync-manager';

type Events = Observable<HttpEvent<unknown>>;

const KEPT_OFFLINE =
  'Action enregistrée en mode hors-ligne. Elle sera automatiquement synchronisée lors de la reconnexion.';
const KEPT_INTERRUPTED = 'Connexion interrompue. Action enregistrée pour synchronisation différée.';
const NOT_AVAILABLE =
  'Données non disponibles hors ligne. Connectez-vous au réseau pour les charger.';

/** Reads are kept and shown again without a network; writes without an answer wait in the queue. */
@Injectable({ providedIn: 'root' })
export class OfflineInterceptor {
  private readonly auth = inject(AuthService);
  private readonly network = inject(NetworkService);
  private readonly store = inject(OfflineStore);
  private readonly sync = inject(SyncManager);

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Events {
    const send: HttpHandlerFn = (sent) => next(sent).pipe(catchError(clarify));
    // Read now, in the turn in which the request got its token.
    const owner = this.auth.offlineOwner();
    if (isLeftAlone(request)) return send(request);
    if (request.method === 'GET') return this.read(request, send, owner);
    if (owner && isQueueable(request)) return onItsOwn(this.write(request, send, owner));
    return send(request);
  }

  private read(request: HttpRequest<unknown>, send: HttpHandlerFn, owner: Owner | null): Events {
    const url = request.urlWithParams;
    const key = `GET:${url}`;
    const isEverybodys = isPackagedFile(request.url);

    const copy = defer(() => this.store.reply(key)).pipe(
      catchError(() => of(undefined)),
      map((kept) => {
        const isTheirs = kept?.owner === owner && owner === this.auth.offlineOwner();
        if (!kept || !(isEverybodys || isTheirs)) return null;
        const headers = request.headers.set('X-From-Offline-Cache', 'true');
        return new HttpResponse({ status: 200, body: kept.data, headers, url });
      }),
    );
    const copyOr = (otherwise: () => Events): Events =>
      copy.pipe(switchMap((reply) => (reply ? of(reply) : otherwise())));

    if (this.network.isOffline()) {
      return copyOr(() =>
        goesToServer(request.url) ? throwError(() => notAvailable(url)) : send(request),
      );
    }
    return send(request).pipe(
      tap((event) => {
        if (!(event instanceof HttpResponse) || !(isEverybodys || owner)) return;
        const reply = { key, url, data: event.body, cachedAt: Date.now() };
        this.store
          .keepReply(isEverybodys || !owner ? reply : { ...reply, owner })
          .catch((error) => console.error('[OfflineInterceptor] Error saving query cache:', error));
      }),
      catchError((error: HttpErrorResponse) => {
        const failed = () => throwError(() => error);
        return error.status === 0 || error.status >= 500 ? copyOr(failed) : failed();
      }),
    );
  }

  private write(request: HttpRequest<unknown>, send: HttpHandlerFn, owner: Owner): Events {
    const token = this.auth.token();
    const write: QueuedWrite = {
      // A payment pressed again keeps the id of the first press.
      id: request.headers.get('X-Sync-Id') ?? this.sync.generateUUID(),
      url: request.urlWithParams,
      method: request.method,
      // The screen may go on changing its own object while the write waits.
      body: JSON.parse(JSON.stringify(request.body)) as unknown,
      headers: storedHeaders(request),
      entityType: offlineEntityType(request.url),
      summary: offlineActionSummary(request.method, request.url),
      owner,
    };
    const stamped = request.clone({ body: write.body, setHeaders: { 'X-Sync-Id': write.id } });

    const keep = (message: string, ifNotStored: () => Events): Events =>
      defer(() => this.sync.enqueue(write)).pipe(
        map(({ id }) => queuedReply(id, message, write.url)),
        catchError(ifNotStored),
      );
    const keepInterrupted = (error: HttpErrorResponse) =>
      keep(KEPT_INTERRUPTED, () => throwError(() => error));
    const sendNow = () =>
      send(stamped).pipe(
        catchError((error: HttpErrorResponse) =>
          error.status === 0 ? keepInterrupted(error) : throwError(() => error),
        ),
      );

    const sendInTurn = (): Events => {
      if (this.network.isOffline()) return keep(KEPT_OFFLINE, () => send(stamped));
      if (this.sync.isClear()) return sendNow();
      return defer(() => this.sync.letOlderGoFirst()).pipe(
        switchMap((isClear) => {
          const isSameSession = this.auth.offlineOwner() === owner && this.auth.token() === token;
          return isClear && isSameSession ? sendNow() : keepInterrupted(wordless(0, write.url));
        }),
      );
    };
    return sendInTurn().pipe(finalize(this.sync.setOut(write)));
  }
}

/** Untracked: an effect that sends a request must not run again whenever the queue changes. */
export const offlineInterceptor: HttpInterceptorFn = (request, next) =>
  untracked(() => inject(OfflineInterceptor).intercept(request, next));

/**
 * The sign-in page of a public Wi-Fi answers 200 with a page of its own: nobody has answered. And a
 * cut connection brings the browser's own words ("Failed to fetch"), which no screen may take for the server's.
 */
function clarify(error: HttpErrorResponse): Observable<never> {
  const { status, url } = error;
  const isServers = status >= 300 && !(error.error instanceof Error);
  return throwError(() => (isServers ? error : wordless(status < 300 ? 0 : status, url)));
}

function wordless(status: number, url: string | null): HttpErrorResponse {
  return new HttpErrorResponse({ status, url: url ?? undefined });
}

function notAvailable(url: string): HttpErrorResponse {
  return new HttpErrorResponse({
    status: 503,
    statusText: 'Service Unavailable (Offline)',
    url,
    error: { message: NOT_AVAILABLE, offline: true },
  });
}

function queuedReply(queue_id: string, message: string, url: string) {
  const body: OfflineQueuedReply = { success: true, offline: true, queue_id, message };
  return new HttpResponse<unknown>({ status: 202, statusText: 'Accepted', url, body });
}

function storedHeaders({ headers }: HttpRequest<unknown>): Record<string, string> {
  const entries = headers.keys().map((name) => [name, headers.get(name) ?? '']);
  return Object.fromEntries(
    entries.filter(([name, value]) => value && name.toLowerCase() !== 'authorization'),
  ) as Record<string, string>;
}

/** Goes on when the screen that asked has been left. */
function onItsOwn(events: Events): Events {
  const replay = new ReplaySubject<HttpEvent<unknown>>();
  events.subscribe(replay);
  return replay.asObservable();
}
