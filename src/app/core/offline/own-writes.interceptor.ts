import {
  HttpContext,
  HttpEvent,
  HttpInterceptorFn,
  HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { inject, Injectable, untracked } from '@angular/core';
import { finalize, from, Observable, ReplaySubject, switchMap, tap } from 'rxjs';
import { currentAsker } from '../asker';
import { AuthService } from '../auth.service';
import { newId } from '../new-id';
import { SESSION_CALL } from './live-only';
import {
  goesToServer,
  isLeftAlone,
  isQueueable,
  isReplay,
  offlineActionSummary,
  offlineEntityType,
  withoutSecrets,
} from './offline-rules';
import { Owner, QueuedWrite } from './offline.model';
import { CALLED, OWN_WRITE, readable, SINGLE } from './own-write';
import { SyncQueue } from './sync-queue';
import { WriteRecord } from './write-record';

type Events = Observable<HttpEvent<unknown>>;
type Send = (request: HttpRequest<unknown>) => Events;

/** Every write of a person passes here on its first way: it gets its id, and `WriteRecord` follows it. */
@Injectable({ providedIn: 'root' })
export class OwnWrites {
  private readonly auth = inject(AuthService);
  private readonly record = inject(WriteRecord);
  private readonly queue = inject(SyncQueue);

  intercept(request: HttpRequest<unknown>, send: Send): Events {
    const owner = this.auth.owner();
    const isOwnWrite =
      request.method !== 'GET' &&
      goesToServer(request.url) &&
      !isReplay(request) &&
      !request.context.get(SESSION_CALL);
    if (!owner || !isOwnWrite) return send(request);
    if (isLeftAlone(request)) return this.follow(request, owner, send);
    const { method, urlWithParams, body } = request;
    // Pressed again after an unclear answer, the same write keeps its id, and the server counts it once.
    const key = JSON.stringify([method, urlWithParams, body], readable);
    const id = request.headers.get('X-Sync-Id') ?? this.record.unclearId(key) ?? newId();
    const stamped = request.clone({ setHeaders: { 'X-Sync-Id': id } });
    const followed = this.follow(stamped, owner, send, key);
    return isQueueable(request) ? onItsOwn(followed) : followed;
  }

  private follow(request: HttpRequest<unknown>, owner: Owner, send: Send, key?: string): Events {
    const { method, urlWithParams: url } = request;
    const write: QueuedWrite = {
      id: request.headers.get('X-Sync-Id') ?? newId(),
      url,
      method,
      // The screen may go on changing its own object meanwhile.
      body: withoutSecrets(request.body),
      headers: storedHeaders(request),
      entityType: offlineEntityType(url),
      summary: offlineActionSummary(method, url),
      owner,
      page: this.record.page(),
      called: request.context.get(CALLED) || currentAsker()?.called,
      single: request.context.get(SINGLE) ?? undefined,
    };
    // A second correction must not overtake a slow first one.
    const before = method === 'POST' ? undefined : this.record.wayIsFree(url);
    const end = this.record.begin(write, key);
    if (isQueueable(request)) this.queue.send(write);
    // A context may serve several requests, and this one may have to wait.
    const context = new HttpContext();
    for (const token of request.context.keys()) context.set(token, request.context.get(token));
    const sent = request.clone({ context: context.set(OWN_WRITE, write) });
    const events = before ? from(before).pipe(switchMap(() => send(sent))) : send(sent);
    return events.pipe(
      tap({
        next: (event) => event instanceof HttpResponse && end({ reply: event.body }),
        error: (error: unknown) => end({ error }),
      }),
      finalize(() => end()),
    );
  }
}

/** Untracked: an effect that sends a request must not run again whenever the record changes. */
export const ownWritesInterceptor: HttpInterceptorFn = (request, next) =>
  untracked(() => inject(OwnWrites).intercept(request, next));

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
