/*
 * Shows a settings page listing three tax rates, each as a field with edit and delete buttons
 * inside it. The rates are fixed in the class, and the dialogs are opened from the template
 * without passing on the chosen rate.
 */
import { Component } from '@angular/core';
import { ConfirmDeleteComponent } from '../../../ui/confirm-delete.component';
import { EditDeleteComponent } from '../parts/edit-delete.component';
import { FieldComponent } from '../parts/field.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/**
 * Only the rate takes the argument; the name field has just its placeholder in both dialogs.
 */
const fields = (rate: string) => [
  { label: 'Name', placeholder: 'Enter Name' },
  { label: 'Tax Rate %', placeholder: 'Enter Tax Rate', value: rate },
];

@Component({
  selector: 'app-tax-rates',
  imports: [
    ConfirmDeleteComponent,
    EditDeleteComponent,
    FieldComponent,
    FieldDialogComponent,
    SettingsFormComponent,
  ],
  template: `
    <app-settings-form heading="Tax Rates" about="Tax Rates Configuration">
      <button
        headButton
        type="button"
        class="btn btn-outline-light btn-icon"
        aria-label="Add Tax Rate"
        (click)="add.open()"
      >
        <i class="ti ti-plus" aria-hidden="true"></i>
      </button>
      <div class="card">
        <div class="card-body">
          @for (rate of rates; track rate.label) {
            <app-field [field]="rate">
              <app-edit-delete [name]="rate.label" (edit)="edit.open()" (remove)="remove.open()" />
            </app-field>
          }
        </div>
      </div>
    </app-settings-form>
    <app-field-dialog
      #add
      heading="Add Tax Rate"
      submitText="Add Tax Rate"
      [fields]="added"
      [status]="false"
    />
    <app-field-dialog
      #edit
      heading="Edit Tax Rate"
      submitText="Save Changes"
      [fields]="edited"
      [status]="true"
    />
    <app-confirm-delete #remove staysOpen />
  `,
})
export class TaxRatesComponent {
  /**
   * The label does three jobs: it captions the field, names the edit and delete buttons and is the
   * track key, so it must be unique. The value is text that includes the percent sign, not a
   * number to calculate with.
   */
  protected readonly rates = [
    { label: 'VAT', value: '16%' },
    { label: 'GST', value: '14%' },
    { label: 'HST', value: '12%' },
  ];
  protected readonly added = fields('');
  /**
   * The edit dialog is given '5%' whichever rate was clicked.
   */
  protected readonly edited = fields('5%');
}
