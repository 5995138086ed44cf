/*
 * Shows a settings page with two cards of custom fields and the dialogs for adding, editing and
 * removing one. The cards draw their inputs from one list of labels, while the two field dialogs
 * get their descriptions from the fields function. Opening a dialog happens wholly in the
 * template, through the variables add, edit and remove.
 */
import { Component } from '@angular/core';
import { ConfirmDeleteComponent } from '../../../ui/confirm-delete.component';
import { EditDeleteComponent } from '../parts/edit-delete.component';
import { Field, FieldComponent } from '../parts/field.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/**
 * Puts the same value into the label, type, default value and required fields; the select takes
 * none and has only its placeholder and options. With 'Text' the four fields read 'Text', with ''
 * they are blank.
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
  imports: [
    ConfirmDeleteComponent,
    EditDeleteComponent,
    FieldComponent,
    FieldDialogComponent,
    SettingsFormComponent,
  ],
  template: `
    <app-settings-form heading="Custom Fields" about="Custom Fields configuration">
      <button
        headButton
        type="button"
        class="btn btn-outline-light btn-icon"
        aria-label="Add Custom Field"
        (click)="add.open()"
      >
        <i class="ti ti-plus" aria-hidden="true"></i>
      </button>
      @for (card of ['Expense', 'Transaction']; track card) {
        <section class="card">
          <div class="card-header">
            <h3 class="card-title">{{ card }}</h3>
            <app-edit-delete [name]="card" (edit)="edit.open()" (remove)="remove.open()" />
          </div>
          <div class="card-body row">
            @for (field of shown; track field.label) {
              <app-field class="col-md-4" [field]="field" />
            }
          </div>
        </section>
      }
    </app-settings-form>
    <app-field-dialog
      #add
      heading="Add Custom Field"
      submitText="Add Field"
      [fields]="added"
      [status]="false"
    />
    <app-field-dialog
      #edit
      heading="Edit Custom Field"
      submitText="Save Changes"
      [fields]="edited"
      [status]="false"
    />
    <app-confirm-delete #remove staysOpen />
  `,
})
export class CustomFieldsComponent {
  /**
   * Wraps each label in an object because app-field takes a field description. The template tracks
   * by label, so the labels must differ from each other. Both cards draw this same list.
   */
  protected readonly shown = ['Label', 'Type', 'Default Value', 'Required Value', 'Status'].map(
    (label) => ({ label }),
  );
  /**
   * Built once per component, so each dialog keeps the same array between openings.
   */
  protected readonly added = fields('');
  protected readonly edited = fields('Text');
}
