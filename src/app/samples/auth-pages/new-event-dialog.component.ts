/*
 * Holds the choices for a dialog whose markup stands in the separate template, and opens that
 * dialog on request. A parent that has this component calls `open()`, which passes the call on to
 * the `DialogComponent` in the template.
 */
import { Component, viewChild } from '@angular/core';
import { ChoiceComponent } from '../../ui/choice.component';
import { DateFieldComponent } from '../../ui/date-field.component';
import { DialogComponent } from '../../ui/dialog.component';
import { TimeFieldComponent } from '../../ui/time-field.component';

@Component({
  selector: 'app-new-event-dialog',
  imports: [ChoiceComponent, DateFieldComponent, DialogComponent, TimeFieldComponent],
  templateUrl: './new-event-dialog.component.html',
})
export class NewEventDialogComponent {
  /**
   * A required query throws when it is read before the view exists, so `open()` can be called only
   * once this component has been rendered.
   */
  private readonly dialog = viewChild.required(DialogComponent);

  protected readonly audiences = ['All', 'Students', 'Staffs'];
  protected readonly roles = [
    'Admin',
    'Teacher',
    'Driver',
    'Accountant',
    'Librarian',
    'Receptionist',
  ];
  protected readonly groups = [
    { label: 'Classes', options: ['All Classes', 'I', 'II', 'III', 'IV'] },
    { label: 'Sections', options: ['All Sections', 'A', 'B'] },
  ];
  protected readonly teachers = ['I', 'II', 'III', 'IV'];
  protected readonly categories = ['Celebration', 'Training', 'Meeting', 'Holidays'];

  open(): void {
    this.dialog().open();
  }
}
