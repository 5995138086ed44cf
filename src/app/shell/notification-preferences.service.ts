/*
 * Reads and changes the signed-in person's notification preferences at one address. Both
 * directions use partial records: `get` may return some of the fields, and `update` sends just the
 * fields it is given, as a PATCH.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { apiUrl } from '../../environments/environment';
import { Reply, WriteReply } from '../core/reply';

export interface NotificationPreferences {
  email_notifications: boolean;
  news_updates: boolean;
  tips_tutorials: boolean;
  offers_promotions: boolean;
  more_activity: boolean;
  all_reminders_activity: boolean;
  activity_only: boolean;
  important_reminders_only: boolean;
}

const URL = `${apiUrl}/me/notification-preferences`;

@Injectable({ providedIn: 'root' })
export class NotificationPreferencesService {
  private readonly http = inject(HttpClient);

  /**
   * A reply without data becomes an empty object, so callers can spread the result without a check
   * for null.
   */
  get(): Observable<Partial<NotificationPreferences>> {
    return this.http
      .get<Reply<Partial<NotificationPreferences>>>(URL)
      .pipe(map((reply) => reply.data ?? {}));
  }

  /** Gives the whole reply: one kept for later carries the queue's sentence instead of a record. */
  update(
    preferences: Partial<NotificationPreferences>,
  ): Observable<WriteReply<Partial<NotificationPreferences>>> {
    return this.http.patch<WriteReply<Partial<NotificationPreferences>>>(URL, preferences);
  }
}
