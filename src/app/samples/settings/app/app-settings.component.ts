/*
 * Hands the shared settings frame its heading and two links, to the invoice settings and to the
 * custom fields. The link targets come from the common route names.
 */
import { Component } from '@angular/core';
import { routes } from '../../../core/route-names';
import { SettingsFrameComponent } from '../../../shell/general-settings/settings-frame.component';

@Component({
  selector: 'app-app-settings',
  imports: [SettingsFrameComponent],
  template: `<app-settings-frame withPage heading="App Settings" [pages]="pages" />`,
})
export default class AppSettingsComponent {
  protected readonly pages = [
    { text: 'Invoice Settings', link: routes.invoiceSettings },
    { text: 'Custom Fields', link: routes.customFields },
  ];
}
