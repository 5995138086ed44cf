/*
 * Describes the designations to the shared record page: `nameRegister` makes the register out of
 * the texts, the reading and the creation given here.
 */
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { DataService } from '../../school-data/data.service';
import { RecordPageComponent } from '../../ui/register/register.component';
import { nameRegister } from '../name-register';

@Component({
  selector: 'app-designation',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class DesignationComponent {
  private readonly data = inject(DataService);

  protected readonly register = nameRegister({
    title: 'Designation',
    card: 'Designation',
    label: 'Designation',
    submit: 'Ajouter la désignation',
    refused: 'Impossible de créer la désignation.',
    idSort: 'ids',
    samples: ['Technical Head', 'Accountant', 'Teacher', 'Librarian', 'Doctor'],
    sample: 'Teacher',
    path: '/designations',
    // The designation is copied to `name`, the field that the register's column and search use:
    // "Teacher" stands in both afterwards. The other fields of the row stay as they are.
    read: () =>
      this.data
        .getDesignation()
        .pipe(map(({ data }) => data.map((row) => ({ ...row, name: row.designation })))),
    create: this.data.createDesignation,
  });
}
