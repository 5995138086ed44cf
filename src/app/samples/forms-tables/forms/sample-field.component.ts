import { Component, computed, input } from '@angular/core';

let count = 0;

/**
 * A field under its label or, with `beside`, at its right from that breakpoint on, the label taking so
 * many of twelve columns:
 *
 *   <app-sample-field label="Email" type="email" />
 *   <app-sample-field #about label="About" beside="lg-3"><textarea [id]="about.id" ...></textarea></app-sample-field>
 */
@Component({
  selector: 'app-sample-field',
  host: { class: 'd-block' },
  template: `
    <div [class.row]="beside()">
      <label [class]="labelLook()" [for]="id">{{ label() }}</label>
      <div [class]="fieldWidth()">
        <ng-content>
          <input
            [class]="'form-control ' + (size() && 'form-control-' + size())"
            [type]="type()"
            [id]="id"
            [placeholder]="placeholder()"
          />
        </ng-content>
      </div>
    </div>
  `,
  styles: `
    .col-sm-2 {
      white-space: nowrap;
    }
  `,
})
export class SampleFieldComponent {
  readonly label = input.required<string>();
  readonly type = input('text');
  readonly placeholder = input('');
  readonly size = input<'' | 'sm' | 'lg'>('');
  readonly beside = input<'' | 'sm-2' | 'md-2' | 'lg-2' | 'lg-3'>('');

  readonly id = `sample-field-${++count}`;

  protected readonly labelLook = computed(() => {
    const look = this.size() ? `col-form-label-${this.size()}` : '';
    return this.beside() ? `col-form-label ${look} col-${this.beside()}` : `form-label ${look}`;
  });
  protected readonly fieldWidth = computed(() =>
    this.beside() ? `col-${this.beside().split('-')[0]}` : '',
  );
}
