/*
 * Shows payments for plans in the shared sample list, with a filter above the table. The data
 * service supplies the rows to the paged list, while the page description names the texts, the
 * filters and the columns. There are no cell templates here: each column names the field it shows,
 * and the status is drawn as a badge.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import { SampleList } from '../../sample-list/sample-list.model';

/**
 * Each of the nine members is shown by one column. Amounts and dates are ready-made text, so
 * reckoning with them would need parsing first.
 */
interface MembershipTransactionDemoRow {
  readonly ids: string;
  readonly providerName: string;
  readonly planType: string;
  readonly transactionDate: string;
  readonly amount: string;
  readonly paymentMethod: string;
  readonly startDate: string;
  readonly endDate: string;
  readonly status: string;
}

/** What schools have paid for their plans, to look at. */
@Component({
  selector: 'app-membership-transactions',
  imports: [SampleListComponent],
  template: '<app-sample-list [page]="page" [list]="list" />',
})
export default class MembershipTransactionsComponent {
  private readonly data = inject(DataService);

  /**
   * The read is passed as a function, so the paged list decides when the service is asked. It uses
   * the service injected above, which is why that field has to come first.
   */
  protected readonly list = new PagedList<MembershipTransactionDemoRow>({
    read: () => this.data.getMembershipTransactions<MembershipTransactionDemoRow>(),
    emptied: 'wholeList',
    serial: 'id',
  });
  /**
   * The filter options are written out and not gathered from the rows, so a provider that is new
   * in the data does not appear among them by itself. The badge colours go by the exact status
   * text: Completed is success and Pending is warning, and other words have no entry.
   */
  protected readonly page: SampleList<MembershipTransactionDemoRow> = {
    title: 'Transactions',
    pageTitle: 'Membership Transactions',
    trail: ['Membership'],
    card: 'Transactions List',
    filter: [
      {
        label: 'Provider Name',
        options: ['Green Valley High School', 'Riverside Redezir', 'Sunshine School'],
        clearable: true,
      },
      { label: 'Plan Type', options: ['Starter', 'Enterprise', 'Premium'], clearable: true },
    ],
    columns: [
      { heading: 'ID', field: 'ids', as: 'link' },
      { heading: 'Provider Name', field: 'providerName' },
      { heading: 'Plan Type', field: 'planType' },
      { heading: 'Transaction Date', field: 'transactionDate' },
      { heading: 'Amount', field: 'amount' },
      { heading: 'Payment Method', field: 'paymentMethod' },
      { heading: 'Start Date', field: 'startDate' },
      { heading: 'End Date', field: 'endDate' },
      {
        heading: 'Status',
        field: 'status',
        as: 'badge',
        colors: { Completed: 'success', Pending: 'warning' },
      },
    ],
  };
}
