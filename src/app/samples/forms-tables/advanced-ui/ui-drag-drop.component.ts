/*
 * Prepares the cards for several drag-and-drop samples and carries out the moves. `people` joins
 * names, roles and portraits into new arrays, which serve as the data of the drop lists; `drop`
 * then changes those arrays in place. The `readonly` on the fields protects the reference, not the
 * order or number of the cards.
 */
import {
  CdkDrag,
  CdkDragDrop,
  CdkDragHandle,
  CdkDropList,
  CdkDropListGroup,
  moveItemInArray,
  transferArrayItem,
} from '@angular/cdk/drag-drop';
import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { portrait } from '../../sample-data';

interface QuoteCard {
  readonly bg: string;
  readonly text: string;
  readonly footer: string;
}

interface PersonCard {
  readonly name: string;
  readonly role: string;
  readonly img: string;
  readonly desc?: string;
}

const LEFT = [
  ['Awa Lemaire', 'Founder & CEO'],
  ['Tomas Berg', 'Software Engineer'],
  ['Nadia Okoro', 'Web Designer'],
] as const;
const RIGHT = [
  ['Julien Sarr', 'Web Developer'],
  ['Clara Mendes', 'Business Analyst'],
  ['Ibrahim Weiss', 'Human Resources'],
] as const;

/**
 * Pairs names and portrait numbers by position: with [7, 8, 9], the third person gets
 * `portrait(9)`. `portraits` needs at least as many entries as `names`, or `portrait` is called
 * with undefined.
 */
const people = (
  names: readonly (readonly [string, string])[],
  portraits: readonly number[],
  desc?: string,
): PersonCard[] =>
  names.map(([name, role], index) => ({ name, role, img: portrait(portraits[index]), desc }));

const DESCRIPTION = 'Disrupt pork belly poutine...';

/** A finger drags after a short press, so that the page can still be scrolled over the cards. */
@Component({
  selector: 'app-ui-drag-drop',
  imports: [
    CdkDrag,
    CdkDragHandle,
    CdkDropList,
    CdkDropListGroup,
    NgTemplateOutlet,
    PageHeaderComponent,
    SampleCardComponent,
  ],
  templateUrl: './ui-drag-drop.component.html',
  styleUrl: './ui-drag-drop.component.scss',
})
export default class UiDragDropComponent {
  /**
   * Milliseconds before a drag starts; a mouse drags at once.
   */
  protected readonly delay = { touch: 200, mouse: 0 };

  /**
   * `bg` is a Bootstrap class, and `footer` contains markup, so it has to be bound as HTML to
   * appear as a citation.
   */
  protected readonly cards: QuoteCard[] = [
    'bg-primary',
    'bg-secondary',
    'bg-success',
    'bg-info',
    'bg-warning',
    'bg-danger',
  ].map((bg) => ({
    bg,
    text: 'Lorem ipsum dolor sit amet, consectetur adipiscing elit. Integer posuere erat a ante.',
    footer: 'Someone famous in <cite title="Source Title">Source Title</cite>',
  }));

  protected readonly leftStuffItems = people(LEFT, [1, 2, 3], DESCRIPTION);
  protected readonly rightStuffItems = people(RIGHT, [4, 5, 6], DESCRIPTION);
  /**
   * Built from the same names as the pair above but as separate arrays, so a move in one sample
   * leaves the other alone.
   */
  protected readonly leftItems = people(LEFT, [7, 8, 9]);
  protected readonly rightItems = people(RIGHT, [10, 5, 3]);

  protected drop<Item>({
    previousContainer: from,
    container: to,
    previousIndex,
    currentIndex,
  }: CdkDragDrop<Item[]>): void {
    // Within one list, moving index 0 to 2 turns a, b, c into b, c, a. Between two lists, the item
    // is taken out of the first array and inserted into the second at `currentIndex`.
    if (from === to) moveItemInArray(to.data, previousIndex, currentIndex);
    else transferArrayItem(from.data, to.data, previousIndex, currentIndex);
  }
}
