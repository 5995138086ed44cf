/*
 * Checks two things about replies: which of them are reported in the console as unusable, with
 * usableInterceptor set before offlineInterceptor, and which timestamps trimTimestamps shortens.
 */
import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { trimTimestamps, usableInterceptor } from './http-chain';
import { offlineInterceptor } from './offline/offline.interceptor';
import { sessionCall } from './offline/request-marks';

it('tells in the console what no page can use of a reply', () => {
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(withInterceptors([usableInterceptor, offlineInterceptor])),
      provideHttpClientTesting(),
    ],
  });
  const http = TestBed.inject(HttpClient);
  const server = TestBed.inject(HttpTestingController);
  const told = vi.spyOn(console, 'error').mockReturnValue();
  http.get('/api/books', { context: sessionCall() }).subscribe();
  server.expectOne('/api/books').flush([{ id: 1 }]);
  // This reply fails, and usableInterceptor looks only at those that arrive, so it is not the step
  // that reports this one. The empty handler keeps RxJS from throwing the error as unhandled.
  http.post('/api/sports', {}, { context: sessionCall() }).subscribe({ error: () => undefined });
  server.expectOne('/api/sports').error(new ProgressEvent('parse'), { status: 200 });
  // A list inside "data" is what the pages expect, so it must add no third message.
  http.get('/api/players', { context: sessionCall() }).subscribe();
  server.expectOne('/api/players').flush({ data: [] });
  expect(told.mock.calls.map(([text]) => String(text).split(': ')[1])).toEqual([
    'GET /api/books gives a list without "data" around it',
    '/api/sports gives a page, or no JSON',
  ]);
});

// Digits after the third go only if the whole text is a timestamp with a zone: "Z" or an offset
// with a colon, in either case of letters. The texts in the inner list must come back unchanged.
it.each([
  ['2024-01-15T10:30:00.123456Z', '2024-01-15T10:30:00.123Z'],
  ['2024-01-15T10:30:00.1234567+01:00', '2024-01-15T10:30:00.123+01:00'],
  ['2024-01-15t10:30:00.1234z', '2024-01-15t10:30:00.123z'],
  ...[
    '2024-01-15T10:30:00.123Z',
    '2024-01-15T10:30:00Z',
    '2024-01-15T10:30:00.123456',
    '2024-01-15T10:30:00.123456+0100',
    '2024-01-15 10:30:00.123456Z',
    'le 2024-01-15T10:30:00.123456Z',
    '2024-01-15',
  ].map((text) => [text, text]),
])('trims %s to %s', (text, trimmed) => {
  expect(trimTimestamps({ data: [{ created_at: text, count: 1, none: null }] })).toEqual({
    data: [{ created_at: trimmed, count: 1, none: null }],
  });
});
