/*
 * Checks which rows a list shows, and with what badge and closed buttons, while writes to its
 * address are unanswered. A small host component joins `withAdded`, `waitingAt`, the badge and
 * `appDeeds` as a screen would. Each test hands its writes and the rows read to `shown`, which
 * renders them over a fake `WriteRecord` and gives back what the page says.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { apiUrl } from '../../environments/environment';
import { isUnderWay, OwnWrite } from '../core/offline/own-write';
import { WriteRecord } from '../core/offline/write-record';
import { waitingAt, WAITING_ROWS, withAdded } from './waiting.component';

/**
 * `sent` is spread last, so it can add `sentAt` or `recorded`, or override the rest. The cast lets
 * fields be left out.
 */
const write = (
  method: string,
  path: string,
  state: OwnWrite['state'] = 'waiting',
  body?: object,
  sent: Partial<OwnWrite> = {},
) => ({ method, url: apiUrl + path, state, body, ...sent }) as OwnWrite;

@Component({
  imports: [WAITING_ROWS],
  template: `
    @for (row of rows(); track row.id) {
      @let waits = waiting(row);
      <p>
        {{ row.name }} <app-waiting [state]="waits" /><button [appDeeds]="waits">Modifier</button>
      </p>
    }
  `,
})
class BooksComponent {
  readonly read = signal<{ id: number; name: string }[] | undefined>(undefined);
  protected readonly rows = withAdded('/books', this.read);
  protected readonly waiting = waitingAt('/books');
}

/** What the list shows: name, badge, and whether its button is closed. */
async function shown(writes: OwnWrite[], books: { id: number; name: string }[]) {
  // `show` keeps the getter that `withAdded` registers, and `rowsAt` calls it again, so
  // unconfirmed additions are compared with the rows currently read.
  const lists = new Map<string, () => readonly object[]>();
  const record = {
    writes: () => writes,
    underWay: () => writes.filter(isUnderWay),
    isUnread: () => false,
    rowsAt: (url: string) => lists.get(url)?.() ?? [],
    show: (url: string, rows: () => readonly object[]) => {
      lists.set(url, rows);
      return () => lists.delete(url);
    },
  };
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: WriteRecord, useValue: record }],
  });
  const list = TestBed.createComponent(BooksComponent);
  const page = list.nativeElement as HTMLElement;
  await list.whenStable();
  // Nothing has been read yet, so even additions that wait must not appear.
  expect(page.querySelectorAll('p')).toHaveLength(0);
  list.componentInstance.read.set(books);
  await list.whenStable();
  // No translations are loaded, so badges come out as their keys; a row without a badge gives
  // undefined.
  return [...page.querySelectorAll('p')].map((row) => [
    row.firstChild?.textContent?.trim(),
    row.querySelector('.badge')?.textContent?.trim(),
    row.querySelector('button')?.inert,
  ]);
}

it('a list shows what waits for its rows, and closes what cannot be done with them', async () => {
  const writes = [
    write('PATCH', '/books/1'),
    write('POST', '/books/2/lend', 'waiting', {}, { sentAt: 1 }),
    write('DELETE', '/books/3', 'sending'),
    write('POST', '/books/bulk-delete', 'waiting', { ids: [4, 5] }),
    write('DELETE', '/books/6', 'refused'),
    write('POST', '/books', 'waiting', { name: 'new' }),
  ];
  // Some servers give rows that they compute a number below 0.
  const books = [1, 2, 3, 4, 6, -7].map((id) => ({ id, name: `${id}` }));
  expect(await shown(writes, books)).toEqual([
    ['new', 'offline.unsent', true],
    ['1', 'offline.unsent', false],
    ['2', 'offline.unconfirmed', false],
    ['3', 'offline.leaving', true],
    ['4', 'offline.leaving', true],
    ['6', undefined, false],
    ['-7', undefined, false],
  ]);
});

// Both sent writes counted one "Pens" before them. Sorted by id, the matches are 2 and 4; skipping
// one leaves 4, which the first write takes. The second finds none left and stays on top as an
// added row, beside the one never sent.
it('what may be recorded stands once, and equal records are told apart', async () => {
  const pens = { name: 'Pens' };
  const sent = (recorded: number) =>
    write('POST', '/books', 'waiting', pens, { sentAt: 1, recorded });
  const [first, second] = [sent(1), sent(1)];
  const unsent = write('POST', '/books', 'waiting', pens);
  const books = [4, 3, 2].map((id) => ({ id, name: id === 3 ? 'Ink' : 'Pens' }));
  // One stood there before; of the two that were sent since, one has been recorded.
  expect(await shown([first, second, unsent], books)).toEqual([
    ['Pens', 'offline.unconfirmed', true],
    ['Pens', 'offline.unsent', true],
    ['Pens', 'offline.unconfirmed', true],
    ['Ink', undefined, false],
    ['Pens', undefined, false],
  ]);
});
