/*
 * Hands the shared settings frame its heading and two links, to the storage page and to the banned
 * addresses. The link targets come from the common route names.
 */
import { Component } from '@angular/core';
import { routes } from '../../../core/route-names';
import { SettingsFrameComponent } from '../../../shell/general-settings/settings-frame.component';

@Component({
  selector: 'app-other-settings',
  imports: [SettingsFrameComponent],
  template: `<app-settings-frame withPage heading="Other Settings" [pages]="pages" />`,
})
export default class OtherSettingsComponent {
  protected readonly pages = [
    { text: 'Storage', link: routes.storage },
    { text: 'Ban IP Address', link: routes.banIpAddress },
  ];
}
