/*
 * Holds the sample apps that can be connected, each with a text and a list of needs. The literal
 * entries carry only what differs, and a map after them fills in the service and the icon path
 * when the component is made.
 */
import { Component } from '@angular/core';
import { SettingsHeadComponent } from '../../../shell/general-settings/settings-head.component';
import { DialogComponent } from '../../../ui/dialog.component';

@Component({
  selector: 'app-connected-apps',
  imports: [DialogComponent, SettingsHeadComponent],
  templateUrl: './connected-apps.component.html',
  styles: '.about { flex: 1 1 14rem }',
})
export default class ConnectedAppsComponent {
  /**
   * In the map the spread comes first, so the service worked out after it replaces the entry's
   * own. An entry without one takes its name: the first gets 'Slack', while the third keeps
   * 'Email'. Icons go by position, the third being connected-app-03.svg, so an entry put in the
   * middle shifts the pictures of those after it unless the files are renumbered too.
   */
  protected readonly apps = [
    {
      name: 'Slack',
      text: 'Team communication platform with channels for group discussions and direct messaging.',
      needs: [
        'New Slack Workspace for communication',
        'Slack API to interact with Slack',
        'Implement OAuth 2.0 for authorization',
      ],
    },
    {
      name: 'Google Calendar',
      text: 'Google Calendar is a web-based scheduling tool that allows users to create, manage, and share events.',
      needs: [
        'New Google Calendar for school events',
        'Google Calendar API to interact with Google Calendar',
        'Implement OAuth 2.0 for authorization',
      ],
    },
    {
      name: 'Gmail',
      service: 'Email',
      text: 'Gmail is a free email service by Google that offers robust spam protection & 15GB of storage.',
      needs: [
        'New Email account for communication',
        'Email API to interact with Email',
        'Implement OAuth 2.0 for authorization',
      ],
    },
    {
      name: 'Github',
      text: 'GitHub is a web-based platform for version control and collaboration, allowing developers to host and review code',
      needs: [
        'New Github Repository for collaboration',
        'Github API to interact with Github',
        'Implement OAuth 2.0 for authorization',
      ],
    },
  ].map((app, index) => ({
    ...app,
    service: app.service ?? app.name,
    icon: `assets/img/icons/connected-app-0${index + 1}.svg`,
  }));
}
