import { HttpContext, HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { inject } from '@angular/core';
import { defer, map, switchMap } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { clock, givenAt, isMissingAt, OwnWrite } from './own-write';
import { WAITING, WaitingOptions } from './read-marks';
import { SyncManager } from './sync-manager';

/**
 * Marks a read of records that people correct: corrections that wait in the queue lie over the reply.
 * Lists show them, and a form that sends all its fields does not undo them.
 *
 *   list() { return this.http.get<Reply<Book[]>>(`${apiUrl}/books`, { context: withWaiting() }); }
 *   get(id: number) { return this.http.get<Reply<Book>>(`${apiUrl}/books/${id}`, { context: withWaiting() }); }
 *
 * The correction of book 7 is found by its address, "/books/7"; what is removed there leaves the list.
 * A record that was added stands at the end until the server's own list has come.
 */
export function withWaiting<T extends object, C extends object = Partial<T>>(
  options: WaitingOptions<T, C> = {},
): HttpContext {
  return new HttpContext().set(WAITING, options);
}

export const waitingInterceptor: HttpInterceptorFn = (request, next) => {
  const options = request.context.get(WAITING);
  if (!options) return next(request);
  const sync = inject(SyncManager);

  return defer(() => sync.loadQueueFromDb()).pipe(
    switchMap(() => {
      const asked = clock();
      return next(request).pipe(
        map((event) => {
          if (!(event instanceof HttpResponse)) return event;
          // An older reply, from this device or overtaken on its way, knows nothing of what was recorded since.
          const since = givenAt(event, asked);
          const writes = sync.writes().filter(isMissingAt(since));
          const address = options.at ? apiUrl + options.at : request.url;
          const isWhole = request.url === request.urlWithParams;
          return event.clone({ body: layOver(event.body, writes, address, isWhole, options) });
        }),
      );
    }),
  );
};

function layOver(
  body: unknown,
  writes: readonly OwnWrite[],
  address: string,
  isWhole: boolean,
  {
    lay = (record, changes) => ({ ...record, ...changes }),
    within,
    part = '',
  }: WaitingOptions<object, object>,
): unknown {
  const data = Object(body).data as object | null | undefined;
  if (!data || !writes.length) return body;
  const isRemoved = (url: string) =>
    writes.some((write) => write.url === url && write.method === 'DELETE');
  const changed = (record: object, url: string) => {
    const changes = writes.filter((write) => write.url === url).map((write) => write.body);
    return changes.length ? lay(record, Object.assign({}, ...changes) as object) : record;
  };
  const own = (record: object) => `${address}/${(record as { id: unknown }).id}${part}`;
  const laid = <R extends object>(rows: R[]) =>
    rows.filter((row) => !isRemoved(own(row))).map((row) => changed(row, own(row)) as R);
  const added = writes.flatMap(({ url, method, record }) =>
    isWhole && url === address && method === 'POST' && record ? [record] : [],
  );
  const isMissing = (record: object) => !(data as object[]).some((row) => own(row) === own(record));
  return {
    ...(body as object),
    data:
      within?.(data, laid) ??
      (Array.isArray(data) ? laid([...data, ...added.filter(isMissing)]) : changed(data, address)),
  };
}
