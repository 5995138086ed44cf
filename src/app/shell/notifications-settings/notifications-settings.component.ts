/*
 * Shows the notification switches and saves each turn without blocking the next. A turn moves
 * through three layers: it enters `turnedSince`, goes to `underWay` when `save` sends it, and ends
 * in `stored` once the server or the queue accepts it. `preferences` lays these over the defaults,
 * so the screen shows a turn at once. `saveNext` closes each save and starts another if turns came
 * in meanwhile.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { UnsentWrites } from '../../ui/unsent-writes';
import { NoticeComponent } from '../../ui/notice.component';
import { followKept } from '../../ui/follow-kept';
import { accepted, WriteOutcome } from '../../ui/write-outcome';
import {
  NotificationPreferences,
  NotificationPreferencesService,
} from '../notification-preferences.service';
import { SettingsHeadComponent } from '../general-settings/settings-head.component';

type Changes = Partial<NotificationPreferences>;
type Field = keyof NotificationPreferences;

/**
 * Shown until the record arrives, and for any field that it lacks.
 */
const UNTIL_LOADED: NotificationPreferences = {
  email_notifications: true,
  news_updates: true,
  tips_tutorials: true,
  offers_promotions: true,
  more_activity: true,
  all_reminders_activity: true,
  activity_only: false,
  important_reminders_only: false,
};

/** Eight switches, each saved as it is turned: one save at a time, later turns go out together. */
@Component({
  selector: 'app-notifications-settings',
  imports: [NoticeComponent, SettingsHeadComponent, TranslatePipe],
  templateUrl: './notifications-settings.component.html',
  styles: '.list-group { --bs-list-group-item-padding-x: 1.25rem; }',
})
export default class NotificationsSettingsComponent {
  private readonly api = inject(NotificationPreferencesService);
  private readonly unsent = inject(UnsentWrites);

  private readonly stored = signal<Changes>({});
  private readonly underWay = signal<Changes>({});
  private readonly turnedSince = signal<Changes>({});
  /** Before the server's record is known, the switches nobody turned are not ours to save. */
  private isRecordKnown = false;

  /**
   * Later spreads win: a switch turned again during a save shows the newest turn, not the one
   * being sent.
   */
  protected readonly preferences = computed<NotificationPreferences>(() => ({
    ...UNTIL_LOADED,
    ...this.stored(),
    ...this.underWay(),
    ...this.turnedSince(),
  }));
  protected readonly loading = signal(true);
  protected readonly saving = signal(false);
  protected readonly saved = signal(false);
  protected readonly kept = signal<WriteOutcome | null>(null);
  /**
   * Stays through a later successful save and is cleared by the next turn; while it is set,
   * `saved` stays false.
   */
  protected readonly error = signal('');

  protected readonly groups: readonly { title: string; rows: readonly [Field, string][] }[] = [
    {
      title: 'communication',
      rows: [
        ['email_notifications', 'email'],
        ['news_updates', 'news'],
        ['tips_tutorials', 'tips'],
        ['offers_promotions', 'offers'],
      ],
    },
    {
      title: 'activity',
      rows: [
        ['more_activity', 'moreActivity'],
        ['all_reminders_activity', 'allReminders'],
        ['activity_only', 'activityOnly'],
        ['important_reminders_only', 'importantReminders'],
      ],
    },
  ];

  constructor() {
    followKept(this.kept);
    this.api.get().subscribe({
      next: (record) => {
        this.isRecordKnown = true;
        const waiting = this.unsent.changes('/me/notification-preferences');
        // Changes not yet sent lie over the server's record, which does not know them; otherwise
        // the switches would jump back.
        this.stored.set({ ...record, ...waiting });
        this.loading.set(false);
      },
      error: () => {
        this.error.set('settings.notifications.loadError');
        this.loading.set(false);
      },
    });
  }

  /**
   * While a save runs, the turn is just noted; `saveNext` will pick it up.
   */
  protected updatePreference(field: Field, isOn: boolean): void {
    this.turnedSince.update((changes) => ({ ...changes, [field]: isOn }));
    this.error.set('');
    if (!this.saving()) this.save();
  }

  protected preferenceValue(field: Field): boolean {
    return this.preferences()[field];
  }

  private save(): void {
    this.saving.set(true);
    this.saved.set(false);
    this.kept.set(null);
    // The turns move to `underWay` before the request is built, so `preferences()` still contains
    // them and `turnedSince` is free for new ones.
    const changes = this.turnedSince();
    this.underWay.set(changes);
    this.turnedSince.set({});
    // With the record unknown, just the turned fields go out, so that the defaults on the screen
    // do not overwrite the server's values.
    this.api.update(this.isRecordKnown ? this.preferences() : changes).subscribe({
      next: (reply) => {
        if (reply?.data) this.isRecordKnown = true;
        // The reply's data wins over what was sent, but it cannot touch newer turns, which lie in
        // `turnedSince`.
        this.stored.update((stored) => ({ ...stored, ...changes, ...reply?.data }));
        const outcome = accepted(reply, '');
        if (outcome.state === 'kept') this.kept.set(outcome);
        else this.saved.set(!this.error());
        this.saveNext();
      },
      // `changes` is not merged into `stored`, so clearing `underWay` in `saveNext` puts the
      // switches back to their last accepted state.
      error: () => {
        this.error.set('settings.notifications.saveError');
        this.saveNext();
      },
    });
  }

  /**
   * Turning two switches during a save leads to one further request with both; `saving` ends when
   * nothing is left.
   */
  private saveNext(): void {
    this.underWay.set({});
    if (Object.keys(this.turnedSince()).length) this.save();
    else this.saving.set(false);
  }
}
