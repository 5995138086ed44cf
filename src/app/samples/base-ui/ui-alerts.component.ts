import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import 'bootstrap';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { capital, COLOURS } from '../sample-data';

/** Written whole: the icon font is cut to the names found in the code. */
const ICONS = {
  primary: 'ti-mood-smile',
  secondary: 'ti-triangles',
  success: 'ti-checks',
  danger: 'ti-trash-x',
  warning: 'ti-alert-triangle',
  info: 'ti-info-circle',
  light: 'ti-triangles',
  dark: 'ti-refresh',
};

/** Alerts; Bootstrap's own script closes them. */
@Component({
  selector: 'app-ui-alerts',
  imports: [NgTemplateOutlet, PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-alerts.component.html',
})
export default class UiAlertsComponent {
  protected readonly alerts = COLOURS.map((colour) => ({
    colour,
    label: capital(colour),
    closingLabel: colour === 'danger' ? 'Error' : capital(colour),
    icon: ICONS[colour],
  }));
}
