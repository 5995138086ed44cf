/*
 * Shows a settings page listing the names of email templates, with large dialogs for adding and
 * editing one. Title and subject come from the fields function, while the body is a rich text
 * editor placed inside each dialog as projected content. The list, the dialogs and their starting
 * values are independent of each other: the buttons only open a dialog.
 */
import { Component } from '@angular/core';
import { ConfirmDeleteComponent } from '../../../ui/confirm-delete.component';
import { RichTextComponent } from '../../../ui/rich-text.component';
import { EditDeleteComponent } from '../parts/edit-delete.component';
import { FieldDialogComponent } from '../parts/field-dialog.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/**
 * Title first, then subject; both are strings, so a swapped call would still compile.
 */
const fields = (title: string, subject: string) => [
  { label: 'Title', placeholder: 'Enter Title', value: title },
  { label: 'Subject', placeholder: 'Enter Subject', value: subject },
];

/**
 * Each field dialog has its own editor, so the two do not share an instance. Neither editor is
 * bound to any text here; only its label is set.
 */
@Component({
  selector: 'app-email-templates',
  imports: [
    ConfirmDeleteComponent,
    EditDeleteComponent,
    FieldDialogComponent,
    RichTextComponent,
    SettingsFormComponent,
  ],
  template: `
    <app-settings-form heading="Email Templates" about="Email Templates Configuration">
      <button
        headButton
        type="button"
        class="btn btn-outline-light btn-icon"
        aria-label="Add Email Template"
        (click)="add.open()"
      >
        <i class="ti ti-plus" aria-hidden="true"></i>
      </button>
      <div class="card">
        <div class="card-body row g-3">
          @for (template of templates; track template) {
            <div class="col-md-6 col-xxl-4">
              <div class="d-flex align-items-center gap-2 border rounded p-3">
                <h3 class="h6 m-0 me-auto">{{ template }}</h3>
                <app-edit-delete [name]="template" (edit)="edit.open()" (remove)="remove.open()" />
              </div>
            </div>
          }
        </div>
      </div>
    </app-settings-form>
    <app-field-dialog
      #add
      size="lg"
      heading="Add Email Template"
      submitText="Submit"
      [fields]="added"
      [status]="true"
    >
      <h3 class="h6">Template Content</h3>
      <app-rich-text label="Descriptions" />
    </app-field-dialog>
    <app-field-dialog
      #edit
      size="lg"
      heading="Edit Email Template"
      submitText="Edit"
      [fields]="edited"
      [status]="true"
    >
      <h3 class="h6">Template Content</h3>
      <app-rich-text label="Descriptions" />
    </app-field-dialog>
    <app-confirm-delete #remove staysOpen />
  `,
})
export class EmailTemplatesComponent {
  /**
   * Plain names that serve as heading, button name and track key, so a repeated one would give the
   * loop duplicate keys.
   */
  protected readonly templates = [
    'Email Verification',
    'Welcome Email',
    'Feature Announcement',
    'Plan Announcement',
    'User Remainder',
    'Feedback Request',
    'Plan Removal Remainder',
    'Plan Expired',
    'Policy Update Notice',
  ];
  protected readonly added = fields('', '');
  /**
   * The edit dialog gets these two texts for whichever template is clicked; 'English' fills the
   * subject.
   */
  protected readonly edited = fields('Email Verification', 'English');
}
