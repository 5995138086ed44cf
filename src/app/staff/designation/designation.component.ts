import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { DataService } from '../../school-data/data.service';
import { NameRegisterComponent, RegisterTexts } from '../name-register/name-register.component';

const TEXTS: RegisterTexts = {
  title: 'Designation',
  heading: 'Designation',
  add: 'Add Designation',
  column: 'Designation',
  label: 'Designation',
  create: 'Ajouter la désignation',
  refused: 'Impossible de créer la désignation.',
  idSort: 'ids',
  filterNames: ['Technical Head', 'Accountant', 'Teacher', 'Librarian', 'Doctor'],
  edit: { heading: 'Edit Designation', value: 'Teacher', placeholder: 'Enter Designation' },
};

@Component({
  selector: 'app-designation',
  imports: [NameRegisterComponent],
  template: `
    <app-name-register path="/designations" [texts]="texts" [read]="read" [create]="create" />
  `,
})
export class DesignationComponent {
  private readonly data = inject(DataService);

  protected readonly texts = TEXTS;
  protected readonly create = this.data.createDesignation;
  protected readonly read = () =>
    this.data
      .getDesignation()
      .pipe(map(({ data }) => data.map((row) => ({ ...row, name: row.designation }))));
}
