import { formatDate } from '@angular/common';
import {
  A11yParams,
  CalendarA11y,
  CalendarDateFormatter,
  CalendarEventTitleFormatter,
  DateFormatterParams,
} from 'angular-calendar';

/** What is read out of the calendar: the package speaks English. No day does anything when pressed. */
export class CalendarTexts extends CalendarA11y {
  override eventDescription({ event, locale = 'fr-FR' }: A11yParams): string {
    return event ? `${event.title}, ${formatDate(event.start, 'EEEE d MMMM', locale)}` : '';
  }

  override monthCellTabIndex(): number {
    return -1;
  }
}

/** Day before month, and hours from 0 to 23. */
export class CalendarDates extends CalendarDateFormatter {
  override weekViewColumnSubHeader({ date, locale = 'fr-FR' }: DateFormatterParams): string {
    return formatDate(date, 'd MMM', locale);
  }

  override weekViewHour({ date, locale = 'fr-FR' }: DateFormatterParams): string {
    return formatDate(date, 'HH:mm', locale);
  }

  override dayViewHour(hour: DateFormatterParams): string {
    return this.weekViewHour(hour);
  }
}

/** No panels beside the pointer: the browser shows the whole title. */
export class NoTooltips extends CalendarEventTitleFormatter {
  override weekTooltip(): string {
    return '';
  }

  override dayTooltip(): string {
    return '';
  }
}
