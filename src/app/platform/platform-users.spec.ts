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
  const owner = signal('1/1');
  let facade: PlatformUsersFacadeService;
  let server: HttpTestingController;

  beforeEach(() => {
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
    server = TestBed.inject(HttpTestingController);
  });
  afterEach(() => vi.useRealTimers());

  /** The one request that has gone out after the wait, by its parameters. */
  const sent = () => {
    vi.advanceTimersByTime(250);
    const request = server.expectOne(() => true);
    const answer = (name: string, current_page = 1) =>
      request.flush({ data: [user(name)], current_page, last_page: 3, per_page: 15, total: 40 });
    return { query: request.request.params.toString(), request: request, answer };
  };
  const names = () => facade.users().map(({ name }) => name);

  it('sends one request for a burst, for page 1', () => {
    facade.load();
    sent().answer('Awa');
    facade.goToPage(3);
    const third = sent();
    expect(third.query).toBe('page=3&per_page=15');
    third.answer('Binta', 3);

    for (const text of ['s', 'so', ' sow ']) facade.setSearch(text);
    expect(sent().query).toBe('page=1&per_page=15&search=sow');
    facade.setRoleFilter('founder');
    expect(sent().query).toBe('page=1&per_page=15&role=founder&search=sow');
  });

  it('drops an overtaken reply and ignores pages that do not exist', () => {
    facade.load();
    const first = sent();
    facade.setSearch('b');
    const second = sent();
    expect(first.request.cancelled).toBe(true);
    expect(facade.loading()).toBe(true);
    second.answer('Binta');
    expect(names()).toEqual(['Binta']);
    expect(facade.loading()).toBe(false);

    for (const page of [0, 4]) facade.goToPage(page);
    vi.advanceTimersByTime(250);
    server.expectNone(() => true);
  });

  it('keeps nothing for the next person', () => {
    facade.setSearch('b');
    const late = sent();
    facade.setSearch('bi');
    owner.set('2/2');
    late.answer('Binta');
    vi.advanceTimersByTime(250);
    server.expectNone(() => true);
    expect([names(), facade.search(), facade.loading()]).toEqual([[], '', false]);
  });

  it('empties the list when it cannot be read', () => {
    facade.load();
    sent().answer('Awa');
    facade.reload();
    sent().request.flush({}, { status: 500, statusText: 'failed' });
    expect([names(), facade.pagination().total]).toEqual([[], 0]);
    expect(facade.error()).toBe('Impossible de charger la liste des utilisateurs.');
  });
});

describe('sorting the accounts of a page', () => {
  const users = [
    user('Zoé', { email_verified_at: 'x' }),
    user('élodie', { role: 'founder', vadovo: { name: 'Soleil' } }),
    user('Eric', { email_verified_at: 'x', vadovo: { name: 'soleil' } }),
    user('Ève'),
  ];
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
