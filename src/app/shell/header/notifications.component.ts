import { Component, computed, inject, signal } from '@angular/core';
import { Router, RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { map } from 'rxjs';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { DropdownDirective, DropdownToggleDirective } from '../../ui/dropdown.directive';
import {
  HeaderNotificationItem,
  mapNotification,
  NotificationPeriod,
  NotificationsService,
} from '../notifications.service';

/** The bell and its panel. The notifications are asked for once by each profile. */
@Component({
  selector: 'app-notifications',
  imports: [DropdownDirective, DropdownToggleDirective, RouterLink, TranslatePipe],
  templateUrl: './notifications.component.html',
  styleUrls: ['./tool.scss', './notifications.component.scss'],
})
export class NotificationsComponent {
  private readonly service = inject(NotificationsService);
  private readonly router = inject(Router);

  protected readonly routes = routes;
  protected readonly periods: readonly { value: NotificationPeriod; labelKey: string }[] = [
    { value: 'today', labelKey: 'header.notifications.today' },
    { value: 'this_week', labelKey: 'header.notifications.thisWeek' },
    { value: 'last_week', labelKey: 'header.notifications.lastWeek' },
  ];

  private readonly loaded = latestRead(() =>
    this.service
      .list()
      .pipe(map(({ data }) => data?.map((notification) => mapNotification(notification)))),
  ).value;
  protected readonly notificationsState = computed(() => this.loaded() ?? []);
  protected readonly notificationPeriod = signal<NotificationPeriod>('today');
  protected readonly notificationPeriodLabelKey = computed(
    () => this.periods.find((period) => period.value === this.notificationPeriod())?.labelKey ?? '',
  );
  protected readonly notifications = computed(() =>
    this.notificationsState().filter((item) => item.period === this.notificationPeriod()),
  );
  protected readonly unreadNotificationCount = computed(
    () => this.notificationsState().filter((item) => !item.read).length,
  );

  protected openNotification(item: HeaderNotificationItem): void {
    if (!item.read) {
      this.service.markAsRead(item.id).subscribe({
        next: () => this.setRead((other) => other.id === item.id),
        error: () => undefined,
      });
    }
    void this.router.navigateByUrl(item.route);
  }

  protected markAllAsRead(): void {
    this.service.markAllAsRead().subscribe({
      next: () => this.setRead(() => true),
      error: () => undefined,
    });
  }

  private setRead(which: (item: HeaderNotificationItem) => boolean): void {
    this.loaded.update((items) =>
      items?.map((item) => (which(item) ? { ...item, read: true } : item)),
    );
  }
}
