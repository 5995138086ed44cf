/*
 * Holds heading levels and list entries for the typography page and gives display text one common
 * size on narrow screens.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';

/**
 * The selector matches the start of the whole class attribute, so the narrow size reaches an
 * element only if its display- class comes first.
 */
@Component({
  selector: 'app-ui-typography',
  imports: [NgTemplateOutlet, PageHeaderComponent, SampleCardComponent],
  templateUrl: './ui-typography.component.html',
  styles: `
    @media (width < 36rem) {
      [class^='display-'] {
        font-size: 2.75rem;
      }
    }
  `,
})
export default class UiTypographyComponent {
  /**
   * One for each heading level of HTML, h1 to h6.
   */
  protected readonly levels = [1, 2, 3, 4, 5, 6];
  protected readonly items = [
    'The bell rings at eight',
    'The classes line up in the yard',
    'Each teacher calls the roll',
    'Lessons begin',
    'During the break',
    'Lessons go on until one',
    'The gate is closed',
  ];
  protected readonly nested = [
    'The canteen opens',
    'The library lends books',
    'The yard is watched',
    'The bell rings again',
  ];
}
