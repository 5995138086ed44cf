/*
 * Checks the journal's facade against a simulated server, and the pure functions of the audit
 * model with tables of cases. The facade tests follow the query it sends, what counts as filtered,
 * and what remains after a failure or a change of person. Requests go out in effects, so a test
 * has to tick before it can expect one.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../../core/auth.service';
import { AuditLogsFacadeService } from '../audit-logs-facade.service';
import { deviceKind, pageInstead, periodOf, summaryFigures } from './audit.model';

describe('AuditLogsFacadeService', () => {
  // Stands in for the signed-in person. It is shared by the tests, so `beforeEach` sets it back
  // after the one that changes it.
  const owner = signal('1/1');
  let facade: AuditLogsFacadeService;
  let server: HttpTestingController;

  beforeEach(() => {
    owner.set('1/1');
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: AuthService, useValue: { owner } },
      ],
    });
    facade = TestBed.inject(AuditLogsFacadeService);
    // No page component exists here, so the read is opened by hand, and within an injection
    // context.
    TestBed.runInInjectionContext(() => facade.page.open());
    server = TestBed.inject(HttpTestingController);
  });

  const request = () => {
    // Flushes the effects first, or the request would not have been made yet. `expectOne` fails on
    // none and on two alike, and the address it compares is without the query.
    TestBed.tick();
    return server.expectOne(({ url }) => url === '/api/platform/audit-logs');
  };
  // The filters on "all" and the empty texts are missing: they are not sent, whereas false and
  // numbers are.
  const START = 'multi_profile_only=false&sort_by=created_at&sort_dir=desc&page=1&per_page=20';

  it('asks for what was chosen, and for page 1 after each change', () => {
    facade.load();
    expect(request().request.params.toString()).toBe(START);
    // The steps build on one another. The role change comes while page 3 is shown and must lead
    // back to page 1. `mobile_app_only=false` is still sent with the new page size and goes with
    // the reset, while the size of 50 remains.
    for (const [change, query] of [
      [() => facade.setPage(3), START.replace('page=1', 'page=3')],
      [() => facade.setFilters({ role: 'teacher' }), `role=teacher&${START}`],
      [() => facade.setFilters({ role: 'all', date_from: '' }), START],
      [() => facade.setFilters({ mobile_app_only: true }), `${START}&mobile_app_only=true`],
      [() => facade.setFilters({ mobile_app_only: false }), `${START}&mobile_app_only=false`],
      [() => facade.setPerPage(50), `${START.replace('20', '50')}&mobile_app_only=false`],
      [() => facade.resetFilters(), START.replace('20', '50')],
    ] as const) {
      change();
      // None of these requests is answered. `expectOne` takes each off the open ones, so the next
      // step finds its own.
      expect(request().request.params.toString()).toBe(query);
    }
  });

  it.each([
    [{}, false],
    [{ search: '  ' }, false],
    [{ search: ' a' }, true],
    [{ vadovo_id: 2 }, true],
    [{ date_to: '2026-03-05' }, true],
    [{ mobile_app_only: true }, true],
  ])('filters %o: %s', (filters, isFiltered) => {
    // No answer is needed: `isFiltered` comes from the filters alone.
    facade.setFilters(filters);
    expect(facade.isFiltered()).toBe(isFiltered);
  });

  it('keeps the former page under a failure, and nothing for the next person', async () => {
    // Lets waiting promise callbacks run, then the effects that depend on them; before that the
    // signals may still show the old state.
    const settle = async () => {
      await Promise.resolve();
      TestBed.tick();
    };
    facade.load();
    request().flush({ data: [{ id: 7 }], current_page: 1, last_page: 1, per_page: 20, total: 1 });
    await settle();
    expect(facade.logs()).toHaveLength(1);
    facade.setFilters({ role: 'teacher' });
    // The empty body carries no message, so the text for status 403 has to appear.
    request().flush({}, { status: 403, statusText: 'no' });
    await settle();
    expect(facade.error()).toBe('Accès réservé au super administrateur.');
    // The failed read was for another role, yet the row from the first answer still stands.
    expect(facade.logs()).toHaveLength(1);

    // Another person signs in, and no answer follows: the error, the rows and the role "teacher"
    // must go by themselves.
    owner.set('2/2');
    TestBed.tick();
    expect([facade.error(), facade.logs(), facade.filters().role]).toEqual([null, [], 'all']);
  });
});

// The first two cases sit near either end of a UTC day, the next crosses into February, and 30
// days before 31 March is 1 March.
it.each([
  ['today', '2026-03-05T00:30:00Z', '2026-03-05', '2026-03-05'],
  ['today', '2026-03-05T23:59:59Z', '2026-03-05', '2026-03-05'],
  ['7days', '2026-03-05T12:00:00Z', '2026-02-26', '2026-03-05'],
  ['30days', '2026-03-31T12:00:00Z', '2026-03-01', '2026-03-31'],
  ['all', '2026-03-05T12:00:00Z', '', ''],
])('the period "%s" at %s goes from %s to %s', (preset, now, date_from, date_to) => {
  expect(periodOf(preset, new Date(now))).toEqual({ date_from, date_to });
});

// The first machine contradicts itself, and the flag wins. An unknown type and a missing machine
// share the last label.
it.each([
  [{ is_mobile_app: true, device_type: 'desktop' }, 'App Mobile'],
  [{ device_type: 'mobile_app' }, 'App Mobile'],
  [{ device_type: 'mobile' }, 'Mobile (Web)'],
  [{ device_type: 'bot' }, 'Automate / API'],
  [{ device_type: 'fridge' }, 'Ordinateur'],
  [undefined, 'Ordinateur'],
])('the machine %o is called "%s"', (machine, label) => {
  expect(deviceKind(machine).label).toBe(label);
});

// The four figures are total, desktop, app and mobile. 41 is the number of listed rows, used when
// no total came; a total of 0 must not be replaced by it.
it.each([
  [null, [41, 0, 0, 0]],
  [{ total_logs: 0 }, [0, 0, 0, 0]],
  [{ devices: { tablet: 2, mobile: 3 }, mobile_app_actions_count: 12 }, [41, 0, 12, 5]],
  [{ devices: { mobile_app: 0, desktop: 4 }, mobile_app_actions_count: 12 }, [41, 4, 0, 0]],
])('the cards of %o show %o', (summary, figures) => {
  const { totalLogs, desktopCount, mobileAppCount, mobileCount } = summaryFigures(summary, 41);
  expect([totalLogs, desktopCount, mobileAppCount, mobileCount]).toEqual(figures);
});

// Another page is read in the first case alone; the others have rows, stand on the last page, or
// have no page to go to.
it.each([
  [[], 3, 2, 2],
  [[], 1, 1, null],
  [[1], 3, 2, null],
  [[], 1, 0, null],
])('with rows %o on page %i of %i, page %s is read', (data, current_page, last_page, instead) => {
  expect(pageInstead({ data, current_page, last_page })).toBe(instead);
});
