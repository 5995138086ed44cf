/*
 * Lists roles with three actions in each row, drawn by `app-sample-list` from `page` and `list`.
 * The edit and delete buttons call `press` on the frame, which opens a dialog by the button's
 * text, while the shield is a plain router link to the permission page. None of them hands over
 * the row, so what opens is the same for every role.
 */
import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { routes } from '../../../core/route-names';
import { DataService } from '../../../school-data/data.service';
import { PagedList } from '../../../ui/paged-list';
import { SampleListComponent } from '../../sample-list/sample-list.component';
import { SampleList } from '../../sample-list/sample-list.model';
import { SampleCellDirective } from '../../sample-list/sample-table.component';

/**
 * The type argument given to the service is gone at run time, so a field that is absent from the
 * data shows up as an empty cell, not as an error.
 */
interface RoleDemoRow {
  readonly roleName: string;
  readonly createdOn: string;
}

/** A list of roles to look at. The roles of the people who sign in are fixed. */
@Component({
  selector: 'app-roles-permission',
  imports: [RouterLink, SampleCellDirective, SampleListComponent],
  template: `
    <app-sample-list #frame [page]="page" [list]="list">
      <ng-template [appCellOf]="list" heading="Action" let-row>
        <span class="d-flex gap-2">
          <button
            type="button"
            class="btn btn-outline-light btn-icon rounded-circle"
            [attr.aria-label]="'Edit ' + row.roleName"
            (click)="frame.press('Edit')"
          >
            <i class="ti ti-edit-circle" aria-hidden="true"></i>
          </button>
          <a
            class="btn btn-outline-light btn-icon rounded-circle"
            [attr.aria-label]="'Permissions of ' + row.roleName"
            [routerLink]="routes.permission"
          >
            <i class="ti ti-shield" aria-hidden="true"></i>
          </a>
          <button
            type="button"
            class="btn btn-outline-light btn-icon rounded-circle"
            [attr.aria-label]="'Delete ' + row.roleName"
            (click)="frame.press('Delete')"
          >
            <i class="ti ti-trash-x" aria-hidden="true"></i>
          </button>
        </span>
      </ng-template>
    </app-sample-list>
  `,
})
export default class RolesPermissionComponent {
  private readonly data = inject(DataService);

  /**
   * A template reaches only members of its class, so the imported constant is repeated here for
   * `routerLink`.
   */
  protected readonly routes = routes;
  protected readonly list = new PagedList<RoleDemoRow>({
    read: () => this.data.getRolesPermission<RoleDemoRow>(),
    emptied: 'wholeList',
  });
  /**
   * `press` searches `dialogs` first and opens the deletion question only when no key matches.
   * 'Edit' is found here, 'Delete' is not and falls through to the question; a key named 'Delete'
   * would take its place. The 'Action' column has no field and is filled by the template with that
   * same heading, so both must be renamed together.
   */
  protected readonly page: SampleList<RoleDemoRow> = {
    title: 'Roles & Permissions',
    trail: ['User Management'],
    add: 'Add Role',
    card: 'Roles & Permissions List',
    // These headings order nothing: up leaves the rows, down turns them round.
    columns: [
      { heading: 'Role Name', field: 'roleName', sort: 'role' },
      { heading: 'Created On', field: 'createdOn', sort: 'created' },
      { heading: 'Action' },
    ],
    dialogs: {
      'Add Role': { heading: 'Add Role', submit: 'Add Role', fields: [{ label: 'Role Name' }] },
      Edit: {
        heading: 'Edit Role',
        submit: 'Save Changes',
        fields: [{ label: 'Role Name', value: 'Admin' }],
      },
    },
  };
}
