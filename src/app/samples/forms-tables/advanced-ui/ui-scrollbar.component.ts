/*
 * Feeds two generated lists of texts to four scroll samples. The horizontal pair shares one list
 * and the vertical pair the other; within the horizontal pair the difference is `cut`, which hides
 * the vertical overflow. The scroll component takes its texts as a readonly array, so sharing them
 * is no problem.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { SampleScrollComponent } from './sample-scroll.component';

const PASSAGE = [
  'Lorem Ipsum is simply dummy text of the printing and typesetting industry.',
  "Lorem Ipsum has been the industry's standard dummy text ever since the 1500s,",
  'when an unknown printer took a galley of type and scrambled it to make a type specimen book.',
  'It has survived not only five centuries, but also the leap into electronic typesetting,',
  'remaining essentially unchanged.',
];

/**
 * Joins the whole passage anew for each entry and ends it with the index, so the entries differ: a
 * count of 10 ends in 0 to 9.
 */
const texts = (count: number, between: string) =>
  Array.from({ length: count }, (_, index) => `'${PASSAGE.join(between)}${index}`);

@Component({
  selector: 'app-ui-scrollbar',
  imports: [PageHeaderComponent, SampleCardComponent, SampleScrollComponent],
  template: `
    <app-page-header heading="Scroll Bar" />
    <div class="row">
      <app-sample-card class="col-md-6" heading="Horizontal Scroll">
        <app-sample-scroll label="Horizontal Scroll" across cut [texts]="horizontalScroll" />
      </app-sample-card>
      <app-sample-card class="col-md-6" heading="Vertical Scroll">
        <app-sample-scroll label="Vertical Scroll" [texts]="verticalScroll" />
      </app-sample-card>
      <app-sample-card class="col-md-6" heading="Small Size Scroll">
        <app-sample-scroll label="Small Size Scroll" [texts]="verticalScroll" />
      </app-sample-card>
      <app-sample-card class="col-md-6" heading="Visible Scroll">
        <app-sample-scroll label="Visible Scroll" across [texts]="horizontalScroll" />
      </app-sample-card>
    </div>
  `,
})
export default class UiScrollbarComponent {
  /**
   * The line breaks in the separator collapse to a space on the page, as the paragraphs use normal
   * white space. With a hundred long texts, drawing just those in view matters most here.
   */
  protected readonly horizontalScroll = texts(100, '\n  ');
  protected readonly verticalScroll = texts(10, ' ');
}
