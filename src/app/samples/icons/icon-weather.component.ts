/*
 * Puts the `WEATHER` set on a page by binding it to the gallery, which turns it into icons.
 */
import { Component } from '@angular/core';
import { IconGalleryComponent } from './icon-gallery.component';
import { WEATHER } from './sets/weather';

@Component({
  selector: 'app-icon-weather',
  imports: [IconGalleryComponent],
  template: '<app-icon-gallery [set]="set" />',
})
export default class IconWeatherComponent {
  protected readonly set = WEATHER;
}
