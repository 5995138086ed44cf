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
import { filter, firstValueFrom, retry, switchMap, timer } from 'rxjs';
import { canOpen } from '../core/access';
import { AuthService } from '../core/auth.service';
import { NetworkService } from '../core/offline/network.service';
import { OfflineReads } from '../core/offline/offline-reads';
import { PhoneService } from '../core/phone/phone.service';
import { SidebarMenuItem } from '../school-data/sidebar.model';
import { menuFor } from './sidebar/sidebar-menu';

const WORKER = 'application-files.js';
const LIST = 'ngsw.json';
/** Says for which release and role everything has been fetched. */
const ALL_KEPT = 'all-kept';
const DELAY = 5_000;
/** After a line that dropped in between. */
const PAUSE = 60_000;
const AT_ONCE = 6;
/** How a file of the build names the ones that it needs, now or later. */
const NEEDED_FILE = /["'`]\.\/([\w.-]+\.js)["'`]/g;
/** Charts, formulas and rich text are large; they are imported through files named `….library.ts`. */
const LIBRARY = /\.library-/;

interface Release {
  assetGroups: { name: string; urls: string[] }[];
  /** SHA-1 by address. */
  hashTable: Record<string, string>;
}

/**
 * Makes the browser keep the application's files: those in use, and those of every screen in the
 * sections of the person's menu, so that all of it opens without a network.
 * `public/application-files.js` does the keeping.
 */
@Injectable({ providedIn: 'root' })
export class KeptFilesService {
  private readonly auth = inject(AuthService);
  private readonly phone = inject(PhoneService);
  private readonly router = inject(Router);
  private readonly reads = inject(OfflineReads);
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
      const keeping = timer(DELAY)
        .pipe(
          switchMap(() => this.keep()),
          retry({ delay: PAUSE }),
        )
        .subscribe();
      onCleanup(() => keeping.unsubscribe());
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

    const list = await fetch(LIST, { cache: 'no-cache' });
    const text = await list.clone().text();
    const release = JSON.parse(text) as Release;
    // With a newer one on the server, this window goes on with the files it has.
    if (!(`/${this.main}` in release.hashTable)) return;
    const arrived = await caches.open('application-files');
    const textOf = async (name: string) => (await arrived.match(name))?.text();
    const kept = await textOf(LIST);
    if (kept && kept !== text) {
      // All of it is here before it takes the place of the release that is kept.
      await this.fetchFiles(release, arrived);
      await arrived.put(LIST, list);
      await this.updates.checkForUpdate();
      if (!(await this.updates.activateUpdate())) return;
    }
    // Walking through hundreds of files at each start would keep a cheap phone busy.
    const whose = [this.main, this.auth.userRole(), this.auth.user()?.vadovo_type].join();
    if ((await textOf(ALL_KEPT)) === whose) return;
    await this.fetchFiles(release);
    for (const { url } of await arrived.keys()) if (!url.endsWith(LIST)) await arrived.delete(url);
    await arrived.put(ALL_KEPT, new Response(whose));
  }

  /** What has been opened and, unless the device is to save data, the screens that may be. */
  private async fetchFiles({ assetGroups, hashTable }: Release, into?: Cache): Promise<void> {
    const { connection } = navigator as { connection?: { saveData?: boolean } };
    const isSaving = !!connection?.saveData;
    performance.setResourceTimingBufferSize(2000);
    const start = assetGroups.flatMap(({ name, urls }) => (name === 'start' ? urls : []));
    const pages = isSaving
      ? []
      : this.pages().flatMap(({ loadComponent }) => namesIn(loadComponent));

    const files = new Set([...(into ? start : []), ...openedFiles(), ...pages]);
    const fetchFile = async (file: string) => {
      const reply = await fetch(file, { priority: 'low' });
      const bytes = await reply.arrayBuffer();
      if (!reply.ok || (await sha1(bytes)) !== hashTable[file])
        throw new Error(`${file} did not come.`);
      await into?.put(file, new Response(bytes, { headers: reply.headers }));
      if (isSaving || file === `/${this.main}` || !file.endsWith('.js')) return;
      for (const needed of namesIn(new TextDecoder().decode(bytes)))
        if (!LIBRARY.test(needed)) files.add(needed);
    };
    // One after another, each would wait for the slow line's answer; the set grows meanwhile.
    for (let done = 0; done < files.size;) {
      const next = [...files].slice(done, done + AT_ONCE);
      done += next.length;
      await firstValueFrom(this.reads.isScreenReading.pipe(filter((isReading) => !isReading)));
      await Promise.all(next.filter((file) => file in hashTable).map(fetchFile));
    }
  }

  /** The pages of the menu and those behind them in the same sections, with the frames around them. */
  private pages(): Route[] {
    const role = this.auth.userRole();
    const entries = menuFor(role, this.auth.user()?.vadovo_type).flatMap(({ menu }) => menu);
    const sections = new Set(addressesIn(entries).map(sectionOf));
    const within = (pages: Routes, above: string): Route[] =>
      pages.flatMap((page) => {
        const address = page.path ? `${above}/${page.path}` : above;
        const inside = within(page.children ?? [], address);
        const isTheirs =
          sections.has(sectionOf(address)) && canOpen(role, address.replace(/:\w+/g, '1'));
        return isTheirs || inside.length ? [page, ...inside] : [];
      });
    return within(this.router.config, '');
  }
}

const sectionOf = (address: string) => address.split(/[/?]/)[1];

const namesIn = (code: unknown) =>
  [...String(code).matchAll(NEEDED_FILE)].map(([, name]) => `/${name}`);

const openedFiles = () =>
  performance
    .getEntriesByType('resource')
    .map(({ name }) => name.replace(document.baseURI, '/').replace(/[?#].*/, ''));

const addressesIn = (entries: readonly SidebarMenuItem[]): string[] =>
  entries.flatMap(({ route, subMenus }) => [
    ...(route ? [route] : []),
    ...addressesIn(subMenus ?? []),
  ]);

async function sha1(bytes: ArrayBuffer): Promise<string> {
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-1', bytes));
  return [...digest].map((byte) => byte.toString(16).padStart(2, '0')).join('');
}
