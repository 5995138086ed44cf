/*
 * Shows SMS providers as tiles, each with its picture and no heading. The settings button of each
 * tile opens the one dialog after the form, reached through #settings, so its heading and fields
 * are the same for each. Picture paths come from the position in the list: index 0 gives
 * sms-icon-01.svg, so names and numbered files must keep the same order.
 */
import { Component } from '@angular/core';
import { Field } from '../parts/settings-field.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { ProviderTileComponent } from '../parts/provider-tile.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

@Component({
  selector: 'app-sms-settings',
  imports: [FieldDialogComponent, ProviderTileComponent, SettingsFormComponent],
  template: `
    <app-settings-form unsaved heading="SMS Settings" about="SMS Settings Configuration">
      <div class="card">
        <div class="card-body row g-3">
          @for (provider of providers; track provider.name) {
            <div class="col-md-6 col-xxl-4">
              <app-provider-tile
                pictureOnly
                [name]="provider.name"
                [picture]="provider.picture"
                (opened)="settings.open()"
              />
            </div>
          }
        </div>
      </div>
    </app-settings-form>
    <app-field-dialog
      #settings
      heading="Nexmo"
      submitText="Submit"
      [fields]="fields"
      [status]="true"
    />
  `,
})
export default class SmsSettingsComponent {
  /** The words that the pictures show. */
  protected readonly providers = ['Signal', 'Relay', 'Direct'].map((name, index) => ({
    name,
    picture: `assets/img/icons/sms-icon-0${index + 1}.svg`,
  }));
  /**
   * 'masked' puts the secret key in the password input; the other two are plain text inputs. The
   * dialog adds its status switch after these, on at first.
   */
  protected readonly fields: readonly Field[] = [
    { label: 'API Key', placeholder: 'Enter API Key' },
    { label: 'API Secret Key', kind: 'masked', placeholder: 'Enter API Secret Key' },
    { label: 'Sender ID', placeholder: 'Enter Sender ID' },
  ];
}
