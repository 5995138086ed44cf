/*
 * Puts the `MATERIAL` set on a page; its titles, tooltips and class names all reach the gallery in
 * one object.
 */
import { Component } from '@angular/core';
import { IconGalleryComponent } from './icon-gallery.component';
import { MATERIAL } from './sets/material';

@Component({
  selector: 'app-icon-material',
  imports: [IconGalleryComponent],
  template: '<app-icon-gallery [set]="set" />',
})
export default class IconMaterialComponent {
  protected readonly set = MATERIAL;
}
