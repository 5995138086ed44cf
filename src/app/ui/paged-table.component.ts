import { afterNextRender, Component, input, linkedSignal, Signal } from '@angular/core';
import { ReadState } from '../core/read-state';
import { CustomPaginationComponent } from './custom-pagination.component';
import { EndInViewDirective } from './end-in-view.directive';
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
  readonly searchText: Signal<string>;
  readonly failure: Signal<string | null>;
  readonly hasPager: boolean;
  searchData(text: string): void;
  drawMore(): boolean;
  announce(): void;
}

/** Search box, table and pager of a `PagedList`; see there for an example. No placeholder, no search box. */
@Component({
  selector: 'app-paged-table',
  imports: [CustomPaginationComponent, EndInViewDirective, ListTableComponent, NoticeComponent],
  host: { class: 'd-block' },
  template: `
    @if (searchPlaceholder()) {
      <div class="row justify-content-end mb-3">
        <div class="col-sm-6 col-lg-4">
          <input
            #box
            type="search"
            class="form-control"
            autocapitalize="none"
            autocomplete="off"
            [attr.aria-label]="searchPlaceholder()"
            [placeholder]="searchPlaceholder()"
            [value]="boxText()"
            (input)="search(box)"
          />
        </div>
      </div>
    }
    <app-notice [of]="list()" [text]="list().failure()" />
    <app-list-table><ng-content /></app-list-table>
    <div [appEndInView]="drawMore" [endOf]="list().tableData()"></div>
    @if (list().hasPager) {
      <app-custom-pagination />
    }
  `,
})
export class PagedTableComponent {
  readonly list = input.required<ShownList>();
  readonly searchPlaceholder = input('');

  protected readonly drawMore = () => this.list().drawMore();

  /** What stands in the box: a blank at the end, where somebody is typing on, is no part of the search. */
  protected readonly boxText = linkedSignal(() => this.list().searchText());

  /** The list may write the text back in small letters; the cursor stays where somebody types. */
  protected search(box: HTMLInputElement): void {
    const { value, selectionStart } = box;
    const before = this.list().searchText();
    this.list().searchData(value);
    const text = this.list().searchText();
    if (text !== before) {
      box.value = text;
      const cursor = (selectionStart ?? text.length) - (value.length - value.trimStart().length);
      box.setSelectionRange(cursor, cursor);
    }
    this.boxText.set(box.value);
  }

  constructor() {
    // A table that appears after its rows have come still needs its pager told.
    afterNextRender(() => this.list().announce());
  }
}
