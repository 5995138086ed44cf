/*
 * Checks in which order and at what times `SyncManager` sends the kept writes, and what it does
 * after each kind of failure. The queue is an array behind a replaced store, and an interceptor
 * answers by address from `answers` and notes the second of each try in `sent`. Time is faked and
 * starts at 0, so the expected numbers are seconds since the start of the test.
 */
import {
  HttpErrorResponse,
  HttpResponse,
  provideHttpClient,
  withInterceptors,
} from '@angular/common/http';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { AuthService } from '../auth.service';
import { NetworkService } from './network.service';
import { OfflineStore } from './offline-store';
import { SyncQueueItem, SyncStatus } from './offline.model';
import { SyncManager } from './sync-manager';

/**
 * The id serves as the address too, so that the interceptor, which sees the address, can note
 * which entry was sent.
 */
const entry = (id: string, timestamp: number, status: SyncStatus = 'pending') =>
  ({
    id,
    url: id,
    method: 'POST',
    headers: {},
    owner: 'me',
    retryCount: 0,
    timestamp,
    status,
  }) as SyncQueueItem;

describe('SyncManager', () => {
  let entries: SyncQueueItem[];
  let sent: { id: string; at: number }[];
  let answers: Record<string, number>;
  const isOnline = signal(true);

  const store: Partial<OfflineStore> = {
    // Copies, as from a real store: an entry changes here through `change` or `release`, not by
    // writing to what was read.
    queue: async () => entries.map((item) => ({ ...item })),
    change: async (id, changes) => {
      const item = entries.find((other) => other.id === id);
      return !!item && !!Object.assign(item, changes);
    },
    remove: async (id) => void (entries = entries.filter((item) => item.id !== id)),
    release: async (window) =>
      entries
        .filter((item) => item.status === 'syncing' && item.window === window)
        .forEach((item) => (item.status = 'pending')),
  };

  beforeEach(() => {
    vi.useFakeTimers({ now: 0 });
    vi.spyOn(console, 'warn').mockReturnValue();
    [sent, answers] = [[], {}];
    isOnline.set(true);
    TestBed.configureTestingModule({
      providers: [
        { provide: OfflineStore, useValue: store },
        {
          provide: AuthService,
          useValue: { owner: () => 'me', settle: async () => true, isUncertain: () => false },
        },
        { provide: NetworkService, useValue: { isOnline, isOffline: () => !isOnline() } },
        provideHttpClient(
          withInterceptors([
            ({ url }) => {
              sent.push({ id: url, at: Date.now() / 1000 });
              const status = answers[url] ?? 200;
              return status === 200
                ? of(new HttpResponse({ status }))
                : throwError(() => new HttpErrorResponse({ status }));
            },
          ]),
        ),
      ],
    });
  });

  // The module is destroyed while the fake clock still runs, so that timers cleared on the way out
  // are the fake ones.
  afterEach(() => {
    TestBed.resetTestingModule();
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  // The entries must be there before the manager is created. `tick` runs the effects, and
  // advancing by 0 lets the promises of the first run settle.
  const start = async (...items: SyncQueueItem[]) => {
    entries = items;
    const sync = TestBed.inject(SyncManager);
    TestBed.tick();
    await vi.advanceTimersByTimeAsync(0);
    return sync;
  };
  const ids = () => sent.map(({ id }) => id).join('');

  it('goes past a refused entry and leaves it to its owner', async () => {
    answers = { b: 422 };
    const sync = await start(entry('a', 1, 'syncing'), entry('b', 2), entry('c', 3));
    expect(ids()).toBe('abc');
    expect(sync.stats()).toEqual({ pending: 0, syncing: 0, failed: 1 });

    await vi.advanceTimersByTimeAsync(3_600_000);
    expect(ids()).toBe('abc');

    answers = {};
    await expect(sync.syncAll()).resolves.toEqual({ successCount: 1, errorCount: 0 });
    expect(sync.queueItems()).toEqual([]);
  });

  // The third entry goes to address `a` as well, so it waits behind the first while `b` passes.
  // After five seconds both leave, which `ids` shows as `aa`.
  it('lets others pass an entry on which the server itself fails, but not to its address', async () => {
    answers = { a: 500 };
    const later = { ...entry('c', 3), url: 'a' };
    const sync = await start(entry('a', 1), entry('b', 2), later);
    expect(ids()).toBe('ab');
    expect(sync.stats()).toEqual({ pending: 2, syncing: 0, failed: 0 });
    answers = {};
    await vi.advanceTimersByTimeAsync(5_000);
    expect(ids()).toBe('abaa');
  });

  // The pauses double from 5 seconds, 5, 10, 20, 40, 80, 160, and then stay at 300. `b` is not
  // tried meanwhile: without any answer, the run ends at its first entry.
  it('asks a dead server ever more rarely, and at once when the network is back', async () => {
    answers = { a: 0 };
    await start(entry('a', 1), entry('b', 2));
    await vi.advanceTimersByTimeAsync(1_000_000);
    expect(sent.map(({ at }) => at)).toEqual([0, 5, 15, 35, 75, 155, 315, 615, 915]);

    isOnline.set(false);
    TestBed.tick();
    await vi.advanceTimersByTimeAsync(3_600_000);
    expect(sent).toHaveLength(9);

    answers = {};
    isOnline.set(true);
    TestBed.tick();
    await vi.advanceTimersByTimeAsync(0);
    expect(ids().slice(9)).toBe('ab');
  });

  // After the try at 75 the next is due at 155. A read answered at 77 brings it forward to 80,
  // five seconds after the last; one at 100 starts it at once. The pause grows all the same: 80 +
  // 160 = 240. Further reads at 90 and 200 bring no extra try, and after a 500 reads change
  // nothing.
  it.each([
    ['what an outage holds up leaves with the first read that is answered', 502, [77], [80, 240]],
    ['it leaves at once when the last try is long past', 502, [100], [100, 260]],
    ['where only reads arrive, they start it once', 502, [77, 90, 200], [80, 240]],
    ['an entry on which the server fails keeps its pauses', 500, [77, 90], [155, 315]],
  ])('%s', async (_case, status, answered, tries) => {
    answers = { a: status };
    const sync = await start(entry('a', 1));
    const hearAt = async (seconds: number, isAnswered: boolean) => {
      await vi.advanceTimersByTimeAsync(seconds * 1000 - Date.now());
      sync.hear(isAnswered);
    };
    await hearAt(1, true);
    await hearAt(76, false);
    for (const seconds of answered) await hearAt(seconds, true);
    await vi.advanceTimersByTimeAsync(320_000 - Date.now());
    expect(sent.map(({ at }) => at)).toEqual([0, 5, 15, 35, 75, ...tries]);
  });

  // The clock goes back a day, one second after the fifth try. A wait measured against the time of
  // that try would last a day; the sixth must come within five seconds.
  it('is not held up by a clock that is put back during an outage', async () => {
    answers = { a: 502 };
    const sync = await start(entry('a', 1));
    await vi.advanceTimersByTimeAsync(76_000);
    vi.setSystemTime(-86_400_000);
    sync.hear(true);
    await vi.advanceTimersByTimeAsync(5_000);
    expect(sent).toHaveLength(6);
  });

  // The run is not awaited before `b` is removed, so the removal falls into it. `a` goes out at
  // the start and again with `syncAll`, `b` not once.
  it('sends nothing that was removed before its turn', async () => {
    answers = { a: 422 };
    const sync = await start(entry('a', 1), entry('b', 2, 'failed'));
    const run = sync.syncAll();
    await sync.removeItem('b');
    await run;
    expect(ids()).toBe('aa');
  });
});
