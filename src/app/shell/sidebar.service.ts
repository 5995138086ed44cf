import { Injectable, signal, WritableSignal } from '@angular/core';
import { localStore } from '../core/local-store';

const NARROWED = 'sideBarPosition';
const PHONE_MENU = 'isMobileSidebar';

/** How the menu stands: narrowed to its icons, widened again by pointer or focus, slid in on a phone. */
@Injectable({ providedIn: 'root' })
export class SidebarService {
  readonly sideBarPosition = signal(!!localStore.read(NARROWED));
  readonly toggleMobileSideBar = signal(!!localStore.read(PHONE_MENU));
  readonly expandSideBar = signal(false);

  switchSideMenuPosition(): void {
    const narrowed = this.flip(this.sideBarPosition, NARROWED);
    this.expandSideBar.set(!narrowed);
  }

  switchMobileSideBarPosition(): void {
    this.flip(this.toggleMobileSideBar, PHONE_MENU);
  }

  closeMobileSideBar(): void {
    this.toggleMobileSideBar.set(false);
    localStore.remove(PHONE_MENU);
  }

  private flip(state: WritableSignal<boolean>, key: string): boolean {
    const on = !state();
    state.set(on);
    if (on) localStore.write(key, 'true');
    else localStore.remove(key);
    return on;
  }
}
