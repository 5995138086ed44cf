/*
 * Lists the sessions of the signed-in account, the current one apart from the others, and revokes
 * one or all of the others. Both removals ask for confirmation, note in revokedId which device is
 * meant, and go through the shared revoke method, which sends the request and reports the outcome.
 * Removals not yet sent are looked up by address, so that waiting can mark the sessions they
 * concern.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { Observable } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { UnsentWrites } from '../../ui/unsent-writes';
import { WriteReply } from '../../core/reply';
import { ConfirmService } from '../../ui/confirm.service';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage } from '../../ui/write-outcome';
import { UserSession } from '../../school-data/user-session.model';
import { UserSessionsApiService } from '../../school-data/user-sessions-api.service';
import { Waiting, waitingAt } from '../../ui/waiting.component';

const NOTICE_TIME = 4000;
/**
 * Keyed by the session's device_type; getDeviceIcon gives a laptop to types that are not listed.
 */
const DEVICE_ICONS: Readonly<Record<string, string>> = {
  mobile: 'ti ti-device-mobile',
  tablet: 'ti ti-device-tablet',
  bot: 'ti ti-robot',
};

/** Where the account is open; the other devices can be signed out from here. */
@Component({
  selector: 'app-connected-devices',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './connected-devices.component.html',
  styleUrl: './connected-devices.component.scss',
})
export class ConnectedDevicesComponent {
  private readonly api = inject(UserSessionsApiService);
  private readonly unsent = inject(UnsentWrites);
  private readonly waitingAlone = waitingAt('/me/sessions');
  private readonly confirm = inject(ConfirmService);
  protected readonly write = inject(ScreenWriteService);

  protected readonly read = latestRead(() => this.api.listMySessions());
  /**
   * Empty until the first reply is there, so the two lists derived from it need no check of their
   * own.
   */
  private readonly sessions = computed(() => this.read.value()?.data ?? []);
  protected readonly currentSession = computed(() =>
    this.sessions().find((session) => session.is_current),
  );
  protected readonly otherSessions = computed(() =>
    this.sessions().filter((session) => !session.is_current),
  );
  /** The device that was last chosen; none for all others. */
  protected readonly revokedId = signal<number | null>(null);
  /** The removal of all others waits for the network. */
  protected readonly othersWaiting = computed(
    () => this.unsent.at('/me/sessions/revoke-others').length > 0,
  );

  protected revokeSession(session: UserSession): void {
    const { device_type_label, os, location } = session;
    const device = `${device_type_label} (${os} - ${location})`;
    if (!this.confirm.ask(`Voulez-vous vraiment déconnecter la session sur ${device} ?`)) return;
    // Set only after the confirmation, so a cancelled question leaves the earlier choice as it
    // was.
    this.revokedId.set(session.id);
    this.revoke(
      this.api.revokeMySession(session.id),
      'Session révoquée avec succès.',
      'Erreur lors de la révocation de la session.',
    );
  }

  protected revokeAllOtherSessions(): void {
    const question = 'Voulez-vous vraiment déconnecter tous vos autres appareils connectés ?';
    if (!this.confirm.ask(question)) return;
    // Null says that no single device is meant, which clears the id left by an earlier single
    // removal.
    this.revokedId.set(null);
    this.revoke(
      this.api.revokeOtherSessions(),
      'Toutes les autres sessions ont été déconnectées.',
      'Erreur lors de la déconnexion des autres sessions.',
    );
  }

  /**
   * A waiting removal of all others counts for whichever session is asked about, so it comes
   * before the session's own state.
   */
  protected waiting(session: UserSession): Waiting | null {
    return this.othersWaiting() ? 'leaving' : this.waitingAlone(session);
  }

  /**
   * The operating system takes the place of an empty or missing model, so the name does not begin
   * with a bare dot.
   */
  protected deviceName({ device_model, os, browser }: UserSession): string {
    return `${device_model || os} • ${browser}`;
  }

  /**
   * The app flag wins over the device type: a session with is_mobile_app set and type tablet gets
   * the app icon, not the tablet.
   */
  protected getDeviceIcon({ is_mobile_app, device_type }: UserSession): string {
    return is_mobile_app ? 'ti ti-apps' : (DEVICE_ICONS[device_type] ?? 'ti ti-device-laptop');
  }

  /**
   * The failed text goes to refusalMessage together with the error. On success the server's own
   * message comes first, and done is used where that is empty or missing.
   */
  private revoke(revocation: Observable<WriteReply>, done: string, failed: string): void {
    const refused = (error: unknown) => refusalMessage(error, failed);
    this.write.send(revocation, { refused }, (isRecorded, reply) => {
      // Success is announced only for a recorded write; otherwise this callback shows nothing.
      if (isRecorded) this.write.flashSuccess(reply?.message || done, NOTICE_TIME);
    });
  }
}
