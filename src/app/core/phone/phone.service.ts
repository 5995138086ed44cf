import { inject, Injectable, Signal, signal } from '@angular/core';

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

  loadFilesystem(): Promise<typeof import('@capacitor/filesystem')> {
    return import('@capacitor/filesystem');
  }

  loadShare(): Promise<typeof import('@capacitor/share')> {
    return import('@capacitor/share');
  }

  loadPrinter(): Promise<typeof import('@capgo/capacitor-printer')> {
    return import('@capgo/capacitor-printer');
  }
}

/** Known a moment after the asking: call it in a field of whatever must answer within a press. */
export function injectIsPhone(): Signal<boolean> {
  const isPhone = signal(false);
  inject(PhoneService)
    .platform()
    .then((platform) => isPhone.set(platform !== 'web'))
    .catch(() => undefined);
  return isPhone.asReadonly();
}
