/*
 * Puts the `IONIC` set on a page by binding it to the shared gallery, which builds the list.
 */
import { Component } from '@angular/core';
import { IconGalleryComponent } from './icon-gallery.component';
import { IONIC } from './sets/ionic';

@Component({
  selector: 'app-icon-ionic',
  imports: [IconGalleryComponent],
  template: '<app-icon-gallery [set]="set" />',
})
export default class IconIonicComponent {
  protected readonly set = IONIC;
}
