/*
 * Offers two storage places as tiles, and either one opens the same dialog. The dialog stands
 * outside the form, but its template variable can still be reached from within the loop.
 */
import { Component } from '@angular/core';
import { Field } from '../parts/settings-field.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { ProviderTileComponent } from '../parts/provider-tile.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/**
 * The picture follows from the place in the list: Local Storage gets storage-icon-01.svg and AWS
 * gets storage-icon-02.svg. The zero is fixed text, so this numbering holds for up to nine places.
 */
@Component({
  selector: 'app-storage',
  imports: [FieldDialogComponent, ProviderTileComponent, SettingsFormComponent],
  template: `
    <app-settings-form heading="Storage" about="Storage Settings Configuration">
      <div class="card">
        <div class="card-body row g-3">
          @for (place of ['Local Storage', 'AWS']; track place) {
            <div class="col-md-6">
              <app-provider-tile
                [name]="place"
                [picture]="'assets/img/icons/storage-icon-0' + ($index + 1) + '.svg'"
                (opened)="settings.open()"
              />
            </div>
          }
        </div>
      </div>
    </app-settings-form>
    <app-field-dialog
      #settings
      heading="AWS Settings"
      submitText="Submit"
      [fields]="fields"
      [status]="true"
    />
  `,
})
export default class StorageComponent {
  /**
   * The dialog gets these fields for both tiles, and only the secret key is of the masked kind.
   */
  protected readonly fields: readonly Field[] = [
    { label: 'AWS Access Key', placeholder: 'Enter AWS Access Key' },
    { label: 'Secret Key', kind: 'masked', placeholder: 'Enter Secret Key' },
    { label: 'Bucket Name', placeholder: 'Enter Bucket Name' },
    { label: 'Region', placeholder: 'Enter Region' },
    { label: 'Base URL', placeholder: 'Enter Base URL' },
  ];
}
