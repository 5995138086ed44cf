/*
 * Joins the phone's push token with the session. `initialize` sets up the plug-in, whose
 * "registration" event puts a token into a signal; an effect sends it to the server as soon as
 * somebody is signed in too. It runs again when either of the two changes, and at logout the token
 * is taken back through `beforeLogout`.
 */
import { effect, inject, Injectable, signal, untracked } from '@angular/core';
import { of } from 'rxjs';
import { deployment } from '../../../environments/deployment';
import { AuthService } from '../auth.service';
import { DeviceToken, DeviceTokenService } from './device-token.service';
import { PhoneService } from './phone.service';

/** Has the phone receive notices for whoever is signed in. */
@Injectable({ providedIn: 'root' })
export class PushNotificationService {
  private readonly auth = inject(AuthService);
  private readonly phone = inject(PhoneService);
  private readonly deviceTokens = inject(DeviceTokenService);

  private initialized = false;
  private deviceType: DeviceToken['device_type'] = 'android';
  // Each registration counts, also one that brings the same token again.
  private readonly currentToken = signal<string | null>(null, { equal: () => false });

  readonly token = this.currentToken.asReadonly();

  constructor() {
    effect(() => {
      const fcm_token = this.currentToken();
      // Token and sign-in may come in either order: whichever is last sets off the request.
      if (fcm_token && this.auth.token())
        untracked(() =>
          this.deviceTokens
            .register({ fcm_token, device_type: this.deviceType })
            .subscribe({ error: () => undefined }),
        );
    });
    // Runs ahead of the logout, while the session that the removal belongs to still stands.
    // Without a token `of(null)` answers at once, so the logout isn't held up.
    this.auth.beforeLogout = () => {
      const token = this.token();
      return token ? this.deviceTokens.unregister(token) : of(null);
    };
  }

  /** Asks for permission and registers the phone, at most once per run. */
  async initialize(): Promise<void> {
    if (this.initialized || !deployment.pushNotifications) return;
    // Set before the first `await`, or a second call made meanwhile would add all listeners twice.
    // It stays set when a later step fails.
    this.initialized = true;
    const platform = await this.phone.platform();
    if (platform === 'web') return;
    // Has to be known before a token arrives, since the effect sends both together.
    this.deviceType = platform === 'ios' ? 'ios' : 'android';

    const { PushNotifications: push } = await this.phone.loadPush();
    // The listeners come before `register`, whose result arrives as an event and could otherwise
    // be missed.
    await push.addListener('registration', ({ value }) => this.currentToken.set(value));
    await push.addListener('registrationError', (error) =>
      console.error('Push registration failed', error),
    );
    await push.addListener('pushNotificationReceived', (notice) =>
      console.log('Push notification received', notice),
    );
    await push.addListener('pushNotificationActionPerformed', (action) =>
      console.log('Push notification action performed', action),
    );

    let { receive } = await push.checkPermissions();
    if (receive !== 'granted') ({ receive } = await push.requestPermissions());
    if (receive === 'granted') await push.register();
  }
}
