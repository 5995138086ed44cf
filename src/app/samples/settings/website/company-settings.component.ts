/*
 * Lays out the company form in two columns: cards of fields in the wide one, logo uploads in the
 * other. Two nested loops draw the cards from data, so a new field or card needs an entry in the
 * list and no change to the template. The logos come from a list of names in the template itself,
 * each name becoming one upload.
 */
import { Component } from '@angular/core';
import { Field, SettingsFieldComponent } from '../parts/settings-field.component';
import { LogoUploadComponent } from '../parts/logo-upload.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

@Component({
  selector: 'app-company-settings',
  imports: [SettingsFieldComponent, LogoUploadComponent, SettingsFormComponent],
  template: `
    <app-settings-form heading="Company Settings" about="Provide your company information">
      <div class="row">
        <div class="col-xl-8">
          @for (card of cards; track card.heading) {
            <section class="card">
              <div class="card-header">
                <h3 class="card-title">{{ card.heading }}</h3>
              </div>
              <div class="card-body row">
                @for (field of card.fields; track field.label) {
                  <app-settings-field class="col-md-6" [field]="field" />
                }
              </div>
            </section>
          }
        </div>
        <div class="col-xl-4">
          <section class="card">
            <div class="card-header"><h3 class="card-title">Company Images</h3></div>
            <div class="card-body">
              @for (logo of ['Logo', 'Favicon', 'Icon', 'Dark Logo']; track logo) {
                <app-logo-upload [name]="logo" />
              }
            </div>
          </section>
        </div>
      </div>
    </app-settings-form>
  `,
})
export default class CompanySettingsComponent {
  /**
   * Headings must differ from each other, and labels within one card, as the loops track by them;
   * two cards may share a label. The declared type keeps 'email' a literal, where inference would
   * widen it to string. Fields without a kind, such as 'Phone Number', become plain text inputs.
   */
  protected readonly cards: readonly { heading: string; fields: readonly Field[] }[] = [
    {
      heading: 'Company Information',
      fields: [
        { label: 'Company Name', placeholder: 'Enter Company Name' },
        { label: 'Phone Number', placeholder: 'Enter Phone Number' },
        { label: 'Company Email Address', kind: 'email', placeholder: 'Enter Email' },
        { label: 'Fax Number', placeholder: 'Enter Fax Number' },
        { label: 'Website', placeholder: 'Enter Website' },
      ],
    },
    {
      heading: 'Address Information',
      fields: [
        { label: 'Address', placeholder: 'Enter Address' },
        { label: 'Country', placeholder: 'Enter Country' },
        { label: 'State / Province', placeholder: 'Enter State' },
        { label: 'City', placeholder: 'City' },
        { label: 'Postal Code', placeholder: 'Enter Postal Code' },
      ],
    },
  ];
}
