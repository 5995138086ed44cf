/*
 * Sends reads through a real `HttpClient` with `waitingInterceptor` first and a stub behind it
 * that answers in place of the server, then compares the data that comes out with the rows that
 * went in. The own writes come from a signal that stands in for both `SyncQueue` and
 * `WriteRecord`, so a case is described by its address, its rows and its writes. As `read`
 * configures and instantiates the `TestBed`, a test that reads twice has to reset it in between,
 * or the second configuration throws.
 */
import {
  HttpClient,
  HttpContext,
  HttpParams,
  HttpResponse,
  provideHttpClient,
  withInterceptors,
} from '@angular/common/http';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { OwnWrite } from './own-write';
import { showsLeaving } from './request-marks';
import { SyncQueue } from './sync-queue';
import { waitingInterceptor, withWaiting } from './with-waiting';
import { WriteRecord } from './write-record';

/**
 * The body is part of the id, so that two corrections of the same address count as two writes.
 */
const write = (url: string, body: object | null, state: OwnWrite['state'] = 'waiting') =>
  ({ id: `${url} ${JSON.stringify(body)}`, url, body, state }) as OwnWrite;
const removal = (url: string) => ({ ...write(url, null), method: 'DELETE' });

const BOOK = { id: 7, title: 'Old', pages: 10 };

async function read(
  url: string,
  data: unknown,
  queue: OwnWrite[],
  context: HttpContext = withWaiting(),
  queueAfter = queue,
): Promise<unknown> {
  const items = signal(queue);
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(
        withInterceptors([
          waitingInterceptor,
          () => {
            // Swapped once the request has passed `waitingInterceptor` and before the reply gets
            // back to it, so a write can change its state while the read is under way.
            items.set(queueAfter);
            return of(new HttpResponse({ body: { data } }));
          },
        ]),
      ),
      { provide: SyncQueue, useValue: { load: async () => items() } },
      { provide: WriteRecord, useValue: { writes: items } },
    ],
  });
  // '/api/books?shelf=2' is asked for as '/api/books' with `shelf` among the params; without a '?'
  // the params stay empty.
  const [path, query = ''] = url.split('?');
  const params = new HttpParams({ fromString: query });
  const reply = TestBed.inject(HttpClient).get<{ data: unknown }>(path, { context, params });
  return (await firstValueFrom(reply)).data;
}

const title = write('/api/books/7', { title: 'New' });
const pages = write('/api/books/7', { pages: 11 });

it('lays every correction that waits over the record, alone and in its list', async () => {
  const corrected = { id: 7, title: 'New', pages: 11 };
  expect(await read('/api/books/7', BOOK, [title, pages])).toEqual(corrected);
  TestBed.resetTestingModule();
  const rows = [BOOK, { id: 8 }, { id: 9 }];
  expect(await read('/api/books', rows, [title, pages, removal('/api/books/8')])).toEqual([
    corrected,
    { id: 9 },
  ]);
});

it('keeps what is being removed where the list says so, until it is gone', async () => {
  // One POST that removes several records: the ids stand in its body, not in its address.
  const together = { ...write('/api/books/bulk-delete', { ids: [7, 8] }), method: 'POST' };
  const rows = [BOOK, { id: 8 }, { id: 9 }];
  expect(await read('/api/books', rows, [together])).toEqual([{ id: 9 }]);
  TestBed.resetTestingModule();
  expect(await read('/api/books', rows, [together], showsLeaving(withWaiting()))).toEqual(rows);
  TestBed.resetTestingModule();
  const gone: OwnWrite = { ...together, state: 'recorded', endedAt: Infinity };
  expect(await read('/api/books', rows, [gone], showsLeaving(withWaiting()))).toEqual([{ id: 9 }]);
});

it('leaves out what the server refused', async () => {
  expect(await read('/api/books/7', BOOK, [{ ...title, state: 'refused' }])).toEqual(BOOK);
});

it('keeps a correction that was sent while the older reply was on its way', async () => {
  // An end at Infinity comes after the read whatever the clock says, so the reply cannot contain
  // the write yet. With 1 it ended long before, and the reply is taken as it stands.
  const recorded: OwnWrite = { ...title, state: 'recorded', endedAt: Infinity };
  const reply = await read('/api/books/7', BOOK, [title], withWaiting(), [recorded]);
  expect(reply).toMatchObject({ title: 'New' });
  TestBed.resetTestingModule();
  expect(await read('/api/books/7', BOOK, [{ ...recorded, endedAt: 1 }])).toEqual(BOOK);
});

it('shows a record that was added until the list itself has it', async () => {
  const added: OwnWrite = {
    ...write('/api/books', { title: 'Added' }, 'recorded'),
    method: 'POST',
    record: { id: 9, title: 'Added' },
    endedAt: Infinity,
  };
  expect(await read('/api/books', [BOOK], [added])).toEqual([BOOK, added.record]);
  TestBed.resetTestingModule();
  // The list's own row with id 9 wins, even without a title: the added record is neither shown
  // twice nor laid over it.
  expect(await read('/api/books', [BOOK, { id: 9 }], [added])).toEqual([BOOK, { id: 9 }]);
});

it.each([
  ['where it belongs to what the address asks for', '/api/books?shelf=2', [9, 7]],
  ['not elsewhere', '/api/books?shelf=3', [7]],
  ['not where it does not say whether it belongs', '/api/books?search=Added', [7]],
])('shows a record that was added %s', async (_, url, ids) => {
  // A number here but text in the query: 2 has to match 'shelf=2'. The record has no `search`
  // field, so that address leaves it out.
  const record = { id: 9, shelf: 2 };
  const state = 'recorded' as const;
  const added = {
    ...write('/api/books', record, state),
    method: 'POST',
    record,
    endedAt: Infinity,
  };
  const rows = (await read(url, [BOOK, { id: 1 }], [added])) as { id: number }[];
  // The rows run downwards from 7 to 1, so 9 is expected in front; after the single row of the
  // test above it came last.
  expect(rows.map(({ id }) => id)).toEqual([...ids, 1]);
});

it('finds records that are read elsewhere, and lays them as told', async () => {
  const context = withWaiting({
    at: '/books',
    part: '/names',
    // Receives the record and the body of the write, which here replaces `names` instead of being
    // spread over the book.
    lay: (book: { names: object }, names: object) => ({ ...book, names }),
  });
  const names = { ...title, url: '/api/books/7/names' };
  const shelf = await read('/api/shelves/1/books', [{ id: 7, names: {} }], [names], context);
  expect(shelf).toEqual([{ id: 7, names: { title: 'New' } }]);
});

it('finds records deeper in a reply', async () => {
  const context = withWaiting({
    at: '/books',
    // `laid` is applied to each inner list, and the callback rebuilds the reply around the
    // results; an empty shelf stays an empty list.
    within: (data, laid) => ({
      shelves: (data as { shelves: object[][] }).shelves.map((books) => laid(books)),
    }),
  });
  const hall = { shelves: [[BOOK, { id: 8 }], []] };
  expect(await read('/api/hall', hall, [title, removal('/api/books/8')], context)).toEqual({
    shelves: [[{ ...BOOK, title: 'New' }], []],
  });
});
