/*
 * Shows the requests in the shared sample list. Rows go from the data service into the paged list,
 * and the frame draws them by the columns that the page description names. The Name and Status
 * columns name no field; their cells come from the two templates with the same headings. A click
 * on a status calls press('Delete') on the frame.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../../core/route-names';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { PersonCellComponent } from '../../../ui/person-cell.component';
import { StatusBadgeComponent } from '../../../ui/status-badge.component';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import { SampleList } from '../../sample-list/sample-list.model';
import { SampleCellDirective } from '../../sample-list/sample-table.component';

/**
 * The dates are text like the rest, so comparing them compares characters and not points in time.
 */
interface DeleteAccountRequestDemoRow {
  readonly ids: string;
  readonly name: string;
  readonly requisitionDate: string;
  readonly deleteRequestDate: string;
  readonly status: string;
  /**
   * No column names this one; the Name template passes it to the person cell as the picture.
   */
  readonly img: string;
}

/** All headings share one mark and order nothing: up leaves the rows, down turns them round. */
const sort = 'studentDate';

/** Who asked for their account to be deleted, to look at. */
@Component({
  selector: 'app-delete-account',
  imports: [PersonCellComponent, SampleCellDirective, SampleListComponent, StatusBadgeComponent],
  template: `
    <app-sample-list #frame [page]="page" [list]="list">
      <ng-template [appCellOf]="list" heading="Name" let-row>
        <app-person-cell [name]="row.name" [picture]="row.img" [link]="routes.studentDetails" />
      </ng-template>
      <ng-template [appCellOf]="list" heading="Status" let-row>
        <button type="button" class="btn btn-link p-0" (click)="frame.press('Delete')">
          <app-status-badge dot color="success" [text]="row.status" />
        </button>
      </ng-template>
    </app-sample-list>
  `,
})
export default class DeleteAccountComponent {
  private readonly data = inject(DataService);

  protected readonly routes = routes;
  /**
   * The service has to be injected above this line: field initialisers run in order, and a read
   * made during construction would otherwise find it undefined. The row type is only the caller's
   * word, as nothing checks the data against it at run time.
   */
  protected readonly list = new PagedList<DeleteAccountRequestDemoRow>({
    read: () => this.data.getDeleteAccount<DeleteAccountRequestDemoRow>(),
    emptied: 'wholeList',
    serial: 'id',
  });
  /**
   * A heading changed here for Name or Status has to change on its template too, since the heading
   * is what the two have in common.
   */
  protected readonly page: SampleList<DeleteAccountRequestDemoRow> = {
    title: 'Delete Account Request',
    trail: ['User Management'],
    card: 'Delete Account Request List',
    columns: [
      { heading: 'ID', field: 'ids', sort, as: 'link' },
      { heading: 'Name', sort },
      { heading: 'Requisition Date', field: 'requisitionDate', sort },
      { heading: 'Delete Request Date', field: 'deleteRequestDate', sort },
      { heading: 'Status', sort },
    ],
  };
}
