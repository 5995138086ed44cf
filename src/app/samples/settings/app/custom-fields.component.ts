/*
 * Shows two sample cards of custom fields and the forms to add or edit one. The buttons on a card
 * call edit() and remove() on the entries form through its template variable. The cards and the
 * forms draw on separate lists of labels, so a change to one leaves the other as it was.
 */
import { Component } from '@angular/core';
import { EditDeleteComponent } from '../parts/edit-delete.component';
import { EntriesFormComponent } from '../parts/entries-form.component';
import { Field, SettingsFieldComponent } from '../parts/settings-field.component';

/**
 * The value goes into four of the five fields, and the select gets none: fields('Text') puts Text
 * into Label, Type, Default Value and Required.
 */
const fields = (value: string): readonly Field[] => [
  {
    label: 'Choose Fields For',
    kind: 'select',
    placeholder: 'Select',
    options: ['Select', 'Expense', 'Inventory'],
  },
  { label: 'Label', placeholder: 'Enter Label', value },
  { label: 'Type', placeholder: 'Enter Type', value },
  { label: 'Default Value', placeholder: 'Enter Value', value },
  { label: 'Required', value },
];

@Component({
  selector: 'app-custom-fields',
  imports: [EditDeleteComponent, EntriesFormComponent, SettingsFieldComponent],
  template: `
    <app-entries-form
      #form
      heading="Custom Fields"
      about="Custom Fields configuration"
      entry="Custom Field"
      [added]="added"
      [edited]="edited"
    >
      @for (card of ['Expense', 'Transaction']; track card) {
        <section class="card">
          <div class="card-header">
            <h3 class="card-title">{{ card }}</h3>
            <app-sample-edit-delete [name]="card" (edit)="form.edit()" (remove)="form.remove()" />
          </div>
          <div class="card-body row">
            @for (field of shown; track field.label) {
              <app-settings-field class="col-md-4" [field]="field" />
            }
          </div>
        </section>
      }
    </app-entries-form>
  `,
})
export default class CustomFieldsComponent {
  /**
   * Both cards show these same five labels. Each becomes the small object the field component
   * takes, so 'Type' turns into { label: 'Type' }. The label is also the track key, so it has to
   * be unique.
   */
  protected readonly shown = ['Label', 'Type', 'Default Value', 'Required Value', 'Status'].map(
    (label) => ({ label }),
  );
  protected readonly added = { submit: 'Add Field', fields: fields(''), status: false };
  protected readonly edited = { submit: 'Save Changes', fields: fields('Text'), status: false };
}
