/*
 * Puts the `THEMIFY` set on a page, leaving the list and the glyph styles to the shared gallery.
 */
import { Component } from '@angular/core';
import { IconGalleryComponent } from './icon-gallery.component';
import { THEMIFY } from './sets/themify';

@Component({
  selector: 'app-icon-themify',
  imports: [IconGalleryComponent],
  template: '<app-icon-gallery [set]="set" />',
})
export default class IconThemifyComponent {
  protected readonly set = THEMIFY;
}
