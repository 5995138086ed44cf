/*
 * Describes a list page for contact messages and leaves the drawing to the shared sample list. The
 * PagedList fetches the rows, and the page object carries titles, filters, columns and dialogs as
 * plain data. One cell template takes over the name column, to show a picture and a link with the
 * name.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../../core/route-names';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { PersonCellComponent } from '../../../ui/person-cell.component';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import { ROW_MENU, SampleList, STATUS } from '../../sample-list/sample-list.model';
import { SampleCellDirective } from '../../sample-list/sample-table.component';

/**
 * This shape is a promise to the compiler and is gone at run time; a field missing from the data
 * shows up as undefined, not as an error here.
 */
interface ContactMessageDemoRow {
  readonly ids: string;
  readonly name: string;
  readonly phone: string;
  readonly email: string;
  readonly message: string;
  readonly date: string;
  readonly img: string;
}

/**
 * Serves twice, as the options of the first filter and, through its first entry, as the message in
 * the Edit dialog. Another first question changes both.
 */
const QUESTIONS = [
  'When does the library open on Saturday?',
  'Please send me the dates of the summer holidays.',
  'How can I change the bus stop of my daughter?',
];

/** What visitors wrote to the school, to look at. */
@Component({
  selector: 'app-contact-messages',
  imports: [PersonCellComponent, SampleCellDirective, SampleListComponent],
  template: `
    <app-sample-list [page]="page" [list]="list">
      <ng-template [appCellOf]="list" heading="Name" let-row>
        <app-person-cell [name]="row.name" [picture]="row.img" [link]="routes.teacherDetails" />
      </ng-template>
    </app-sample-list>
  `,
})
export default class ContactMessagesComponent {
  private readonly data = inject(DataService);

  /**
   * Makes the route names visible to the template, which cannot see an import by itself.
   */
  protected readonly routes = routes;
  protected readonly list = new PagedList<ContactMessageDemoRow>({
    read: () => this.data.getContactMessages<ContactMessageDemoRow>(),
    emptied: 'wholeList',
    serial: 'id',
  });
  /**
   * Some texts occur twice and should be changed together: 'Add Message' is both the add text and
   * the key of its dialog, and the heading 'Name' is both a column and the heading of the cell
   * template above. The Edit values are fixed and not taken from a row. Its date is created once
   * with the component, so it does not move on while the page stays open. Both dialogs share the
   * same STATUS object.
   */
  protected readonly page: SampleList<ContactMessageDemoRow> = {
    title: 'Contact Messages',
    trail: ['Support'],
    add: 'Add Message',
    card: 'Contact Messages List',
    filter: [
      { label: 'Questions', options: QUESTIONS, clearable: true },
      { label: 'Category', options: ['Date', 'Message', 'Email'], clearable: true },
    ],
    columns: [
      { heading: 'ID', field: 'ids', as: 'link' },
      { heading: 'Name', field: 'name' },
      { heading: 'Phone', field: 'phone' },
      { heading: 'Email', field: 'email' },
      { heading: 'Message', field: 'message' },
      { heading: 'Date', field: 'date' },
    ],
    menu: ROW_MENU,
    dialogs: {
      'Add Message': {
        heading: 'Add Contact Messages',
        submit: 'Add messages',
        fields: [
          { label: 'Name' },
          { label: 'Email' },
          { label: 'Phone' },
          { label: 'Message' },
          { label: 'Date', as: 'calendar' },
          STATUS,
        ],
      },
      Edit: {
        heading: 'Edit Contact Messages',
        submit: 'Save Cganges',
        fields: [
          { label: 'Name', placeholder: 'Enter name', value: 'Amelie Roux' },
          { label: 'Email', placeholder: 'Enter Email', value: 'amelie@example.com' },
          { label: 'Phone', placeholder: 'Enter Phone Number', value: '+1 555 010 5310' },
          { label: 'Message', placeholder: 'Enter Message', value: QUESTIONS[0] },
          { label: 'Date', as: 'calendar', value: new Date() },
          STATUS,
        ],
      },
    },
  };
}
