/*
 * Tests the accounts facade against a fake server and a fake clock, then the sorting of the rows.
 * The `sent` helper waits out the delay, takes the single pending request and returns it with a
 * function to answer it, so each test reads as a series of changes and requests.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../core/auth.service';
import { PlatformUser } from './platform-users.service';
import { PlatformUsersFacadeService } from './platform-users-facade.service';
import { sortUsers } from './users/user-rows';

const user = (name: string, fields: Partial<PlatformUser> = {}) =>
  ({ id: 1, name, email: '', role: 'teacher', created_at: '', ...fields }) as PlatformUser;

describe('PlatformUsersFacadeService', () => {
  // Shared by the tests and put back before each one; setting another value stands for a change of
  // person at the device.
  const owner = signal('1/1');
  let facade: PlatformUsersFacadeService;
  let server: HttpTestingController;

  beforeEach(() => {
    // The fake clock has to be in place before the facade starts its first delay, or that delay
    // would run on real time.
    vi.useFakeTimers();
    owner.set('1/1');
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: AuthService, useValue: { owner } },
      ],
    });
    facade = TestBed.inject(PlatformUsersFacadeService);
    // The read has to be opened for requests to go out, and opening it needs an injection context.
    TestBed.runInInjectionContext(() => facade.list.open());
    server = TestBed.inject(HttpTestingController);
  });
  afterEach(() => vi.useRealTimers());

  // The first tick runs the effects that start the delay, the 250 ms let it elapse, and the last
  // tick passes on what came of it.
  const settle = async () => {
    TestBed.tick();
    await vi.advanceTimersByTimeAsync(250);
    TestBed.tick();
  };
  /** The one request that has gone out after the wait, by its parameters. */
  const sent = async () => {
    await settle();
    // Fails on no request as well as on several, so each call also proves that a burst was sent
    // once.
    const request = server.expectOne(() => true);
    const answer = async (name: string, current_page = 1) => {
      request.flush({ data: [user(name)], current_page, last_page: 3, per_page: 15, total: 40 });
      await settle();
    };
    return { query: request.request.params.toString(), request: request, answer };
  };
  const names = () => facade.users().map(({ name }) => name);

  it('sends one request for a burst, for page 1', async () => {
    // This answer has to come first: it sets last_page to 3, without which the move to page 3
    // would be ignored.
    await (await sent()).answer('Awa');
    facade.goToPage(3);
    const third = await sent();
    expect(third.query).toBe('page=3&per_page=15');
    await third.answer('Binta', 3);

    for (const text of ['s', 'so', ' sow ']) facade.setSearch(text);
    expect((await sent()).query).toBe('page=1&per_page=15&search=sow');
    facade.setRoleFilter('founder');
    expect((await sent()).query).toBe('page=1&per_page=15&role=founder&search=sow');
  });

  it('drops an overtaken reply and ignores pages that do not exist', async () => {
    const first = await sent();
    // The first request is still unanswered here, so the new search has to cancel it.
    facade.setSearch('b');
    const second = await sent();
    expect(first.request.cancelled).toBe(true);
    expect(facade.loading()).toBe(true);
    await second.answer('Binta');
    expect(names()).toEqual(['Binta']);
    expect(facade.loading()).toBe(false);

    // Just outside the range on both sides, as the reply named 3 pages.
    for (const page of [0, 4]) facade.goToPage(page);
    await settle();
    server.expectNone(() => true);
  });

  it('keeps nothing for the next person', async () => {
    facade.setSearch('b');
    await (await sent()).answer('Binta');
    facade.setSearch('bi');
    // Left unanswered on purpose, to show that a request of the previous person is cancelled as
    // well.
    const late = await sent();
    owner.set('2/2');
    // Checked before any wait: the rows and the search are gone as soon as the owner changes.
    expect([names(), facade.search()]).toEqual([[], '']);
    expect((await sent()).query).toBe('page=1&per_page=15');
    expect(late.request.cancelled).toBe(true);
  });

  it('empties the list when it cannot be read', async () => {
    await (await sent()).answer('Awa');
    facade.reload();
    (await sent()).request.flush({}, { status: 500, statusText: 'failed' });
    await settle();
    // The rows of the earlier successful reply must not survive the failed reload.
    expect([names(), facade.pagination().total]).toEqual([[], 0]);
    expect(facade.error()).toBe('Impossible de charger la liste des utilisateurs.');
  });
});

describe('sorting the accounts of a page', () => {
  // Chosen for the hard cases: accents, mixed case, two spellings of one school, and accounts
  // without a school.
  const users = [
    user('Zoé', { email_verified_at: 'x' }),
    user('élodie', { role: 'founder', vadovo: { name: 'Soleil' } }),
    user('Eric', { email_verified_at: 'x', vadovo: { name: 'soleil' } }),
    user('Ève'),
  ];
  // Accents and case do not count, so "élodie" comes before "Eric". An empty column sorts by name.
  // Equal rows keep their order: by role the founder leads and the three teachers follow as
  // listed. By school, descending, the two without one come last.
  it.each([
    ['name', 'asc', 'élodie Eric Ève Zoé'],
    ['', 'desc', 'Zoé Ève Eric élodie'],
    ['role', 'asc', 'élodie Zoé Eric Ève'],
    ['vadovo', 'desc', 'élodie Eric Zoé Ève'],
    ['status', 'desc', 'Zoé Eric élodie Ève'],
  ] as const)('by %s, %s', (active, direction, order) => {
    const sorted = sortUsers(users, { active, direction });
    expect(sorted.map(({ name }) => name).join(' ')).toBe(order);
  });
});
