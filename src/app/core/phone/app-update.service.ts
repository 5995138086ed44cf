/*
 * Asks the server whether a newer version is out and keeps its answer in signals from which a
 * notice can be drawn. A check fills `info` and decides whether the notice opens. `dismiss` closes
 * it and writes version and time to the local store, where the next check finds them through
 * `isDismissed`. A failed check leaves `info` as it was, so `open` and `downloadAndInstall` go on
 * working from the last answer that came.
 */
import { HttpClient } from '@angular/common/http';
import { DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { catchError, defer, EMPTY, from, Observable, switchMap, tap } from 'rxjs';
import { deployment } from '../../../environments/deployment';
import { apiUrl, environment } from '../../../environments/environment';
import { LanguageService } from '../language.service';
import { localStore } from '../local-store';
import { isSecureAddress } from '../secure-address';
import { PhoneService } from './phone.service';

interface VersionCheckResult {
  update_available: boolean;
  force_update: boolean;
  latest_version?: string;
  client_version?: string;
  release_notes?: string[];
  file_size?: string;
  download_url?: string;
}

const DISMISSED_VERSION = 'app_update_dismissed_version';
const DISMISSED_TIME = 'app_update_dismissed_time';
const ONE_DAY = 24 * 60 * 60 * 1000;

/** Knows whether a newer version is there and whether to say so. */
@Injectable({ providedIn: 'root' })
export class AppUpdateService {
  private readonly http = inject(HttpClient);
  private readonly phone = inject(PhoneService);
  private readonly language = inject(LanguageService);
  private readonly window = inject(DOCUMENT).defaultView;

  private readonly info = signal<VersionCheckResult | null>(null);
  private readonly opened = signal(false);
  private readonly checking = signal(false);
  private readonly checkError = signal('');

  readonly updateInfo = this.info.asReadonly();
  readonly isOpen = this.opened.asReadonly();
  readonly isChecking = this.checking.asReadonly();
  readonly lastCheckError = this.checkError.asReadonly();
  /**
   * An empty version falls back as well, not just a missing one, so the query below has a version
   * to send.
   */
  readonly currentVersion: string = environment.appVersion || '1.0.0';

  /** Gives the server's answer, or nothing when there is none. */
  checkForUpdates(dismissalCounts = true): Observable<VersionCheckResult> {
    // Nothing happens until somebody subscribes, and each subscription is a new check that first
    // clears the error of the one before.
    return defer(() => {
      this.checking.set(true);
      this.checkError.set('');
      return from(this.phone.platform());
    }).pipe(
      switchMap((platform) => {
        // A "+" in a query may be read as a space: 2.0.0+5 has to travel as 2.0.0%2B5.
        const version = encodeURIComponent(this.currentVersion);
        const locale = this.language.currentLanguage();
        return this.http.get<VersionCheckResult>(
          `${apiUrl}/mobile/version-check?version=${version}&platform=${platform}&locale=${locale}`,
        );
      }),
      tap((result) => {
        this.checking.set(false);
        this.info.set(result);
        // An update that was dismissed changes nothing here: a notice that is already open stays
        // open, a closed one stays closed.
        if (!result.update_available) this.opened.set(false);
        else if (
          result.force_update ||
          !dismissalCounts ||
          !this.isDismissed(result.latest_version)
        )
          this.opened.set(true);
      }),
      catchError((error: unknown) => {
        console.warn('[AppUpdateService] Error checking for app updates:', error);
        this.checking.set(false);
        this.checkError.set('Impossible de vérifier les mises à jour.');
        // The caller sees the stream complete without a value, never an error; the reason stands
        // in `lastCheckError`.
        return EMPTY;
      }),
    );
  }

  /** Puts an optional update off for a day; a forced one stays. */
  dismiss(): void {
    const info = this.info();
    if (info?.force_update) return;
    // Without a version there is nothing to compare later, so the notice closes but may open again
    // at the next check.
    if (info?.latest_version) {
      localStore.write(DISMISSED_VERSION, info.latest_version);
      localStore.write(DISMISSED_TIME, String(Date.now()));
    }
    this.opened.set(false);
  }

  open(): void {
    if (this.info()?.update_available) this.opened.set(true);
  }

  /** The phone opens foreign addresses in its own browser. Where none is named, the school's server is. */
  downloadAndInstall(): void {
    const { updateUrl, mobileAppLinks, apiBaseUrl } = deployment;
    // The order is the preference: the first address that is present and passes `isSecureAddress`
    // wins, and '/' is left when none does.
    const offered = [this.info()?.download_url, updateUrl, mobileAppLinks.directApk, apiBaseUrl];
    const address = offered.find((one) => one && isSecureAddress(one));
    this.window?.open(address ?? '/', '_blank', 'noopener');
  }

  isDismissed(version?: string): boolean {
    // Say 2.1.0 was dismissed at 10:00. A check at 9:00 the next day finds 23 hours and keeps
    // quiet, one at 11:00 speaks again, and 2.2.0 is announced at once because the stored version
    // differs.
    const time = localStore.read(DISMISSED_TIME) ?? '';
    return (
      !!version &&
      localStore.read(DISMISSED_VERSION) === version &&
      /^\d+$/.test(time) &&
      Date.now() - Number(time) < ONE_DAY
    );
  }
}
