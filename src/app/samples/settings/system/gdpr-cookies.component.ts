/*
 * Describes the cookie settings as a list of fields and leaves the drawing to the setting rows,
 * inside a settings form. The order of the list is the order on the page.
 */
import { Component } from '@angular/core';
import { Field } from '../parts/settings-field.component';
import { SettingRowsComponent } from '../parts/setting-rows.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

const TEXT = 'You can configure the text here';

@Component({
  selector: 'app-gdpr-cookies',
  imports: [SettingRowsComponent, SettingsFormComponent],
  template: `
    <app-settings-form heading="GDPR Cookies" about="GDPR Cookies">
      <app-setting-rows [fields]="fields" />
    </app-settings-form>
  `,
})
export default class GdprCookiesComponent {
  /**
   * Entries without a kind become text inputs, and the switch starts off, as it sets no 'on'. The
   * declared type keeps each kind a literal, where inference would widen it to string.
   */
  protected readonly fields: readonly Field[] = [
    { label: 'Cookies Content Text', hint: TEXT, kind: 'area', rows: 3 },
    {
      label: 'Cookies Position',
      hint: 'You can configure the position',
      kind: 'select',
      placeholder: 'Select',
      options: ['Right', 'Left', 'Center'],
    },
    { label: 'Agree Button Text', hint: TEXT, placeholder: 'Agree' },
    { label: 'Decline Button Text', hint: TEXT, placeholder: 'Decline' },
    { label: 'Show Decline Button', hint: 'To display decline button', kind: 'switch' },
    { label: 'Lin for Cookies Page', hint: 'You can configure the link here' },
  ];
}
