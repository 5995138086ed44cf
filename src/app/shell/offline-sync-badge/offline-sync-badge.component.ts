/*
 * Merges the state of the network, the queue of unsent writes and the preloading of pages into a
 * few signals for a badge. The injected services hold that state; the computed signals derive the
 * wording and the highlight from it. The handlers hand their work to those services and don't wait
 * for the promises. An effect starts a timer for each owner, and once it runs out a preload begins
 * if there is a network and the last one is old enough.
 */
import { DatePipe } from '@angular/common';
import { Component, computed, effect, inject } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { AuthService } from '../../core/auth.service';
import { NetworkService } from '../../core/offline/network.service';
import { OfflinePreload } from '../../core/offline/offline-preload';
import { SyncQueueItem } from '../../core/offline/offline.model';
import { asOwnWrite, known } from '../../core/offline/own-write';
import { SyncManager } from '../../core/offline/sync-manager';
import { ProfileChoiceService, profileLine } from '../../core/profile-choice.service';
import { roleLabel } from '../../core/roles';
import { UserProfile } from '../../core/session.model';
import { ConfirmService } from '../../ui/confirm.service';
import { DropdownDirective, DropdownToggleDirective } from '../../ui/dropdown.directive';
import { NoticeComponent } from '../../ui/notice.component';
import { injectRemoveWrite } from '../write-ends/remove-write';
import { writeName } from '../write-ends/write-words';

/**
 * Both are in milliseconds: 4 seconds of waiting before a preload is considered, and 30 minutes
 * before the last one counts as old.
 */
const PRELOAD_DELAY = 4_000;
const PRELOAD_MAX_AGE = 1_800_000;

/** Tells whether there is a network and what still waits for it, and lets its owner send or remove it. */
@Component({
  selector: 'app-offline-sync-badge',
  imports: [DatePipe, DropdownDirective, DropdownToggleDirective, NoticeComponent, TranslatePipe],
  templateUrl: './offline-sync-badge.component.html',
  styleUrl: './offline-sync-badge.component.scss',
  host: { '[class.is-needed]': 'network.isOffline() || isAnyWaiting()' },
})
export class OfflineSyncBadgeComponent {
  private readonly auth = inject(AuthService);
  private readonly confirm = inject(ConfirmService);
  private readonly translate = inject(TranslateService);
  protected readonly network = inject(NetworkService);
  protected readonly sync = inject(SyncManager);
  protected readonly preload = inject(OfflinePreload);
  protected readonly profiles = inject(ProfileChoiceService);
  private readonly removeWrite = injectRemoveWrite();
  protected readonly profileLine = profileLine;
  protected readonly roleLabel = roleLabel;

  protected readonly isBusy = computed(() => this.sync.isSyncing() || this.preload.isPreloading());
  /** What is read out: files that are fetched ahead concern nobody. */
  protected readonly networkKey = computed(() =>
    this.network.isOnline() ? 'offline.online' : 'offline.offline',
  );
  /**
   * The order decides when several things happen at once: sending hides downloading, and both hide
   * the state of the network. With a sync and a preload running together, the key is
   * 'offline.syncing'.
   */
  protected readonly stateKey = computed(() => {
    if (this.sync.isSyncing()) return 'offline.syncing';
    if (this.preload.isPreloading()) return 'offline.downloading';
    return this.networkKey();
  });
  /**
   * Either source is enough: with nothing pending here and one entry in `elsewhere()`, this is
   * true, and the host gets its `is-needed` class even while online.
   */
  protected readonly isAnyWaiting = computed(
    () => this.sync.pendingCount() > 0 || this.sync.elsewhere().length > 0,
  );
  /**
   * A method that isn't listed gives undefined, although the declared type promises a string.
   */
  protected readonly methodColours: Record<string, string> = {
    POST: 'text-bg-primary',
    PUT: 'text-bg-info',
    PATCH: 'text-bg-info',
    DELETE: 'text-bg-danger',
  };

  constructor() {
    // Once things are quiet, and anew for whoever comes next.
    effect((onCleanup) => {
      // The result is dropped on purpose: the call makes the owner a dependency, so the effect
      // runs again when the owner changes and the cleanup stops the earlier timer. What
      // `preloadIfOld` reads later, inside the timer, isn't tracked and doesn't restart the wait.
      this.auth.owner();
      const timer = setTimeout(() => this.preloadIfOld(), PRELOAD_DELAY);
      onCleanup(() => clearTimeout(timer));
    });
  }

  protected nameOf(item: SyncQueueItem): string {
    return writeName(this.translate, asOwnWrite(item));
  }

  protected refresh(): void {
    void this.sync.loadQueueFromDb();
    void this.preload.refreshCachedCount();
  }

  protected triggerSync(): void {
    void this.sync.syncAll();
  }

  protected triggerPreload(): void {
    void this.preload.preloadAll();
  }

  protected clearCache(): void {
    const question = 'Voulez-vous vraiment effacer le cache local des pages hors ligne ?';
    if (this.confirm.ask(question)) void this.preload.clearAllCache();
  }

  protected retryItem({ id }: SyncQueueItem): void {
    void this.sync.retryItem(id);
  }

  protected removeItem(item: SyncQueueItem): void {
    this.removeWrite(asOwnWrite(item));
  }

  /**
   * True for an entry that is 'failed' or 'unclear', unless it is a trace or overtaken. A failed
   * entry with `isOvertaken` set gives false, and so does one with another status.
   */
  protected readonly canLeave = ({ status, isTrace, isOvertaken }: SyncQueueItem) =>
    (status === 'failed' || status === 'unclear') && !isTrace && !isOvertaken;

  protected readonly mayBeRecorded = (item: SyncQueueItem) =>
    known(asOwnWrite(item)) === 'unconfirmed';

  /** The server takes an entry from its own profile alone; there it leaves by itself. */
  protected sendFrom(profile: UserProfile): void {
    // Goes home only after the choice has succeeded. An error is swallowed here and no navigation
    // follows.
    this.profiles.choose(profile).subscribe({
      next: () => void this.profiles.goHome(),
      error: () => undefined,
    });
  }

  private preloadIfOld(): void {
    if (this.network.isOffline() || this.preload.isPreloading()) return;
    const last = this.preload.lastPreloadedAt();
    // Without an earlier preload it starts at once. One from 31 minutes ago (1,860,000 ms) is over
    // the limit and is renewed; one from exactly 30 minutes ago is not.
    if (!last || Date.now() - last.getTime() > PRELOAD_MAX_AGE) this.triggerPreload();
  }
}
