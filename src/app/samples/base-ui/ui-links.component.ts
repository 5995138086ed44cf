/*
 * Builds the cards of the link page once, when the module loads, and draws them with two nested
 * loops. Lists of colours and percentages are mapped to pairs of text and classes, so one more
 * entry in a list adds a link to the cards built from it. The component only hands the finished
 * cards to its template, which tracks cards by title and links by text.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { SampleCardComponent } from '../sample-card.component';
import { capital, COLOURS } from '../sample-data';

const PERCENT = [10, 25, 50, 75, 100];
/**
 * Emphasis is added here only, so the underline card, which maps COLOURS directly, gets no extra
 * link for it.
 */
const NAMED = [...COLOURS, 'emphasis'];
/**
 * Joins the base class of a colour with whatever the callback returns for it; without a callback
 * only a trailing space follows. Emphasis is the one name whose class differs: it becomes
 * link-body-emphasis, and in the utilities card its underline goes to 75 under the pointer where
 * the other colours go to 100.
 */
const coloured = (more: (colour: string) => string = () => '') =>
  NAMED.map((colour) => ({
    text: `${capital(colour)} link`,
    look: `link-${colour === 'emphasis' ? 'body-emphasis' : colour} ${more(colour)}`,
  }));

interface LinkCard {
  readonly title: string;
  readonly note: string;
  /**
   * The text is also the key of the inner loop, so it must differ within a card. An empty look
   * gives a link without classes.
   */
  readonly links: readonly { text: string; look: string }[];
}

const CARDS: readonly LinkCard[] = [
  {
    title: 'Colored Links',
    note: 'The classes link-* colour a link, also under the pointer and in focus. Light colours need a dark background.',
    links: coloured(),
  },
  {
    title: 'Link Utilities',
    note: 'A coloured link may be combined with the utilities for opacity, underline and offset.',
    links: coloured(
      (colour) =>
        `link-offset-2 link-underline-opacity-25 link-underline-opacity-${colour === 'emphasis' ? 75 : 100}-hover`,
    ),
  },
  {
    title: 'Link Opacity',
    note: 'Change how opaque the colour of a link is. Too little of it can leave too little contrast.',
    links: PERCENT.map((percent) => ({
      text: `Link opacity ${percent}`,
      look: `link-opacity-${percent}`,
    })),
  },
  {
    title: 'Link Hover Opacity',
    note: 'You can even change the opacity level on hover.',
    links: PERCENT.map((percent) => ({
      text: `Link hover opacity ${percent}`,
      look: `link-opacity-${percent}-hover`,
    })),
  },
  {
    title: 'Underline Color',
    note: 'The underline may have another colour than the words.',
    links: COLOURS.map((colour) => ({
      text: `${capital(colour)} underline`,
      look: `link-underline-${colour}`,
    })),
  },
  {
    title: 'Underline Opacity',
    note: 'Change how opaque the underline is.',
    links: [0, ...PERCENT].map((percent) => ({
      text: `Underline opacity ${percent}`,
      look: `link-offset-2 link-underline-opacity-${percent}`,
    })),
  },
  {
    title: 'Underline Offset',
    note: 'Change how far the underline stands from the words.',
    links: [
      { text: 'Default link', look: '' },
      ...[1, 2, 3].map((offset) => ({
        text: `Offset ${offset} link`,
        look: `link-offset-${offset}`,
      })),
    ],
  },
  {
    title: 'Hover Variants',
    note: 'Opacity, offset and underline each have a variant for the pointer.',
    links: [
      {
        text: 'Underline opacity 0',
        look: 'link-offset-2 link-offset-3-hover link-underline-opacity-0 link-underline-opacity-75-hover',
      },
    ],
  },
];

/** The utilities for links. Nothing else in the application uses them, so they come with this page. */
@Component({
  selector: 'app-ui-links',
  imports: [PageHeaderComponent, SampleCardComponent],
  template: `
    <app-page-header heading="Links" />
    <div class="row">
      @for (card of cards; track card.title) {
        <app-sample-card class="col-xl-6" [heading]="card.title">
          <p class="text-body-secondary">{{ card.note }}</p>
          @for (link of card.links; track link.text) {
            <p class="mb-2">
              <a href="#" [class]="link.look">{{ link.text }}</a>
            </p>
          }
        </app-sample-card>
      }
    </div>
  `,
  styleUrl: './ui-links.component.scss',
})
export default class UiLinksComponent {
  protected readonly cards = CARDS;
}
