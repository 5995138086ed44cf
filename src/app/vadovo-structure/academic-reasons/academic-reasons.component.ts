/*
 * Hands the shared record page one object that describes a list with its filters, columns, add and
 * edit forms and removal. Rows are read and written through the data service. Both forms have the
 * same fields and turn their values into a request body with the same function, while the edit
 * form is first filled from the row.
 */
import { Component, inject } from '@angular/core';
import { AcademicRow } from '../../school-data/data-rows.model';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { Field, STATUS_SWITCH, textOf, trimmed, Values } from '../../ui/register/fields';
import { RecordPageComponent } from '../../ui/register/register.component';
import { ENGLISH, Register } from '../../ui/register/register.model';

const ROLES = ['Teacher', 'Student', 'Staff'];

const fields = (placeholder: string): readonly Field[] => [
  { label: 'Name', name: 'reason', placeholder, required: true },
  { label: 'Role', name: 'role', as: 'choice', options: () => ROLES, value: 'Student' },
  { ...STATUS_SWITCH, name: 'is_active', value: true },
];
/**
 * Gives null when nothing is left of the reason after trimming, so there is no body without a
 * name. The role and the switch go out as they stand in the form.
 */
const bodyOf = ({ role, reason, is_active }: Values) =>
  trimmed(reason) ? { role, reason: trimmed(reason), is_active } : null;
/**
 * Matches the row's role to an option without regard to case, since the choice offers just the
 * spellings in `ROLES`: 'student' becomes 'Student'. A role outside that list falls back to the
 * first one, 'Teacher'.
 */
const roleOf = ({ role }: AcademicRow) =>
  ROLES.find((name) => name.toLowerCase() === role.toLowerCase()) ?? ROLES[0];

/** The reasons that people may give for an absence, by the kind of person. */
@Component({
  selector: 'app-academic-reasons',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class AcademicReasonsComponent {
  /**
   * Must stand before `register`, whose initializer already reads members of this service; fields
   * are initialized in the order in which they are written.
   */
  private readonly data = inject(DataService);

  protected readonly register: Register<AcademicRow> = {
    title: 'Reason',
    card: 'Academic Reasons',
    path: '/academic-reasons',
    texts: { ...ENGLISH, management: 'Academic', closes: true },
    list: new PagedList<AcademicRow>({
      // An arrow function, so the request is made when the list asks for it and not while this
      // object is built.
      read: () => this.data.getAcademicData(),
      reads: 'once',
      afterChange: 'samePage',
      afterFailure: 'empty',
      serial: 'key',
      steps: 2,
      box: 'typed',
    }),
    filters: [
      { label: 'Role', options: ROLES },
      { label: 'Reason', options: ['Pregnancy', 'Fees Unpaid', 'Complaint'] },
    ],
    columns: [
      { heading: 'Role', field: 'role' },
      { heading: 'Reason', field: 'reason', isName: true },
      { heading: 'Created Date', field: 'createdDate' },
    ],
    add: {
      button: 'Add Reasons',
      heading: 'Add Reason',
      submit: 'Add Reason',
      sending: 'Saving...',
      refused: 'Unable to create the academic reason.',
      fields: fields('Enter reason name'),
      body: bodyOf,
      send: this.data.createAcademicReason,
    },
    edit: {
      heading: 'Edit Reason',
      submit: 'Save Changes',
      refused: 'Unable to update the academic reason.',
      fields: fields('Enter Name'),
      // The role passes through `roleOf` so that the select finds an option equal to it.
      fill: (row) => ({ reason: row.reason, role: roleOf(row), is_active: row.is_active }),
      body: bodyOf,
      send: this.data.updateAcademicReason,
      once: true,
    },
    remove: this.data.deleteAcademicReason,
    removal: {
      refused: 'Unable to delete the academic reason.',
      question: ({ reason }) =>
        `You want to delete ${textOf(reason)}, this cant be undone once you delete.`,
    },
  };
}
