/*
 * Draws one card per field, with the control beside its name.
 */
import { Component, input } from '@angular/core';
import { Field, SettingsFieldComponent } from './settings-field.component';

/** Settings one under the other, each in its frame. */
@Component({
  selector: 'app-setting-rows',
  imports: [SettingsFieldComponent],
  template: `
    @for (field of fields(); track field.label) {
      <div class="card mb-3">
        <div class="card-body py-3"><app-settings-field class="m-0" beside [field]="field" /></div>
      </div>
    }
  `,
})
export class SettingRowsComponent {
  /**
   * Labels must differ within the list, as the loop tracks its rows by them.
   */
  readonly fields = input.required<readonly Field[]>();
}
