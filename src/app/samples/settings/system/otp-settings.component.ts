/*
 * Offers three OTP choices, each a select in its own frame. A helper builds the fields, which
 * differ only in label, hint and options.
 */
import { Component } from '@angular/core';
import { Field } from '../parts/settings-field.component';
import { SettingRowsComponent } from '../parts/setting-rows.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/**
 * Options come as trailing arguments: the call for 'OTP Type' passes 'SMS' and 'Email' and gets
 * two. The select starts on 'Select', not on the first option.
 */
const choice = (label: string, hint: string, ...options: string[]): Field => ({
  label,
  hint,
  kind: 'select',
  placeholder: 'Select',
  options,
});

@Component({
  selector: 'app-otp-settings',
  imports: [SettingRowsComponent, SettingsFormComponent],
  template: `
    <app-settings-form heading="OTP" about="OTP configuration">
      <app-setting-rows [fields]="fields" />
    </app-settings-form>
  `,
})
export default class OtpSettingsComponent {
  protected readonly fields = [
    choice('OTP Type', 'You can configure the type', 'SMS', 'Email'),
    choice('OTP Digit Limit', 'Select size of the format', '4', '5', '6'),
    choice('OTP Expire Time', 'Select Expire time of OTP', '5 mins', '2 mins', '10 mins'),
  ];
}
