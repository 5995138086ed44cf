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
import { ReadState } from '../core/read-state';
import { PagedTableComponent } from './paged-table.component';
import { ReadStateComponent } from './read-state.component';

/**
 * The one row of a table that has no rows to show: loading, failed or empty; see `app-read-state`. In an
 * `app-paged-table` it knows its list. In a table wider than the screen its text stays in view, and a
 * failure is scrolled to.
 *
 *   <tbody>
 *     @for (row of rows(); track row.id) { <tr>...</tr> }
 *     @empty { <app-table-state [of]="read" failed="Impossible de charger…" empty="No records found" /> }
 *   </tbody>
 */
@Component({
  selector: 'app-table-state',
  imports: [ReadStateComponent],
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
          @if (read(); as read) {
            <app-read-state
              [of]="read"
              [loading]="loading()"
              [failed]="failed()"
              [empty]="empty()"
            />
          }
        </div>
      </td>
    </tr>
  `,
})
export class TableStateComponent {
  readonly of = input<ReadState>();
  readonly loading = input('');
  readonly failed = input<string | null>('');
  readonly empty = input('');

  private readonly table = inject(PagedTableComponent, { optional: true });
  protected readonly read = computed(() => this.of() ?? this.table?.list());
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
      if (this.failed() && this.read()?.hasFailed())
        this.text().nativeElement.scrollIntoView?.({ block: 'nearest' });
    });
  }
}
