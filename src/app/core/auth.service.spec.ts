/*
 * Tests AuthService together with the two real interceptors of the HTTP chain, against a simulated
 * server. `start` builds the service, and `signedIn` also completes a sign-in with the token
 * 'first' and profile 1. The tests then answer requests by hand, which lets them choose the order
 * of late replies, sign-outs and new sessions. Local storage is shared between tests, so it is
 * emptied before and after each one.
 */
import { provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { AuthService } from './auth.service';
import { authTokenInterceptor, sessionExpiryInterceptor } from './http-chain';
import { SessionUser } from './session.model';

const USER: SessionUser = {
  id: 1,
  name: 'Binta Sow',
  email: 'binta@ecole.test',
  role: 'parent',
  vadovo_id: 1,
};
/**
 * Two profiles, so that a switch from 1 to 2 has somewhere to go.
 */
const PROFILES = [1, 2].map((id) => ({ id, display_name: 'Binta', role: 'parent' }));

function start() {
  // The login route has no component, but it lets a navigation to '/login' find a match.
  TestBed.configureTestingModule({
    providers: [
      provideRouter([{ path: 'login', children: [] }]),
      provideHttpClient(withInterceptors([authTokenInterceptor, sessionExpiryInterceptor])),
      provideHttpClientTesting(),
    ],
  });
  return { auth: TestBed.inject(AuthService), http: TestBed.inject(HttpTestingController) };
}

function signedIn() {
  const { auth, http } = start();
  auth.login('binta@ecole.test', 'x').subscribe();
  // `flush` answers synchronously, so the session is in place when this function returns.
  // `expectOne` fails unless exactly one such request is open.
  http
    .expectOne('/api/login')
    .flush({ token: 'first', user: USER, profiles: PROFILES, active_profile_id: 1 });
  return { auth, http };
}

describe('AuthService', () => {
  beforeEach(() => localStorage.clear());
  // Other tests run in the same window and are signed out.
  afterEach(() => localStorage.clear());

  it('sends the profile only when there is one', () => {
    const { auth, http } = start();
    auth.login('a', 'b').subscribe();
    expect(http.expectOne('/api/login').request.body).toEqual({ email: 'a', password: 'b' });
    auth.login('a', 'b', 4).subscribe();
    // The first request was taken off the open list when it was matched, so only the second is
    // found, although neither has been answered.
    expect(http.expectOne('/api/login').request.body).toEqual({
      email: 'a',
      password: 'b',
      profile_id: 4,
    });
  });

  it('begins anew once when another window signs out, which removes several values', async () => {
    const { auth } = signedIn();
    // Replaced by an empty function, so that the calls are counted without really starting anew.
    const startAnew = vi.spyOn(auth, 'startAnew').mockImplementation(() => undefined);
    localStorage.clear();
    // A browser sends storage events only to other windows, so clearing the storage here raises
    // none. They are sent by hand, one for each removed value.
    for (const key of ['token', 'user', 'profiles'])
      dispatchEvent(new StorageEvent('storage', { key }));
    await vi.waitFor(() => expect(startAnew).toHaveBeenCalled());
    // Lets one more timer turn pass, so that a late second call would be counted too.
    await new Promise((later) => setTimeout(later));
    expect(startAnew).toHaveBeenCalledTimes(1);
  });

  it('keeps what a switch reply leaves out', () => {
    const { auth, http } = signedIn();
    auth.switchProfile(2).subscribe();
    // The reply has neither a token nor profiles, and the active profile stands inside `user`. The
    // first two must stay as they were, and the last must reach both the signal and the storage.
    http.expectOne('/api/me/switch-profile').flush({ user: { ...USER, active_profile_id: 2 } });
    expect(auth.token()).toBe('first');
    expect(auth.profiles()).toEqual(PROFILES);
    expect(auth.activeProfileId()).toBe(2);
    expect(localStorage.getItem('ecole.auth.activeProfileId')).toBe('2');
  });

  it('asks for the profile that a sign-in leaves out before anybody owns anything', () => {
    const { auth, http } = start();
    auth.login('binta@ecole.test', 'x').subscribe();
    http.expectOne('/api/login').flush({ token: 'first', user: USER });
    // The token is known but the profile is not, so there is no owner yet. The service asks
    // '/api/me' with the new token, and the answer's profile 2 completes the owner as '1/2'.
    expect(auth.owner()).toBeNull();
    const asked = http.expectOne('/api/me');
    expect(asked.request.headers.get('Authorization')).toBe('Bearer first');
    asked.flush({ user: USER, active_profile_id: 2 });
    expect([auth.token(), auth.owner()]).toEqual(['first', '1/2']);
  });

  it('takes a reply without a user for a failure', () => {
    const { auth, http } = signedIn();
    const failed = vi.fn();
    auth.switchProfile(2).subscribe({ error: failed });
    // A successful status is not enough: without `user` the subscriber gets an error and the
    // former user stays.
    http.expectOne('/api/me/switch-profile').flush({ success: true, offline: true });
    expect(failed).toHaveBeenCalledOnce();
    expect(auth.user()).toEqual(USER);
  });

  it.each([
    ['token', { user: USER, active_profile_id: 2 }, '"token"'],
    ['field', { token: 'new', user: { ...USER, vadovo_id: undefined } }, 'vadovo_id'],
    ['known role', { token: 'new', user: { ...USER, role: 'head' } }, '"head"'],
  ])('tells the console of a sign-in without a %s, once', (_name, reply, told) => {
    const error = vi.spyOn(console, 'error').mockReturnValue();
    const { auth, http } = start();
    // Two faulty sign-ins in a row must leave a single line in the console.
    for (const email of ['binta@ecole.test', 'awa@ecole.test']) {
      auth.login(email, 'x').subscribe();
      // The active profile is always included, because the service would otherwise ask for it, as
      // the test above shows.
      http.expectOne('/api/login').flush({ active_profile_id: 2, ...reply });
    }
    expect(error.mock.calls).toEqual([[expect.stringContaining(told)]]);
  });

  it('does not bring back whoever signed out while their edit was under way', () => {
    const { auth, http } = signedIn();
    auth.updateProfile('Binta Bah', 'binta@ecole.test').subscribe();
    // The session ends between the request and its reply. The late reply must neither restore the
    // user nor write to the storage.
    auth.clearSession();
    http.expectOne('/api/me/profile').flush({ user: { ...USER, name: 'Binta Bah' } });
    expect(auth.user()).toBeNull();
    expect(localStorage).toHaveLength(0);
  });

  it('survives a restart, whatever the storage holds', () => {
    // Set before `start`, which creates the service. The user is not valid JSON and the profile is
    // not a number; both are read as null, while the token alone keeps the session.
    localStorage.setItem('ecole.auth.token', 'kept');
    localStorage.setItem('ecole.auth.user', '{broken');
    localStorage.setItem('ecole.auth.activeProfileId', 'abc');
    const { auth } = start();
    expect(auth.isAuthenticated()).toBe(true);
    expect(auth.userRole()).toBeNull();
    expect(auth.activeProfileId()).toBeNull();
  });

  it.each([
    ['a 401 of the running session', 401, true],
    ['a 403', 403, true],
    ['a failing server', 503, false],
  ])('refreshes; %s', (_name, status, ends) => {
    // Refusals with 401 and 403 remove the token; a 503 says nothing about the session, so 'first'
    // stays.
    const { auth, http } = signedIn();
    auth.refreshMe().subscribe();
    http.expectOne('/api/me').flush({}, { status, statusText: 'Refused' });
    expect(auth.token()).toBe(ends ? null : 'first');
  });

  it('does not let late answers of an older session touch the new one', () => {
    const { auth, http } = signedIn();
    auth.refreshMe().subscribe();
    auth.refreshMe().subscribe();
    // `match` returns the requests in the order in which they were sent and takes them off the
    // open list. They are answered only after the second sign-in. Flushing a cancelled request
    // would throw, so the service has to ignore these replies, not cancel the requests.
    const [refused, answered] = http.match('/api/me');
    auth.login('other@ecole.test', 'x').subscribe();
    const other = { ...USER, id: 2, active_profile_id: 1 };
    http.expectOne('/api/login').flush({ token: 'second', user: other });
    refused.flush({}, { status: 401, statusText: 'Unauthorized' });
    answered.flush({ user: USER });
    expect(auth.token()).toBe('second');
    expect(auth.user()).toEqual(other);

    // A profile switch may keep the token.
    auth.refreshMe().subscribe();
    // Sent before the switch and answered after it. The token is 'second' both times, so comparing
    // tokens could not tell that this reply is outdated; accepting it would bring back profile 1.
    const former = http.expectOne('/api/me');
    auth.switchProfile(2).subscribe();
    const switched = { ...other, vadovo_id: 2, active_profile_id: 2 };
    http.expectOne('/api/me/switch-profile').flush({ user: switched });
    former.flush({ user: other });
    expect(auth.user()).toEqual(switched);
  });
});
