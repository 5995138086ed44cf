/*
 * Shows a card for each sign-in provider in a fixed list, inside the shared settings form. The
 * template passes each record whole to the connection card, which does the drawing.
 */
import { Component } from '@angular/core';
import { Connection, ConnectionCardComponent } from '../parts/connection-card.component';
import { SettingsFormComponent } from '../parts/settings-form.component';

/**
 * Cards are tracked by provider name, so the names must stay distinct.
 */
@Component({
  selector: 'app-social-authentication',
  imports: [ConnectionCardComponent, SettingsFormComponent],
  template: `
    <app-settings-form
      heading="Social Authentication"
      about="Personalize your path and settings of your website"
    >
      <div class="row g-3">
        @for (provider of providers; track provider.name) {
          <div class="col-md-6 col-xxl-4">
            <app-connection-card [connection]="provider" />
          </div>
        }
      </div>
    </app-settings-form>
  `,
})
export default class SocialAuthenticationComponent {
  /**
   * Facebook is the one entry marked as connected; the other two leave the flag out, so it reaches
   * the card as undefined and not as false.
   */
  protected readonly providers: readonly Connection[] = [
    {
      name: 'Facebook',
      picture: 'assets/img/icons/fb-icon.svg',
      text: 'Connect with friends, family and other people you know.',
      connected: true,
    },
    {
      name: 'Twitter',
      picture: 'assets/img/icons/twitter-icon.svg',
      text: 'Communicate and stay connected through the exchange of quick, frequent messages',
    },
    {
      name: 'Google',
      picture: 'assets/img/icons/google-icon.svg',
      text: "Google has many special features to help you find exactly what you're looking for.",
    },
  ];
}
