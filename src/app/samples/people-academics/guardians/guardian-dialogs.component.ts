/*
 * Holds the dialogs for adding, editing, viewing and removing a guardian, and exposes them as
 * public view children so that a page can open them. The page passes in its field for the child,
 * which ends up last in both forms. The people shown are fixed data.
 */
import { Component, computed, input, model, viewChild } from '@angular/core';
import { routes } from '../../../core/route-names';
import { ConfirmDeleteComponent } from '../../../ui/confirm-delete.component';
import { DialogComponent } from '../../../ui/dialog.component';
import { PAGE } from '../../../ui/page';
import { SampleDialogComponent } from '../../sample-list/sample-dialog.component';
import { SamplePictureComponent } from '../../sample-list/sample-picture.component';
import { SampleDialog, SampleField, SampleValues } from '../../sample-list/sample-list.model';

/**
 * What both guardian pages open: one and the same person, whichever row or card was chosen. The field for
 * the child is the page's own.
 */
@Component({
  selector: 'app-guardian-dialogs',
  imports: [PAGE, SampleDialogComponent, SamplePictureComponent],
  templateUrl: './guardian-dialogs.component.html',
})
export class GuardianDialogsComponent {
  readonly child = input<readonly SampleField[]>([]);
  /**
   * A model can be bound both ways, so a page may share its own values with the dialogs or leave
   * this out and start from an empty object.
   */
  readonly values = model<SampleValues>({});

  /**
   * The names adding and editing are template references, needed because two dialogs have the same
   * component type.
   */
  readonly add = viewChild.required<SampleDialogComponent>('adding');
  readonly edit = viewChild.required<SampleDialogComponent>('editing');
  readonly view = viewChild.required(DialogComponent);
  readonly remove = viewChild.required(ConfirmDeleteComponent);

  protected readonly routes = routes;
  protected readonly children = [
    {
      code: 'AD9892434',
      name: 'Lina',
      picture: 'assets/img/students/student-01.jpg',
      facts: facts('III, A', '35013', 'Female', '25 Mar 2024'),
    },
    {
      code: 'AD9892433',
      name: 'Noel',
      picture: 'assets/img/students/student-03.jpg',
      facts: facts('II, A', '35012', 'Male', '14 Mar 2024'),
    },
  ];

  /**
   * Computed, so the form is built again when the page passes another child field; with none, the
   * three fields before it remain.
   */
  protected readonly adds = computed<SampleDialog>(() => ({
    heading: 'Add Guardian',
    submit: 'Add Guardian',
    fields: [
      { label: 'Name' },
      { label: 'Phone Number' },
      { label: 'Email Address' },
      ...this.child(),
    ],
  }));

  protected readonly edits = computed<SampleDialog>(() => ({
    heading: 'Edit Guardian',
    submit: 'Save Changes',
    fields: [
      { label: 'Name', placeholder: 'Enter Name', value: 'Adama' },
      { label: 'Phone Number', placeholder: 'Enter Phone Number', value: '+1 555 010 2301' },
      { label: 'Email Address', placeholder: 'Enter Email Address', value: 'adama@example.com' },
      ...this.child(),
    ],
  }));
}

/**
 * Turns four texts into labelled lines, in the order of the arguments: III, A becomes the Class
 * line and 35013 the Roll No line. As a function declaration it is hoisted, so the class above can
 * call it.
 */
function facts(level: string, roll: string, gender: string, joined: string) {
  return [
    { label: 'Class', value: level },
    { label: 'Roll No', value: roll },
    { label: 'Gender', value: gender },
    { label: 'Date of Joined', value: joined },
  ];
}
