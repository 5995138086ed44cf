import {
  afterNextRender,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  Signal,
  viewChild,
} from '@angular/core';
import { CustomPaginationComponent } from './custom-pagination.component';
import { NoticeComponent } from './notice.component';
import type { SortableList } from './sortable.component';

interface ShownList extends SortableList {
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
  imports: [CustomPaginationComponent, NoticeComponent],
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
            [value]="list().searchText()"
            (input)="list().searchData(box.value)"
          />
        </div>
      </div>
    }
    <app-notice
      kind="danger"
      [text]="list().failure()"
      [key]="list().failure() === null ? '' : 'common.loadError'"
    />
    <div class="table-responsive" tabindex="0"><ng-content /></div>
    <div #end></div>
    @if (list().hasPager) {
      <app-custom-pagination />
    }
  `,
})
export class PagedTableComponent {
  readonly list = input.required<ShownList>();
  readonly searchPlaceholder = input('');

  private readonly end = viewChild.required<ElementRef<HTMLElement>>('end');

  constructor() {
    const destroyed = inject(DestroyRef);
    afterNextRender(() => {
      // A table that appears after its rows have come still needs its pager told.
      this.list().announce();
      const end = this.end().nativeElement;
      const observer = new IntersectionObserver(
        ([{ isIntersecting }]) => {
          if (!isIntersecting || !this.list().drawMore()) return;
          // Watching anew reports again if the end is still in view after the new rows.
          observer.unobserve(end);
          setTimeout(() => observer.observe(end));
        },
        { rootMargin: '800px' },
      );
      observer.observe(end);
      destroyed.onDestroy(() => observer.disconnect());
    });
  }
}
