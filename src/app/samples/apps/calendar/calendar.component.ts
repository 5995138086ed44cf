/*
 * Supplies the fixed texts, event list and colour choices that the calendar sample page shows
 * beside the shared calendar component.
 */
import { Component } from '@angular/core';
import { routes } from '../../../core/route-names';
import { CustomCalendarComponent } from '../../../ui/custom-calendar.component';
import { PAGE } from '../../../ui/page';

@Component({
  selector: 'app-calendar',
  imports: [PAGE, CustomCalendarComponent],
  templateUrl: './calendar.component.html',
})
export default class CalendarComponent {
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Application' },
    { text: 'Calendar' },
  ];
  protected readonly events = [
    { text: 'My Event One', color: 'info' },
    { text: 'My Event Two', color: 'success' },
    { text: 'My Event Three', color: 'danger' },
    { text: 'My Event Four', color: 'warning' },
  ];
  /**
   * The value is the place in the list, counted from one and kept as text: 'Success' gets '1' and
   * 'Inverse' gets '6'. A label put in the middle renumbers those after it.
   */
  protected readonly colors = ['Success', 'Danger', 'Info', 'Primary', 'Warning', 'Inverse'].map(
    (label, index) => ({ label, value: `${index + 1}` }),
  );
}
