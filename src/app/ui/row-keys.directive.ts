import { Directive, ElementRef, inject } from '@angular/core';

const STEPS: Readonly<Record<string, number | undefined>> = { Enter: 1, ArrowDown: 1, ArrowUp: -1 };

/**
 * Around a list that is filled in row by row, and its `save-bar`: ↓ and Enter lead to the first field of the
 * next row, ↑ to that of the row before, and from the last one to the button that saves.
 *
 *   <section appRowKeys><table>...</table><div class="save-bar">...</div></section>
 */
@Directive({ selector: '[appRowKeys]', host: { '(keydown)': 'move($event)' } })
export class RowKeysDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected move(event: KeyboardEvent): void {
    const step = STEPS[event.key];
    const row = (event.target as Element).closest('tbody > tr');
    if (!step || !row || event.isComposing) return;
    event.preventDefault();
    const next = step > 0 ? row.nextElementSibling : row.previousElementSibling;
    const field =
      next?.querySelector<HTMLInputElement>('input:checked') ?? next?.querySelector('input');
    field?.focus();
    // What is typed next replaces it.
    field?.select();
    if (!next && step > 0) this.host.querySelector<HTMLElement>('.save-bar .btn-primary')?.focus();
  }
}
