/*
 * Holds the values, colours and classes of the sample progress bars in three groups: single bars,
 * moving ones and stacked ones. The first two share one card type, so the template can treat them
 * alike. Properties that a sample does not need are left out, and the values are fixed, so no bar
 * advances by itself.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';

interface Bar {
  /**
   * The samples stay within 0 and 100. Values repeat within a card, as 25 does three times under
   * Progress Height, so a value cannot serve as a key.
   */
  readonly value: number;
  readonly colour?: string;
  /**
   * A size class for the track, where height is a number instead; no sample sets both.
   */
  readonly track?: string;
  readonly height?: number;
}

interface ProgressCard {
  readonly title: string;
  readonly note: string;
  readonly isMuted?: boolean;
  /**
   * Set once for a card rather than for each bar; it may hold several classes.
   */
  readonly look?: string;
  readonly hasLabels?: boolean;
  readonly bars: readonly Bar[];
}

const CARDS: readonly ProgressCard[] = [
  {
    title: 'Basic Progress',
    note: 'The track is the wrapper: it marks the greatest value that the bar can reach.',
    bars: [0, 25, 50, 75, 100].map((value) => ({ value })),
  },
  {
    title: 'Backgrounds',
    note: 'Background utilities give single bars another colour.',
    bars: [
      { value: 20, colour: 'secondary' },
      { value: 40, colour: 'warning' },
      { value: 60, colour: 'info' },
      { value: 80, colour: 'success' },
      { value: 100, colour: 'danger' },
    ],
  },
  {
    title: 'Striped Progress',
    note: 'The class progress-bar-striped lays stripes over the colour of the bar.',
    isMuted: true,
    look: 'progress-bar-striped',
    bars: [
      { value: 10 },
      { value: 25, colour: 'secondary' },
      { value: 50, colour: 'success' },
      { value: 75, colour: 'info' },
      { value: 100, colour: 'warning' },
    ],
  },
  {
    title: 'Progress Height',
    note: 'Only the track has a height, and the bar follows it. Modifiers make it small, medium, large or extra large.',
    isMuted: true,
    bars: [
      { value: 25, colour: 'danger', height: 1 },
      { value: 25, height: 3 },
      { value: 25, colour: 'success', track: 'progress-sm' },
      { value: 50, colour: 'info' },
      { value: 75, colour: 'warning', track: 'progress-lg' },
      { value: 85, colour: 'success', track: 'progress-xl' },
    ],
  },
  {
    title: 'Progress with Labels',
    note: 'Words inside the bar label it.',
    hasLabels: true,
    bars: [
      { value: 10 },
      { value: 20, colour: 'secondary' },
      { value: 40, colour: 'success' },
      { value: 60, colour: 'info' },
      { value: 80, colour: 'warning' },
    ],
  },
];

/**
 * The animation of Bootstrap shifts the stripes, so progress-bar-animated shows nothing without
 * progress-bar-striped beside it. The class gradient is defined in the styles of the component
 * below.
 */
const MOVING: readonly ProgressCard[] = [
  {
    title: 'Animated Stripped Progress',
    note: 'The stripes can move from right to left.',
    look: 'progress-bar-striped progress-bar-animated',
    bars: [
      { value: 10 },
      { value: 20, colour: 'secondary' },
      { value: 40, colour: 'success' },
      { value: 60, colour: 'info' },
      { value: 80, colour: 'warning' },
    ],
  },
  {
    title: 'Gradient Progress',
    note: 'A gradient may lie over the colour of the bar.',
    look: 'gradient',
    bars: [
      { value: 10, colour: 'primary' },
      { value: 20, colour: 'secondary' },
      { value: 40, colour: 'success' },
      { value: 60, colour: 'info' },
      { value: 80, colour: 'warning' },
    ],
  },
];

/**
 * The keyframes name only the start, so an element with the class gradient grows from nothing to
 * whatever width it has, within 2 seconds.
 */
@Component({
  selector: 'app-ui-progress',
  imports: [NgTemplateOutlet, PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-progress.component.html',
  styles: `
    .gradient {
      border-radius: 0.625rem;
      background-image: linear-gradient(rgb(255 255 255 / 45%), transparent);
      animation: grow 2s;
    }
    @keyframes grow {
      from {
        width: 0;
      }
    }
  `,
})
export default class UiProgressComponent {
  protected readonly single = CARDS;
  protected readonly moving = MOVING;

  /**
   * Values and colours are paired by position, so both lists need the same length. The values of a
   * row add up to 30, 45, 60, 75 and 90 from the first row to the last, so as percentages they
   * leave part of the track free.
   */
  protected readonly stacked = [
    { size: 'progress-xs', values: [5, 10, 15], colours: ['primary', 'secondary', 'success'] },
    { size: 'progress-sm', values: [10, 15, 20], colours: ['warning', 'info', 'danger'] },
    { size: '', values: [15, 20, 25], colours: ['info', 'success', 'primary'] },
    { size: 'progress-lg', values: [20, 25, 30], colours: ['secondary', 'danger', 'info'] },
    { size: 'progress-xl', values: [25, 30, 35], colours: ['success', 'danger', 'warning'] },
  ];
}
