import { DatePipe } from '@angular/common';
import {
  afterRenderEffect,
  Component,
  ElementRef,
  input,
  signal,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import {
  CalendarA11y,
  CalendarDateFormatter,
  CalendarDayViewComponent,
  CalendarEventTitleFormatter,
  CalendarMonthViewComponent,
  CalendarWeekViewComponent,
  DateAdapter,
  provideCalendar,
} from 'angular-calendar';
import { adapterFactory } from 'angular-calendar/date-adapters/date-fns';
import { addDays, addMonths, addWeeks } from 'date-fns';
import { CalendarDates, CalendarTexts, NoTooltips } from './calendar-texts';

export interface CalendarEntry {
  readonly start: Date;
  readonly title: string;
  readonly color: { readonly primary: string; readonly secondary: string };
  /** Stands above the hours of its day. */
  readonly allDay?: boolean;
}

/** Each view with the title above it. */
const VIEWS = {
  month: { title: 'MMMM yyyy', step: addMonths },
  week: { title: 'MMM d, y', step: addWeeks },
  day: { title: 'EEE MMM dd, yyyy', step: addDays },
} as const;

type View = keyof typeof VIEWS;

/** A month's step keeps the day, or takes the last one of a shorter month. */
export function changeDateByView(view: View, date: Date, direction: 1 | -1): Date {
  return VIEWS[view].step(date, direction);
}

/**
 * Dated events by month, week or day, from the current month on.
 *
 *   <app-custom-calendar [events]="entries()" />
 */
@Component({
  selector: 'app-custom-calendar',
  imports: [
    CalendarDayViewComponent,
    CalendarMonthViewComponent,
    CalendarWeekViewComponent,
    DatePipe,
    TranslatePipe,
  ],
  providers: [
    provideCalendar(
      { provide: DateAdapter, useFactory: adapterFactory },
      {
        a11y: { provide: CalendarA11y, useClass: CalendarTexts },
        eventTitleFormatter: { provide: CalendarEventTitleFormatter, useClass: NoTooltips },
        dateFormatter: { provide: CalendarDateFormatter, useClass: CalendarDates },
      },
    ),
  ],
  encapsulation: ViewEncapsulation.None,
  templateUrl: './custom-calendar.component.html',
  styleUrl: './custom-calendar.component.scss',
})
export class CustomCalendarComponent {
  readonly events = input<CalendarEntry[]>([]);

  protected readonly views = Object.keys(VIEWS) as View[];
  protected readonly titles = VIEWS;
  protected readonly view = signal<View>('month');
  protected readonly viewDate = signal(new Date());

  private readonly hours = viewChild<ElementRef<HTMLElement>>('hours');

  constructor() {
    // On a phone a week is wider than the screen: it opens on today, not on its first day.
    afterRenderEffect(() => {
      this.viewDate();
      const hours = this.hours()?.nativeElement;
      const today = hours?.querySelector('.cal-day-headers .cal-today');
      const labels = hours?.querySelector('.cal-time-label-column');
      if (hours && today && labels)
        hours.scrollLeft +=
          today.getBoundingClientRect().left - labels.getBoundingClientRect().right;
    });
  }

  protected today(): void {
    this.viewDate.set(new Date());
  }

  protected prev(): void {
    this.viewDate.update((date) => changeDateByView(this.view(), date, -1));
  }

  protected next(): void {
    this.viewDate.update((date) => changeDateByView(this.view(), date, 1));
  }

  protected setView(view: View): void {
    this.view.set(view);
  }
}
