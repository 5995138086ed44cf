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
      class="btn btn-link p-0 border-0 text-reset text-decoration-none fw-semibold text-nowrap"
      (click)="sort()"
    >
      <ng-content />
      <i class="ti {{ icon() }}" aria-hidden="true"></i>
    </button>
  `,
})
export class SortableComponent {
  private readonly table = inject(PagedTableComponent, { optional: true });

  readonly appSortable = input.required<string>();
  readonly sorts = input<SortableList>();

  private readonly list = computed(() => this.sorts() ?? this.table?.list());
  private readonly direction = computed(() => {
    const sorted = this.list()?.sorted();
    return sorted?.active === this.appSortable() ? sorted.direction : '';
  });
  protected readonly ariaSort = computed(() => LOOK[this.direction()].aria);
  protected readonly icon = computed(() => LOOK[this.direction()].icon);

  protected sort(): void {
    const list = this.list();
    const next = { '': 'asc', asc: 'desc', desc: list?.steps === 2 ? 'asc' : '' } as const;
    list?.sortData({ active: this.appSortable(), direction: next[this.direction()] });
  }
}

const LOOK = {
  asc: { aria: 'ascending', icon: 'ti-arrow-up' },
  desc: { aria: 'descending', icon: 'ti-arrow-down' },
  '': { aria: null, icon: 'ti-arrows-sort opacity-50' },
};
