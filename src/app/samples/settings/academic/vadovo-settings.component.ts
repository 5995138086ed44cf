/*
 * Hands a fixed list of fields to the rows component, which stands inside a settings form with its
 * heading and text. The class holds nothing but that list, and neither loads values nor handles a
 * submit.
 */
import { Component } from '@angular/core';
import { Field } from '../parts/settings-field.component';
import { SettingRowsComponent } from '../parts/setting-rows.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/** A sample form. The school's real settings stand in the shell, under the same name. */
@Component({
  selector: 'app-school-settings-sample',
  imports: [SettingRowsComponent, SettingsFormComponent],
  template: `
    <app-settings-form heading="School Settings" about="School Settings Configuration">
      <app-setting-rows [fields]="fields" />
    </app-settings-form>
  `,
})
export default class VadovoSettingsComponent {
  /**
   * The type annotation makes the compiler check each entry here, not first where the template
   * binds it. Only Email and Address name a kind; the other three leave the choice to the
   * component that draws them.
   */
  protected readonly fields: readonly Field[] = [
    {
      label: 'School Name',
      hint: 'Shows name of your school',
      placeholder: 'Enter School Name',
    },
    {
      label: 'Phone Number',
      hint: 'Shows phone number of your school',
      placeholder: 'Enter Phone Number',
    },
    {
      label: 'Email',
      hint: 'Shows email of your school',
      kind: 'email',
      placeholder: 'Enter Email',
    },
    { label: 'Fax', hint: 'Shows fax of your school', placeholder: 'Enter Fax' },
    {
      label: 'Address',
      hint: 'Shows address of your school',
      kind: 'area',
      placeholder: 'Add Comment',
    },
  ];
}
