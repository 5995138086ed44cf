/*
 * Checks when a read on screen is asked again: after writes here or in another window, at the end
 * of a queue, when the network returns and when somebody comes back. Requests pass through
 * askerInterceptor and WriteRecord.follow to the testing backend; the owner is a plain signal and
 * the queue stays empty. A test opens a read, sends a write, ends it by hand and counts what was
 * asked anew. Counting takes the requests it finds out of the backend, so the order of counts and
 * status changes matters.
 */
import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { inject, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { switchMap, timer } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { askerInterceptor, stillAsked } from './asker';
import { AuthService } from './auth.service';
import { latestRead } from './latest-read';
import { NetworkService } from './offline/network.service';
import { clock, COPY_OF } from './offline/own-write';
import { answersOnce } from './offline/request-marks';
import { ShownReads } from './offline/shown-reads';
import { SyncQueue } from './offline/sync-queue';
import { withWaiting } from './offline/with-waiting';
import { Freshness } from './offline/freshness';
import { WriteRecord } from './offline/write-record';

describe('a read that follows writes', () => {
  let server: HttpTestingController;
  let http: HttpClient;
  const owner = signal('7/1');

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(
          withInterceptors([
            askerInterceptor,
            (request, next) => inject(WriteRecord).follow(request, next),
          ]),
        ),
        provideHttpClientTesting(),
        { provide: AuthService, useValue: { owner } },
        {
          provide: SyncQueue,
          useValue: {
            all: () => [],
            send: () => undefined,
            dropSuperseded: () => undefined,
            settle: () => undefined,
          },
        },
      ],
    });
    server = TestBed.inject(HttpTestingController);
    http = TestBed.inject(HttpClient);
  });

  // Opens the read and answers it, so that its first request is gone from the backend and later
  // counts show renewals only. The backend hands on a string body unparsed, which is why the
  // quotes belong to the value.
  const reading = async (context = {}) => {
    const read = TestBed.runInInjectionContext(() =>
      latestRead(() => http.get<string>(`${apiUrl}/hostel/rooms`, context)),
    );
    TestBed.tick();
    server.expectOne(`${apiUrl}/hostel/rooms`).flush('"old"');
    await vi.waitFor(() => expect(read.value()).toBe('"old"'));
    return read;
  };
  // Returns the request still open: the caller decides when and how the write ends. `again` runs
  // on a good answer, as a screen's own handler would. The empty error handler keeps RxJS from
  // reporting a refused write as unhandled.
  const write = (path: string, again = () => undefined as unknown) => {
    http.post(apiUrl + path, {}).subscribe({ next: again, error: () => undefined });
    return server.expectOne(apiUrl + path);
  };
  // The tick lets pending effects send their requests first. match removes what it finds, so a
  // second call counts only what was asked since the first.
  const requests = () => {
    TestBed.tick();
    return server.match(`${apiUrl}/hostel/rooms`).length;
  };

  // The last row shares its first path segment with the list and still renews nothing, so that
  // segment alone doesn't decide.
  it.each([
    ['the same list', '/hostel/rooms', 1],
    ['what belongs together', '/hostel/hostels/5', 1],
    ['something else', '/library/books', 0],
    ['a call that only asks', '/hostel/rooms-preview', 0],
  ])('after a write to %s (%s) it is made %i times', async (_, path, times) => {
    await reading();
    write(path).flush({});
    expect(requests()).toBe(times);
  });

  it.each([
    ['is renewed like any other', stillAsked, 1, 0],
    ['says in development that nothing renews it', <T>(source: T) => source, 0, 1],
  ])('one that waits before it asks %s', async (_, passing, times, warnings) => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    // The HTTP call is made when the timer fires, after the function given to latestRead has
    // returned. The two rows differ only in the operator between: with stillAsked the write brings
    // one renewal, without it a warning.
    const read = TestBed.runInInjectionContext(() =>
      latestRead(() =>
        timer(1).pipe(
          passing,
          switchMap(() => http.get<string>(`${apiUrl}/hostel/rooms`)),
        ),
      ),
    );
    // expectOne throws until the timer has fired and the request is there; waitFor tries again
    // until then.
    const answer = () =>
      vi.waitFor(() => server.expectOne(`${apiUrl}/hostel/rooms`).flush('"rooms"'));
    TestBed.tick();
    await answer();
    await vi.waitFor(() => expect(read.value()).toBe('"rooms"'));
    write('/hostel/rooms').flush({});
    TestBed.tick();
    if (times) await answer();
    expect(warn).toHaveBeenCalledTimes(warnings);
    warn.mockRestore();
  });

  it('is made once when its screen asks too, and keeps its rows while nobody answers', async () => {
    const read = await reading();
    // The write's subscriber and the following of writes both want a renewal here; expectOne in
    // the next step fails if that makes two requests.
    write('/hostel/rooms', read.again).flush({});
    TestBed.tick();
    server.expectOne(`${apiUrl}/hostel/rooms`).flush('', { status: 500, statusText: 'Broken' });
    await vi.waitFor(() => expect(read.isLoading()).toBe(false));
    expect(read.value()).toBe('"old"');
  });

  it('is not made for what the screen has taken in from the answer itself', async () => {
    const read = await reading();
    // takeIn runs while the answer is being delivered, and the write it belongs to then asks for
    // nothing. The exemption ends there: the next write, which takes nothing in, is followed by
    // one request.
    write('/hostel/rooms', () => read.takeIn((rows) => `${rows}, "new"`)).flush({});
    expect(requests()).toBe(0);
    expect(read.value()).toBe('"old", "new"');
    TestBed.inject(NetworkService).updateStatus(false);
    expect(TestBed.inject(ShownReads).mayLack()).toBe(false);
    TestBed.inject(NetworkService).updateStatus(true);
    write('/hostel/rooms').flush({});
    expect(requests()).toBe(1);
  });

  it('may lack what was recorded only once nobody has answered it, and while it is shown', async () => {
    const { mayLack } = TestBed.inject(ShownReads);
    const network = TestBed.inject(NetworkService);
    const floor = signal(1);
    const read = TestBed.runInInjectionContext(() =>
      latestRead(() => http.get<string>(`${apiUrl}/hostel/rooms?floor=${floor()}`), {
        about: floor,
      }),
    );
    // Reads the floor anew at each call, so it looks for the request of whichever floor is shown
    // at that time.
    const asked = () => {
      TestBed.tick();
      return server.expectOne(`${apiUrl}/hostel/rooms?floor=${floor()}`);
    };
    // Another read has just had this answer.
    asked().flush('"first"', { headers: { [COPY_OF]: String(Date.now() - 1000) } });
    await vi.waitFor(() => expect(read.value()).toBe('"first"'));
    write('/hostel/rooms').flush({});
    const renewal = asked();
    // A renewal under way may still bring the write, so nothing counts as lacking until it has
    // failed with 504.
    expect(mayLack()).toBe(false);
    renewal.flush('', { status: 504, statusText: 'Silent' });
    expect(mayLack()).toBe(true);
    // Whoever signs in next has recorded nothing.
    owner.set('8/1');
    expect(mayLack()).toBe(false);
    owner.set('7/1');

    // On a slow line the copy comes first, and then only the word that it is unchanged.
    const before = String(Date.now() - 1000);
    read.again();
    const unchanged = asked();
    // Noted before the answer is delivered: its header dates the copy a second back, and only this
    // note says that the same content was confirmed just now, after the write.
    TestBed.inject(Freshness).noteRead(unchanged.request.urlWithParams, clock());
    unchanged.flush('"first"', { headers: { [COPY_OF]: before } });
    expect(mayLack()).toBe(false);

    floor.set(2);
    asked().flush('"second"');
    await vi.waitFor(() => expect(read.value()).toBe('"second"'));
    network.updateStatus(false);
    // The second floor was first read after the write, so losing the network leaves nothing
    // lacking on it.
    expect(mayLack()).toBe(false);
    network.updateStatus(true);
  });

  it('waits until the last of several writes has ended', async () => {
    await reading();
    // Both writes are on their way before either ends. The end of the first brings no request, and
    // the refusal of the last ends the wait as well as a success would, with one request for both.
    const [first, last] = [write('/hostel/rooms'), write('/hostel/room-types')];
    first.flush({});
    expect(requests()).toBe(0);
    last.flush({}, { status: 422, statusText: 'Refused' });
    expect(requests()).toBe(1);
  });

  it('follows another window and the end of a queue', async () => {
    await reading();
    const record = TestBed.inject(WriteRecord);
    record.isRunning.set(true);
    // While the record says that a queue is running, the reported change is held back; the renewal
    // comes when isRunning falls to false.
    TestBed.inject(Freshness).report([`${apiUrl}/hostel/rooms/4`]);
    expect(requests()).toBe(0);
    record.isRunning.set(false);
    expect(requests()).toBe(1);
  });

  it('forgets no write when another window has noted its own at the same moment', () => {
    const freshness = TestBed.inject(Freshness);
    const [hostel, library] = ['hostel', 'library'];
    const key = 'ecole.offline.changes';
    freshness.report([`${apiUrl}/hostel/rooms`]);
    const noted = freshness.changedAt([hostel]);
    // Overwrites the list with the other window's entry alone, under the very same time, so the
    // hostel entry survives only in what this Freshness remembers. A browser sends storage events
    // to the other windows only, hence the event by hand.
    localStorage.setItem(key, JSON.stringify([['library', noted]]));
    dispatchEvent(new StorageEvent('storage', { key }));
    expect([freshness.changedAt([hostel]), freshness.changedAt([library])]).toEqual([noted, noted]);
    freshness.report([`${apiUrl}/tickets`]);
    // The next report must write the remembered hostel entry back to the storage, where the other
    // window had wiped it out.
    expect(localStorage.getItem(key)).toContain('hostel');
  });

  it.each([
    ['is made at once where what waits lies over it', withWaiting(), [1, 0]],
    ['waits for the line where it could only bring the old copy', undefined, [0, 1]],
  ])('without a network it %s', async (_, context, expected) => {
    await reading({ context });
    const network = TestBed.inject(NetworkService);
    network.updateStatus(false);
    write('/hostel/rooms').flush({ offline: true });
    // Counted before the line returns, so the pair holds first what was asked without a network
    // and then what its return added: [1, 0] or [0, 1].
    const offline = requests();
    network.updateStatus(true);
    expect([offline, requests()]).toEqual(expected);
  });

  it('asks again, quietly, when somebody comes back after a minute', async () => {
    const read = await reading();
    const comeBackAfter = (seconds: number) => {
      // Only Date is moved, so the timers behind waitFor go on running. Each call counts from the
      // real time, as the clock is set back before the next one.
      vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + seconds * 1000 });
      dispatchEvent(new Event('focus'));
      vi.useRealTimers();
      TestBed.tick();
      return server.match(`${apiUrl}/hostel/rooms`);
    };
    // Coming back makes answers older than 60 seconds old: after 50 the list is still young, after
    // 70 it is asked for again.
    expect(comeBackAfter(50)).toEqual([]);
    const [asked] = comeBackAfter(70);
    // Checked while the request is still open: the renewal must not show as loading.
    expect(read.isLoading()).toBe(false);
    asked.flush('"by others"');
    await vi.waitFor(() => expect(read.value()).toBe('"by others"'));
  });

  it.each([
    ['renews what was left open', undefined, 1],
    ['leaves a sheet alone that somebody fills in', answersOnce(), 0],
  ])('the next morning, and after a write, it %s', async (_, context, times) => {
    await reading({ context });
    // A day ahead in milliseconds, far past the minute that keeps an answer young. With
    // answersOnce neither this nor the write that follows asks again; without it each of the two
    // brings one request.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 86_400_000 });
    document.dispatchEvent(new Event('visibilitychange'));
    vi.useRealTimers();
    expect(requests()).toBe(times);
    write('/hostel/rooms').flush({});
    expect(requests()).toBe(times);
  });
});
