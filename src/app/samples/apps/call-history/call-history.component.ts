/*
 * Shows a table of past calls with a few fixed contact details and figures around it. The rows
 * come from the data service through a PagedList, and the columns say which field of a row stands
 * under which heading. The contact, the figures and the call links are constants and do not depend
 * on the rows.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../../../core/route-names';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { PhotoComponent } from '../../../ui/photo.component';
import { SampleColumn } from '../../sample-list/sample-list.model';
import {
  SampleCellDirective,
  SampleTableComponent,
} from '../../sample-list/sample-table.component';
import { PAGE } from '../../../ui/page';

interface CallHistoryDemoRow {
  readonly username: string;
  readonly phoneNumber: string;
  readonly callType: string;
  readonly duration: string;
  readonly dateTime: string;
  /**
   * Both flags may be missing from a row, so code that reads them has to treat undefined like
   * false.
   */
  readonly audio?: boolean;
  readonly video?: boolean;
  readonly img: string;
}

/** Who called whom, to look at. */
@Component({
  selector: 'app-call-history',
  imports: [PAGE, PhotoComponent, SampleCellDirective, SampleTableComponent],
  templateUrl: './call-history.component.html',
})
export default class CallHistoryComponent {
  private readonly data = inject(DataService);

  /**
   * The request sits in a function, so it runs when the list calls it. The data field above is set
   * first and is ready even if that happens at once.
   */
  protected readonly list = new PagedList<CallHistoryDemoRow>({
    read: () => this.data.getCallHistory<CallHistoryDemoRow>(),
  });
  /**
   * 'Action' names no field, as no single value of a row belongs under that heading.
   */
  protected readonly columns: readonly SampleColumn<CallHistoryDemoRow>[] = [
    { heading: 'Username', field: 'username' },
    { heading: 'Phone Number', field: 'phoneNumber' },
    { heading: 'Call Type', field: 'callType' },
    { heading: 'Duration', field: 'duration' },
    { heading: 'Date & Time', field: 'dateTime' },
    { heading: 'Action' },
  ];

  /** One person for every row. */
  protected readonly ways = [
    { icon: 'phone', label: 'Audio call', link: routes.audioCall },
    { icon: 'message', label: 'Chat', link: routes.chat },
    { icon: 'video', label: 'Video call', link: routes.videoCall },
  ];
  protected readonly contact = [
    { label: 'Name', value: 'Awa Diarra' },
    { label: 'Phone', value: '+1 555 010 4102' },
    { label: 'Email', value: 'awa@example.com' },
  ];
  protected readonly figures = [
    { label: 'Total Calls', value: '20' },
    { label: 'Average Call Timing', value: '0.30' },
    { label: 'Average Waiting Time', value: '00.5' },
  ];
}
