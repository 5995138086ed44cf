/*
 * Presents questions and answers in the shared sample list, with rows read from the data service.
 * `list` governs how rows are read and paged, and `page` describes the filters, columns, row menu
 * and the two dialogs. Everything shown around the rows is constant, so the dialogs start with the
 * same texts whichever row they are opened for.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { SampleListComponent } from '../sample-list/sample-list.component';
import { CLOSES_ALL, ROW_MENU, SampleList } from '../sample-list/sample-list.model';

/**
 * Rows carry two identifiers: the numeric `key`, which the list is given as its serial, and the
 * text `id`, which the first column shows as a link.
 */
interface FaqDemoRow {
  /**
   * Has no column of its own; it is named only in the settings of `list`.
   */
  readonly key: number;
  readonly id: string;
  readonly questions: string;
  readonly answers: string;
  readonly category: string;
}

/**
 * Used both as a filter option and as the question in the edit dialog, so that the two keep the
 * same wording.
 */
const PASSWORD = 'How do I reset my password?';

/** Questions with their answers, to look at. */
@Component({
  selector: 'app-faq',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class FaqComponent {
  /**
   * Initialised ahead of `list`, which reads through it.
   */
  private readonly data = inject(DataService);

  /**
   * Unlike the blog lists, this one names `key` as its serial and sets `steps`, so their settings
   * cannot simply be copied over.
   */
  protected readonly list = new PagedList<FaqDemoRow>({
    // The arrow function keeps `this` bound to the component when the list calls it.
    read: () => this.data.getFaqData<FaqDemoRow>(),
    emptied: 'wholeList',
    serial: 'key',
    steps: 2,
  });
  /**
   * 'Add FAQ' appears as the button text and as the key of its dialog, and the two must stay
   * equal. The filters are written out as plain objects with the label, options and width flag.
   * Long texts use `as: 'area'`, while the category stays a plain field.
   */
  protected readonly page: SampleList<FaqDemoRow> = {
    title: 'FAQ',
    trail: ['Content'],
    add: 'Add FAQ',
    card: 'FAQ List',
    filter: [
      {
        label: 'Questions',
        options: [
          PASSWORD,
          'Can I volunteer at the school?',
          'What are the school hours of operation?',
        ],
        half: true,
      },
      { label: 'Section', options: ['A', 'B', 'C'], half: true },
      { label: 'Category', options: ['Account', 'Support', 'Finance'] },
    ],
    columns: [
      { heading: 'ID', field: 'id', as: 'link' },
      { heading: 'Questions', field: 'questions' },
      { heading: 'Answers', field: 'answers' },
      { heading: 'Category', field: 'category' },
    ],
    menu: ROW_MENU,
    dialogs: {
      'Add FAQ': {
        heading: 'Add FAQ',
        submit: 'Add FAQ',
        fields: [
          { label: 'Category' },
          { label: 'Question', as: 'area' },
          { label: 'Answer', as: 'area' },
        ],
      },
      Edit: {
        heading: 'Edit FAQ',
        submit: 'Save Changes',
        fields: [
          { label: 'Category', value: ' Category1' },
          { label: 'Question', as: 'area', value: PASSWORD },
          {
            label: 'Answer',
            as: 'area',
            value:
              'Choose "Forgot password" on the sign-in page and follow the message you receive.',
          },
        ],
      },
    },
    closes: CLOSES_ALL,
  };
}
