/*
 * Puts the `FEATHER` set on a page by passing it to the shared gallery, which does the drawing.
 */
import { Component } from '@angular/core';
import { IconGalleryComponent } from './icon-gallery.component';
import { FEATHER } from './sets/feather';

@Component({
  selector: 'app-icon-feather',
  imports: [IconGalleryComponent],
  template: '<app-icon-gallery [set]="set" />',
})
export default class IconFeatherComponent {
  protected readonly set = FEATHER;
}
