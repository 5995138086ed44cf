import { booleanAttribute, Component, input, output, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { DateRangePickerComponent } from './date-range-picker.component';
import { overlaysInside } from './inside-overlay';
import { ListSearchComponent, SearchedList } from './list-search.component';
import { MenuComponent } from './menu.component';

export const SORTS: readonly string[] = [
  'Ascending',
  'Descending',
  'Recently Viewed',
  'Recently Added',
];

/**
 * The head of a list card: heading, search box, date range, filter panel, sort menu. First child of the `.card`.
 * A phone has room for the search and the filter; it sorts by the columns of the list.
 *
 *   <app-list-head heading="FAQ List" [list]="list" search="Search..." dates filter="Filter" (applied)="..." (cleared)="...">
 *     ...the fields of the filter panel...
 *   </app-list-head>
 *
 * What carries `views` stands beside the filter: links to other ways to see the list.
 * "Apply" closes the panel unless `staysOpen`, and the page can `close()` it.
 * The sort menu only shows its entries, unless a screen moves `marked` and orders its list on
 * `(sortChosen)`; `[sorts]="[]"` leaves the menu out.
 */
@Component({
  selector: 'app-list-head',
  imports: [DateRangePickerComponent, ListSearchComponent, MenuComponent, TranslatePipe],
  providers: [overlaysInside],
  host: { class: 'card-header' },
  template: `
    @if (heading()) {
      <h2 class="card-title">{{ heading() }}</h2>
    }
    <div class="list-tools">
      @if (list(); as searched) {
        <app-list-search [list]="searched" [text]="search()" />
      }
      @if (dates()) {
        <app-date-range-picker class="d-none d-sm-block" />
      }
      @if (filter()) {
        <app-menu #panel icon="filter" [text]="filter()">
          <form class="p-3" novalidate (submit)="apply($event)">
            <h3 class="h6">{{ filterHeading() || filter() }}</h3>
            <ng-content />
            <div class="d-flex justify-content-end gap-2 mt-3">
              <button type="button" class="btn btn-light" (click)="cleared.emit()">
                {{ resetText() }}
              </button>
              <button type="submit" class="btn btn-primary">{{ applyText() }}</button>
            </div>
          </form>
        </app-menu>
      }
      <ng-content select="[views]" />
      @if (sorts().length) {
        <app-menu class="d-none d-sm-block" icon="sort-ascending-2" [text]="sortText()">
          @for (entry of sorts(); track $index) {
            <button
              type="button"
              class="dropdown-item"
              [class.active]="$index === marked()"
              [attr.aria-current]="$index === marked() || null"
              (click)="sortChosen.emit($index)"
            >
              {{ entry | translate }}
            </button>
          }
        </app-menu>
      }
    </div>
  `,
})
export class ListHeadComponent {
  readonly heading = input('');
  readonly list = input<SearchedList>();
  readonly search = input('');
  readonly dates = input(false, { transform: booleanAttribute });

  /** The name of the filter panel; without one there is no panel. */
  readonly filter = input('');
  readonly filterHeading = input('');
  readonly resetText = input('Reset');
  readonly applyText = input('Apply');
  readonly staysOpen = input(false, { transform: booleanAttribute });
  readonly applied = output();
  readonly cleared = output();

  readonly sortText = input('Sort by A-Z');
  readonly sorts = input(SORTS);
  readonly marked = input(0);
  readonly sortChosen = output<number>();

  private readonly panel = viewChild<MenuComponent>('panel');

  close(): void {
    this.panel()?.close();
  }

  protected apply(event: Event): void {
    event.preventDefault();
    if (!this.staysOpen()) this.close();
    this.applied.emit();
  }
}
