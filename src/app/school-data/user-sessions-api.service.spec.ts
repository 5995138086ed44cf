/*
 * Checks which session filters reach the address of the platform's list and which are left out.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { UserSessionsApiService } from './user-sessions-api.service';

// An empty search, the choice `all`, null and absent filters leave no parameter. Page 0 must
// survive, so a plain test for truthiness would not do.
it.each([
  [{ search: '', device_type: 'all', vadovo_id: 3, page: 1 }, 'vadovo_id=3&page=1'],
  [{ search: 'Sow', device_type: 'mobile', vadovo_id: null }, 'search=Sow&device_type=mobile'],
  [{ page: 0 }, 'page=0'],
  [undefined, ''],
])('the platform is asked for sessions by %o', (filters, expected) => {
  TestBed.configureTestingModule({
    providers: [provideHttpClient(), provideHttpClientTesting()],
  });
  TestBed.inject(UserSessionsApiService).listPlatformSessions(filters).subscribe();
  const { request } = TestBed.inject(HttpTestingController).expectOne(
    ({ url }) => url === '/api/platform/sessions',
  );
  expect(request.params.toString()).toBe(expected);
});
