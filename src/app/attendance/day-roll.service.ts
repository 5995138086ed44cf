import { HttpParams } from '@angular/common/http';
import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { defer, map, Observable, tap } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { AuthService } from '../core/auth.service';
import { OfflineStore } from '../core/offline/offline-store';
import { clock, isMissingAt, isUnderWay } from '../core/offline/own-write';
import { WriteRecord } from '../core/offline/write-record';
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

export interface SheetAt<Sheet> {
  readonly sheet: Sheet;
  readonly askedAt: number;
}

/** Rolls with the marks that this device has saved and the server may not have yet. */
@Injectable({ providedIn: 'root' })
export class DayRollService {
  private readonly owner = inject(AuthService).owner;
  private readonly store = inject(OfflineStore);
  private readonly record = inject(WriteRecord);

  read<S>(sheet: Observable<S>): Observable<SheetAt<S>> {
    return defer(() => {
      const askedAt = clock();
      return sheet.pipe(map((answer) => ({ sheet: answer, askedAt })));
    });
  }

  /** With what waits, and what the server has recorded since: oldest first, each save has only what was changed for it. */
  withOwn<S, E>(roll: DayRoll<S, E>, { sheet, askedAt }: SheetAt<S>): S {
    const entries = this.record
      .writes()
      .filter(({ url }) => url === `${apiUrl}${roll.path}/bulk`)
      .filter(isMissingAt(askedAt))
      .map((write) => ({ write, call: write.body as Record<string, unknown> }))
      .filter(({ call }) => Object.entries(roll.of).every(([name, value]) => call[name] === value))
      .flatMap(({ write, call }) => {
        const entries = (call['entries'] as E[] | undefined) ?? [];
        return isUnderWay(write) ? entries : entries.map(asRecorded);
      });
    return roll.withEntries(sheet, entries);
  }

  /** Hands on the reply to `write`, which saves these entries. */
  save<S, E>(
    roll: DayRoll<S, E>,
    entries: readonly E[],
    write: Observable<WriteReply>,
  ): Observable<WriteReply> {
    return write.pipe(tap(() => void this.keepInCopy(roll, entries)));
  }

  private async keepInCopy<S, E>(roll: DayRoll<S, E>, entries: readonly E[]): Promise<void> {
    const params = new HttpParams({ fromObject: roll.of });
    await this.store.mendReply<Reply<S>>(
      `${apiUrl}${roll.path}/daily-sheet?${params}`,
      this.owner(),
      (reply) =>
        reply.data
          ? { ...reply, data: roll.withEntries(reply.data, entries.map(asRecorded)) }
          : reply,
    );
  }
}

/** From now on its own status is what people see. */
const asRecorded = <Entry>(entry: Entry): Entry => ({ ...entry, seen_status: undefined });

interface RollRow {
  /** With `seen_status` it is on its way, and may never stand there. */
  readonly attendance: { status: string; seen_status?: string | null } | null;
}
type StatusOf<Row extends RollRow> = NonNullable<Row['attendance']>['status'];

/** What a save tells of one person. */
export interface SaidEntry<Status> {
  status: Status;
  /** Nobody has said so here: it must not replace what somebody else has recorded meanwhile. */
  assumed?: boolean;
  /** The rest of the entry is only there to be complete. */
  typed_fields?: readonly 'status'[];
  /** What the page showed when it was said; null where nothing was recorded. */
  seen_status?: Status | null;
}

/**
 * What somebody says of each person on a roll. It lies over the rows, which may be renewed at any time; another
 * roll (`about`) begins without it.
 */
export function sayings<Row extends RollRow>(
  rows: () => readonly Row[],
  idOf: (row: Row) => number,
  about: () => unknown,
) {
  type Status = StatusOf<Row>;
  const said = linkedSignal<unknown, ReadonlyMap<number, SaidEntry<Status>>>({
    source: about,
    computation: () => new Map(),
  });
  /** Of whom a save has told that may be recorded, though nobody has confirmed it. */
  const sent = linkedSignal<unknown, ReadonlySet<number>>({
    source: about,
    computation: () => new Set(),
  });
  const recorded = ({ attendance }: Row): Status => attendance?.status ?? 'present';
  return {
    isAny: computed(() => said().size > 0),
    statusOf: (row: Row): Status => said().get(idOf(row))?.status ?? recorded(row),
    /** To say again what is recorded changes nothing. */
    setStatus({ id, status }: { id: number; status: Status }): void {
      const row = rows().find((one) => idOf(one) === id);
      if (!row) return;
      const all = new Map(said());
      if (status === row.attendance?.status && !sent().has(id)) all.delete(id);
      else {
        const { status: shown = null, seen_status = shown } = row.attendance ?? {};
        all.set(id, { status, typed_fields: ['status'], seen_status });
      }
      said.set(all);
    },
    /** What is recorded and was not changed here stays away: somebody else may have corrected it. */
    entries<Entry>(entryOf: (row: Row) => Entry): (Entry & SaidEntry<Status>)[] {
      sent.set(new Set(said().keys()));
      return rows().flatMap((row) => {
        const own = said().get(idOf(row));
        if (own) return [{ ...entryOf(row), ...own }];
        return row.attendance ? [] : [{ ...entryOf(row), status: recorded(row), assumed: true }];
      });
    },
    forget(): void {
      said.set(new Map());
      sent.set(new Set());
    },
  };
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
