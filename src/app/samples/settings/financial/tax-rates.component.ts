/*
 * Lists sample tax rates as filled fields, each with its edit and delete buttons placed inside.
 * The buttons reach the entries form through its template variable, and one function builds the
 * fields for both adding and editing.
 */
import { Component } from '@angular/core';
import { EditDeleteComponent } from '../parts/edit-delete.component';
import { EntriesFormComponent } from '../parts/entries-form.component';
import { SettingsFieldComponent } from '../parts/settings-field.component';

/**
 * Only the rate can be filled in; the name has no value in either form.
 */
const fields = (rate: string) => [
  { label: 'Name', placeholder: 'Enter Name' },
  { label: 'Tax Rate %', placeholder: 'Enter Tax Rate', value: rate },
];

/**
 * The absolute position takes the buttons out of the flow, and inset-inline-end keeps them at the
 * reading end in right-to-left text as well.
 */
@Component({
  selector: 'app-tax-rates',
  imports: [EditDeleteComponent, EntriesFormComponent, SettingsFieldComponent],
  template: `
    <app-entries-form
      #form
      heading="Tax Rates"
      about="Tax Rates Configuration"
      entry="Tax Rate"
      [added]="added"
      [edited]="edited"
    >
      <div class="card">
        <div class="card-body">
          @for (rate of rates; track rate.label) {
            <app-settings-field [field]="rate">
              <app-sample-edit-delete
                [name]="rate.label"
                (edit)="form.edit()"
                (remove)="form.remove()"
              />
            </app-settings-field>
          }
        </div>
      </div>
    </app-entries-form>
  `,
  // The two buttons stand inside the end of their field.
  styles: `
    app-sample-edit-delete {
      position: absolute;
      inset-inline-end: 0.375rem;
    }
  `,
})
export default class TaxRatesComponent {
  /**
   * The label is both the track key and the name given to the buttons, so it has to be unique.
   */
  protected readonly rates = [
    { label: 'VAT', value: '16%' },
    { label: 'GST', value: '14%' },
    { label: 'HST', value: '12%' },
  ];
  protected readonly added = { submit: 'Add Tax Rate', fields: fields(''), status: false };
  /**
   * The rate is 5% whichever row was chosen, because edit() is told nothing of the row.
   */
  protected readonly edited = { submit: 'Save Changes', fields: fields('5%'), status: true };
}
