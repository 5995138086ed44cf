import {
  HttpContext,
  HttpContextToken,
  HttpInterceptorFn,
  HttpResponse,
} from '@angular/common/http';
import { inject } from '@angular/core';
import { defer, map, switchMap } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { SyncQueueItem } from './offline.model';
import { SyncManager } from './sync-manager';

interface Options<T, C> {
  /** Where the records have their addresses, if they are read elsewhere: '/parents'. */
  at?: string;
  /** How a change lies over its record, if the record is built differently from what is sent. */
  lay?(record: T, changes: C): T;
  /** Where the records lie deeper in the reply: hands each list of them to `laid`. */
  within?(data: object, laid: <R extends object>(records: R[]) => R[]): object;
}

const WAITING = new HttpContextToken<Options<object, object> | null>(() => null);

/**
 * Marks a read of records that people correct: corrections that wait in the queue lie over the reply.
 * Lists show them, and a form that sends all its fields does not undo them.
 *
 *   list() { return this.http.get<Reply<Book[]>>(`${apiUrl}/books`, { context: withWaiting() }); }
 *   get(id: number) { return this.http.get<Reply<Book>>(`${apiUrl}/books/${id}`, { context: withWaiting() }); }
 *
 * The correction of book 7 is found by its address, "/books/7"; what is removed there leaves the list.
 * The screen only has to read again after each write, also after one that is kept for later.
 */
export function withWaiting<T extends object, C extends object = Partial<T>>(
  options: Options<T, C> = {},
): HttpContext {
  return new HttpContext().set(WAITING, options);
}

export const waitingInterceptor: HttpInterceptorFn = (request, next) => {
  const options = request.context.get(WAITING);
  if (!options) return next(request);
  const sync = inject(SyncManager);
  const isRefused = ({ id }: SyncQueueItem) =>
    sync.queueItems().some((item) => item.id === id && item.status === 'failed');

  return defer(() => sync.loadQueueFromDb()).pipe(
    switchMap(() => {
      const before = sync.unanswered();
      return next(request).pipe(
        map((event) => {
          if (!(event instanceof HttpResponse)) return event;
          // What was sent during this read may be newer than the reply.
          const sent = before.filter((item) => !isRefused(item));
          const address = options.at ? apiUrl + options.at : request.url;
          const body = layOver(event.body, [...sent, ...sync.unanswered()], address, options);
          return event.clone({ body });
        }),
      );
    }),
  );
};

function layOver(
  body: unknown,
  writes: readonly SyncQueueItem[],
  address: string,
  { lay = (record, changes) => ({ ...record, ...changes }), within }: Options<object, object>,
): unknown {
  const data = Object(body).data as object | null | undefined;
  if (!data || !writes.length) return body;
  const isRemoved = (url: string) =>
    writes.some((write) => write.url === url && write.method === 'DELETE');
  const changed = (record: object, url: string) => {
    const changes = writes.filter((write) => write.url === url).map((write) => write.body);
    return changes.length ? lay(record, Object.assign({}, ...changes) as object) : record;
  };
  const own = (record: object) => `${address}/${(record as { id: unknown }).id}`;
  const laid = <R extends object>(rows: R[]) =>
    rows.filter((row) => !isRemoved(own(row))).map((row) => changed(row, own(row)) as R);
  return {
    ...(body as object),
    data: within?.(data, laid) ?? (Array.isArray(data) ? laid(data) : changed(data, address)),
  };
}
