/*
 * Declares the page for looking up library members: a paged table with filters, fed by
 * DataService. Unlike the book page, its add dialog has no body or send function and its fields
 * have no names, so typed values have no route to the service. Only the list read makes use of
 * DataService.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../school-data/data.service';
import { toIsoDay } from '../../ui/dates';
import { PagedList } from '../../ui/paged-list';
import { RecordPageComponent } from '../../ui/register/register.component';
import { Register } from '../../ui/register/register.model';
import { LibraryMember } from '../campus.model';
import { LIBRARY } from '../register-texts';

/** Who may borrow books, to look up. Its dialogs record nothing. */
@Component({
  selector: 'app-library-members',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class LibraryMembersComponent {
  /**
   * Injected while the component is being created, as inject requires, and used later by the read
   * function of the list.
   */
  private readonly data = inject(DataService);

  /**
   * No delete action is declared either. The date in the edit dialog is computed once, when the
   * component is created, and not again each time the dialog opens.
   */
  protected readonly register: Register<LibraryMember> = {
    title: 'library.members.title',
    card: 'library.members.list',
    texts: LIBRARY,
    list: new PagedList<LibraryMember>({
      // Kept as a function so that the list decides when to request the members; creating the
      // register alone sends nothing.
      read: () => this.data.getLibraryMemberList(),
      serial: 'key',
      steps: 2,
      box: 'typed',
    }),
    filters: [
      { label: 'library.members.member', options: ['Aminata', 'Binta', 'Fodé', 'Moussa'] },
      { label: 'library.members.cardNo', options: ['501', '502', '503', '504'] },
      {
        label: 'library.moreFilter',
        options: ['Aminata', 'Card No', 'Date of Join', 'Mobile'],
      },
    ],
    columns: [
      { heading: 'library.columns.id', field: 'id', as: 'id' },
      { heading: 'library.members.member', field: 'name', as: 'person', isName: true },
      { heading: 'library.members.cardNo', field: 'cardNo' },
      { heading: 'library.members.email', field: 'email', as: 'email' },
      { heading: 'library.members.dateOfJoin', field: 'dateofJoin' },
      { heading: 'library.members.mobile', field: 'mobile' },
    ],
    add: {
      button: 'library.members.add',
      heading: 'Add Member',
      submit: 'Add Member',
      fields: [
        { label: 'Nom' },
        { label: 'Card No' },
        { label: 'E-mail' },
        { label: "Date d'adhésion", as: 'date' },
        { label: 'Phone Number' },
      ],
    },
    edit: {
      heading: 'Modifier le membre',
      submit: 'Save Changes',
      fields: [
        { label: 'Name', value: 'Aminata Sow', placeholder: 'Saisir le nom' },
        { label: 'Card No', value: '501', placeholder: 'Saisir le numéro de carte' },
        { label: 'Email', value: 'aminata@ecole.test', placeholder: "Saisir l'e-mail" },
        { label: 'Date of Join', as: 'date', value: toIsoDay(new Date()) },
        {
          label: 'Phone Number',
          value: '+224 620 00 00 02',
          placeholder: 'Saisir le numéro de téléphone',
        },
      ],
    },
  };
}
