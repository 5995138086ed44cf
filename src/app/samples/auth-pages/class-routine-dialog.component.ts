/*
 * Builds the form for adding a class routine inside a shared dialog: four choices drawn from a
 * list, two times, a room and a switch. The fields are bound to nothing in this class, so it holds
 * no entered values. A caller needs open() alone, which passes the call on to the inner dialog.
 */
import { Component, viewChild } from '@angular/core';
import { DialogComponent } from '../../ui/dialog.component';
import { PAGE } from '../../ui/page';
import { TimeFieldComponent } from '../../ui/time-field.component';

@Component({
  selector: 'app-class-routine-dialog',
  imports: [PAGE, TimeFieldComponent],
  template: `
    <app-dialog heading="Add Class Routine" submitText="Add Class Routine" cancelText="Cancel">
      @for (choice of choices; track choice.label) {
        <app-choice
          placeholder="Select"
          clearable
          [label]="choice.label"
          [options]="choice.options"
        />
      }
      <div class="row">
        <app-time-field class="col-sm-6" heading="Start Time" placeholder="Choose" />
        <app-time-field class="col-sm-6" heading="End Time" placeholder="Choose" />
      </div>
      <app-choice label="Class Room" placeholder="Select" clearable [options]="rooms" />
      <app-switch label="Status" hint="Change the Status by toggle" />
    </app-dialog>
  `,
})
export class ClassRoutineDialogComponent {
  /**
   * A required query throws when it is read before the view exists, so open() must not be called
   * from a parent's constructor.
   */
  private readonly dialog = viewChild.required(DialogComponent);

  /**
   * One dropdown is drawn for each entry, in this order, with the label as track key.
   */
  protected readonly choices = [
    { label: 'Teacher', options: ['Helen Moreau', 'Karim Benali', 'Ruth Adler', 'Daniel Carter'] },
    { label: 'Class', options: ['I', 'II', 'III', 'IV'] },
    { label: 'Section', options: ['A', 'B', 'C'] },
    { label: 'Day', options: ['Monday', 'Tuesday', 'Wedneshday', 'Thursday', 'Friday'] },
  ];
  /**
   * Kept out of the list above because this dropdown comes after the time fields.
   */
  protected readonly rooms = ['101', '102', '103', '104', '105'];

  open(): void {
    this.dialog().open();
  }
}
