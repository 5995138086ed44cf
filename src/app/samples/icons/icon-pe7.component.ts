/*
 * Puts the `PE7` set on a page by giving the shared gallery that one object to draw from.
 */
import { Component } from '@angular/core';
import { IconGalleryComponent } from './icon-gallery.component';
import { PE7 } from './sets/pe7';

@Component({
  selector: 'app-icon-pe7',
  imports: [IconGalleryComponent],
  template: '<app-icon-gallery [set]="set" />',
})
export default class IconPe7Component {
  protected readonly set = PE7;
}
