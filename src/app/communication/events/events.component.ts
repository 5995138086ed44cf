/*
 * Shows the announcements both as cards and on a calendar, and publishes a new one from a short
 * form. One read feeds both views: `events` is its list, from which the calendar entries are
 * derived, so an announcement taken in after a write turns up in either without another read. A
 * write's outcome and a failed read share one notice, the outcome first.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { UserRole } from '../../core/roles';
import { routes } from '../../core/route-names';
import { chosenDay, todayUtc } from '../../core/today';
import { CalendarEntry, CustomCalendarComponent } from '../../ui/custom-calendar.component';
import { parseAppDate } from '../../ui/dates';
import { DialogComponent } from '../../ui/dialog.component';
import { inPortions } from '../../ui/in-portions';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { Announcement, audienceGroups } from '../announcement.model';
import { AnnouncementsService } from '../announcements.service';

const COLOR = { primary: '#1e90ff', secondary: '#D1E8FF' };

function toCalendarEvent({ notice_date, title }: Announcement): CalendarEntry {
  // A date that cannot be read becomes an invalid one instead of null, which keeps the return type
  // simple; `setHours` leaves it invalid, and `calendarEvents` filters it out.
  const start = parseAppDate(notice_date) ?? new Date(NaN);
  start.setHours(0, 0, 0, 0);
  return { start, title, color: COLOR, allDay: true };
}

/** The announcements on their days, and a quick way to publish another one. */
@Component({
  selector: 'app-events',
  imports: [PAGE, CustomCalendarComponent],
  providers: [ScreenWriteService],
  templateUrl: './events.component.html',
})
export default class EventsComponent {
  private readonly announcements = inject(AnnouncementsService);
  protected readonly writes = inject(ScreenWriteService);
  private readonly quickAdd = viewChild.required<DialogComponent>('quickAdd');

  protected readonly groups = audienceGroups;
  protected readonly routes = routes;
  protected readonly trail = [
    { key: 'common.dashboard', link: routes.adminDashboard },
    { key: 'announcements.title' },
    { key: 'events.title' },
  ];

  protected readonly read = latestRead(() => this.announcements.list());
  /**
   * A failed read empties both views, whatever value is still held.
   */
  protected readonly events = computed(() =>
    this.read.hasFailed() ? [] : (this.read.value() ?? []),
  );
  protected readonly cards = inPortions(this.events);
  /**
   * Shorter than `events` where a day could not be read: such an announcement still has its card.
   */
  protected readonly calendarEvents = computed(() =>
    this.events()
      .map(toCalendarEvent)
      .filter(({ start }) => !isNaN(start.getTime())),
  );
  protected readonly errorMessage = computed<Notice | null>(
    () =>
      this.writes.outcome() ??
      (this.read.hasFailed()
        ? { kind: 'danger', text: '', key: 'announcements.errors.loadFailed', unread: true }
        : null),
  );

  protected readonly formTitle = signal('');
  protected readonly formBody = signal('');
  protected readonly formNoticeDate = chosenDay();
  protected readonly formTargetRole = signal<UserRole>('teacher');

  protected loadEvents(): void {
    this.writes.outcome.set(null);
    this.read.again();
  }

  protected createEvent(): void {
    const title = this.formTitle().trim();
    const day = this.formNoticeDate();
    // A title of blanks is trimmed to nothing and ends here, without a notice.
    if (!title || !day) return;
    const request = this.announcements.create({
      title,
      body: this.formBody().trim() || null,
      notice_date: day,
      // People learn of it today, not on its day.
      publish_on: todayUtc(),
      target_roles: [this.formTargetRole()],
      is_published: true,
    });
    // A create kept for later yields no record, so the form is emptied and closed all the same,
    // but the list only grows when there is one. The day and the role are not reset here.
    this.writes.send(request, { refused: 'announcements.errors.saveFailed' }, (_, created) => {
      this.formTitle.set('');
      this.formBody.set('');
      this.quickAdd().close();
      if (created) this.read.takeIn((before = []) => [created, ...before]);
    });
  }
}
