/*
 * Talks to the server about notifications and turns its records into items for the header. The
 * service's methods hand back the replies unchanged; `mapNotification` is a separate pure function
 * when given `now`, so it can be tested without HTTP.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { Reply } from '../core/reply';

/**
 * "last_week" has no lower limit: whatever is seven days old or older falls into it.
 */
export type NotificationPeriod = 'today' | 'this_week' | 'last_week';

export interface AppNotification {
  id: number | string;
  read: boolean;
  created_at?: string | null;
  data?: { message?: string | null; title?: string | null; route?: string | null } | null;
}

export interface HeaderNotificationItem {
  id: AppNotification['id'];
  avatarUrl: string;
  message: string;
  timeLabelKey: string;
  timeLabelParams: { count: string };
  /** What it is about, if that has a page. */
  route: string | null;
  read: boolean;
  period: NotificationPeriod;
}

@Injectable({ providedIn: 'root' })
export class NotificationsService {
  private readonly http = inject(HttpClient);

  list(): Observable<Reply<AppNotification[]>> {
    return this.http.get<Reply<AppNotification[]>>(`${apiUrl}/notifications`);
  }

  markAsRead(id: AppNotification['id']): Observable<unknown> {
    return this.http.patch(`${apiUrl}/notifications/${id}/read`, {});
  }

  markAllAsRead(): Observable<unknown> {
    return this.http.post(`${apiUrl}/notifications/read-all`, {});
  }
}

/**
 * In minutes, 1440, to match the unit of `age`.
 */
const DAY = 24 * 60;

/** Ages count in whole minutes, periods in hours since, not in calendar days. */
export function mapNotification(
  notification: AppNotification,
  now = Date.now(),
): HeaderNotificationItem {
  const { message, title, route } = notification.data ?? {};
  const createdAt = Date.parse(notification.created_at ?? '');
  // A missing or unreadable time parses to NaN and counts as 0; a time in the future is raised to
  // 0 as well. Both therefore land in "today".
  const age = Number.isNaN(createdAt) ? 0 : Math.max(0, Math.floor((now - createdAt) / 60_000));
  // A notification from 1500 minutes ago gets the count "1500" and "this_week", since 1500 lies
  // between 1440 and 10080.
  return {
    id: notification.id,
    avatarUrl: 'assets/img/profiles/avatar-01.jpg',
    message: message || title || '',
    timeLabelKey: 'header.notifications.time.minutesAgo',
    timeLabelParams: { count: String(age) },
    route: route || null,
    read: notification.read,
    period: age < DAY ? 'today' : age < 7 * DAY ? 'this_week' : 'last_week',
  };
}
