/*
 * Builds the description of a loans table for whichever state the parent passes in. The status
 * input decides which loans are asked of the data service, and the heading input serves as both
 * page title and card title. The description is a computed signal, rebuilt when the heading
 * changes, while the paged list is created once and shared by the rebuilt descriptions.
 */
import { Component, computed, inject, input } from '@angular/core';
import { routes } from '../../core/route-names';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { RecordPageComponent } from '../../ui/register/register.component';
import { Register } from '../../ui/register/register.model';
import { BookIssue } from '../campus.model';
import { LIBRARY } from '../register-texts';
import { PAGE } from '../../ui/page';

/** The library's loans in one state, to look up. The details are those of a sample. */
@Component({
  selector: 'app-loans',
  imports: [PAGE, RecordPageComponent],
  templateUrl: './loans.component.html',
})
export class LoansComponent {
  private readonly data = inject(DataService);

  readonly status = input.required<'active' | 'returned'>();
  readonly heading = input.required<string>();

  /**
   * status() is called inside the arrow, so it is looked up at reading time. A required input
   * throws when it is read before the parent has bound it, and field initialisers run before that,
   * so the call can't move out of the function.
   */
  private readonly list = new PagedList<BookIssue>({
    read: () => this.data.getBookIssueList(this.status()),
    serial: 'key',
    steps: 2,
  });

  /**
   * A computed signal runs when its value is first asked for, which lets it read the required
   * heading. A plain object built here would read the input too early and throw.
   */
  protected readonly register = computed<Register<BookIssue>>(() => ({
    title: this.heading(),
    card: this.heading(),
    texts: LIBRARY,
    list: this.list,
    filters: [
      {
        label: 'library.issues.issueDate',
        options: ['20 Apr 2024 ', '24 Apr 2024', '02 May 2024', '22 May 2024'],
      },
      { label: 'Nom', options: ['Aminata', 'Binta', 'Fodé', 'Moussa'] },
      {
        label: 'library.moreFilter',
        options: [
          'ID ',
          'Date of Issue',
          'Due Date',
          'Issue To ',
          'Books Issued',
          'Book Returned',
          'Issue Remarks',
        ],
      },
    ],
    columns: [
      { heading: 'library.columns.id', field: 'id', as: 'id' },
      { heading: 'library.issues.issueDate', field: 'dateofIssue' },
      { heading: 'library.issues.dueDate', field: 'dueDate' },
      {
        heading: 'library.issues.issueTo',
        field: 'issueTo',
        as: 'person',
        line: 'class',
        link: routes.studentDetails,
        isName: true,
      },
      { heading: 'library.issues.booksIssued', field: 'booksIssued' },
      { heading: 'library.issues.bookReturned', field: 'bookReturned' },
      { heading: 'library.issues.remarks', field: 'issueRemarks' },
      { heading: '', as: 'button', text: 'library.issues.viewDetails' },
    ],
  }));

  protected readonly facts = [
    ['N° de matricule', '35010'],
    ['Nom du livre', 'Contes du Fouta'],
    ['N° du livre', '501'],
    ['Date de retour prévue', '19 May 2024'],
  ];
}
