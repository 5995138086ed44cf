/*
 * Puts the `SIMPLELINE` set on a page; the gallery reads headings, icon names and stylesheet name
 * from the object.
 */
import { Component } from '@angular/core';
import { IconGalleryComponent } from './icon-gallery.component';
import { SIMPLELINE } from './sets/simpleline';

@Component({
  selector: 'app-icon-simpleline',
  imports: [IconGalleryComponent],
  template: '<app-icon-gallery [set]="set" />',
})
export default class IconSimplelineComponent {
  protected readonly set = SIMPLELINE;
}
