/*
 * Gives the shared settings frame its heading and a fixed list of links, and leaves the rest to
 * that frame.
 */
import { Component } from '@angular/core';
import { routes } from '../../core/route-names';
import { SettingsFrameComponent } from './settings-frame.component';

/** The frame of the account and school settings. */
@Component({
  selector: 'app-general-settings',
  imports: [SettingsFrameComponent],
  template: `<app-settings-frame heading="General Settings" [pages]="pages" />`,
})
export default class GeneralSettingsComponent {
  /**
   * The frame shows these in this order and leaves out those the person's role may not open.
   */
  protected readonly pages = [
    { text: 'Profile Settings', link: routes.profileSettings },
    { text: "Paramètres de l'école", link: routes.vadovoSettings },
    { text: 'Security Settings', link: routes.securitySettings },
    { text: 'Notifications', link: routes.notificationsSettings },
    { text: 'Connected Apps', link: routes.connectedApps },
  ];
}
