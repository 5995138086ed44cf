import { Component, computed, Directive, inject, input, ViewEncapsulation } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { apiUrl } from '../../environments/environment';
import { isUnanswered, removedBy } from '../core/offline/own-write';
import { WriteRecord } from '../core/offline/write-record';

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
 * A row that was added and has no number of the server yet has one below 0. What goes stays in its list
 * until it is gone: a read that lays what waits over the rows says so with `showsLeaving`.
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
    return Number(id) < 0 ? 'added' : (states().get(address) ?? null);
  };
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

/** What can be done with a row, buttons and links: nothing while it has no number of the server, or goes. */
@Directive({
  selector: '[appDeeds]',
  host: { class: 'deeds', '[inert]': "appDeeds() === 'added' || appDeeds() === 'leaving'" },
})
export class DeedsDirective {
  readonly appDeeds = input.required<Waiting | null>();
}

/** For the `imports` of a screen whose rows may wait. */
export const WAITING_ROWS = [DeedsDirective, WaitingComponent] as const;
