/*
 * Puts the `TYPICON` set on a page; the gallery also takes the class for its list items from it.
 */
import { Component } from '@angular/core';
import { IconGalleryComponent } from './icon-gallery.component';
import { TYPICON } from './sets/typicon';

@Component({
  selector: 'app-icon-typicon',
  imports: [IconGalleryComponent],
  template: '<app-icon-gallery [set]="set" />',
})
export default class IconTypiconComponent {
  protected readonly set = TYPICON;
}
