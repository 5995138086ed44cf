import {
  Component,
  computed,
  contentChildren,
  Directive,
  inject,
  input,
  output,
  TemplateRef,
} from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { PagedList } from '../../ui/paged-list';
import { PAGE } from '../../ui/page';
import { SampleColumn } from './sample-list.model';

/**
 * What a cell shows that is more than a text. `heading` names its column, `appCellOf` gives the row its type:
 *
 *   <ng-template [appCellOf]="list" heading="Name" let-row>{{ row.name }}</ng-template>
 */
@Directive({ selector: 'ng-template[appCellOf]' })
export class SampleCellDirective<T extends object> {
  readonly appCellOf = input.required<PagedList<T>>();
  readonly heading = input.required<string>();
  readonly template = inject<TemplateRef<{ $implicit: T }>>(TemplateRef);

  /** Only the compiler asks this. */
  static ngTemplateContextGuard<T extends object>(
    // eslint-disable-next-line @typescript-eslint/no-unused-vars
    directive: SampleCellDirective<T>,
    // eslint-disable-next-line @typescript-eslint/no-unused-vars
    context: unknown,
  ): context is { $implicit: T } {
    return true;
  }
}

/** The table of a sample list with its search box and pager; the columns are data, or given as cells. */
@Component({
  selector: 'app-sample-table',
  imports: [PAGE, NgTemplateOutlet],
  templateUrl: './sample-table.component.html',
  styles: `
    .beside {
      display: inline-block;
      margin: -0.5rem;
      padding: 0.5rem;
    }
  `,
})
export class SampleTableComponent<T extends object> {
  readonly list = input.required<PagedList<T>>();
  readonly columns = input.required<readonly SampleColumn<T>[]>();
  /** The entries of each row's menu. */
  readonly menu = input<readonly string[]>([]);
  readonly sortsByMenu = input(false);
  readonly ticksBeside = input(false);
  readonly searchPlaceholder = input('Search...');
  /** Cells that a page gives to a frame around this table. */
  readonly given = input<readonly SampleCellDirective<T>[]>([]);
  readonly pressed = output<string>();

  private readonly own = contentChildren<SampleCellDirective<T>>(SampleCellDirective);
  private readonly cells = computed(
    () =>
      new Map(
        [...this.given(), ...this.own()].map((cell) => [cell.heading(), cell.template] as const),
      ),
  );

  protected cell({ heading }: SampleColumn<T>): TemplateRef<{ $implicit: T }> | undefined {
    return this.cells().get(heading);
  }

  protected tickBeside({ target, currentTarget }: Event): void {
    if (!this.ticksBeside() || target !== currentTarget) return;
    const { initChecked } = this.list();
    const box = initChecked();
    this.list().selectAll();
    initChecked.set(box);
  }

  protected text(row: T, { field }: SampleColumn<T>): string {
    return field ? String(row[field] ?? '') : '';
  }
}
