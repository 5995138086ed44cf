/*
 * Lays out a sample form for invoices, from the logo upload down to the footer terms. Fields that
 * need nothing extra go as lists to the rows component. The due date and the rounding are placed
 * by hand in cards of their own, because each wraps content: the word Days and a switch. The order
 * on the page is therefore set partly by the template and partly by the lists.
 */
import { Component } from '@angular/core';
import { SwitchComponent } from '../../../ui/switch.component';
import { Field, SettingsFieldComponent } from '../parts/settings-field.component';
import { LogoUploadComponent } from '../parts/logo-upload.component';
import { SettingRowsComponent } from '../parts/setting-rows.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

@Component({
  selector: 'app-invoice-settings',
  imports: [
    SettingsFieldComponent,
    LogoUploadComponent,
    SettingRowsComponent,
    SettingsFormComponent,
    SwitchComponent,
  ],
  template: `
    <app-settings-form heading="Invoice Settings" about="Collection of settings for Invoice">
      <div class="card mb-3">
        <div class="card-body row">
          <div class="col-md-6">
            <p class="form-label m-0">Invoice Logo</p>
            <small class="text-body-secondary">
              Upload logo of you company to display in Invoice
            </small>
          </div>
          <app-logo-upload class="col-md-6 mb-0" name="Logo" />
        </div>
      </div>
      <app-setting-rows [fields]="[prefix]" />
      <div class="card mb-3">
        <div class="card-body py-3">
          <app-settings-field class="m-0" beside [field]="due">Days</app-settings-field>
        </div>
      </div>
      <div class="card mb-3">
        <div class="card-body py-3">
          <app-settings-field class="m-0" beside [field]="roundOff">
            <app-switch nameless [label]="roundOff.label" [checked]="false" />
          </app-settings-field>
        </div>
      </div>
      <app-setting-rows [fields]="others" />
    </app-settings-form>
  `,
})
export default class InvoiceSettingsComponent {
  /**
   * The template wraps this in an array of one, since the rows component takes a list. It is kept
   * apart from the other rows because two cards made by hand stand between them.
   */
  protected readonly prefix: Field = {
    label: 'Invoice Prefix',
    hint: 'Add prefix to your Invoice',
  };
  /**
   * The options are bare numbers. The unit comes from the word Days that the template puts inside
   * the field, so a new option needs no unit of its own.
   */
  protected readonly due: Field = {
    label: 'Invoice Due',
    hint: 'Select due date to display in Invoice',
    kind: 'select',
    placeholder: 'Select',
    options: ['5', '4', '3'],
  };
  /**
   * The label is used twice, for the field and as the label of the switch beside it, so a new
   * wording reaches both.
   */
  protected readonly roundOff: Field = {
    label: 'Invoice Round Off',
    hint: 'Value round off in invoice',
    kind: 'select',
    placeholder: 'Select',
    options: ['Roundoff Up', 'Roundoff Down'],
  };
  /**
   * These rows come after the rounding card, so an entry added here lands below it.
   */
  protected readonly others: readonly Field[] = [
    {
      label: 'Show Company Details',
      hint: 'Show/hide company details in invoice',
      kind: 'switch',
    },
    {
      label: 'Invoice Header Terms',
      hint: 'Header Terms',
      kind: 'area',
      placeholder: 'Add Comment',
    },
    {
      label: 'Invoice Footer Terms',
      hint: 'Footer Terms',
      kind: 'area',
      placeholder: 'Add Comment',
    },
  ];
}
