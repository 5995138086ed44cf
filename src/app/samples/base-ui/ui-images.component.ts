/*
 * Supplies the pictures and Bootstrap classes that the template of this sample page shows. All
 * three fields are fixed data, so the page has no behaviour of its own.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { portrait } from '../sample-data';

@Component({
  selector: 'app-ui-images',
  imports: [PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-images.component.html',
})
export default class UiImagesComponent {
  protected readonly picture = 'assets/img/img-1.jpg';
  /**
   * The portraits have a width of 133, the other pictures one of 200.
   */
  protected readonly shapes = [
    { name: '.rounded', look: 'rounded img-fluid', width: 200, picture: 'assets/img/img-4.jpg' },
    {
      name: '.rounded-circle',
      look: 'rounded-circle img-fluid',
      width: 133,
      picture: portrait(3),
    },
    {
      name: '.img-thumbnail',
      look: 'img-thumbnail img-fluid',
      width: 200,
      picture: 'assets/img/img-1.jpg',
    },
    {
      name: '.rounded-pill',
      look: 'img-thumbnail rounded-pill',
      width: 133,
      picture: portrait(2),
    },
  ];
  /**
   * Auto margins move an image only when it is a block, so each look needs d-block beside its
   * margin class.
   */
  protected readonly places = [
    { title: 'Image Left Align', look: 'd-block me-auto' },
    { title: 'Image Center Align', look: 'd-block mx-auto' },
    { title: 'Image Right Align', look: 'd-block ms-auto' },
  ];
}
