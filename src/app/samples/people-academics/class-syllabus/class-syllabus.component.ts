/*
 * Shows which group of subjects each class and section has, in a table with a filter and two
 * dialogs. The rows come from the data service through the paged list, and the page object tells
 * the shared list component what to draw. The class and section fields are shared by the filter
 * and the dialog for adding, while the Edit dialog spells out its own with a starting value.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import { ROW_MENU, SampleField, SampleList } from '../../sample-list/sample-list.model';

/**
 * The id and the status are part of a row, but the id has no column and neither dialog offers the
 * status. The date is text, not a Date.
 */
interface ClassSyllabusDemoRow {
  readonly id: string;
  readonly class: string;
  readonly section: string;
  readonly subjectGroup: string;
  readonly createdDate: string;
  readonly status: string;
}

const CLASSES = ['I', 'II', 'III'];
const SECTIONS = ['A', 'B', 'C'];

/** The filter panel and the dialog for a new group hold the same choices. */
const CLASS: SampleField = { label: 'Class', options: CLASSES, name: 'class' };
const SECTION: SampleField = { label: 'Section', options: SECTIONS, name: 'section' };

/** The subjects of each class, to look at. */
@Component({
  selector: 'app-class-syllabus',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class ClassSyllabusComponent {
  private readonly data = inject(DataService);

  protected readonly list = new PagedList<ClassSyllabusDemoRow>({
    read: () => this.data.getClassSyllabus<ClassSyllabusDemoRow>(),
    emptied: 'wholeList',
    serial: 'key',
    steps: 2,
  });
  /**
   * Unlike the routine and section pages, this one lists what it closes by hand, as filter and
   * deletion, instead of using CLOSES_ALL.
   */
  protected readonly page: SampleList<ClassSyllabusDemoRow> = {
    title: 'Syllabus',
    trail: ['Academic'],
    add: 'Add Subject Group',
    card: 'Class Syllabus',
    filter: [CLASS, SECTION, { label: 'Status', options: ['Active', 'Inactive'] }],
    columns: [
      { heading: 'Class', field: 'class' },
      { heading: 'Section', field: 'section' },
      { heading: 'Subject Group', field: 'subjectGroup', isName: true },
      { heading: 'Created Date', field: 'createdDate' },
      {
        heading: 'Status',
        field: 'status',
        as: 'badge',
        colors: { Active: 'success' },
        color: 'danger',
      },
    ],
    menu: ROW_MENU,
    dialogs: {
      'Add Subject Group': {
        heading: 'Add Subject Group',
        submit: 'Add Subject Group',
        fields: [CLASS, SECTION, { label: 'Subject Group' }],
      },
      Edit: {
        heading: 'Edit Subject Group',
        submit: 'Save Changes',
        fields: [
          { label: 'Class', options: CLASSES, value: 'I' },
          { label: 'Section', options: SECTIONS, value: 'A' },
          { label: 'Subject Group', placeholder: 'Enter Subject Group', value: 'I, C English' },
        ],
      },
    },
    closes: ['filter', 'deletion'],
  };
}
