/*
 * Hands the settings frame its heading and the list of system pages.
 */
import { Component } from '@angular/core';
import { routes } from '../../../core/route-names';
import { SettingsFrameComponent } from '../../../shell/general-settings/settings-frame.component';

@Component({
  selector: 'app-system-settings',
  imports: [SettingsFrameComponent],
  template: `<app-settings-frame withPage heading="System Settings" [pages]="pages" />`,
})
export default class SystemSettingsComponent {
  /**
   * Links are taken from the shared route names and not spelled out here, so that they follow a
   * path changed there.
   */
  protected readonly pages = [
    { text: 'Email Settings', link: routes.emailSettings },
    { text: 'Email Templates', link: routes.emailTemplates },
    { text: 'SMS Settings', link: routes.smsSettings },
    { text: 'OTP', link: routes.otpSettings },
    { text: 'GDPR Cookies', link: routes.gdprCookies },
  ];
}
