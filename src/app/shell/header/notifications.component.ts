/*
 * Loads the notifications, shows those of a chosen period and marks them as read. The list held by
 * `read` is the one source: the visible items and the unread count are computed from it. Marking
 * goes to the server first, and its success changes the local copy through `setRead`, so the count
 * falls without a new request.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { map } from 'rxjs';
import { canOpen } from '../../core/access';
import { AuthService } from '../../core/auth.service';
import { latestRead } from '../../core/latest-read';
import { DropdownDirective, DropdownToggleDirective } from '../../ui/dropdown.directive';
import { ReadStateComponent } from '../../ui/read-state.component';
import {
  HeaderNotificationItem,
  mapNotification,
  NotificationPeriod,
  NotificationsService,
} from '../notifications.service';

/** The bell and its panel. The notifications are asked for once by each profile. */
@Component({
  selector: 'app-notifications',
  imports: [DropdownDirective, DropdownToggleDirective, ReadStateComponent, TranslatePipe],
  templateUrl: './notifications.component.html',
  styleUrls: ['./tool.scss', './notifications.component.scss'],
})
export class NotificationsComponent {
  private readonly service = inject(NotificationsService);
  private readonly router = inject(Router);
  private readonly auth = inject(AuthService);

  protected readonly periods: readonly { value: NotificationPeriod | 'all'; labelKey: string }[] = [
    { value: 'today', labelKey: 'header.notifications.today' },
    { value: 'this_week', labelKey: 'header.notifications.thisWeek' },
    { value: 'last_week', labelKey: 'header.notifications.lastWeek' },
    { value: 'all', labelKey: 'header.notifications.all' },
  ];

  /**
   * The arrow around `mapNotification` matters: passed directly to `map`, it would receive the
   * index as its second argument, `now`, and the ages would be wrong.
   */
  protected readonly read = latestRead(() =>
    this.service
      .list()
      .pipe(map(({ data }) => data?.map((notification) => mapNotification(notification)))),
  );
  protected readonly notificationsState = computed(() => this.read.value() ?? []);
  protected readonly notificationPeriod = signal<NotificationPeriod | 'all'>('today');
  protected readonly notificationPeriodLabelKey = computed(
    () => this.periods.find((period) => period.value === this.notificationPeriod())?.labelKey ?? '',
  );
  /**
   * The chosen period must be "all" or the item's own: an item of "this_week" passes for "all" and
   * "this_week" but not for "today".
   */
  protected readonly notifications = computed(() =>
    this.notificationsState().filter(({ period }) =>
      ['all', period].includes(this.notificationPeriod()),
    ),
  );
  /**
   * Counts over the whole list, whatever period is chosen.
   */
  protected readonly unreadNotificationCount = computed(
    () => this.notificationsState().filter((item) => !item.read).length,
  );

  /**
   * Marking and navigating are independent: the page opens without waiting for the answer, and a
   * failed mark leaves the item unread.
   */
  protected openNotification(item: HeaderNotificationItem): void {
    if (!item.read) {
      this.service.markAsRead(item.id).subscribe({
        next: () => this.setRead((other) => other.id === item.id),
        error: () => undefined,
      });
    }
    if (item.route && canOpen(this.auth.userRole(), item.route))
      void this.router.navigateByUrl(item.route);
  }

  protected markAllAsRead(): void {
    this.service.markAllAsRead().subscribe({
      next: () => this.setRead(() => true),
      error: () => undefined,
    });
  }

  /**
   * Builds a new array, with new objects for the items that match, so that the signal sees a
   * change; a list that has not arrived stays undefined.
   */
  private setRead(which: (item: HeaderNotificationItem) => boolean): void {
    this.read.value.update((items) =>
      items?.map((item) => (which(item) ? { ...item, read: true } : item)),
    );
  }
}
