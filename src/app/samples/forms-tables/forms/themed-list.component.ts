import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { NgSelectComponent } from '@ng-select/ng-select';

export interface ListOption {
  readonly value: string;
}

export const listOf = (...values: string[]): readonly ListOption[] =>
  values.map((value) => ({ value }));

/** A drop-down list in the application's own look. It stands by itself, also inside a form. */
@Component({
  selector: 'app-themed-list',
  imports: [FormsModule, NgSelectComponent],
  template: `
    <ng-select
      bindLabel="value"
      bindValue="value"
      [ariaLabel]="label()"
      [clearable]="false"
      [items]="options()"
      [labelForId]="fieldId() || null"
      [placeholder]="placeholder()"
      [searchable]="false"
      [ngModel]="value() || null"
      [ngModelOptions]="{ standalone: true }"
      (ngModelChange)="value.set($event)"
    />
  `,
  styles: `
    :host {
      display: block;
      min-width: 8rem;
    }
  `,
})
export class ThemedListComponent {
  readonly options = input.required<readonly ListOption[]>();
  readonly placeholder = input.required<string>();
  /** The field's id for its label, or the name of a list without one. */
  readonly fieldId = input('');
  readonly label = input('');
  readonly value = model('');
}
