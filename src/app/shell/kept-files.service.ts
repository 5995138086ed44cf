import {
  createEnvironmentInjector,
  effect,
  EnvironmentInjector,
  inject,
  Injectable,
  isDevMode,
} from '@angular/core';
import { Route, Router, Routes } from '@angular/router';
import { provideServiceWorker, SwUpdate } from '@angular/service-worker';
import { AuthService } from '../core/auth.service';
import { NetworkService } from '../core/offline/network.service';
import { PhoneService } from '../core/phone/phone.service';
import { menuFor } from './sidebar/sidebar-menu';
import { SidebarMenuItem } from '../school-data/sidebar.model';

const WORKER = 'application-files.js';
const DELAY = 5_000;
const OWN_FILE = /^([^/]+\.(js|css)|(assets\/img|media)\/[^?]+)$/;
/** How a file of the build names the ones that it needs, now or later. */
const NEEDED_FILE = /["'`]\.\/([\w.-]+\.js)["'`]/g;
/** Charts, formulas and rich text are large; they are imported through files named `….library.ts`. */
const LIBRARY = /\.library-/;

/**
 * Makes the browser keep the application's files: those in use, and those of every screen in the
 * person's menu, so that all of it opens without a network. `public/application-files.js` does the keeping.
 */
@Injectable({ providedIn: 'root' })
export class KeptFilesService {
  private readonly auth = inject(AuthService);
  private readonly phone = inject(PhoneService);
  private readonly router = inject(Router);
  private readonly updates = createEnvironmentInjector(
    [provideServiceWorker(WORKER)],
    inject(EnvironmentInjector),
  ).get(SwUpdate);
  private readonly main = document.querySelector('script[type=module]')?.getAttribute('src') ?? '';

  constructor() {
    const network = inject(NetworkService);
    // Once things are quiet, and anew for whoever comes next.
    effect((onCleanup) => {
      if (!this.auth.owner() || network.isOffline()) return;
      const timer = setTimeout(() => void this.keep().catch(() => undefined), DELAY);
      onCleanup(() => clearTimeout(timer));
    });
  }

  private async keep(): Promise<void> {
    // Browsers offer it on secure pages only.
    const workers = navigator.serviceWorker as ServiceWorkerContainer | undefined;
    if (!workers || (await this.phone.platform()) !== 'web') return;
    if (isDevMode()) {
      for (const registration of await workers.getRegistrations()) await registration.unregister();
      return;
    }
    await workers.register(WORKER);
    if (!workers.controller)
      await new Promise((taken) =>
        workers.addEventListener('controllerchange', taken, { once: true }),
      );
    await this.fetchFiles();
    if (await this.replaceRelease()) await this.fetchFiles();
  }

  /** What has been opened and, unless the device is to save data, the screens of the menu. */
  private async fetchFiles(): Promise<void> {
    const { connection } = navigator as { connection?: { saveData?: boolean } };
    const isSaving = !!connection?.saveData;
    performance.setResourceTimingBufferSize(2000);
    if (!isSaving) for (const page of this.menuPages()) await page.loadComponent?.();

    const files = new Set(openedFiles());
    // The loop goes on through what it adds.
    for (const file of files) {
      const reply = await fetch(file, { priority: 'low' });
      if (isSaving || !reply.ok || file === this.main || !file.endsWith('.js')) continue;
      for (const [, needed] of (await reply.text()).matchAll(NEEDED_FILE))
        if (!LIBRARY.test(needed)) files.add(needed);
    }
  }

  private menuPages(): Route[] {
    const entries = menuFor(this.auth.userRole(), this.auth.user()?.vadovo_type);
    return addressesIn(entries.flatMap(({ menu }) => menu)).flatMap((address) =>
      pagesAt(address.split(/[/?]/).slice(1), this.router.config),
    );
  }

  /**
   * A window that began with a new release puts it in the place of the kept one, now that its screens
   * are at hand; true when it did. A window of the older release goes on with the older files.
   */
  private async replaceRelease(): Promise<boolean> {
    const list = await fetch('ngsw.json', { cache: 'no-store' });
    const { hashTable } = (await list.clone().json()) as { hashTable: Record<string, string> };
    if (!(`/${this.main}` in hashTable)) return false;
    await (await caches.open('application-files')).put('ngsw.json', list);
    await this.updates.checkForUpdate();
    return this.updates.activateUpdate();
  }
}

const openedFiles = () =>
  performance
    .getEntriesByType('resource')
    .map(({ name }) => name.replace(document.baseURI, ''))
    .filter((name) => OWN_FILE.test(name));

const addressesIn = (entries: readonly SidebarMenuItem[]): string[] =>
  entries.flatMap(({ route, subMenus }) => [
    ...(route ? [route] : []),
    ...addressesIn(subMenus ?? []),
  ]);

/** The page at an address, after the frames around it; none for the pages that only show the look. */
function pagesAt(address: string[], among: Routes = []): Route[] {
  for (const page of among) {
    const own = page.path?.split('/').filter(Boolean) ?? [];
    if (!own.every((part, index) => part === address[index])) continue;
    const rest = address.slice(own.length);
    const inside = pagesAt(rest, page.children);
    if (inside.length || !rest.length) return [page, ...inside];
  }
  return [];
}
