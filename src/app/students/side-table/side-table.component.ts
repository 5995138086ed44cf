/*
 * Draws rows of any object type as a searchable, paged table inside a card. The page supplies a
 * `PagedList` and the column descriptions; search box, pager and body share that one list, so a
 * search shows at once in the drawn rows. Each cell is worked out from its column: a badge when it
 * has colours, otherwise its text function, otherwise the bare field.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { PagedList } from '../../ui/paged-list';
import { BadgeColor } from '../../ui/status-badge.component';
import { PAGE } from '../../ui/page';

/**
 * `colors` wins over `text`: with both set, the badge shows the raw field and the function is not
 * called. `text` gives way to the field only when it returns null or undefined.
 */
export interface SideColumn<T> {
  readonly heading: string;
  /**
   * Also the key handed to the sortable heading, so a column with its own `text` still names the
   * field it sorts by. `& string` keeps numeric and symbol keys out.
   */
  readonly field: keyof T & string;
  /** What stands in the cell instead of the field itself. */
  readonly text?: (row: T) => string;
  /** Shows the word as a badge. */
  readonly colors?: Readonly<Record<string, BadgeColor>>;
}

/** A card with a searched list of plain columns, for the pupils' side pages. */
@Component({
  selector: 'app-side-table',
  imports: [PAGE],
  template: `
    <section class="card">
      <div class="card-header">
        <h2 class="h5 mb-0">{{ heading() }}</h2>
        <app-list-search text="Rechercher..." [list]="list()" />
      </div>
      <div class="card-body">
        <app-paged-table [list]="list()">
          <table class="table">
            <thead>
              <tr>
                @for (column of columns(); track column.heading) {
                  @if (sortable()) {
                    <th [appSortable]="column.field">{{ column.heading }}</th>
                  } @else {
                    <th scope="col">{{ column.heading }}</th>
                  }
                }
              </tr>
            </thead>
            <tbody>
              @for (row of list().drawnRows(); track $index) {
                <tr>
                  @for (column of columns(); track column.heading) {
                    <td [class.text-nowrap]="$first">
                      @if (column.colors; as colors) {
                        <app-status-badge [text]="'' + row[column.field]" [colors]="colors" />
                      } @else {
                        {{ column.text?.(row) ?? row[column.field] }}
                      }
                    </td>
                  }
                </tr>
              } @empty {
                <app-table-state [empty]="empty()" />
              }
            </tbody>
          </table>
        </app-paged-table>
      </div>
    </section>
  `,
})
export class SideTableComponent<T extends object> {
  readonly heading = input.required<string>();
  readonly list = input.required<PagedList<T>>();
  /**
   * Headings have to differ from one another, since the template tracks columns by them.
   */
  readonly columns = input.required<readonly SideColumn<T>[]>();
  readonly empty = input.required<string>();
  /**
   * `booleanAttribute` lets a page write the bare word `sortable` in its template and get true.
   */
  readonly sortable = input(false, { transform: booleanAttribute });
}
