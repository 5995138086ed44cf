import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { DataService } from '../../school-data/data.service';
import { NameRegisterComponent, RegisterTexts } from '../name-register/name-register.component';

const TEXTS: RegisterTexts = {
  title: 'Department',
  heading: 'Department List',
  add: 'Add Department',
  column: 'Department',
  label: 'Department Name',
  create: 'Ajouter le département',
  refused: 'Impossible de créer le département.',
  idSort: 'id',
  filterNames: ['Admin', 'Finance', 'Academic', 'Library', 'Health'],
  edit: { heading: 'Edit Department', value: 'Admin', placeholder: 'Enter Department Name' },
};

@Component({
  selector: 'app-departments',
  imports: [NameRegisterComponent],
  template: `
    <app-name-register path="/departments" [texts]="texts" [read]="read" [create]="create" />
  `,
})
export class DepartmentsComponent {
  private readonly data = inject(DataService);

  protected readonly texts = TEXTS;
  protected readonly create = this.data.createDepartment;
  protected readonly read = () =>
    this.data
      .getDepartments()
      .pipe(map(({ data }) => data.map((row) => ({ ...row, name: row.department }))));
}
