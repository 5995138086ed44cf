import { formatDate } from '@angular/common';
import { A11yParams, CalendarA11y } from 'angular-calendar';

/** What is read out of the calendar: the package speaks English. No day does anything when pressed. */
export class CalendarTexts extends CalendarA11y {
  override eventDescription({ event, locale = 'fr-FR' }: A11yParams): string {
    return event ? `${event.title}, ${formatDate(event.start, 'EEEE d MMMM', locale)}` : '';
  }

  override monthCellTabIndex(): number {
    return -1;
  }
}
