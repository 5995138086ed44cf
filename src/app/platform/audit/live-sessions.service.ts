/*
 * Keeps the searchable, paged list of open sessions and revokes them, one by one or all of a
 * user's at once. A new filter or page is written to its signal first, then a read is made that
 * takes its parameters from those signals. A revocation asks for confirmation, marks the session
 * or user as under way, goes out through ScreenWriteService and reloads the list once it is
 * recorded.
 */
import { computed, effect, inject, Injectable, signal } from '@angular/core';
import { finalize, Observable, of, switchMap, tap } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { UnsentWrites } from '../../ui/unsent-writes';
import { goneIsDeleted, PagedMeta, WriteReply } from '../../core/reply';
import { UserSession } from '../../school-data/user-session.model';
import { UserSessionsApiService } from '../../school-data/user-sessions-api.service';
import { ConfirmService } from '../../ui/confirm.service';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { Waiting, waitingAt } from '../../ui/waiting.component';
import { refusalMessage } from '../../ui/write-outcome';
import { pageInstead } from './audit.model';

const NOTICE_TIME = 4000;
const NO_PAGE: PagedMeta = { current_page: 1, last_page: 1, per_page: 20, total: 0 };

/** Everybody's open sign-ins, for as long as the page of the journal is open. */
@Injectable()
export class LiveSessionsService {
  private readonly api = inject(UserSessionsApiService);
  private readonly confirm = inject(ConfirmService);
  private readonly unsent = inject(UnsentWrites);
  private readonly waitingAlone = waitingAt('/platform/sessions');
  private readonly write = inject(ScreenWriteService);
  private readonly owner = inject(AuthService).owner;

  readonly sessionSearchInput = signal('');
  readonly sessionDeviceFilter = signal('all');
  readonly sessionVadovoFilter = signal<number | 'all'>('all');
  readonly revokingSessionId = signal<number | null>(null);
  readonly revokingUserId = signal<number | null>(null);
  private readonly page = signal(1);
  private readonly isAsked = signal(false);
  /**
   * The subject of the read is false until isAsked is set, and the signed-in owner after that. The
   * filters are no part of it, which is why each filter change goes through loadPage.
   */
  private readonly read = latestRead(() => this.list(this.page()), {
    about: () => this.isAsked() && this.owner(),
  });

  readonly platformSessions = computed(() => this.read.value()?.data ?? []);
  readonly platformSessionsLoading = this.read.isLoading;
  /**
   * The reply carries the paging fields beside `data`, so it serves whole as the meta; NO_PAGE
   * stands in until there is one.
   */
  readonly platformSessionsPagination = computed<PagedMeta>(() => this.read.value() ?? NO_PAGE);
  readonly hasFailed = this.read.hasFailed;
  readonly outcome = this.write.outcome;

  constructor() {
    // Each notice has its own end; one about what waits or what nobody knows stays.
    effect((onCleanup) => {
      const shown = this.outcome();
      if (!shown || shown.state === 'kept' || shown.isUnclear) return;
      const timer = setTimeout(() => this.outcome.set(null), NOTICE_TIME);
      // Without this, an old timer would wipe a newer notice: one shown at 0 ms and replaced at
      // 3000 ms would take its successor away at 4000 ms instead of 7000 ms.
      onCleanup(() => clearTimeout(timer));
    });
  }

  loadPlatformSessions(): void {
    this.isAsked.set(true);
    this.read.again();
  }

  onSessionSearch(text: string): void {
    this.sessionSearchInput.set(text);
    this.loadPage(1);
  }

  onSessionDeviceChange(type: string): void {
    this.sessionDeviceFilter.set(type);
    this.loadPage(1);
  }

  onSessionVadovoChange(id: number | 'all'): void {
    this.sessionVadovoFilter.set(id);
    this.loadPage(1);
  }

  goToSessionPage(page: number): void {
    // The bound comes from the last reply. Before the first one last_page is 1, so only page 1
    // passes.
    if (page >= 1 && page <= this.platformSessionsPagination().last_page) this.loadPage(page);
  }

  revokePlatformSession(session: UserSession): void {
    // Checked before the question, so nobody confirms a revocation that could not be sent while
    // another write runs.
    if (this.write.busy()) return;
    const { id, user, device_type_label, os, ip_address } = session;
    const device = `${device_type_label} - ${os} - IP: ${ip_address}`;
    const question = `Confirmez-vous la révocation immédiate du token de ${user?.name || 'Utilisateur'} sur cet appareil (${device}) ?`;
    if (!this.confirm.ask(question)) return;
    // Set after the confirmation, so a declined question leaves no session marked as under way.
    this.revokingSessionId.set(id);
    this.revoke(
      this.api.revokePlatformSession(id).pipe(goneIsDeleted),
      'Session invalidée avec succès.',
      'Erreur lors de la révocation.',
    );
  }

  revokeAllUserSessions({ user }: UserSession): void {
    // A session may come without its user; there is then no id to revoke by, and nothing happens.
    if (!user?.id || this.write.busy()) return;
    const question = `ALERTE SÉCURITÉ : Voulez-vous révoquer TOUTES les sessions et déconnecter immédiatement tous les appareils de "${user.name}" (${user.email}) ?`;
    if (!this.confirm.ask(question)) return;
    this.revokingUserId.set(user.id);
    this.revoke(
      this.api.revokeAllSessionsForUser(user.id),
      'Toutes les sessions de cet utilisateur ont été invalidées.',
      'Erreur lors de la déconnexion globale.',
    );
  }

  /** Signed out with the next connection: nothing more can be asked for. */
  waiting(session: UserSession): Waiting | null {
    // A waiting revocation of all the user's sessions covers each of them, so it is looked up
    // before the one for this session alone.
    const all = `/platform/users/${session.user?.id}/sessions/revoke-all`;
    return this.unsent.at(all).length ? 'leaving' : this.waitingAlone(session);
  }

  private loadPage(page: number): void {
    // The page is set before the read, because the read takes its page number from this signal.
    this.page.set(page);
    this.loadPlatformSessions();
  }

  private list(page: number): ReturnType<UserSessionsApiService['listPlatformSessions']> {
    return this.api
      .listPlatformSessions({
        search: this.sessionSearchInput(),
        device_type: this.sessionDeviceFilter(),
        vadovo_id: this.sessionVadovoFilter(),
        page,
      })
      .pipe(
        switchMap((reply) => {
          // When pageInstead names another page, the list is asked again for that one with the
          // current filters. If page 5 is asked and 4 is named, a second request goes out for 4,
          // and `page` then follows the current_page of that reply, so a later reload starts
          // there.
          const instead = pageInstead(reply);
          return instead ? this.list(instead) : of(reply);
        }),
        tap(({ current_page }) => this.page.set(current_page)),
      );
  }

  private revoke(revocation: Observable<WriteReply | null>, done: string, failed: string): void {
    // Both marks are cleared together, since a revocation sets just one of them. As finalize runs
    // on success, error and unsubscription alike, no row stays marked.
    const end = () => {
      this.revokingSessionId.set(null);
      this.revokingUserId.set(null);
    };
    this.write.send(
      revocation.pipe(finalize(end)),
      {
        // The server's own message wins; a null reply or an empty message falls back to `done`.
        recorded: (reply) => (reply as WriteReply | null)?.message || done,
        refused: (error) => refusalMessage(error, failed),
      },
      (isRecorded) => isRecorded && this.loadPlatformSessions(),
    );
  }
}
