import { DestroyRef, inject, Injectable } from '@angular/core';
import { apiUrl } from '../../environments/environment';
import { saidIn } from '../core/correction';
import { isUnderWay, known, OwnWrite, saysAll } from '../core/offline/own-write';
import { WriteRecord } from '../core/offline/write-record';

/** The numbers of records that the server has not confirmed begin here, far below any of its own. */
const FIRST = Number.MIN_SAFE_INTEGER;
export const isUnsent = (id: number | string) => Number(id) < FIRST / 2;

/** What is said before the name of a write: a key under `writes`. */
export function standing(write: OwnWrite): string {
  const { state } = write;
  if (state === 'waiting' && known(write) === 'unconfirmed') return 'unconfirmed';
  return state === 'unclear' && known(write) === 'unsent' ? 'unsent' : state;
}

interface Row {
  readonly id: number;
}

/**
 * What the server has not answered yet, as screens ask for it. Whether it may be recorded all the same
 * tells `known(write)`. For the rows of a list see `withAdded` and `waitingAt`.
 */
@Injectable({ providedIn: 'root' })
export class UnsentWrites {
  private readonly record = inject(WriteRecord);

  /** Writes to this address and everything below it that the server has not answered, oldest first. */
  at(path: string): OwnWrite[] {
    return this.record.underWay().filter(({ url }) => `${url}/`.startsWith(`${apiUrl}${path}/`));
  }

  /** The last write to this address that nothing sends any more, although the server has not answered it. */
  leftAt(path: string): OwnWrite | undefined {
    return this.record
      .writes()
      .filter(({ url, state }) => url === apiUrl + path && state === 'unclear')
      .at(-1);
  }

  /** Additions to this address that wait and that its list does not show. */
  additions(path: string): OwnWrite[] {
    const shown = this.shown(path);
    return this.additionsTo(path).filter((write) => write.state === 'waiting' && !shown.has(write));
  }

  /** Their records, as they were typed. For a list see `withAdded`. */
  added<T>(path: string): (T & Row)[] {
    return this.additions(path).map(({ body }, index) => ({ ...(body as T), id: FIRST + index }));
  }

  /** Whether one of them may be recorded. */
  hasLeft(path: string, id: number | string): boolean {
    const write = this.additions(path).at(Number(id) - FIRST);
    return !!write && known(write) === 'unconfirmed';
  }

  /** Says, while a screen is made, which records it has read: what may be recorded then stands once. */
  follow(path: string, rows: () => readonly Row[] | null | undefined): void {
    const leave = this.record.show(apiUrl + path, () => rows() ?? []);
    inject(DestroyRef).onDestroy(leave);
  }

  /**
   * Additions that nobody has confirmed, and that a list read since shows: each is the one record that says
   * the same more than there were when it was sent.
   */
  shown(path: string): ReadonlyMap<OwnWrite, Row> {
    const shown = new Map<OwnWrite, Row>();
    for (const write of this.additionsTo(path)) {
      if (known(write) !== 'unconfirmed') continue;
      const alike = (this.record.rowsAt(write.url) as readonly Row[])
        .filter((row) => saysAll(row, write.body))
        .sort((a, b) => a.id - b.id);
      const taken = [...shown.values()];
      const row = alike.slice(write.recorded ?? 0).find((one) => !taken.includes(one));
      if (row) shown.set(write, row);
    }
    return shown;
  }

  private additionsTo(path: string): OwnWrite[] {
    return this.record
      .writes()
      .filter(
        (write) =>
          write.url === apiUrl + path && write.method === 'POST' && known(write) !== 'answered',
      );
  }

  /** Those to one address that no list has shown yet, recorded ones too. */
  unread(path: string): OwnWrite[] {
    return this.record
      .writes()
      .filter(
        (write) =>
          write.url === apiUrl + path && (isUnderWay(write) || this.record.isUnread(write)),
      );
  }

  /**
   * What somebody changed in a record since it was last read: lay it over the older copy. A read of
   * whole records does that by itself when it is marked `withWaiting()`. Neither counts what is on its first
   * way: refused, it would have become what the record had, and the form no longer said what was typed.
   */
  changes(path: string): object {
    const writes = this.unread(path).filter(({ state }) => state !== 'sending');
    return Object.assign({}, ...writes.map(({ body }) => saidIn(body))) as object;
  }
}
