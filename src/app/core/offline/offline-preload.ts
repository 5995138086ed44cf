/*
 * Reads a fixed list of addresses one after another and shows the progress through signals. The
 * answers are dropped here: the request chain keeps the copies, and this code only has the store
 * count them. After a synchronisation it also renews a limited number of outdated copies. Both
 * kinds of read give way to screens, and the time and owner of the last full run are kept in local
 * storage.
 */
import { HttpClient } from '@angular/common/http';
import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { distinctUntilChanged, firstValueFrom, last, NEVER, switchMap, take } from 'rxjs';
import { apiUrl } from '../../../environments/environment';
import { AuthService } from '../auth.service';
import { localStore } from '../local-store';
import { Freshness } from './freshness';
import { NetworkService } from './network.service';
import { OfflineReads } from './offline-reads';
import { behindScreens } from './request-marks';
import { OFFLINE_PAUSES } from './offline-pauses';
import { isWholeList } from './offline-rules';
import { OfflineStore } from './offline-store';
import { CachedQuery } from './offline.model';
import { SyncManager } from './sync-manager';

const LAST_PRELOAD = 'ecole.offline.lastPreload';
const LAST_PRELOAD_OWNER = 'ecole.offline.lastPreloadOwner';
/** More would hold up a slow line. */
const RENEWED = 20;

export const preloadEndpoints = [
  { url: '/vadovo-settings', label: "Paramètres de l'établissement" },
  { url: '/vadovo-years', label: 'Années scolaires' },
  { url: '/levels', label: 'Niveaux & Cycles' },
  { url: '/vadovo-classes', label: 'Classes & Divisions' },
  { url: '/subjects', label: 'Matières & Cours' },
  { url: '/class-subjects', label: 'Affectation des matières' },
  { url: '/students', label: 'Liste des élèves' },
  { url: '/teachers', label: 'Liste des enseignants' },
  { url: '/staff-members', label: 'Liste du personnel' },
  { url: '/departments', label: 'Départements' },
  { url: '/designations', label: 'Fonctions & Postes' },
  { url: '/examinations', label: 'Examens & Évaluations' },
  { url: '/assessment-periods', label: "Périodes d'évaluation / Trimestres" },
  { url: '/grading-rubrics', label: 'Barèmes de notation' },
  { url: '/academic-reasons', label: 'Motifs académiques & absences' },
  { url: '/holidays', label: 'Calendrier des vacances' },
  { url: '/fee-types', label: 'Types de frais scolaires' },
  { url: '/student-attendances/daily-sheet', label: "Fiche d'appel du jour (Élèves)" },
  { url: '/teacher-attendances/daily-sheet', label: "Fiche d'appel du jour (Enseignants)" },
  { url: '/staff-attendances/daily-sheet', label: "Fiche d'appel du jour (Personnel)" },
] as const;

/** Reads the school's lists once, so that the request chain keeps them for days without a network. */
@Injectable({ providedIn: 'root' })
export class OfflinePreload {
  private readonly http = inject(HttpClient);
  private readonly auth = inject(AuthService);
  private readonly network = inject(NetworkService);
  private readonly store = inject(OfflineStore);
  private readonly reads = inject(OfflineReads);
  private readonly freshness = inject(Freshness);
  private readonly sync = inject(SyncManager);
  private readonly pauses = inject(OFFLINE_PAUSES);

  private readonly preloading = signal(false);
  private readonly progress = signal(0);
  private readonly taskLabel = signal('');
  private readonly cachedItems = signal(0);
  /**
   * Time and owner sit in one signal and change together, so lastPreloadedAt cannot pair a new
   * time with an earlier owner.
   */
  private readonly last = signal({
    at: this.readLastPreloadedAt(),
    owner: localStore.read(LAST_PRELOAD_OWNER),
  });

  readonly isPreloading = this.preloading.asReadonly();
  readonly preloadProgress = this.progress.asReadonly();
  readonly currentTaskLabel = this.taskLabel.asReadonly();
  /** Somebody else's preload is none for whoever is signed in now. */
  readonly lastPreloadedAt = computed(() => {
    const { at, owner } = this.last();
    return owner === this.auth.owner() ? at : null;
  });
  readonly totalCachedItems = this.cachedItems.asReadonly();

  constructor() {
    effect(() => {
      // Read only so that the effect runs again for another owner. The count is untracked, so
      // signals read in it do not start it again.
      this.auth.owner();
      untracked(() => void this.refreshCachedCount());
    });
    effect(() => {
      if (this.sync.lastSyncAt()) untracked(() => void this.renewOutdated());
    });
  }

  async preloadAll(): Promise<{ success: number; total: number }> {
    const total = preloadEndpoints.length;
    let success = 0;
    // A call during a run, like one without a network, returns 0 successes at once and leaves the
    // progress alone.
    if (this.preloading()) return { success, total };
    if (this.network.isOffline()) {
      console.warn('[OfflinePreload] Cannot preload while offline.');
      return { success, total };
    }
    this.preloading.set(true);
    this.progress.set(0);
    const owner = this.auth.owner();
    // Compared before each address and once after the last: a run begun for one person must
    // neither go on nor be noted under another.
    const isTheirs = () => this.auth.owner() === owner;
    try {
      for (const [index, { url, label }] of preloadEndpoints.entries()) {
        if (!isTheirs()) return { success, total };
        this.taskLabel.set(label);
        // The share done before this address: with 20 addresses the sixth has index 5 and gives
        // 25. The last one gives 95, and 100 is set after the loop.
        this.progress.set(Math.round((index / total) * 100));
        try {
          await this.readInQuiet(apiUrl + url);
          success++;
        } catch (error) {
          // A failed address is not counted as a success, and the loop goes on with the next.
          console.warn(`[OfflinePreload] Could not preload ${url}`, error);
        }
        await new Promise((resolve) => setTimeout(resolve, this.pauses.betweenPreloads));
      }
      if (!isTheirs()) return { success, total };
      this.progress.set(100);
      this.taskLabel.set('Préchargement terminé avec succès');
      this.saveLastPreloadedAt(new Date());
    } finally {
      // Reached on the early returns too. A failing count is caught inside, so the flag below is
      // still reset, and no new run can begin before the count is done.
      await this.refreshCachedCount();
      this.preloading.set(false);
    }
    return { success, total };
  }

  /** What was sent from the queue has changed the pages read lately: they must tell it without a network too. */
  private async renewOutdated(): Promise<void> {
    // A copy qualifies when it belongs to the person signed in, is no whole list, and its family
    // changed at or after the time it was last read.
    const isOutdated = (copy: CachedQuery) =>
      copy.owner === this.auth.owner() && !isWholeList(copy.url) && this.freshness.isOutdated(copy);
    for (const { url } of await this.store.newest(isOutdated, RENEWED).catch(() => []))
      await this.readInQuiet(url).catch(() => undefined);
  }

  /** Gives way to a screen that begins to read, and asks again once it has what it needs. */
  private async readInQuiet(url: string): Promise<void> {
    const options = { context: behindScreens(), responseType: 'arraybuffer' } as const;
    // Waits for the stream to end and passes on its last value only; a stream that ends without
    // one gives null instead of an error.
    const read = this.http.get(url, options).pipe(last(null, null));
    // A screen that begins to read makes switchMap drop the running read, which cancels its
    // request; afterwards the read starts from the beginning. A repeated false must not restart
    // it, hence distinctUntilChanged. The first read that completes ends the wait.
    const inQuiet = this.reads.isScreenReading.pipe(
      distinctUntilChanged(),
      switchMap((isReading) => (isReading ? NEVER : read)),
      take(1),
    );
    // A failed read rejects here: preloadAll logs it, renewOutdated passes over it.
    await firstValueFrom(inQuiet);
  }

  async refreshCachedCount(): Promise<number> {
    // Null stands for a count that failed, to tell it from a true 0: the total shown then stays as
    // it was, though the caller gets 0.
    const count = await this.store.countReplies().catch(() => null);
    if (count !== null) this.cachedItems.set(count);
    return count ?? 0;
  }

  async clearAllCache(): Promise<void> {
    // The copies go first: should that fail, the note of the last preload stays as well.
    await this.store.clearReplies();
    await this.refreshCachedCount();
    this.last.set({ at: null, owner: null });
    localStore.remove(LAST_PRELOAD);
    localStore.remove(LAST_PRELOAD_OWNER);
  }

  readLastPreloadedAt(): Date | null {
    // A text that is no date gives an invalid Date, whose time is NaN; callers get null instead.
    const at = new Date(localStore.read(LAST_PRELOAD) ?? '');
    return Number.isNaN(at.getTime()) ? null : at;
  }

  saveLastPreloadedAt(at: Date): void {
    const owner = this.auth.owner();
    this.last.set({ at, owner });
    localStore.write(LAST_PRELOAD, at.toISOString());
    localStore.write(LAST_PRELOAD_OWNER, owner ?? '');
  }
}
