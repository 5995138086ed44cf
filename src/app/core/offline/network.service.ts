/*
 * Keeps whether the device is connected, and by what kind of connection, in two signals. The web
 * view's events and the Capacitor plugin both report through updateStatus, so the latest report
 * wins. The browser's own flag gives the first value, because the plugin is loaded asynchronously.
 */
import { computed, Injectable, signal } from '@angular/core';

/** Whether the device reports a network. Whether the server answers is another question. */
@Injectable({ providedIn: 'root' })
export class NetworkService {
  private readonly online = signal(webViewIsOnline());
  private readonly type = signal('unknown');

  readonly isOnline = this.online.asReadonly();
  readonly isOffline = computed(() => !this.online());
  readonly connectionType = this.type.asReadonly();

  constructor() {
    void this.initNetworkListeners();
  }

  updateStatus(connected: boolean, connectionType?: string): void {
    this.online.set(connected);
    // Without a type the last known one stays.
    if (connectionType) this.type.set(connectionType);
  }

  async checkStatus(): Promise<boolean> {
    try {
      const { Network } = await import('@capacitor/network');
      const { connected, connectionType } = await Network.getStatus();
      this.updateStatus(connected, connectionType);
    } catch {
      this.updateStatus(webViewIsOnline(), 'unknown');
    }
    return this.online();
  }

  private async initNetworkListeners(): Promise<void> {
    // Set before the first await, so that a change is noticed while the plugin is still loading.
    addEventListener('online', () => this.updateStatus(true, 'unknown'));
    addEventListener('offline', () => this.updateStatus(false, 'none'));
    await this.checkStatus();
    try {
      const { Network } = await import('@capacitor/network');
      await Network.addListener('networkStatusChange', ({ connected, connectionType }) =>
        this.updateStatus(connected, connectionType),
      );
    } catch {
      // The web view's own events remain.
    }
  }
}

function webViewIsOnline(): boolean {
  // Where the flag is missing, the device counts as online.
  return navigator.onLine ?? true;
}
