import {
  computed,
  DestroyRef,
  DOCUMENT,
  inject,
  Injectable,
  signal,
  WritableSignal,
} from '@angular/core';
import { localStore } from '../core/local-store';
import { ThemeSettingsService } from './theme/theme-settings.service';

const NARROWED = 'sideBarPosition';
const PHONE_MENU = 'isMobileSidebar';

/** How the menu stands: narrowed to its icons, widened again by pointer or focus, slid in on a phone. */
@Injectable({ providedIn: 'root' })
export class SidebarService {
  private readonly theme = inject(ThemeSettingsService);
  private readonly phoneWidth = inject(DOCUMENT).defaultView?.matchMedia?.('(width < 62rem)');

  readonly sideBarPosition = signal(!!localStore.read(NARROWED));
  readonly toggleMobileSideBar = signal(!!localStore.read(PHONE_MENU));
  readonly expandSideBar = signal(false);
  /** The menu slides over the page instead of standing beside it. */
  readonly isPhone = signal(!!this.phoneWidth?.matches);

  /** By the header's button or by the chosen layout. */
  readonly isNarrowed = computed(
    () => this.sideBarPosition() || this.theme.shownLayout() === 'mini',
  );

  constructor() {
    const follow = (change: MediaQueryListEvent) => this.isPhone.set(change.matches);
    this.phoneWidth?.addEventListener('change', follow);
    inject(DestroyRef).onDestroy(() => this.phoneWidth?.removeEventListener('change', follow));
  }

  switchSideMenuPosition(): void {
    const narrowed = !this.isNarrowed();
    this.keep(this.sideBarPosition, NARROWED, narrowed);
    if (this.theme.layoutMode() === 'mini_layout') this.theme.changeLayoutMode('default');
    this.expandSideBar.set(!narrowed);
  }

  switchMobileSideBarPosition(): void {
    this.keep(this.toggleMobileSideBar, PHONE_MENU, !this.toggleMobileSideBar());
  }

  closeMobileSideBar(): void {
    this.keep(this.toggleMobileSideBar, PHONE_MENU, false);
  }

  private keep(state: WritableSignal<boolean>, key: string, on: boolean): void {
    state.set(on);
    if (on) localStore.write(key, 'true');
    else localStore.remove(key);
  }
}
