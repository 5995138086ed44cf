import {
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  signal,
  ViewEncapsulation,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ScrollStopDirective } from './scroll-stop.directive';

/** A column that only numbers or codes a row does not name it. */
const NUMBER = /^#? ?(id|ids|#|n°|no\.?|nr\.?|s\.? ?no\.?)$/i;

/** Below this width of a list a tight table would break its names. */
const TIGHT_FROM = 680;

interface SortChoice {
  readonly text: string;
  readonly direction: string | null;
  readonly button: HTMLElement;
}

/**
 * Room for a table of records. Where its values don't fit on one line each, the columns move closer; where that
 * is not enough, each row becomes a block: its name first, the other values under their headings, its menu
 * at the edge, and one choice sorts them all. `app-paged-table` brings
 * it along; any other list stands in it:
 *
 *   <app-list-table>
 *     <table class="table">
 *       <thead><tr><th>Code</th><th class="row-name">Subject</th><th>Actions</th></tr></thead>
 *
 * All that a screen gives is a heading for each column, and the actions in the last one. The name of a
 * row is the column with `app-person-cell`, else the first that is no tick and no number; another one
 * carries `class="row-name"` on its heading. Cells that are empty are left out of the block, and those
 * with the class `blank`. A table that stands deeper in here, a sheet of days, scrolls instead.
 */
@Component({
  selector: 'app-list-table',
  host: { class: 'd-block table-responsive' },
  hostDirectives: [ScrollStopDirective],
  styleUrls: ['./list-table.component.scss', './list-blocks.scss'],
  encapsulation: ViewEncapsulation.None,
  imports: [TranslatePipe],
  template: `
    @if (isInBlocks() && sorts().length) {
      <div class="sorts">
        <select
          #choice
          class="form-select form-select-sm"
          [attr.aria-label]="'common.sortBy' | translate"
          (change)="sorts()[choice.selectedIndex - 1].button.click()"
        >
          <option disabled [selected]="!sorted()">{{ 'common.sortBy' | translate }}</option>
          @for (sort of sorts(); track $index) {
            <option [selected]="sort === sorted()">{{ sort.text }}</option>
          }
        </select>
        @if (sorted(); as sort) {
          <button
            type="button"
            class="btn btn-outline-light btn-icon btn-sm"
            [attr.aria-label]="sort.text"
            (click)="sort.button.click()"
          >
            <i
              class="ti {{ sort.direction === 'ascending' ? 'ti-arrow-up' : 'ti-arrow-down' }}"
              aria-hidden="true"
            ></i>
          </button>
        }
      </div>
    }
    <ng-content />
  `,
})
export class ListTableComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** What changes a size while sizes are told would be told as an error. */
  private readonly sizes = new ResizeObserver(() => requestAnimationFrame(() => this.arrange()));
  private table: HTMLTableElement | null = null;
  /** The width for which the look was chosen; 0 when it is to be chosen anew. */
  private room = 0;

  protected readonly isInBlocks = signal(false);
  protected readonly sorts = signal<readonly SortChoice[]>([]);
  protected readonly sorted = computed(() => this.sorts().find(({ direction }) => direction));

  constructor() {
    // Rows and headings come, go and change with the language, without any word from the screen.
    const content = new MutationObserver(() => this.read());
    content.observe(this.host, {
      attributeFilter: ['aria-sort'],
      childList: true,
      characterData: true,
      subtree: true,
    });
    this.sizes.observe(this.host);
    inject(DestroyRef).onDestroy(() => {
      content.disconnect();
      this.sizes.disconnect();
    });
  }

  private read(): void {
    const table = this.host.querySelector<HTMLTableElement>(':scope > table');
    if (table !== this.table) {
      if (this.table) this.sizes.unobserve(this.table);
      if (table) this.sizes.observe(table);
      this.table = table;
      this.room = 0;
    }
    if (table) this.readHeadings(table);
    // Asking a slow phone for a width with each letter of a search would lay the list out at once.
    if (!this.room || !this.host.hasAttribute('data-blocks')) this.arrange();
  }

  /** A look stays while rows come and go: a search must not change it with each letter. */
  private arrange(): void {
    const { host, table } = this;
    const room = host.clientWidth;
    if (!table || !room || (room === this.room && host.hasAttribute('data-blocks'))) return;
    if (room !== this.room) {
      host.removeAttribute('data-blocks');
      host.removeAttribute('data-tight');
    }
    this.room = room;
    if (room >= TIGHT_FROM && !host.hasAttribute('data-tight')) {
      table.style.width = 'max-content';
      host.toggleAttribute('data-tight', table.offsetWidth > room);
      table.style.width = '';
    }
    if (table.offsetWidth > room) host.setAttribute('data-blocks', '');
    this.isInBlocks.set(host.hasAttribute('data-blocks'));
  }

  private readHeadings(table: HTMLTableElement): void {
    const headings = [...(table.tHead?.rows.item(table.tHead.rows.length - 1)?.cells ?? [])];
    const texts = headings.map((heading) =>
      heading.querySelector('input') ? '' : heading.textContent.replace(/\s+/g, ' ').trim(),
    );
    this.readSorts(headings, texts);
    const name = this.nameColumn(table, headings, texts);
    const known = JSON.stringify([texts, name]);
    // Writing the same again would have the whole table styled anew with each letter of a search.
    if (table.dataset['headings'] === known) return;
    table.dataset['headings'] = known;
    texts.forEach((text, index) =>
      table.style.setProperty(`--heading-${index + 1}`, JSON.stringify(text)),
    );
    table.dataset['name'] = `${name + 1}`;
    table.dataset['number'] = `${texts.findIndex((text) => NUMBER.test(text)) + 1}`;
    this.room = 0;
  }

  private readSorts(headings: readonly HTMLElement[], texts: readonly string[]): void {
    const sorts = headings.flatMap((heading, index) => {
      const button = heading.querySelector('button');
      return button
        ? { text: texts[index], direction: heading.getAttribute('aria-sort'), button }
        : [];
    });
    const same = (one: SortChoice, other?: SortChoice) =>
      one.text === other?.text && one.direction === other.direction && one.button === other.button;
    const known = this.sorts();
    if (sorts.length !== known.length || !sorts.every((sort, index) => same(sort, known[index])))
      this.sorts.set(sorts);
  }

  private nameColumn(
    table: HTMLTableElement,
    headings: readonly HTMLTableCellElement[],
    texts: readonly string[],
  ): number {
    const marked = headings.findIndex(({ classList }) => classList.contains('row-name'));
    if (marked >= 0) return marked;
    const person = table.querySelector<HTMLTableCellElement>('tbody td:has(app-person-cell)');
    return person?.cellIndex ?? texts.findIndex((text) => text && !NUMBER.test(text));
  }
}
