/*
 * Lists the sample side panels and lets only one of them be open after a click on a trigger. The
 * constants hold the ids, words and edges, while the open state lives in the panels themselves.
 * The component finds the panels through a view query, and toggle asks, closes and opens them.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, viewChildren } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { SidePanelComponent } from './side-panel.component';

const BACKDROP_SAMPLES = [
  {
    id: 'offcanvasScrolling',
    trigger: 'Enable body scrolling',
    title: 'Colored with scrolling',
    page: 'usable',
  },
  {
    id: 'offcanvasWithBackdrop',
    trigger: 'Enable backdrop (default)',
    title: 'Offcanvas with backdrop',
    page: 'locked',
  },
  {
    id: 'offcanvasWithBothOptions',
    trigger: 'Enable both scrolling & backdrop',
    title: 'Backdroped with scrolling',
    page: 'scrolls',
  },
] as const;

/**
 * As const keeps each edge as one of four literal words instead of a plain string.
 */
const EDGE_SAMPLES = [
  { id: 'offcanvasTop', trigger: 'Toggle Top offcanvas', title: 'Offcanvas Top', edge: 'top' },
  {
    id: 'offcanvasRight',
    trigger: 'Toggle right offcanvas',
    title: 'Offcanvas right',
    edge: 'end',
  },
  {
    id: 'offcanvasBottom',
    trigger: 'Toggle bottom offcanvas',
    title: 'Offcanvas bottom',
    edge: 'bottom',
  },
  {
    id: 'offcanvasLeft',
    trigger: 'Toggle Left offcanvas',
    title: 'Offcanvas Left',
    edge: 'start',
  },
] as const;

const EDGES = [
  { edge: 'start', place: 'left', more: ' (shown above)' },
  { edge: 'end', place: 'right', more: '' },
  { edge: 'top', place: 'top', more: '' },
  { edge: 'bottom', place: 'bottom', more: '' },
];

@Component({
  selector: 'app-ui-offcanvas',
  imports: [NgTemplateOutlet, PageHeaderComponent, SampleCardComponent, SidePanelComponent],
  templateUrl: './ui-offcanvas.component.html',
})
export default class UiOffcanvasComponent {
  protected readonly backdropSamples = BACKDROP_SAMPLES;
  protected readonly edgeSamples = EDGE_SAMPLES;
  protected readonly edges = EDGES;
  /**
   * A signal query: each call returns the panels that the view holds at that moment.
   */
  private readonly panels = viewChildren(SidePanelComponent);

  /** One panel at a time; the trigger of an open one closes it. */
  protected toggle(panel: SidePanelComponent): void {
    // Read before the loop, since the loop closes the given panel too. If it was open, all panels
    // end closed; if it was closed, the others close first and then it opens.
    const opens = !panel.isOpen();
    for (const other of this.panels()) other.close();
    if (opens) panel.open();
  }
}
