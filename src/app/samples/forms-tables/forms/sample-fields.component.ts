import { Component, input } from '@angular/core';
import { SampleFieldComponent } from './sample-field.component';

const TYPES: Partial<Record<string, string>> = {
  'Email Address': 'email',
  Password: 'password',
  'Password:': 'password',
  'Repeat Password': 'password',
};

/** Plain fields one under the other, by their labels; `beside` as in `app-sample-field`. */
@Component({
  selector: 'app-labelled-fields',
  imports: [SampleFieldComponent],
  host: { class: 'd-flex flex-column gap-3' },
  template: `
    @for (label of labels(); track label) {
      <app-sample-field [beside]="beside()" [label]="label" [type]="types[label] ?? 'text'" />
    }
  `,
})
export class SampleFieldsComponent {
  readonly labels = input.required<readonly string[]>();
  readonly beside = input<'' | 'lg-3'>('');

  protected readonly types = TYPES;
}
