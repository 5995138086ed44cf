/*
 * Checks what the leave request service puts on the wire, using Angular's testing backend in place
 * of a network. Each call is subscribed first, since `HttpClient` sends nothing before that, and
 * is then looked up by the end of its URL.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { LeaveRequestService } from './leave-request.service';

it('sends what holds something: filters, notes, the ids of several', () => {
  TestBed.configureTestingModule({
    providers: [provideHttpClient(), provideHttpClientTesting()],
  });
  const requests = TestBed.inject(LeaveRequestService);
  const server = TestBed.inject(HttpTestingController);
  // `expectOne` fails unless exactly one request matches. Matching the end of the URL with its
  // parameters also proves that the empty `search` was left out.
  const sent = (end: string) => server.expectOne(({ urlWithParams: url }) => url.endsWith(end));

  let listed: unknown;
  requests.list({ search: '', status: 'disapproved' }).subscribe((data) => (listed = data));
  // A reply without `data` must still reach the subscriber as an empty list.
  sent('/leave-requests?status=disapproved').flush({});
  expect(listed).toEqual([]);

  for (const [note, approval_note] of [
    ['  ', null],
    [' Oui ', 'Oui'],
    [undefined, null],
  ] as const) {
    requests.updateStatus(4, 'approved', note).subscribe();
    expect(sent('/leave-requests/4').request.body).toEqual({ status: 'approved', approval_note });
  }

  requests.bulkDelete([4, 5]).subscribe();
  expect(sent('/leave-requests/bulk-delete').request.body).toEqual({ ids: [4, 5] });
});
