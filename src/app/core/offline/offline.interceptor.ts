import {
  HttpErrorResponse,
  HttpEvent,
  HttpHandlerFn,
  HttpInterceptorFn,
  HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { DestroyRef, inject, Injectable, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, defer, from, map, Observable, of, switchMap, tap, throwError } from 'rxjs';
import { AuthService } from '../auth.service';
import { besideSwitches } from '../profile-switch';
import { tellUnusable } from '../unusable-reply';
import { OWN_WRITE, SESSION_CALL } from './request-marks';
import { NetworkService } from './network.service';
import { OFFLINE_PAUSES } from './offline-pauses';
import { goesToServer, isLeftAlone, isOutage, isQueueable, wordless } from './offline-rules';
import { OfflineReads } from './offline-reads';
import { OfflineQueuedReply, Owner, QueuedWrite } from './offline.model';
import { SyncManager } from './sync-manager';
import { WriteRecord } from './write-record';

type Events = Observable<HttpEvent<unknown>>;

const NOT_MODIFIED = 304;
const KEPT_OFFLINE =
  'Action enregistrée en mode hors-ligne. Elle sera automatiquement synchronisée lors de la reconnexion.';
const KEPT_INTERRUPTED = 'Connexion interrompue. Action enregistrée pour synchronisation différée.';

/**
 * The entrance of this folder. Reads are kept and shown again without a network; writes are stored before
 * they leave, and those without an answer wait.
 *
 * A read: its screen marks what it is for (`request-marks`) → `offline-reads` chooses who answers first, the
 * server or the copy in `offline-store`; the server's later answer replaces the copy (stale-while-revalidate)
 * → what the server did not know yet when it answered lies over it (optimistic update, `with-waiting`).
 *
 * A write: `write-record` gives it its id (idempotency key), has it stored in `sync-queue` (the outbox) and
 * follows it to its end → it is sent here, after older ones → its answer takes it out of the queue; without
 * one, or when its window has ended, `sync-manager` sends it later under the same id; cut off by a sign-out,
 * it waits for its owner's word → `freshness` knows which reads it has made outdated (cache invalidation), and
 * their screens read again.
 */
@Injectable({ providedIn: 'root' })
export class OfflineInterceptor {
  private readonly auth = inject(AuthService);
  private readonly network = inject(NetworkService);
  private readonly reads = inject(OfflineReads);
  private readonly record = inject(WriteRecord);
  private readonly sync = inject(SyncManager);
  private readonly pauses = inject(OFFLINE_PAUSES);
  private readonly destroyRef = inject(DestroyRef);

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Events {
    return this.record.follow(request, (followed) => this.pass(followed, next));
  }

  private pass(request: HttpRequest<unknown>, next: HttpHandlerFn): Events {
    const write = request.context.get(OWN_WRITE);
    // Of the turn in which the request got its token; a write may have waited since.
    const owner = write ? write.owner : this.auth.owner();
    const isRead = request.method === 'GET' && goesToServer(request.url);
    const send: HttpHandlerFn = (sent) =>
      next(sent).pipe(
        tap(refusePage),
        catchError(clarify),
        tap({
          next: (event) => {
            if (!(event instanceof HttpResponse)) return;
            if (isRead) this.sync.hear(true);
            else this.reads.keepFeeLines(event.body, owner);
          },
          error: ({ status }: HttpErrorResponse) =>
            isRead && isOutage(status) && this.sync.hear(status === NOT_MODIFIED),
        }),
      );
    const sendSurely: HttpHandlerFn = (sent) =>
      request.context.get(SESSION_CALL) || !goesToServer(request.url)
        ? send(sent)
        : this.sendForOwner(sent, send, owner);
    if (request.method === 'GET')
      return isLeftAlone(request)
        ? this.reads.fetch({ request, send: sendSurely })
        : this.reads.read(request, sendSurely, owner);
    if (write && isQueueable(request)) return this.write(request, write, sendSurely);
    // A file or a password can't wait, but what is being sent to the same record must not arrive behind it.
    if (!write || !this.sync.isSending(write)) return sendSurely(request);
    return defer(() => this.sync.whenArrived(write)).pipe(
      tap(() => this.record.overtake(write)),
      switchMap(() => sendSurely(request)),
    );
  }

  /** Counts as unanswered while the server may take it for another profile's. */
  private sendForOwner(
    request: HttpRequest<unknown>,
    send: HttpHandlerFn,
    owner: Owner | null,
  ): Events {
    const lost = () => throwError(() => wordless(0, request.url));
    const write = request.context.get(OWN_WRITE);
    const ifTheirs = (isCertain: boolean) => {
      if (!isCertain || this.auth.owner() !== owner || this.auth.isUncertain()) return lost();
      if (write && this.network.isOnline()) this.record.markSent(write);
      return send(request);
    };
    const isCertain = this.auth.isUncertain() ? from(this.auth.settle()) : of(true);
    return isCertain.pipe(
      switchMap((known) =>
        request.method === 'GET'
          ? ifTheirs(known)
          : besideSwitches({ mode: 'shared', ifAvailable: true }, (isFree) =>
              this.record.untilOvertaken(request, ifTheirs(known && isFree)),
            ),
      ),
      takeUntilDestroyed(this.destroyRef),
    );
  }

  private write(request: HttpRequest<unknown>, write: QueuedWrite, send: HttpHandlerFn): Events {
    const [token, session] = [this.auth.token(), this.auth.session()];
    const timeout = request.timeout ?? this.pauses.answer;
    const stamped = request.clone({ body: write.body, timeout });

    const keep = (message: string, ifNotStored: () => Events): Events =>
      defer(() => {
        const isCutOff = !!write.sentAt && this.auth.session() !== session;
        return this.sync.enqueue(write, isCutOff ? 'unclear' : 'pending');
      }).pipe(
        map(({ id: queue_id }) => {
          const body: OfflineQueuedReply = { success: true, offline: true, queue_id, message };
          return new HttpResponse({ status: 202, statusText: 'Accepted', url: write.url, body });
        }),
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

    if (this.network.isOffline()) return keep(KEPT_OFFLINE, () => send(stamped));
    if (this.auth.isUncertain()) return keepInterrupted(wordless(0, write.url));
    return defer(() => this.sync.makeWay(write)).pipe(
      switchMap((isClear) => {
        const isSameSession = this.auth.owner() === write.owner && this.auth.token() === token;
        return isClear && isSameSession ? sendNow() : keepInterrupted(wordless(0, write.url));
      }),
    );
  }
}

/** Untracked: an effect that sends a request must not run again whenever the queue changes. */
export const offlineInterceptor: HttpInterceptorFn = (request, next) =>
  untracked(() => inject(OfflineInterceptor).intercept(request, next));

/** A read brings the server's bytes as they are; no reply of the school begins like a page. */
function refusePage(event: HttpEvent<unknown>): void {
  if (!(event instanceof HttpResponse)) return;
  if (event.body instanceof Blob && event.body.type.startsWith('text/html'))
    throw wordless(event.status, event.url);
  if (!(event.body instanceof ArrayBuffer)) return;
  const begin = new TextDecoder().decode(event.body.slice(0, 20)).trimStart();
  if (begin.startsWith('<')) throw wordless(event.status, event.url);
}

/**
 * The sign-in page of a public Wi-Fi answers 200 with a page of its own: nobody has answered. And a
 * cut connection brings the browser's own words ("Failed to fetch"), which no screen may take for the server's.
 */
function clarify(error: HttpErrorResponse): Observable<never> {
  const { status, url } = error;
  if (status >= 200 && status < 300) tellUnusable(`${url} gives a page, or no JSON`);
  const isServers = status >= 300 && !(error.error instanceof Error);
  return throwError(() => (isServers ? error : wordless(status < 300 ? 0 : status, url)));
}
