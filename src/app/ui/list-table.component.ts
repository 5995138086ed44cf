import { Component, DestroyRef, ElementRef, inject, ViewEncapsulation } from '@angular/core';

/** A column that only numbers or codes a row does not name it. */
const NUMBER = /^(id|ids|#|n°|no\.?|nr\.?|s\.? ?no\.?)$/i;

/**
 * Room for a table of records. Where there is little of it, each row becomes a block: its name first,
 * the other values under their headings, its menu at the edge. Where a wide table scrolls, the buttons
 * of each row stay in view. `app-paged-table` brings it along; any other list stands in it:
 *
 *   <app-list-table>
 *     <table class="table">
 *       <thead><tr><th>Code</th><th class="row-name">Subject</th><th>Actions</th></tr></thead>
 *
 * All that a screen gives is a heading for each column, and the actions in the last one. The name of a
 * row is the column with `app-person-cell`, else the first that is no tick and no number; another one
 * carries `class="row-name"` on its heading. Cells that are empty are left out of the block.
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

  constructor() {
    // Headings come, go and change with the language, without any word from the screen.
    const observer = new MutationObserver(() => this.readHeadings());
    observer.observe(this.host, { childList: true, characterData: true, subtree: true });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }

  private readHeadings(): void {
    const table = this.host.querySelector('table');
    const headings = [...(table?.tHead?.rows.item(table.tHead.rows.length - 1)?.cells ?? [])];
    if (!table) return;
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
