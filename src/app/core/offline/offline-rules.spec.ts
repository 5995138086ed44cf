import { HttpErrorResponse, HttpHeaders, HttpParams, HttpRequest } from '@angular/common/http';
import { liveOnly } from './live-only';
import {
  goesToServer,
  isQueueable,
  offlineActionSummary,
  offlineEntityType,
  replayOutcome,
} from './offline-rules';
import { SyncQueueItem } from './offline.model';

describe('isQueueable', () => {
  const post = (body: unknown, init = {}, url = '/api/students') =>
    new HttpRequest<unknown>('POST', url, body, init);

  it.each([
    ['JSON', post({ name: 'Ada' }), true],
    ['a list', post([1, 2]), true],
    ['no body', post(null), true],
    ['DELETE', new HttpRequest<unknown>('DELETE', '/api/students/1'), true],
    ['an upload', post(new FormData()), false],
    ['a file', post(new Blob(['{}'], { type: 'application/json' })), false],
    ['a form', post(new HttpParams()), false],
    ['a password', post({ password: 'x' }), false],
    ['a password further in', post({ staff: [{ admin: { current_password: 'x' } }] }), false],
    ['a mark', post({}, { context: liveOnly() }), false],
    ['a replay', post({}, { headers: new HttpHeaders({ 'X-Offline-Synced': 'true' }) }), false],
    ['a registration', post({}, {}, '/api/auth/register'), false],
    ['a read', new HttpRequest<unknown>('GET', '/api/students'), false],
  ])('%s', (_case, request, expected) => {
    expect(isQueueable(request)).toBe(expected);
  });
});

it.each([
  ['./i18n/fr.json', false],
  ['assets/data/tables.json', false],
  ['/api/students', true],
  ['https://elsewhere.example/a', false],
])('goesToServer %s: %s', (url, expected) => {
  expect(goesToServer(url)).toBe(expected);
});

it.each([
  ['POST', '/api/student-attendances/bulk', 'attendance', "Création d'appel / présences"],
  ['PATCH', '/api/grading-rubrics/3', 'marks', 'Mise à jour de notes / évaluations'],
  ['DELETE', '/api/Homework/3', 'homework', 'Suppression de devoir / cahier de texte'],
  ['POST', '/api/student-fees/4/payments', 'invoice', 'Création de reçu / paiement'],
  ['PUT', '/api/students/15?full=1', 'generic', 'Mise à jour (15)'],
  ['POST', '/api/account-transactions', 'generic', 'Création (account-transactions)'],
  ['POST', '/api/students/', 'generic', 'Création (données)'],
])('describes %s %s', (method, url, type, summary) => {
  expect(offlineEntityType(url)).toBe(type);
  expect(offlineActionSummary(method, url)).toBe(summary);
});

describe('replayOutcome', () => {
  const INTERRUPTED = 'Connexion réseau interrompue pendant la synchronisation.';
  const outcome = (status: number, serverErrors?: number) =>
    replayOutcome(
      { retryCount: 1, serverErrors } as SyncQueueItem,
      new HttpErrorResponse({ status, error: { message: 'Dit le serveur' } }),
    );

  it.each([
    ['no answer', 0, 0, 'pending', 'no verdict', INTERRUPTED],
    ['an unreadable answer', 200, 0, 'pending', 'no verdict', INTERRUPTED],
    ['the session is over', 401, 0, 'pending', 'other session', undefined],
    ['too slow', 408, 0, 'pending', 'no verdict', 'Dit le serveur'],
    ['too much at once', 429, 4, 'pending', 'no verdict', 'Dit le serveur'],
    ['refused', 422, 0, 'failed', undefined, undefined],
    ['server down', 503, 3, 'pending', 'no verdict', 'Dit le serveur'],
    ['the fifth failure of the server', 503, 4, 'failed', undefined, undefined],
  ])('%s', (_case, status, serverErrors, becomes, ends, runError) => {
    const { entry, ...run } = outcome(status, serverErrors);
    expect(entry).toMatchObject({ status: becomes, retryCount: 2 });
    expect(run).toEqual({ ...(ends && { ends }), ...(runError && { runError }) });
  });

  it('takes the message of the server, else that of the request', () => {
    expect(outcome(422).entry.errorMessage).toBe('Dit le serveur');
    expect(outcome(0).entry.errorMessage).toContain('Http failure');
  });
});
