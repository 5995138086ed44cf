import { DestroyRef, DOCUMENT, inject, Injectable, signal, WritableSignal } from '@angular/core';
import { localStore } from '../core/local-store';

const NARROWED = 'sideBarPosition';
const PHONE_MENU = 'isMobileSidebar';

/** How the menu stands: narrowed to its icons, widened again by pointer or focus, slid in on a phone. */
@Injectable({ providedIn: 'root' })
export class SidebarService {
  private readonly phoneWidth = inject(DOCUMENT).defaultView?.matchMedia?.('(max-width: 991.98px)');

  readonly sideBarPosition = signal(!!localStore.read(NARROWED));
  readonly toggleMobileSideBar = signal(!!localStore.read(PHONE_MENU));
  readonly expandSideBar = signal(false);
  /** The menu slides over the page instead of standing beside it. */
  readonly isPhone = signal(!!this.phoneWidth?.matches);

  constructor() {
    const follow = (change: MediaQueryListEvent) => this.isPhone.set(change.matches);
    this.phoneWidth?.addEventListener('change', follow);
    inject(DestroyRef).onDestroy(() => this.phoneWidth?.removeEventListener('change', follow));
  }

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
