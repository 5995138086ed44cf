/*
 * Shows a grid of switches, one for each module name in a fixed list, inside the shared settings
 * form. The names serve as both the labels and the loop's keys, and each switch starts off.
 */
import { Component } from '@angular/core';
import { SwitchComponent } from '../../../ui/switch.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/**
 * The loop tracks by the name itself, so a name entered twice would give two items the same key.
 */
@Component({
  selector: 'app-preferences',
  imports: [SettingsFormComponent, SwitchComponent],
  template: `
    <app-settings-form
      heading="Preferences"
      about="Personalize your path and settings of your website"
    >
      <div class="card">
        <div class="card-body row g-3">
          @for (module of modules; track module) {
            <div class="col-sm-6 col-xl-4 col-xxl-3">
              <app-switch class="border rounded p-3" [label]="module" [checked]="false" />
            </div>
          }
        </div>
      </div>
    </app-settings-form>
  `,
})
export default class PreferencesComponent {
  /**
   * Switches appear in the order of this list.
   */
  protected readonly modules = [
    'Students',
    'Teachers',
    'Guardians',
    'Parents',
    'Classes',
    'Examinations',
    'Fees Collection',
    'Library',
    'Sports',
    'Hostel',
    'Transport',
    'Reports',
    'Departent',
    'Designation',
    'Staffs',
    'Accounts',
  ];
}
