import { Component, DestroyRef, ElementRef, inject, ViewEncapsulation } from '@angular/core';

/** A column that only numbers or codes a row does not name it. */
const NUMBER = /^#? ?(id|ids|#|n°|no\.?|nr\.?|s\.? ?no\.?)$/i;

/**
 * Room for a table of records. Where its columns don't fit beside each other, each row becomes a block:
 * its name first, the other values under their headings, its menu at the edge. `app-paged-table` brings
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
  host: { class: 'd-block table-responsive', tabindex: '0' },
  styleUrl: './list-table.component.scss',
  encapsulation: ViewEncapsulation.None,
  template: '<ng-content />',
})
export class ListTableComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** What changes a size while sizes are told would be told as an error. */
  private readonly sizes = new ResizeObserver(() => requestAnimationFrame(() => this.arrange()));
  private table: HTMLTableElement | null = null;
  /** The width for which the look was chosen; 0 when it is to be chosen anew. */
  private room = 0;

  constructor() {
    // Rows and headings come, go and change with the language, without any word from the screen.
    const content = new MutationObserver(() => this.read());
    content.observe(this.host, { childList: true, characterData: true, subtree: true });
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

  /** Blocks stay blocks while rows come and go: a search must not change the look with each letter. */
  private arrange(): void {
    const { host, table } = this;
    const room = host.clientWidth;
    if (!table || !room || (room === this.room && host.hasAttribute('data-blocks'))) return;
    this.room = room;
    host.removeAttribute('data-blocks');
    host.toggleAttribute('data-blocks', table.offsetWidth > room);
  }

  private readHeadings(table: HTMLTableElement): void {
    const headings = [...(table.tHead?.rows.item(table.tHead.rows.length - 1)?.cells ?? [])];
    const texts = headings.map(({ textContent }) => textContent.replace(/\s+/g, ' ').trim());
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
