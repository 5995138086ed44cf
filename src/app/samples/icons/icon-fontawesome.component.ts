/*
 * Puts the `FONTAWESOME` set on a page through the gallery's required `set` input; no icon logic
 * lives here.
 */
import { Component } from '@angular/core';
import { IconGalleryComponent } from './icon-gallery.component';
import { FONTAWESOME } from './sets/fontawesome';

@Component({
  selector: 'app-icon-fontawesome',
  imports: [IconGalleryComponent],
  template: '<app-icon-gallery [set]="set" />',
})
export default class IconFontawesomeComponent {
  protected readonly set = FONTAWESOME;
}
