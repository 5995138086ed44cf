/*
 * Lists pages in the shared table and draws one column itself. Rows arrive through `read`, and the
 * columns with a `field` name a property to show; the Status column has none, and the template
 * with the heading "Status" supplies a switch for its cells. The heading text ties the two
 * together, so it must be changed in both places.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../school-data/data.service';
import { PagedList } from '../../ui/paged-list';
import { SwitchComponent } from '../../ui/switch.component';
import { SampleListComponent } from '../sample-list/sample-list.component';
import { choice, CLOSES_ALL, ROW_MENU, SampleList } from '../sample-list/sample-list.model';
import { SampleCellDirective } from '../sample-list/sample-table.component';

interface PageDemoRow {
  readonly page: string;
  readonly pageSlug: string;
  readonly key: string;
}

/** The pages of a site, to look at. A switch belongs to its row and goes with it. */
@Component({
  selector: 'app-pages',
  imports: [SampleCellDirective, SampleListComponent, SwitchComponent],
  template: `
    <app-sample-list [page]="page" [list]="list">
      <ng-template [appCellOf]="list" heading="Status" let-row>
        <app-switch
          nameless
          class="d-inline-block"
          [label]="'Status ' + row.page"
          [checked]="false"
        />
      </ng-template>
    </app-sample-list>
  `,
})
export default class PagesComponent {
  private readonly data = inject(DataService);

  /**
   * Also bound to `appCellOf` in the template, beside the list component's own input, so the
   * Status cells and the table refer to the same list.
   */
  protected readonly list = new PagedList<PageDemoRow>({
    read: () => this.data.getPages<PageDemoRow>(),
    emptied: 'wholeList',
    serial: 'id',
  });
  /**
   * The Status entry has a `sort` key but no `field`, since its cell shows a switch and not a text
   * from the row.
   */
  protected readonly page: SampleList<PageDemoRow> = {
    title: 'Pages',
    trail: ['Content'],
    add: 'Add Page',
    card: 'Pages List',
    filter: [
      choice('Page', ['Students', 'Teachers', 'Parents']),
      choice('Page Slug', ['students', 'teachers', 'parents']),
    ],
    columns: [
      { heading: 'Page', field: 'page' },
      { heading: 'Page Slug', field: 'pageSlug' },
      { heading: 'Status', sort: 'status' },
    ],
    menu: ROW_MENU,
    ticksBeside: true,
    closes: CLOSES_ALL,
  };
}
