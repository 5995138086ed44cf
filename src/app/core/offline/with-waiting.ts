import { HttpContext, HttpInterceptorFn, HttpParams, HttpResponse } from '@angular/common/http';
import { inject } from '@angular/core';
import { defer, map, switchMap } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { saidIn } from '../correction';
import { clock, givenAt, isMissingAt, isUnderWay, OwnWrite, removedBy } from './own-write';
import { RENEWS, SHOWS_LEAVING, WAITING, WaitingOptions } from './request-marks';
import { SyncQueue } from './sync-queue';
import { WriteRecord } from './write-record';

/**
 * Marks a read of records that people correct: corrections that wait in the queue lie over the reply.
 * Lists show them, and a form that sends all its fields does not undo them.
 *
 *   list() { return this.http.get<Reply<Book[]>>(`${apiUrl}/books`, { context: withWaiting() }); }
 *   get(id: number) { return this.http.get<Reply<Book>>(`${apiUrl}/books/${id}`, { context: withWaiting() }); }
 *
 * The correction of book 7 is found by its address, "/books/7"; what is removed there leaves the list, at
 * once or when it is gone (`showsLeaving`).
 * A record that was added stands there until the server's own list has come, also where the address
 * chooses by its fields.
 */
export function withWaiting<T extends object, C extends object = Partial<T>>(
  options: WaitingOptions<T, C> = {},
): HttpContext {
  return new HttpContext().set(WAITING, options);
}

export const waitingInterceptor: HttpInterceptorFn = (request, next) => {
  const options = request.context.get(WAITING);
  if (!options) return next(request);
  const queue = inject(SyncQueue);
  const record = inject(WriteRecord);

  return defer(() => queue.load()).pipe(
    switchMap(() => {
      const asked = clock();
      return next(request).pipe(
        map((event) => {
          if (!(event instanceof HttpResponse)) return event;
          // An older reply, from this device or overtaken on its way, knows nothing of what was recorded since.
          const since = givenAt(event, asked);
          const showsLeaving = request.context.get(SHOWS_LEAVING);
          const stays = (write: OwnWrite) =>
            showsLeaving && isUnderWay(write) && removedBy(write).length > 0;
          const writes = record
            .writes()
            // One on its first way may yet be refused: under the form that sent it, the record stays as it was.
            .filter(({ state }) => state !== 'sending' || !request.context.get(RENEWS))
            .filter((write) => isMissingAt(since)(write) && !stays(write));
          const address = options.at ? apiUrl + options.at : request.url;
          const fits = fitsIn(request.params, options.implied);
          return event.clone({ body: layOver(event.body, writes, address, fits, options) });
        }),
      );
    }),
  );
};

const idOf = (record: object) => (record as { id: number }).id;

/** Whether a new record belongs to a list that was asked for with these parameters. */
function fitsIn(params: HttpParams, implied: readonly string[] = []) {
  const asked = params.keys().filter((name) => !implied.includes(name));
  return (record: object) =>
    asked.every((name) => String((record as Record<string, unknown>)[name]) === params.get(name));
}

function layOver(
  body: unknown,
  writes: readonly OwnWrite[],
  address: string,
  fits: (record: object) => boolean,
  {
    lay = (record, changes) => ({ ...record, ...changes }),
    within,
    newestFirst,
    part = '',
  }: WaitingOptions<object, object>,
): unknown {
  const data = Object(body).data as object | null | undefined;
  if (!data || !writes.length) return body;
  const removed = new Set(writes.flatMap(removedBy));
  const changed = (record: object, url: string) =>
    writes
      .filter((write) => write.url === url)
      .reduce((known, { body }) => lay(known, saidIn(body) as object), record);
  const own = (record: object) => `${address}/${idOf(record)}${part}`;
  const added = writes.flatMap(({ url, method, record }) =>
    url === address && method === 'POST' && record && fits(record) ? [record] : [],
  );
  const laid = <R extends object>(rows: R[], isTheirs: (row: R) => boolean = () => true) => {
    const known = new Set(rows.map(own));
    const missing = (added as R[]).filter((row) => !known.has(own(row)) && isTheirs(row));
    // Where the server begins with the newest, so does the device.
    const isNewestFirst =
      newestFirst || (rows.length > 1 && idOf(rows[0]) > idOf(rows[rows.length - 1]));
    return (isNewestFirst ? [...missing.reverse(), ...rows] : [...rows, ...missing])
      .filter((row) => !removed.has(own(row)))
      .map((row) => changed(row, own(row)) as R);
  };
  return {
    ...(body as object),
    data: within?.(data, laid) ?? (Array.isArray(data) ? laid(data) : changed(data, address)),
  };
}
