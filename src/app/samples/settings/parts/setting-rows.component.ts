import { Component, input } from '@angular/core';
import { Field, FieldComponent } from './field.component';

/** Settings one under the other, each in its frame. */
@Component({
  selector: 'app-setting-rows',
  imports: [FieldComponent],
  template: `
    @for (field of fields(); track field.label) {
      <div class="card mb-3">
        <div class="card-body py-3"><app-field class="m-0" beside [field]="field" /></div>
      </div>
    }
  `,
})
export class SettingRowsComponent {
  readonly fields = input.required<readonly Field[]>();
}
