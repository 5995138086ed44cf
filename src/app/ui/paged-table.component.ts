import { afterNextRender, Component, input, Signal } from '@angular/core';
import { ReadState } from '../core/read-state';
import { CustomPaginationComponent } from './custom-pagination.component';
import { DrawMore, EndInViewDirective } from './end-in-view.directive';
import { Sort } from './list-rows';
import { ListTableComponent } from './list-table.component';
import { NoticeComponent } from './notice.component';

/** What a sortable heading needs of its table; a `PagedList` has it. */
export interface SortableList {
  readonly sorted: Signal<Sort>;
  readonly steps: 2 | 3;
  sortData(sort: Sort): void;
}

interface ShownList extends SortableList, ReadState {
  readonly tableData: Signal<readonly unknown[]>;
  readonly failure: Signal<string | null>;
  readonly hasPager: boolean;
  readonly drawMore: DrawMore;
  announce(): void;
}

/** Table and pager of a `PagedList`; see there for an example. Its search box stands in the head of the card. */
@Component({
  selector: 'app-paged-table',
  imports: [CustomPaginationComponent, EndInViewDirective, ListTableComponent, NoticeComponent],
  host: { class: 'd-block' },
  template: `
    <app-notice [of]="list()" [text]="list().failure()" />
    <app-list-table><ng-content /></app-list-table>
    <div [appEndInView]="list().drawMore"></div>
    @if (list().hasPager) {
      <app-custom-pagination />
    }
  `,
})
export class PagedTableComponent {
  readonly list = input.required<ShownList>();

  constructor() {
    // A table that appears after its rows have come still needs its pager told.
    afterNextRender(() => this.list().announce());
  }
}
