/*
 * Tests how the push service asks for permission, registers the phone and keeps the server
 * informed of its token. `Plugin` stands in for the phone's side and the HTTP testing controller
 * for the server, while the real `AuthService` runs between them. A test starts the service with
 * `start`, sends a token with `registered` and signs somebody in with `signIn`. Both of the latter
 * end in a tick, because the request leaves from an effect.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { deployment } from '../../../environments/deployment';
import { AuthService } from '../auth.service';
import { PhoneService } from './phone.service';
import { PushNotificationService } from './push-notification.service';

const USER = { id: 1, name: 'Binta', email: 'binta@ecole.test', role: 'parent', vadovo_id: 1 };

/** The phone's plug-in: answers as told and lets the test send its events. */
class Plugin {
  /**
   * Kept by event name, so that a test can send an event to the very listener that the service
   * added.
   */
  readonly listeners = new Map<string, (event: object) => void>();
  readonly asked = vi.fn();
  readonly register = vi.fn().mockResolvedValue(undefined);
  constructor(
    private readonly before: string,
    private readonly answer: string,
  ) {}
  async addListener(name: string, listener: (event: object) => void) {
    this.listeners.set(name, listener);
  }
  async checkPermissions() {
    return { receive: this.before };
  }
  async requestPermissions() {
    this.asked();
    return { receive: this.answer };
  }
  registered(value: string) {
    this.listeners.get('registration')?.({ value });
    // The effect that reads the new token runs only now; without the tick no request would be
    // there to expect.
    TestBed.tick();
  }
}

describe('PushNotificationService', () => {
  let platform = 'android';
  let plugin: Plugin;
  let push: PushNotificationService;
  let auth: AuthService;
  let server: HttpTestingController;

  const signIn = (token: string) => {
    auth.login('binta@ecole.test', 'x').subscribe();
    server.expectOne('/api/login').flush({ token, user: USER, active_profile_id: 1 });
    TestBed.tick();
  };
  const start = async (before = 'granted', answer = 'granted') => {
    // Must be there before `initialize`, which gets it through `loadPush`; that reads the variable
    // when it is called.
    plugin = new Plugin(before, answer);
    await push.initialize();
  };

  afterEach(() => localStorage.clear());
  beforeEach(() => {
    localStorage.clear();
    platform = 'android';
    // With this switch off `initialize` returns at once and the tests would see no call at all.
    deployment.pushNotifications = true;
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        {
          provide: PhoneService,
          useValue: {
            platform: async () => platform,
            loadPush: async () => ({ PushNotifications: plugin }),
          },
        },
      ],
    });
    auth = TestBed.inject(AuthService);
    push = TestBed.inject(PushNotificationService);
    server = TestBed.inject(HttpTestingController);
  });

  it.each([
    ['granted', 'denied', 0, 1],
    ['prompt', 'granted', 1, 1],
    ['prompt', 'denied', 1, 0],
  ])('permission %s, then %s', async (before, answer, asked, registered) => {
    await start(before, answer);
    // A second call has to change nothing: the counts below are those of a single run. In the
    // first row permission is there already, so the answer "denied" is never asked for.
    await push.initialize();
    expect(plugin.asked).toHaveBeenCalledTimes(asked);
    expect(plugin.register).toHaveBeenCalledTimes(registered);
  });

  it('asks nothing in a browser', async () => {
    platform = 'web';
    await start('prompt');
    expect(plugin.listeners.size).toBe(0);
    expect(plugin.asked).not.toHaveBeenCalled();
  });

  it('sends each token and tells it again to whoever signs in later', async () => {
    platform = 'ios';
    await start();
    plugin.registered('one');
    // Nobody is signed in yet, so the token waits in the service.
    server.expectNone('/api/device-tokens');
    // `expectOne` also takes the request off the list of open ones, so each call sees only what
    // was sent since the last.
    const sent = () => server.expectOne('/api/device-tokens').request;
    signIn('first');
    expect(sent().body).toEqual({ fcm_token: 'one', device_type: 'ios' });
    plugin.registered('two');
    expect(sent().body).toEqual({ fcm_token: 'two', device_type: 'ios' });

    auth.logout().subscribe();
    // The logout has to wait until the removal of the token is answered.
    server.expectNone('/api/logout');
    const removal = server.expectOne('/api/device-tokens');
    expect(removal.request.method).toBe('DELETE');
    expect(removal.request.body).toEqual({ fcm_token: 'two' });
    // A removal that fails must not keep anybody signed in: the logout follows all the same.
    removal.flush(null, { status: 500, statusText: 'Server Error' });
    server.expectOne('/api/logout').flush({});
    TestBed.tick();

    // The phone sends no new token here; the service still holds "two" and registers it for the
    // new session.
    signIn('second');
    expect(sent().body).toEqual({ fcm_token: 'two', device_type: 'ios' });
  });
});
