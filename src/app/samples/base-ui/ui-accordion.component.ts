/*
 * Gives the template four accordion samples and three items to build them from. The bare
 * `bootstrap` import runs the library for its side effects: its own click handlers open and close
 * the panels, so the class needs no methods.
 */
import { Component } from '@angular/core';
import 'bootstrap';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';

/**
 * The ids must differ, as all four samples stand on one page. `bordered` and `without-arrow` are
 * styled below, `accordion-flush` by Bootstrap.
 */
const SAMPLES = [
  { title: 'Default Accordion', id: 'accordionExample', prefix: '', look: '' },
  {
    title: 'Flush Accordions',
    id: 'accordionFlushExample',
    prefix: 'flush-',
    look: 'accordion-flush',
  },
  {
    title: 'Bordered Accordions',
    id: 'BorderedaccordionExample',
    prefix: 'Bordered',
    look: 'bordered',
  },
  {
    title: 'Accordion Without Arrow',
    id: 'withoutarrowaccordionExample',
    prefix: 'withoutarrow',
    look: 'without-arrow',
  },
];

const ITEMS = [
  { number: 1, name: 'One', ordinal: 'first' },
  { number: 2, name: 'Two', ordinal: 'second' },
  { number: 3, name: 'Three', ordinal: 'third' },
];

/**
 * Bootstrap draws the arrow as the button's `::after`, so hiding that removes it. `overflow:
 * hidden` clips the square buttons to the rounded item.
 */
@Component({
  selector: 'app-ui-accordion',
  imports: [PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-accordion.component.html',
  styles: `
    .bordered .accordion-item {
      margin-bottom: 0.75rem;
      border: 1px solid var(--bs-primary);
      border-radius: var(--bs-border-radius);
      overflow: hidden;
    }
    .without-arrow .accordion-button::after {
      display: none;
    }
  `,
})
export default class UiAccordionComponent {
  protected readonly samples = SAMPLES;
  protected readonly items = ITEMS;
}
