import { inject, Injectable } from '@angular/core';
import { apiUrl } from '../../environments/environment';
import { saidIn } from '../core/correction';
import { SyncQueueItem } from '../core/offline/offline.model';
import { isUnanswered, OwnWrite } from '../core/offline/own-write';
import { SyncManager } from '../core/offline/sync-manager';
import { WriteRecord } from '../core/offline/write-record';

/** The numbers of records that the server has not seen begin here, far below any of its own. */
const FIRST = Number.MIN_SAFE_INTEGER;
export const isUnsent = (id: number | string) => Number(id) < FIRST / 2;

/** What the server has not been told yet, as screens ask for it. For the rows of a list see `waitingAt`. */
@Injectable({ providedIn: 'root' })
export class UnsentWrites {
  private readonly record = inject(WriteRecord);
  private readonly sync = inject(SyncManager);

  /** Writes to this address and everything below it that the server has not answered, oldest first. */
  at(path: string): OwnWrite[] {
    return this.record.unanswered().filter(({ url }) => `${url}/`.startsWith(`${apiUrl}${path}/`));
  }

  /** Additions to this address that wait for the network. */
  additions(path: string): SyncQueueItem[] {
    return this.sync
      .queueItems()
      .filter(
        ({ url, method, status }) =>
          url === apiUrl + path && method === 'POST' && status !== 'failed',
      );
  }

  /** Their records, as they were typed. For a list see `withAdded`. */
  added<T>(path: string): (T & { id: number })[] {
    return this.additions(path).map(({ body }, index) => ({ ...(body as T), id: FIRST + index }));
  }

  /** Those to one address that no list has shown yet, recorded ones too. */
  unread(path: string): OwnWrite[] {
    return this.record
      .writes()
      .filter(
        (write) =>
          write.url === apiUrl + path && (isUnanswered(write) || this.record.isUnread(write)),
      );
  }

  /**
   * What somebody changed in a record since it was last read: lay it over the older copy. A read of
   * whole records does that by itself when it is marked `withWaiting()`.
   */
  changes(path: string): object {
    return Object.assign({}, ...this.unread(path).map(({ body }) => saidIn(body))) as object;
  }
}
