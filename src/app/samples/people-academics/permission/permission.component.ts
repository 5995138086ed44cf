/*
 * Shows a table of modules with tick boxes for each right, by handing a description and a list of
 * rows to `app-sample-list`. The rows come from the data service through `list`. The entries of
 * `rights` are used twice, once as columns in `page` and once to stamp the cell templates, and the
 * shared heading is what brings the two together. The tick boxes are bound to nothing, so a tick
 * reaches neither the row nor the service.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import { SampleList } from '../../sample-list/sample-list.model';
import { SampleCellDirective } from '../../sample-list/sample-table.component';

interface PermissionDemoRow {
  readonly modules: string;
  readonly created: string;
  readonly view: string;
  readonly edit: string;
  readonly delete: string;
  readonly allowAll: string;
}

/** What a role may do in each module, to look at. A tick belongs to its row and goes with it. */
@Component({
  selector: 'app-permission',
  imports: [SampleCellDirective, SampleListComponent],
  template: `
    <app-sample-list [page]="page" [list]="list">
      @for (right of rights; track right.heading) {
        <ng-template [appCellOf]="list" [heading]="right.heading" let-row>
          <input
            type="checkbox"
            class="form-check-input"
            [attr.aria-label]="right.heading + ' ' + row.modules"
          />
        </ng-template>
      }
    </app-sample-list>
  `,
})
export default class PermissionComponent {
  private readonly data = inject(DataService);

  /**
   * The table looks up a cell template by its column's heading, so each heading must stay unique.
   * It must also stand before `page`, which spreads it while the fields are initialised in order.
   */
  protected readonly rights = [
    { heading: 'Created', sort: 'created' },
    { heading: 'View', sort: 'view' },
    { heading: 'Edit', sort: 'edit' },
    { heading: 'Delete', sort: 'delete' },
    { heading: 'Allow All' },
  ];
  protected readonly list = new PagedList<PermissionDemoRow>({
    read: () => this.data.getPermission<PermissionDemoRow>(),
    emptied: 'wholeList',
  });
  /**
   * The text in `add` and the key in `dialogs` have to be the same, because a dialog is found by
   * the text of its button.
   */
  protected readonly page: SampleList<PermissionDemoRow> = {
    title: 'Roles & Permissions',
    pageTitle: 'Permissions',
    trail: ['User Management'],
    add: 'Add Role',
    card: 'Roles & Permissions List',
    columns: [{ heading: 'Modules', field: 'modules' }, ...this.rights],
    dialogs: {
      'Add Role': { heading: 'Add Role', submit: 'Add Role', fields: [{ label: 'Role Name' }] },
    },
  };
}
