import { Component, computed, inject, signal, WritableSignal } from '@angular/core';
import { finalize, Observable } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { SyncManager } from '../../core/offline/sync-manager';
import { WriteReply } from '../../core/reply';
import { ConfirmService } from '../../ui/confirm.service';
import { injectFailureText } from '../../ui/failure-text';
import { NoticeComponent } from '../../ui/notice.component';
import { UserSession } from '../../school-data/user-session.model';
import { UserSessionsApiService } from '../../school-data/user-sessions-api.service';

const NOTICE_TIME = 4000;
const DEVICE_ICONS: Readonly<Record<string, string>> = {
  mobile: 'ti ti-device-mobile',
  tablet: 'ti ti-device-tablet',
  bot: 'ti ti-robot',
};

/** Where the account is open; the other devices can be signed out from here. */
@Component({
  selector: 'app-connected-devices',
  imports: [NoticeComponent],
  templateUrl: './connected-devices.component.html',
  styleUrl: './connected-devices.component.scss',
})
export class ConnectedDevicesComponent {
  private readonly api = inject(UserSessionsApiService);
  private readonly sync = inject(SyncManager);
  private readonly confirm = inject(ConfirmService);
  private readonly failureText = injectFailureText();

  protected readonly read = latestRead(() => this.api.listMySessions());
  private readonly sessions = computed(() => this.read.value()?.data ?? []);
  protected readonly currentSession = computed(() =>
    this.sessions().find((session) => session.is_current),
  );
  protected readonly otherSessions = computed(() =>
    this.sessions().filter((session) => !session.is_current),
  );
  protected readonly actionSuccess = signal('');
  protected readonly actionError = signal('');
  protected readonly revokingId = signal<number | null>(null);
  protected readonly revokingAllOthers = signal(false);
  /** The removal of all others waits for the network. */
  protected readonly othersWaiting = computed(
    () => this.sync.waitingAt('/me/sessions/revoke-others').length > 0,
  );

  protected revokeSession(session: UserSession): void {
    if (this.revokingId() !== null || this.revokingAllOthers()) return;
    const { device_type_label, os, location } = session;
    const device = `${device_type_label} (${os} - ${location})`;
    if (!this.confirm.ask(`Voulez-vous vraiment déconnecter la session sur ${device} ?`)) return;
    this.revokingId.set(session.id);
    this.revoke(
      this.api.revokeMySession(session.id).pipe(finalize(() => this.revokingId.set(null))),
      'Session révoquée avec succès.',
      'Erreur lors de la révocation de la session.',
    );
  }

  protected revokeAllOtherSessions(): void {
    if (this.revokingAllOthers() || !this.otherSessions().length) return;
    const question = 'Voulez-vous vraiment déconnecter tous vos autres appareils connectés ?';
    if (!this.confirm.ask(question)) return;
    this.revokingAllOthers.set(true);
    this.revoke(
      this.api.revokeOtherSessions().pipe(finalize(() => this.revokingAllOthers.set(false))),
      'Toutes les autres sessions ont été déconnectées.',
      'Erreur lors de la déconnexion des autres sessions.',
    );
  }

  protected isWaiting(session: UserSession): boolean {
    return this.othersWaiting() || this.sync.waitingAt(`/me/sessions/${session.id}`).length > 0;
  }

  protected deviceName({ device_model, os, browser }: UserSession): string {
    return `${device_model || os} • ${browser}`;
  }

  protected getDeviceIcon({ is_mobile_app, device_type }: UserSession): string {
    return is_mobile_app ? 'ti ti-apps' : (DEVICE_ICONS[device_type] ?? 'ti ti-device-laptop');
  }

  private revoke(revocation: Observable<WriteReply>, done: string, failed: string): void {
    this.actionSuccess.set('');
    this.actionError.set('');
    revocation.subscribe({
      next: (reply) => this.show(this.actionSuccess, reply?.message || done),
      error: (error: unknown) => this.show(this.actionError, this.failureText(error, failed)),
    });
  }

  private show(notice: WritableSignal<string>, text: string): void {
    notice.set(text);
    setTimeout(() => notice.update((shown) => (shown === text ? '' : shown)), NOTICE_TIME);
  }
}
