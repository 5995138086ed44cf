/*
 * Shows the sections in a table with a filter, a status badge and dialogs for adding and editing.
 * As with the other lists of this kind, the class only supplies a reader for the rows and a
 * description of the page, and the shared list component does the rest.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import { CLOSES_ALL, ROW_MENU, SampleList, STATUS } from '../../sample-list/sample-list.model';

interface ClassSectionDemoRow {
  readonly id: string;
  readonly sectionName: string;
  readonly status: string;
}

/** The sections that classes are divided into, to look at. */
@Component({
  selector: 'app-class-section',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class ClassSectionComponent {
  private readonly data = inject(DataService);

  protected readonly list = new PagedList<ClassSectionDemoRow>({
    // The type argument is there for the compiler alone; nothing checks at run time that the rows
    // have this shape.
    read: () => this.data.getClassSection<ClassSectionDemoRow>(),
    emptied: 'wholeList',
    serial: 'key',
    steps: 2,
  });
  /**
   * The key Add Class Sections repeats the text of add, while the dialog itself is headed Add
   * Section. Only the key has to follow the button's text.
   */
  protected readonly page: SampleList<ClassSectionDemoRow> = {
    title: 'Class Sections',
    trail: ['Academic'],
    add: 'Add Class Sections',
    card: 'Class Sections',
    filter: [
      { label: 'Section', options: ['A', 'B', 'C'] },
      { label: 'Status', options: ['Active', 'Inactive'] },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'link' },
      { heading: 'Section Name', field: 'sectionName' },
      {
        heading: 'Status',
        field: 'status',
        as: 'badge',
        colors: { Active: 'success' },
        color: 'warning',
      },
    ],
    menu: ROW_MENU,
    dialogs: {
      'Add Class Sections': {
        heading: 'Add Section',
        submit: 'Add Section',
        fields: [{ label: 'Section' }, STATUS],
      },
      Edit: {
        heading: 'Edit Section',
        submit: 'Save Changes',
        fields: [{ label: 'Section', placeholder: 'Enter Section', value: 'A' }, STATUS],
      },
    },
    closes: CLOSES_ALL,
  };
}
