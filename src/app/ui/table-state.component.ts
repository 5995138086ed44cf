import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/**
 * The one row of a table that has no rows to show: loading, failed or empty.
 *
 *   <tbody>
 *     @for (row of rows(); track row.id) { <tr>...</tr> }
 *     @empty { <app-table-state [columns]="6" [loading]="loading()" [failed]="error()" empty="No records found" /> }
 *   </tbody>
 */
@Component({
  selector: 'app-table-state',
  imports: [TranslatePipe],
  host: { style: 'display: contents' },
  template: `
    <tr class="border-0">
      <td class="text-center py-4" [attr.colspan]="columns()">
        @if (loading()) {
          <span class="spinner-border spinner-border-sm me-2" aria-hidden="true"></span>
          {{ 'common.loading' | translate }}
        } @else if (failed()) {
          <span class="text-danger">{{ failed() }}</span>
        } @else {
          {{ empty() || ('common.noRecords' | translate) }}
        }
      </td>
    </tr>
  `,
})
export class TableStateComponent {
  readonly columns = input.required<number>();
  readonly loading = input(false);
  readonly failed = input<string | null>();
  readonly empty = input('');
}
