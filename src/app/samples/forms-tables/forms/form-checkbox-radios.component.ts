/*
 * Draws cards of check boxes, radio buttons and switches from one constant table. The template
 * loops over the cards and their checks, and builds names and ids from the two indexes: the card's
 * index makes the `name` its inputs share, and both together make the `id` that ties a label to
 * its input. Nothing is stored when a box is ticked; the table gives the starting state only.
 */
import { Component } from '@angular/core';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';

interface Check {
  readonly text: string;
  /**
   * 'switch' is no input type in HTML: the template turns it into a check box with the role
   * "switch" and the class `form-switch`.
   */
  readonly type: 'checkbox' | 'radio' | 'switch';
  /**
   * Set it on at most one radio button of a card, since the shared name lets the browser keep just
   * one checked.
   */
  readonly on?: boolean;
  readonly disabled?: boolean;
  /**
   * Used as a CSS class. The styles below know `medium` and `large`; 'default' matches neither and
   * keeps Bootstrap's size.
   */
  readonly size?: string;
}

interface CheckCard {
  readonly title: string;
  readonly checks: readonly Check[];
  /**
   * Sets the checks side by side from the small breakpoint up, and gives the card a third of the
   * row on the widest screens instead of half.
   */
  readonly spread?: boolean;
  readonly inline?: boolean;
}

/**
 * Labels and class names at once: lower-cased, they must match the selectors in the styles, so a
 * renamed size loses its look.
 */
const SIZES = ['Default', 'Medium', 'Large'];
/**
 * `isOn` receives the text before it is lower-cased, so the test has to be for 'Large' and not
 * 'large'. For the radio buttons that gives false, false, true.
 */
const sizes = (type: Check['type'], isOn: (size: string) => boolean): readonly Check[] =>
  SIZES.map((text) => ({ text, type, on: isOn(text), size: text.toLowerCase() }));
/**
 * Called twice for the Inline card, which makes six checks under one name. The three radio buttons
 * exclude one another, while the check boxes stay independent in spite of the shared name.
 */
const numbered = (type: Check['type']): readonly Check[] => [
  { text: '1', type },
  { text: '2', type },
  { text: '3 (disabled)', type, disabled: true },
];

/**
 * Two cards are titled 'Radios', so a title cannot identify a card and the index does. In the
 * Inline card, at index 9, the second radio button is check 4 and gets the id `check-9-4`;
 * inserting a card above shifts such ids.
 */
const CARDS: readonly CheckCard[] = [
  {
    title: 'Checkbox',
    checks: [
      { text: 'Default checkbox', type: 'checkbox' },
      { text: 'Checked checkbox', type: 'checkbox', on: true },
    ],
  },
  {
    title: 'Disabled',
    checks: [
      { text: 'Disabled checkbox', type: 'checkbox', disabled: true },
      { text: 'Disabled checked checkbox', type: 'checkbox', disabled: true, on: true },
    ],
  },
  {
    title: 'Radios',
    checks: [
      { text: 'Default radio', type: 'radio' },
      { text: 'Default checked radio', type: 'radio', on: true },
    ],
  },
  {
    title: 'Radios',
    checks: [
      { text: 'Disabled radio', type: 'radio', disabled: true },
      { text: 'Disabled checked radio', type: 'radio', disabled: true, on: true },
    ],
  },
  {
    title: 'Default (stacked)',
    checks: [
      { text: 'Default checkbox', type: 'checkbox' },
      { text: 'Disabled checkbox', type: 'checkbox', disabled: true },
      { text: 'Default radio', type: 'radio', on: true },
      { text: 'Disabled radio', type: 'radio', disabled: true },
    ],
  },
  {
    title: 'Switches',
    checks: [
      { text: 'Default switch checkbox input', type: 'switch' },
      { text: 'Checked switch checkbox input', type: 'switch', on: true },
      { text: 'Disabled switch checkbox input', type: 'switch', disabled: true },
      { text: 'Disabled checked switch checkbox input', type: 'switch', disabled: true, on: true },
    ],
  },
  { title: 'Checkbox Sizes', spread: true, checks: sizes('checkbox', () => true) },
  { title: 'Radio Sizes', spread: true, checks: sizes('radio', (size) => size === 'Large') },
  { title: 'Switch Sizes', spread: true, checks: sizes('switch', () => false) },
  { title: 'Inline', inline: true, checks: [...numbered('checkbox'), ...numbered('radio')] },
];

/** Bootstrap's check boxes, radio buttons and switches; the radio buttons of a card belong together. */
@Component({
  selector: 'app-form-checkbox-radios',
  imports: [PageHeaderComponent, SampleCardComponent],
  template: `
    <app-page-header heading="Checks & Radios" />
    <div class="row">
      @for (card of cards; track $index; let at = $index) {
        <app-sample-card
          [class]="card.spread ? 'col-12 col-xxl-4' : 'col-12 col-xl-6'"
          [heading]="card.title"
        >
          <div [class]="card.spread ? 'd-sm-flex justify-content-between' : ''">
            @for (check of card.checks; track $index) {
              @let id = 'check-' + at + '-' + $index;
              <div
                [class]="'form-check ' + (check.size ?? '')"
                [class.form-switch]="check.type === 'switch'"
                [class.form-check-inline]="card.inline"
                [class.me-0]="$last"
              >
                <input
                  class="form-check-input"
                  [type]="check.type === 'radio' ? 'radio' : 'checkbox'"
                  [attr.role]="check.type === 'switch' ? 'switch' : null"
                  [name]="'checks-' + at"
                  [id]="id"
                  [checked]="check.on"
                  [disabled]="check.disabled"
                />
                <label class="form-check-label" [for]="id">{{ check.text }}</label>
              </div>
            }
          </div>
        </app-sample-card>
      }
      <app-sample-card class="col-12 col-xl-6" heading="Without labels">
        <div class="ps-4">
          @for (type of ['checkbox', 'radio']; track type) {
            <div>
              <input class="form-check-input" aria-label="..." [type]="type" name="unlabelled" />
            </div>
          }
        </div>
      </app-sample-card>
    </div>
  `,
  styles: `
    .medium,
    .large {
      display: flex;
      align-items: center;
      gap: 0.5rem;
      padding: 0;
      .form-check-input {
        flex: none;
        width: var(--box);
        height: var(--box);
        margin: 0;
      }
    }
    .medium {
      --box: 1.15rem;
      font-size: 0.95rem;
    }
    .large {
      --box: 1.35rem;
      font-size: 1rem;
    }
    .medium.form-switch .form-check-input {
      width: 2.25rem;
    }
    .large.form-switch .form-check-input {
      width: 2.5rem;
    }
  `,
})
export default class FormCheckboxRadiosComponent {
  /**
   * A template sees the members of its class and not the constants of the module, hence this
   * field.
   */
  protected readonly cards = CARDS;
}
