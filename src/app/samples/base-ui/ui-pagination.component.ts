/*
 * Composes the sample pagination bars from small builders. One makes the numbered pages, three
 * others put a way back and a way on around them, and iconBars makes three bars at once. The
 * component groups the bars into cards with a title and a note, for the template to draw. Nothing
 * here reacts to a click, so the marked page stays as written.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { InertLinkDirective } from '../inert-link.directive';
import { SampleCardComponent } from '../sample-card.component';
import { SampleNoteComponent } from '../sample-note.component';

/** One place in a bar: a word, a symbol or an icon. */
interface Item {
  readonly text?: string;
  readonly symbol?: string;
  readonly icon?: string;
  /**
   * Given where a symbol or an icon replaces the words, because neither says by itself where the
   * link leads.
   */
  readonly label?: string;
  readonly isActive?: boolean;
  /**
   * Independent of isPlain: Previous in withWords sets both, while the current page in the sizing
   * bars is plain but not off.
   */
  readonly isOff?: boolean;
  /** Words only, no link. */
  readonly isPlain?: boolean;
}

interface Bar {
  readonly look: string;
  readonly items: readonly Item[];
}

/**
 * Pages count from 1, so the default 0 for active marks none, and neither does a number above
 * count. isPlain touches the active page alone: numbers(3, 1, true) gives 1 as active words
 * without a link, then 2 and 3 as ordinary links.
 */
const numbers = (count: number, active = 0, isPlain = false): Item[] =>
  Array.from({ length: count }, (_, index) => ({
    text: `${index + 1}`,
    isActive: index + 1 === active,
    isPlain: isPlain && index + 1 === active,
  }));

/**
 * Takes finished pages, so the caller decides how many there are and which is active.
 */
const withSymbols = (pages: Item[]): Item[] => [
  { symbol: '«', label: 'Previous' },
  ...pages,
  { symbol: '»', label: 'Next' },
];
/**
 * The bar has five pages whatever the icons, so active has to lie between 1 and 5 to mark one.
 */
const withIcons = (back: string, on: string, active: number): Item[] => [
  { icon: back, label: 'Previous' },
  ...numbers(5, active),
  { icon: on, label: 'Next' },
];
/**
 * Previous is fixed as switched-off words and Next as a link, whichever page is active.
 */
const withWords = (active = 0): Item[] => [
  { text: 'Previous', isOff: true, isPlain: true },
  ...numbers(3, active),
  { text: 'Next' },
];

/** Three bars with icons, each in the look of its place. */
const iconBars = (...looks: [string, string, string]): Bar[] =>
  [
    withIcons('ti-chevron-left', 'ti-chevron-right', 1),
    withIcons('ti-arrow-left', 'ti-arrow-right', 3),
    withIcons('ti-chevron-left-pipe', 'ti-chevron-right-pipe', 5),
  ].map((items, place) => ({ look: `pagination-boxed ${looks[place]}`, items }));

const BOXED = 'Use `.pagination-boxed` for rounded pagination.';
const ROUNDED = 'Use `.pagination-rounded` for rounded pagination.';

@Component({
  selector: 'app-ui-pagination',
  imports: [
    InertLinkDirective,
    NgTemplateOutlet,
    PageHeaderComponent,
    SampleCardComponent,
    SampleNoteComponent,
  ],
  templateUrl: './ui-pagination.component.html',
  styleUrl: './ui-pagination.component.scss',
})
export default class UiPaginationComponent {
  /** Their links lead to "#", and each bar has a region with a name. */
  protected readonly plain: readonly { title: string; note: string; label: string; bars: Bar[] }[] =
    [
      {
        title: 'Default Pagination',
        note: 'Where an icon or a symbol stands for the words of a link, tell screen readers what it means with `aria` attributes.',
        label: 'Page navigation example',
        bars: [{ look: '', items: withSymbols(numbers(3)) }],
      },
      {
        title: 'Disabled and Active States',
        note: 'Use `.disabled` for links that look un-clickable, since it stops the pointer, and `.active` to mark the current page.',
        label: '...',
        bars: [{ look: '', items: withWords(2) }],
      },
      {
        title: 'Sizing',
        note: 'Add `.pagination-lg` or `.pagination-sm` for further sizes.',
        label: '...',
        bars: [
          { look: 'pagination-lg mb-3', items: numbers(3, 1, true) },
          { look: 'pagination-sm', items: numbers(3, 1, true) },
        ],
      },
      {
        title: 'Alignment',
        note: 'Align a bar with the flexbox utilities, for example `.justify-content-center` or `.justify-content-end`.',
        label: 'Page navigation example',
        bars: [
          { look: 'justify-content-center mb-3', items: withWords() },
          { look: 'justify-content-end', items: withWords() },
        ],
      },
    ];

  /**
   * These cards carry no label of their own, unlike those in plain. Where iconBars is used, the
   * first look goes to the bar with page 1 active, the second to page 3 and the third to page 5;
   * an empty look leaves just pagination-boxed.
   */
  protected readonly boxed: readonly { title: string; note: string; bars: Bar[] }[] = [
    { title: 'Custom Icon Pagination', note: BOXED, bars: iconBars('', '', '') },
    {
      title: 'Boxed Pagination',
      note: BOXED,
      bars: [
        { look: 'pagination-boxed pagination-sm', items: withSymbols(numbers(5, 2)) },
        { look: 'pagination-boxed', items: withSymbols(numbers(5, 3)) },
        { look: 'pagination-boxed pagination-lg', items: withSymbols(numbers(5, 3)) },
      ],
    },
    {
      title: 'Rounded Pagination',
      note: ROUNDED,
      bars: [{ look: 'pagination-boxed pagination-rounded', items: withSymbols(numbers(5, 3)) }],
    },
    {
      title: 'Soft Pagination',
      note: ROUNDED,
      bars: [
        {
          look: 'pagination-boxed pagination-soft-primary',
          items: withIcons('ti-chevron-left', 'ti-chevron-right', 3),
        },
      ],
    },
    {
      title: 'Custom Color Pagination',
      note: BOXED,
      bars: iconBars('pagination-primary', 'pagination-secondary', 'pagination-dark'),
    },
    {
      title: 'Gradient Color Pagination',
      note: BOXED,
      bars: iconBars(
        'pagination-primary pagination-gradient',
        'pagination-secondary pagination-gradient',
        'pagination-dark pagination-gradient',
      ),
    },
  ];
}
