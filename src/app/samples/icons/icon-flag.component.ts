/*
 * Puts the `FLAG` set on a page; the gallery component renders it and loads the matching glyph
 * styles.
 */
import { Component } from '@angular/core';
import { IconGalleryComponent } from './icon-gallery.component';
import { FLAG } from './sets/flag';

@Component({
  selector: 'app-icon-flag',
  imports: [IconGalleryComponent],
  template: '<app-icon-gallery [set]="set" />',
})
export default class IconFlagComponent {
  protected readonly set = FLAG;
}
