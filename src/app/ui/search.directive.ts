import { Directive, input } from '@angular/core';

/** A search box over a list, which bears its name inside: `<input [appSearch]="'common.search' | translate" [(ngModel)]="search" />`. */
@Directive({
  selector: 'input[appSearch]',
  host: {
    type: 'search',
    class: 'form-control',
    autocapitalize: 'none',
    autocomplete: 'off',
    '[placeholder]': 'appSearch()',
    '[attr.aria-label]': 'appSearch()',
  },
})
export class SearchDirective {
  readonly appSearch = input.required<string>();
}
