/*
 * Describes eight carousels as data, turns their picture numbers into slides for the template, and
 * ties Bootstrap's instances to the life of the page. After the first render the carousels that
 * ask for it are started by hand. At the end each one has its running slide finished, then its
 * interval and its swipe timer stopped, in that order.
 */
import { afterNextRender, Component, ElementRef, inject } from '@angular/core';
import { Carousel } from 'bootstrap';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { endWithPage } from '../end-with-page';
import { SampleCardComponent } from '../sample-card.component';
import { SampleNoteComponent } from '../sample-note.component';

/**
 * Options of one carousel. The optional flags may be left out, and undefined then counts as false.
 */
interface Sample {
  readonly title: string;
  readonly id: string;
  readonly note?: string;
  /**
   * Numbers in the names of the image files, in the order of the slides. No more than three, since
   * `PLACES` has words for only three.
   */
  readonly pictures: readonly number[];
  readonly controls?: 'link' | 'button';
  readonly hasIndicators?: boolean;
  /**
   * Also makes the words of each picture a plain `Slide`, see `samples` below.
   */
  readonly hasCaptions?: boolean;
  readonly fades?: boolean;
  /** Moves by its controls only. */
  readonly isStill?: boolean;
  /**
   * Milliseconds for each slide, matched by place. The list may be shorter than `pictures`; the
   * remaining slides then get no interval of their own.
   */
  readonly intervals?: readonly number[];
}

const SAMPLES: readonly Sample[] = [
  {
    title: 'Slides Only',
    id: 'carouselExampleSlidesOnly',
    note: 'The pictures carry `.d-block` and `.img-fluid`, so that the browser does not align them its own way.',
    pictures: [1, 3, 4],
  },
  {
    title: 'With Controls',
    id: 'carouselExampleControls',
    note: 'Adding in the previous and next controls:',
    pictures: [1, 3, 4],
    controls: 'link',
  },
  {
    title: 'With Indicators',
    id: 'carouselExampleIndicators',
    note: 'You can also add the indicators to the carousel, alongside the controls, too.',
    pictures: [1, 2, 4],
    controls: 'link',
    hasIndicators: true,
  },
  {
    title: 'With Captions',
    id: 'carouselExampleCaption',
    note: 'Add a caption to any slide with a `.carousel-caption` element inside it.',
    pictures: [1, 2, 3],
    controls: 'link',
    hasCaptions: true,
  },
  {
    title: 'Crossfade',
    id: 'carouselExampleFade',
    note: 'Add `.carousel-fade` to change the slides by a fade.',
    pictures: [1, 2, 3],
    controls: 'link',
    fades: true,
  },
  {
    title: 'Individual Interval',
    id: 'carouselExampleInterval',
    note: 'Add `data-bs-interval` to a slide to change the time before the next one comes.',
    pictures: [2, 3, 4],
    controls: 'link',
  },
  {
    title: 'Disable Touch Swiping',
    id: 'carouselExampleControlsNoTouching',
    pictures: [2, 3, 4],
    controls: 'button',
    isStill: true,
  },
  {
    title: 'Dark Variant',
    id: 'carouselExampleDark',
    pictures: [2, 3, 4],
    controls: 'button',
    hasIndicators: true,
    hasCaptions: true,
    intervals: [10000, 2000],
  },
];

const PLACES = ['First slide', 'Second slide', 'Third slide'];

@Component({
  selector: 'app-ui-carousel',
  imports: [PageHeaderComponent, SampleCardComponent, SampleNoteComponent],
  templateUrl: './ui-carousel.component.html',
  styleUrl: './ui-carousel.component.scss',
})
export default class UiCarouselComponent {
  /**
   * For `Dark Variant` the first slide gets `assets/img/img-2.jpg`, `Slide`, `First slide label`
   * and 10000, the second 2000, and the third an undefined interval. A sample with neither
   * captions nor `isStill`, such as `Crossfade`, gets `First slide` as its words.
   */
  protected readonly samples = SAMPLES.map((sample) => ({
    ...sample,
    slides: sample.pictures.map((picture, place) => ({
      picture: `assets/img/img-${picture}.jpg`,
      words: sample.hasCaptions || sample.isStill ? 'Slide' : PLACES[place],
      label: `${PLACES[place]} label`,
      interval: sample.intervals?.[place],
    })),
  }));
  protected readonly controls = [
    { way: 'prev', name: 'Previous' },
    { way: 'next', name: 'Next' },
  ];

  constructor() {
    // `inject` works only while the component is being constructed, so the element is taken here
    // and kept for the callback.
    const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Bootstrap starts carousels when the window has loaded, long before this page is opened.
    afterNextRender(() => {
      // Searches this page only, and only after rendering, when the slides exist.
      // `getOrCreateInstance` reuses an existing instance, so none gets two.
      for (const carousel of page.querySelectorAll('[data-bs-ride]')) {
        Carousel.getOrCreateInstance(carousel);
      }
    });
    // The selector also covers carousels without `data-bs-ride`, for which Bootstrap makes an
    // instance when a control is first used. Where no swipe timer is set, `clearTimeout` has no
    // effect.
    endWithPage(Carousel, '.carousel', (carousel, element) => {
      // A slide on its way must arrive first: it would look for its carousel later.
      element.querySelector('.carousel-item.active')?.dispatchEvent(new Event('transitionend'));
      // Clears the interval that would go on calling for the next slide.
      carousel.pause();
      // After a swipe it waits to go on by itself, and `pause` does not end that.
      clearTimeout((carousel as { touchTimeout?: number }).touchTimeout);
    });
  }
}
