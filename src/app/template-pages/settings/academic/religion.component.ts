/*
 * Shows a settings page with one card for each of three religions written into the template. The
 * buttons call the dialogs directly through the template variables add, edit and remove, so the
 * class holds no handlers and only supplies the field description.
 */
import { Component } from '@angular/core';
import { ConfirmDeleteComponent } from '../../../ui/confirm-delete.component';
import { SwitchComponent } from '../../../ui/switch.component';
import { EditDeleteComponent } from '../parts/edit-delete.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/**
 * The names in the loop are also its track keys, so they must stay distinct. The edit and remove
 * dialogs are opened without an argument: a single instance of each serves the three cards and is
 * not told which one was clicked.
 */
@Component({
  selector: 'app-religion',
  imports: [
    ConfirmDeleteComponent,
    EditDeleteComponent,
    FieldDialogComponent,
    SettingsFormComponent,
    SwitchComponent,
  ],
  template: `
    <app-settings-form heading="Religion" about="Religion Settings Configuration">
      <button
        headButton
        type="button"
        class="btn btn-outline-light btn-icon"
        aria-label="Add Religion"
        (click)="add.open()"
      >
        <i class="ti ti-plus" aria-hidden="true"></i>
      </button>
      <div class="row g-3">
        @for (religion of ['Hindu', 'Christian', 'Islam']; track religion) {
          <div class="col-md-6 col-xl-4">
            <div class="card m-0">
              <div class="card-body d-flex align-items-center gap-2">
                <h3 class="h6 m-0 me-auto">{{ religion }}</h3>
                <app-switch nameless [label]="religion" [checked]="false" />
                <app-edit-delete [name]="religion" (edit)="edit.open()" (remove)="remove.open()" />
              </div>
            </div>
          </div>
        }
      </div>
    </app-settings-form>
    <app-field-dialog
      #add
      closes
      heading="Add Religion"
      submitText="Add Religion"
      [fields]="fields"
      [status]="false"
    />
    <app-field-dialog
      #edit
      closes
      heading="Edit Religion"
      submitText="Save Changes"
      [fields]="fields"
      [status]="true"
    />
    <app-confirm-delete #remove />
  `,
})
export class ReligionComponent {
  /**
   * Both dialogs bind this same array, so a change to it shows in adding and in editing. It
   * carries no preset value.
   */
  protected readonly fields = [{ label: 'Name', placeholder: 'Enter Name' }];
}
