import { HttpParams } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { defer, map, Observable, switchMap, tap } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { AuthService } from '../core/auth.service';
import { OfflineStore } from '../core/offline/offline-store';
import { SyncManager } from '../core/offline/sync-manager';
import { UnsentWrites } from '../ui/unsent-writes';
import { Reply, WriteReply } from '../core/reply';

/** The roll of one day: of a class, or of the teachers. */
export interface DayRoll<Sheet, Entry> {
  /** Below this address it is read at "/daily-sheet" and saved at "/bulk". */
  path: string;
  /** What both name: the day, and the class if there is one. */
  of: Record<string, string | number>;
  /** The sheet as it will be once these entries are recorded. */
  withEntries(sheet: Sheet, entries: readonly Entry[]): Sheet;
}

/** Rolls with the marks that this device has saved and the server may not have yet. */
@Injectable({ providedIn: 'root' })
export class DayRollService {
  private readonly owner = inject(AuthService).owner;
  private readonly store = inject(OfflineStore);
  private readonly sync = inject(SyncManager);
  private readonly unsent = inject(UnsentWrites);

  /**
   * The queue is read first: what leaves it meanwhile is in the sheet, or lies over it. `read` is one
   * that `answersOnce`: a second answer would wipe out what was marked on the first.
   */
  sheet<S, E>(roll: DayRoll<S, E>, read: Observable<S>): Observable<S> {
    return defer(() => this.sync.loadQueueFromDb()).pipe(
      map(() => this.waitingEntries(roll)),
      switchMap((waiting) => read.pipe(map((sheet) => roll.withEntries(sheet, waiting)))),
    );
  }

  /** Hands on the reply to `write`, which saves these entries. */
  save<S, E>(
    roll: DayRoll<S, E>,
    entries: readonly E[],
    write: Observable<WriteReply>,
  ): Observable<WriteReply> {
    return write.pipe(tap(() => void this.keepInCopy(roll, entries)));
  }

  /** Oldest first: each save has only what was changed for it. A refused one is older than what was recorded since. */
  private waitingEntries<S, E>({ path, of }: DayRoll<S, E>): readonly E[] {
    return this.unsent
      .at(`${path}/bulk`)
      .map(({ body }) => body as Record<string, unknown>)
      .filter((call) => Object.entries(of).every(([name, value]) => call[name] === value))
      .flatMap((call) => (call['entries'] as E[] | undefined) ?? []);
  }

  private async keepInCopy<S, E>(roll: DayRoll<S, E>, entries: readonly E[]): Promise<void> {
    const params = new HttpParams({ fromObject: roll.of });
    await this.store.mendReply<Reply<S>>(
      `${apiUrl}${roll.path}/daily-sheet?${params}`,
      this.owner(),
      (reply) => (reply.data ? { ...reply, data: roll.withEntries(reply.data, entries) } : reply),
    );
  }
}

/** Nothing is recorded of the person yet, or what is was not set here. */
export type MarkOrigin = 'assumed' | 'recorded' | 'set';

export const originOf = (attendance: object | null): MarkOrigin =>
  attendance ? 'recorded' : 'assumed';

/** What is recorded and was not changed here stays away: another window may have corrected it. */
export function entriesOf<M extends { readonly origin: MarkOrigin }, E>(
  marks: readonly M[],
  entryOf: (mark: M) => E,
): (E & { assumed?: boolean })[] {
  return marks
    .filter(({ origin }) => origin !== 'recorded')
    .map((mark) => ({ ...entryOf(mark), ...(mark.origin === 'assumed' && { assumed: true }) }));
}

/**
 * Rows of a sheet with what these entries say of them, matched by the field that names the person.
 * An assumed entry counts only for somebody of whom nothing is recorded.
 */
export function withAttendance<
  Id extends string,
  Row extends Record<Id, number> & { attendance: object | null },
  Entry extends Record<Id, number> & { assumed?: boolean },
>(rows: readonly Row[], entries: readonly Entry[], id: Id): Row[] {
  const known = new Map<number, object | null>(rows.map((row) => [row[id], row.attendance]));
  for (const entry of entries)
    if (!entry.assumed || !known.get(entry[id])) known.set(entry[id], entry);
  return rows.map((row) => ({ ...row, attendance: known.get(row[id]) ?? null }));
}
