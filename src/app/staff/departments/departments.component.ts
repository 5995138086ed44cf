/*
 * Describes the departments to the shared record page. `nameRegister` builds the whole register
 * from these texts and the two calls for reading and creating.
 */
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { DataService } from '../../school-data/data.service';
import { RecordPageComponent } from '../../ui/register/register.component';
import { nameRegister } from '../name-register';

@Component({
  selector: 'app-departments',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class DepartmentsComponent {
  private readonly data = inject(DataService);

  protected readonly register = nameRegister({
    title: 'Department',
    card: 'Department List',
    label: 'Department Name',
    submit: 'Ajouter le département',
    refused: 'Impossible de créer le département.',
    idSort: 'id',
    samples: ['Admin', 'Finance', 'Academic', 'Library', 'Health'],
    sample: 'Admin',
    path: '/departments',
    // The register shows and searches `name`, so the department is copied there: a row with
    // department "Finance" gains the name "Finance" and keeps its other fields.
    read: () =>
      this.data
        .getDepartments()
        .pipe(map(({ data }) => data.map((row) => ({ ...row, name: row.department })))),
    create: this.data.createDepartment,
  });
}
