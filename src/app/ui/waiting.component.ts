import {
  Component,
  computed,
  Directive,
  inject,
  input,
  Signal,
  ViewEncapsulation,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { apiUrl } from '../../environments/environment';
import { isUnderWay, known, removedBy } from '../core/offline/own-write';
import { WriteRecord } from '../core/offline/write-record';
import { isUnsent, UnsentWrites } from './unsent-writes';

/**
 * What the server has not confirmed of a row: that it is new, was changed, or goes. An "unconfirmed" one is
 * new and has been sent: it may be recorded, or its list shows it already. So may a "sent" change be.
 */
export type Waiting = 'added' | 'unconfirmed' | 'changed' | 'sent' | 'leaving';

interface Row {
  readonly id: number | string;
}

/**
 * Tells for each row of a list what waits for it, by the address of its records:
 *
 *   protected readonly waiting = waitingAt('/books');
 *
 *   @let waits = waiting(row);
 *   <td>{{ row.title }} <app-waiting [state]="waits" /></td>
 *   <td [appDeeds]="waits"><button>…</button></td>
 *
 * Rows that were added come from `withAdded`. What goes stays in its list until it is gone: a read that
 * lays what waits over the rows says so with `showsLeaving`.
 */
export function waitingAt(path: string | (() => string)): (row: Row) => Waiting | null {
  const record = inject(WriteRecord);
  const unsent = inject(UnsentWrites);
  const list = () => (typeof path === 'string' ? path : path());
  const states = computed(() => {
    const states = new Map<string, Waiting>();
    for (const [write, { id }] of unsent.shown(list()))
      if (isUnderWay(write)) states.set(`${apiUrl}${list()}/${id}`, 'unconfirmed');
    for (const write of record.writes()) {
      const removed = removedBy(write);
      // What is gone stands there until the list has been read again.
      if (removed.length && (isUnderWay(write) || record.isUnread(write)))
        for (const url of removed) states.set(url, 'leaving');
      else if (!removed.length && isUnderWay(write))
        // Its own fields, or a decision on it: "/books/7/lend".
        for (const url of [write.url, write.url.slice(0, write.url.lastIndexOf('/'))])
          if (!states.has(url)) states.set(url, known(write) === 'unsent' ? 'changed' : 'sent');
    }
    return states;
  });
  return ({ id }) => {
    if (!isUnsent(id)) return states().get(`${apiUrl}${list()}/${id}`) ?? null;
    return unsent.hasLeft(list(), id) ? 'unconfirmed' : 'added';
  };
}

/**
 * A list with what was added to it and waits, which stands first; once only, where it may be recorded. `complete` gives a new row what
 * the server would add, such as names, or null where it belongs to another list. What waits is not the
 * whole list: until that has been read, there is none.
 *
 *   protected readonly rows = withAdded('/books', this.list.value);
 */
export function withAdded<T extends { readonly id: number }>(
  path: string,
  rows: () => readonly T[] | null | undefined,
  complete: (added: T) => T | null = (row) => row,
): Signal<readonly T[]> {
  const unsent = inject(UnsentWrites);
  unsent.follow(path, rows);
  return computed(() => {
    const known = rows();
    return known ? [...unsent.added<T>(path).flatMap((row) => complete(row) ?? []), ...known] : [];
  });
}

/** The badge of a row that waits, right after its name; the name of one that goes is struck through. See `waitingAt`. */
@Component({
  selector: 'app-waiting',
  imports: [TranslatePipe],
  encapsulation: ViewEncapsulation.None,
  styles: `
    :has(> app-waiting:first-child .leaving),
    :has(+ app-waiting .leaving) {
      text-decoration: line-through;
    }

    .deeds[inert] .btn,
    .btn.deeds[inert] {
      opacity: var(--bs-btn-disabled-opacity);
    }
  `,
  template: `
    @if (state(); as state) {
      <span
        class="badge badge-soft-warning text-wrap text-start"
        [class.leaving]="state === 'leaving'"
      >
        <i class="ti ti-clock" aria-hidden="true"></i>
        {{ texts[state] | translate }}
      </span>
    }
  `,
})
export class WaitingComponent {
  readonly state = input.required<Waiting | null>();
  protected readonly texts: Readonly<Record<Waiting, string>> = {
    added: 'offline.unsent',
    unconfirmed: 'offline.unconfirmed',
    changed: 'offline.unsent',
    sent: 'offline.unconfirmed',
    leaving: 'offline.leaving',
  };
}

/** Nothing can be done with a row that goes, or while nobody knows which number the server gives it. */
export const isOutOfReach = (state: Waiting | null) =>
  !!state && state !== 'changed' && state !== 'sent';

/** What can be done with a row, buttons and links: closed while it is out of reach. */
@Directive({
  selector: '[appDeeds]',
  host: { class: 'deeds', '[inert]': 'isOutOfReach(appDeeds())' },
})
export class DeedsDirective {
  readonly appDeeds = input.required<Waiting | null>();
  protected readonly isOutOfReach = isOutOfReach;
}

/** For the `imports` of a screen whose rows may wait. */
export const WAITING_ROWS = [DeedsDirective, WaitingComponent] as const;
