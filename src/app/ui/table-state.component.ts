import {
  afterEveryRender,
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PagedTableComponent } from './paged-table.component';

/**
 * The one row of a table that has no rows to show: loading, failed or empty. In a table wider than the
 * screen its text stays in view, and a failure is scrolled to. Where the page says elsewhere that the read
 * failed, `unread` keeps it from calling nothing empty; an `app-paged-table` sees to that by itself.
 *
 *   <tbody>
 *     @for (row of rows(); track row.id) { <tr>...</tr> }
 *     @empty { <app-table-state [loading]="loading()" [failed]="error()" empty="No records found" /> }
 *   </tbody>
 */
@Component({
  selector: 'app-table-state',
  imports: [TranslatePipe],
  host: { style: 'display: contents' },
  styles: `
    div {
      max-width: calc(100vw - 6rem);
      scroll-margin: 6rem 0;
    }
  `,
  template: `
    <tr class="border-0">
      <td class="text-center py-4" [attr.colspan]="columns()">
        <div #text class="d-inline-block position-sticky start-0 end-0">
          @if (loading()) {
            <span class="spinner-border spinner-border-sm me-2" aria-hidden="true"></span>
            {{ 'common.loading' | translate }}
          } @else if (failed()) {
            <span class="text-danger" role="alert">{{ failed() }}</span>
          } @else if (isUnread()) {
            —
          } @else {
            {{ empty() || ('common.noRecords' | translate) }}
          }
        </div>
      </td>
    </tr>
  `,
})
export class TableStateComponent {
  readonly loading = input(false);
  readonly failed = input<string | null>();
  readonly unread = input(false);
  readonly empty = input('');

  private readonly table = inject(PagedTableComponent, { optional: true });
  protected readonly isUnread = computed(
    () => this.unread() || (this.table?.list().failure() ?? null) !== null,
  );
  protected readonly columns = signal(1);
  private readonly text = viewChild.required<ElementRef<HTMLElement>>('text');

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The headings of a table may follow its reader or its period.
    afterEveryRender(() => {
      const headings = host.closest('table')?.tHead?.rows.item(0)?.cells ?? [];
      this.columns.set([...headings].reduce((sum, { colSpan }) => sum + colSpan, 0) || 1);
    });
    afterRenderEffect(() => {
      if (this.failed()) this.text().nativeElement.scrollIntoView?.({ block: 'nearest' });
    });
  }
}
