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
import { isUnanswered, removedBy } from '../core/offline/own-write';
import { WriteRecord } from '../core/offline/write-record';
import { isUnsent, UnsentWrites } from './unsent-writes';

/** What the server has not been told of a row: that it is new, was changed, or goes. */
export type Waiting = 'added' | 'changed' | 'leaving';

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
  const states = computed(() => {
    const states = new Map<string, Waiting>();
    for (const write of record.writes()) {
      const removed = removedBy(write);
      // What is gone stands there until the list has been read again.
      if (removed.length && (isUnanswered(write) || record.isUnread(write)))
        for (const url of removed) states.set(url, 'leaving');
      else if (!removed.length && isUnanswered(write))
        // Its own fields, or a decision on it: "/books/7/lend".
        for (const url of [write.url, write.url.slice(0, write.url.lastIndexOf('/'))])
          if (!states.has(url)) states.set(url, 'changed');
    }
    return states;
  });
  return ({ id }) => {
    const address = `${apiUrl}${typeof path === 'string' ? path : path()}/${id}`;
    return isUnsent(id) ? 'added' : (states().get(address) ?? null);
  };
}

/**
 * A list with what was added to it without a network, which stands first. `complete` gives a new row what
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
        {{ (state === 'leaving' ? 'offline.leaving' : 'offline.unsent') | translate }}
      </span>
    }
  `,
})
export class WaitingComponent {
  readonly state = input.required<Waiting | null>();
}

/** Nothing can be done with a row while it has no number of the server, or goes. */
export const isOutOfReach = (state: Waiting | null) => state === 'added' || state === 'leaving';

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
