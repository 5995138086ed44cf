import { Component, computed, inject, input } from '@angular/core';
import { PagedTableComponent, SortableList } from './paged-table.component';

/**
 * A heading that sorts: `<th appSortable="name">Name</th>` inside `app-paged-table`, elsewhere with
 * `[sorts]="list"`. Headings that share a key are marked alike.
 */
@Component({
  // A table accepts no element of ours between its row and its cells.
  // eslint-disable-next-line @angular-eslint/component-selector
  selector: 'th[appSortable]',
  host: { scope: 'col', '[attr.aria-sort]': 'ariaSort()' },
  template: `
    <button
      type="button"
      class="btn btn-link p-0 border-0 text-reset text-decoration-none fw-semibold text-start"
      (click)="sort()"
    >
      <ng-content />
      @if (direction()) {
        <i
          class="ti {{ direction() === 'asc' ? 'ti-arrow-up' : 'ti-arrow-down' }}"
          aria-hidden="true"
        ></i>
      }
    </button>
  `,
  styles: `
    .btn {
      font-size: inherit;
    }
  `,
})
export class SortableComponent {
  private readonly table = inject(PagedTableComponent, { optional: true });

  readonly appSortable = input.required<string>();
  readonly sorts = input<SortableList>();

  private readonly list = computed(() => this.sorts() ?? this.table?.list());
  protected readonly direction = computed(() => {
    const sorted = this.list()?.sorted();
    return sorted?.active === this.appSortable() ? sorted.direction : '';
  });
  protected readonly ariaSort = computed(
    () => ({ asc: 'ascending', desc: 'descending', '': null })[this.direction()],
  );

  protected sort(): void {
    const list = this.list();
    const next = { '': 'asc', asc: 'desc', desc: list?.steps === 2 ? 'asc' : '' } as const;
    list?.sortData({ active: this.appSortable(), direction: next[this.direction()] });
  }
}
