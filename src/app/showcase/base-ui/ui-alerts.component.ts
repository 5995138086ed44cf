/*
 * Builds one sample alert for each colour in the shared list, with its label and icon, for the
 * template to show. Bootstrap is imported for its side effect alone.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import 'bootstrap';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { capital, COLOURS } from '../samples';

const ICONS = {
  primary: 'mood-smile',
  secondary: 'triangles',
  success: 'checks',
  danger: 'trash-x',
  warning: 'alert-triangle',
  info: 'info-circle',
  light: 'triangles',
  dark: 'refresh',
};

/** Alerts; Bootstrap's own script closes them. */
@Component({
  selector: 'app-ui-alerts',
  imports: [NgTemplateOutlet, PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-alerts.component.html',
})
export class UiAlertsComponent {
  /**
   * The closing label differs from the colour's name only for danger, which reads "Error".
   */
  protected readonly alerts = COLOURS.map((colour) => ({
    colour,
    label: capital(colour),
    closingLabel: colour === 'danger' ? 'Error' : capital(colour),
    icon: ICONS[colour],
  }));
}
