import { Component, computed, input, linkedSignal, Signal } from '@angular/core';
import { SearchDirective } from './search.directive';

export interface SearchedList {
  readonly searchText: Signal<string>;
  searchData(text: string): void;
}

/** The search box of a `PagedList`, for the head of its card: `<app-list-search [list]="list" text="Search..." />`. */
@Component({
  selector: 'app-list-search',
  imports: [SearchDirective],
  host: { class: 'd-block' },
  template: ` <input #box [appSearch]="text()" [value]="boxText()" (input)="search(box)" /> `,
})
export class ListSearchComponent {
  readonly list = input.required<SearchedList>();
  readonly text = input.required<string>();

  /** What stands in the box: a blank at the end, where somebody is typing on, is no part of the search. */
  protected readonly boxText = linkedSignal(computed(() => this.list().searchText()));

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
}
