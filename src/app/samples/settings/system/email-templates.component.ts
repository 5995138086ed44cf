/*
 * Lists email templates and opens dialogs to add, edit or delete one. The entries form owns the
 * three dialogs, and the buttons of each row reach its edit() and remove() through the #form
 * reference. Neither call passes the row, so one edit dialog with fixed sample values serves each
 * template. The add dialog needs no call from here, as the form has its own button for it.
 */
import { Component } from '@angular/core';
import { EditDeleteComponent } from '../parts/edit-delete.component';
import { EntriesFormComponent } from '../parts/entries-form.component';
import { Field } from '../parts/settings-field.component';

/**
 * Both dialogs get the same three fields and differ only in first values. The return type keeps
 * 'richText' a literal, where inference would widen it to string.
 */
const fields = (title: string, subject: string): readonly Field[] => [
  { label: 'Title', placeholder: 'Enter Title', value: title },
  { label: 'Subject', placeholder: 'Enter Subject', value: subject },
  { label: 'Descriptions', hint: 'Template Content', kind: 'richText' },
];

@Component({
  selector: 'app-email-templates',
  imports: [EditDeleteComponent, EntriesFormComponent],
  template: `
    <app-entries-form
      #form
      size="lg"
      heading="Email Templates"
      about="Email Templates Configuration"
      entry="Email Template"
      [added]="added"
      [edited]="edited"
    >
      <div class="card">
        <div class="card-body row g-3">
          @for (template of templates; track template) {
            <div class="col-md-6 col-xxl-4">
              <div class="d-flex align-items-center gap-2 border rounded p-3">
                <h3 class="h6 m-0 me-auto">{{ template }}</h3>
                <app-sample-edit-delete
                  [name]="template"
                  (edit)="form.edit()"
                  (remove)="form.remove()"
                />
              </div>
            </div>
          }
        </div>
      </div>
    </app-entries-form>
  `,
})
export default class EmailTemplatesComponent {
  /**
   * Tracked by their text, so no two may be equal.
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
  protected readonly added = { submit: 'Submit', fields: fields('', ''), status: true };
  /**
   * The title starts as 'Email Verification' and the subject as 'English'; the rich text takes no
   * first value.
   */
  protected readonly edited = {
    submit: 'Edit',
    fields: fields('Email Verification', 'English'),
    status: true,
  };
}
