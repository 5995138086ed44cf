/*
 * Checks the rules for writes that wait on the device, from the question whether one may be queued
 * to what a failed replay does to its entry and the run. The functions work on plain values, so
 * the tables call them directly, without `TestBed` or a fake service. The small builders in the
 * middle make pairs of writes, older and newer, for `leftOf` and `speaksFor`.
 */
import { HttpErrorResponse, HttpHeaders, HttpParams, HttpRequest } from '@angular/common/http';
import { liveOnly } from './request-marks';
import {
  goesToServer,
  isQueueable,
  leftOf,
  offlineActionSummary,
  offlineEntityType,
  replayOutcome,
  speaksFor,
  wayOf,
} from './offline-rules';
import { SyncQueueItem } from './offline.model';

describe('isQueueable', () => {
  const post = (body: unknown, init = {}, url = '/api/students') =>
    new HttpRequest<unknown>('POST', url, body, init);

  // The file is typed as JSON, so its content type alone would let it through: the test for `Blob`
  // turns it away. The nested password is found because `holdsSecret` descends through lists as
  // well as objects.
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

// The last address is not packaged either; it fails because it does not begin with the base
// address of the API.
it.each([
  ['./i18n/fr.json', false],
  ['assets/data/tables.json', false],
  ['/api/students', true],
  ['https://elsewhere.example/a', false],
])('goesToServer %s: %s', (url, expected) => {
  expect(goesToServer(url)).toBe(expected);
});

// The address is lowered before matching, hence `Homework`. Where no word matches, the summary
// names the last part of the path without its query: `/api/students/15?full=1` gives 15, and a
// trailing slash leaves nothing, so "données" steps in.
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

const sent = (method: string, url: string, body: unknown = null) => ({ method, url, body });
const phone = (value: string) => sent('PATCH', '/api/parents/7', { phone: value });
const both = sent('PATCH', '/api/parents/7', { name: 'Bah', phone: '1' });
/**
 * `typed_fields` is built from the argument alone, so `grade` travels in the profile without
 * counting as typed. With phone and city typed and a newer city, the profile stays whole and only
 * `typed_fields` shrinks, to `profile.phone`.
 */
const teacher = (profile: object) => {
  const typed_fields = Object.keys(profile).map((name) => `profile.${name}`);
  return sent('PATCH', '/api/teachers/4', { profile: { ...profile, grade: 1 }, typed_fields });
};
/**
 * The class is a plain value beside the list, and `leftOf` compares it first: 1 against 2 is
 * another sheet, and the older body stays whole. On the same sheet pupils count one by one: 5 and
 * 6, then 6 anew, leaves 5.
 */
const roll = (id: number, ...pupils: number[]) => {
  const marks = pupils.map((enrollment_id) => ({ enrollment_id }));
  return sent('POST', '/api/marks/bulk', { class_subject_id: id, marks });
};

it.each([
  ['the same field', phone('1'), phone('2'), undefined],
  ['one of two fields', both, phone('2'), { name: 'Bah' }],
  ['the same part of a profile', teacher({ phone: '1' }), teacher({ phone: '2' }), undefined],
  [
    'one of two parts of a profile',
    teacher({ phone: '1', city: 'Labé' }),
    teacher({ city: 'Mamou' }),
    { profile: { phone: '1', city: 'Labé', grade: 1 }, typed_fields: ['profile.phone'] },
  ],
  ['another record', phone('1'), sent('PATCH', '/api/parents/8', { phone: '2' }), { phone: '1' }],
  ['a record removed', both, sent('DELETE', '/api/parents/7'), undefined],
  ['the marks of the same pupils', roll(1, 5), roll(1, 5, 6), undefined],
  ['the marks of others too', roll(1, 5, 6), roll(1, 6), roll(1, 5).body],
  ['the marks of another class', roll(1, 5), roll(2, 5), roll(1, 5).body],
])('leaves of an older correction what a newer one does not say: %s', (_, older, newer, left) => {
  expect(leftOf(older, newer)).toEqual(left);
});

const addition = sent('POST', '/api/homeworks', { title: 'A' });
// An address without a number stands for a list, and there only a removal within it can have
// undone the addition. With a number, anything under the same record speaks for it:
// `/api/x/3/close` lies under `/api/x/3`.
it.each([
  ['another addition', addition, sent('POST', '/api/homeworks', { title: 'B' }), false],
  ['a correction in its list', addition, sent('PATCH', '/api/homeworks/3', {}), false],
  ['a removal from its list', addition, sent('DELETE', '/api/homeworks/3'), true],
  ['the record corrected anew', phone('1'), phone('2'), true],
  ['the opposite decision', sent('POST', '/api/x/3/open'), sent('POST', '/api/x/3/close'), true],
  ['something else', addition, sent('DELETE', '/api/students/3'), false],
])('an unclear write and %s', (_, unclear, later, isSpokenFor) => {
  expect(speaksFor(later, unclear)).toBe(isSpokenFor);
});

describe('replayOutcome', () => {
  const INTERRUPTED = 'Connexion réseau interrompue pendant la synchronisation.';
  // `sentAt` is present but undefined, so the test below can only ask whether the key was written
  // back, not what it holds.
  const outcome = (status: number, method = 'PATCH') =>
    replayOutcome(
      { retryCount: 1, sentAt: undefined, method } as SyncQueueItem,
      new HttpErrorResponse({ status, error: { message: 'Dit le serveur' } }),
    );

  // Anything below 400 counts as an interrupted line, even a 200 whose body could not be read. A
  // 502 ends the run as an outage, while a 500 sets its entry aside and lets the run go on.
  it.each([
    ['no answer', 0, 'pending', 'outage', INTERRUPTED],
    ['an unreadable answer', 200, 'pending', 'outage', INTERRUPTED],
    ['the session is over', 401, 'pending', 'other session', undefined],
    ['too slow', 408, 'pending', 'outage', 'Dit le serveur'],
    ['too much at once', 429, 'pending', 'outage', 'Dit le serveur'],
    ['a gateway without its server', 502, 'pending', 'outage', 'Dit le serveur'],
    ['refused', 422, 'failed', undefined, undefined],
    ['a failure of the server itself', 500, 'pending', undefined, undefined],
  ])('%s', (_case, status, becomes, ends, runError) => {
    const { entry, ...run } = outcome(status);
    expect(entry).toMatchObject({ status: becomes, retryCount: 2 });
    expect(!!entry.isAside).toBe(status === 500);
    // Turned away, it counts as sent no more than before.
    expect('sentAt' in entry).toBe([401, 408, 429].includes(status));
    // An end or a message that the row leaves undefined is left out of the expected object; a 401
    // ends the run without any message.
    expect(run).toEqual({ ...(ends && { ends }), ...(runError && { runError }) });
  });

  // Only a 409 can mean overtaken, and not for a removal, since what held it back may go.
  it.each([
    ['a decision on what is no longer so', 409, 'PATCH', true],
    ['a removal that something holds up', 409, 'DELETE', false],
    ['what may be mended elsewhere', 422, 'PATCH', false],
  ])('%s', (_case, status, method, isOvertaken) => {
    expect(outcome(status, method).entry).toMatchObject({ status: 'failed', isOvertaken });
  });

  // At status 0 even a message in the body is passed over for the fixed sentence.
  it('takes the message of the server, never that of the browser', () => {
    expect(outcome(422).entry.errorMessage).toBe('Dit le serveur');
    expect(outcome(0).entry.errorMessage).toBe(INTERRUPTED);
  });
});

it('lets nothing overtake an earlier word on the same record or sheet, and holds up nothing else', () => {
  const write = (method: string, url: string, body: object = {}) => wayOf({ method, url, body });
  const sheet = (day: string, marks: object[]) => write('POST', '/marks/bulk', { day, marks });
  // Lists are left out of the way and plain fields such as `day` stay in: other marks for day 1
  // share a way, day 2 has its own.
  expect(sheet('1', [{ value: 5 }])).toBe(sheet('1', [{ value: 15 }]));
  expect(sheet('1', [])).not.toBe(sheet('2', []));
  // Away from `/bulk` the body does not count, so setting and removing a picture share the way of
  // their address.
  expect(write('POST', '/me/avatar')).toBe(write('DELETE', '/me/avatar'));
  // A payment made twice would count twice, so it is not repeatable and has no way: `isSameWay` is
  // then false, even against an equal payment.
  expect(write('POST', '/payments')).toBeUndefined();
});
