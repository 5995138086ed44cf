/*
 * Shows one plain settings field for each name in a fixed list, laid out as a grid inside the
 * shared settings form.
 */
import { Component } from '@angular/core';
import { SettingsFieldComponent } from '../parts/settings-field.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/**
 * Fields are tracked by label, so each label may stand in the list once.
 */
@Component({
  selector: 'app-prefixes',
  imports: [SettingsFieldComponent, SettingsFormComponent],
  template: `
    <app-settings-form
      heading="Prefixes"
      about="Personalize your path and settings of your website"
    >
      <div class="card">
        <div class="card-body row">
          @for (field of fields; track field.label) {
            <app-settings-field class="col-sm-6 col-xl-3" [field]="field" />
          }
        </div>
      </div>
    </app-settings-form>
  `,
})
export default class PrefixesComponent {
  /**
   * The names are wrapped as objects because the field component takes a description: 'Students'
   * becomes { label: 'Students' }, with kind, hint and placeholder left out.
   */
  protected readonly fields = [
    'Students',
    'Teachers',
    'Parents',
    'Guardians',
    'Subjects',
    'Class',
    'Sections',
    'Home Work',
    'Department',
    'Designation',
    'Notice Board',
    'Attendance',
    'Time Table',
    'Sports',
    'Syllabus',
    'Class Room',
  ].map((label) => ({ label }));
}
