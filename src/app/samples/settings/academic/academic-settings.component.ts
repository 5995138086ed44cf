import { Component } from '@angular/core';
import { routes } from '../../../core/route-names';
import { SettingsFrameComponent } from '../../../shell/general-settings/settings-frame.component';

@Component({
  selector: 'app-academic-settings',
  imports: [SettingsFrameComponent],
  template: `<app-settings-frame heading="Academic Settings" [pages]="pages" />`,
})
export default class AcademicSettingsComponent {
  protected readonly pages = [
    // The link leads to the school's real settings, and is marked on the sample form of this section.
    {
      text: 'School Settings',
      link: routes.vadovoSettings,
      at: '/academic-settings/vadovo-settings',
    },
    { text: 'Religion', link: routes.religion },
  ];
}
