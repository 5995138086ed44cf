import { Injectable } from '@angular/core';

/** What the application runs on. The code that knows comes when it is asked for, not with the first visit. */
@Injectable({ providedIn: 'root' })
export class PhoneService {
  /** "android" or "ios" in the installed application, "web" in a browser. */
  async platform(): Promise<string> {
    const { Capacitor } = await import('@capacitor/core');
    return Capacitor.getPlatform();
  }

  /** Gives the module, not the plug-in: a plug-in answers to every name, so a promise would call its `then`. */
  loadPush(): Promise<typeof import('@capacitor/push-notifications')> {
    return import('@capacitor/push-notifications');
  }
}
