/*
 * Describes the dropdown samples as plain data: a card has toggles, and each toggle has a menu. A
 * few base menus are shared by many toggles, and variants are made by copying one with a spread,
 * never by changing it. `six` and the two `as` helpers shorten the repeated entries. The finished
 * list is cut into two rows by position in the dropdowns component, so the order and number of
 * cards matter there too.
 */
import { capital } from '../sample-data';

/**
 * What one menu holds. The fields are read-only because the same object stands behind many
 * toggles, and a change through one would show in the others.
 */
export interface Menu {
  /**
   * Texts in the order shown. They may repeat, as in `ITEMS`, so a text is no unique key, and the
   * list is empty for a menu of `words`.
   */
  readonly entries: readonly string[];
  /** What an entry is; without it, a link that leads nowhere. */
  readonly kind?: 'home' | 'button';
  /**
   * Set for the `Headers` card alone, where it is kept apart from the entries it labels.
   */
  readonly header?: string;
  /**
   * Must equal the text of one entry exactly; another spelling would match none.
   */
  readonly active?: string;
  /** Stands below a line. */
  readonly last?: string;
  /**
   * Further classes for the menu itself, separated by spaces, such as `dropdown-menu-end
   * dropdown-menu-lg-start`. The look of the button is in `Toggle`.
   */
  readonly look?: string;
  /** A menu that holds something else than entries. */
  readonly content?: 'form' | 'words';
}

/**
 * One button with its menu. The optional fields from `autoClose` to `reference` take the values of
 * Bootstrap's options of the same names, and without them Bootstrap's defaults hold.
 */
export interface Toggle {
  readonly text: string;
  /** The colour and form of its button. */
  readonly look: string;
  /**
   * Often one of the shared constants below, so the same object can appear in several toggles.
   */
  readonly menu: Menu;
  /** Where the menu opens, if not below. */
  readonly direction?: string;
  /** The text is on a button of its own; this names the toggle beside it. */
  readonly splitLabel?: string;
  /**
   * A bare icon name such as `chevron-down`, without the prefix of the icon font.
   */
  readonly icon?: string;
  readonly isLink?: boolean;
  /**
   * Strings, not booleans, as data attributes carry text. The value names the click that closes
   * the menu: `inside` leaves it open on a click elsewhere, `outside` on a click within, and
   * `false` on both.
   */
  readonly autoClose?: 'true' | 'inside' | 'outside' | 'false';
  /**
   * Turns off Popper, so that the menu is placed by CSS alone. The responsive alignment classes,
   * such as `dropdown-menu-lg-end`, need this to take effect.
   */
  readonly display?: 'static';
  /**
   * Two numbers in one string, along the toggle and away from it: `10,20` shifts the menu by 10px
   * and sets it 20px off.
   */
  readonly offset?: string;
  /**
   * Places the menu against the parent of the toggle; for a split button that is the whole group,
   * not just its small arrow part.
   */
  readonly reference?: 'parent';
}

/**
 * Not exported; other modules get this shape through the type of `CARDS`.
 */
interface Card {
  readonly title: string;
  /**
   * May hold class names and tags between backticks, so it is not plain prose.
   */
  readonly note?: string;
  readonly toggles: readonly Toggle[];
}

/**
 * The base of many menus below. Spreads copy it but still share its list of entries.
 */
const ACTIONS: Menu = { entries: ['Action', 'Another action', 'Something else here'] };
/**
 * The last link is a field of its own and not a fourth entry, so the line above it needs no marker
 * in the list.
 */
const SEPARATED: Menu = { ...ACTIONS, last: 'Separated link' };
const ITEMS: Menu = { entries: ['Menu item', 'Menu item', 'Menu item'] };
const THREE: Menu = { entries: ['Action', 'Action two', 'Action three'] };
/**
 * `active` repeats the second entry word for word; change both together.
 */
const ACTIVE: Menu = {
  entries: ['Regular link', 'Active link', 'Another link'],
  active: 'Active link',
};
/**
 * Returns a copy, so `ACTIONS` itself stays without a kind. `kind` comes after the spread and so
 * replaces one that the menu already had.
 */
const asLinks = (menu: Menu): Menu => ({ ...menu, kind: 'home' });
/**
 * Can be combined with a look: `{ ...asButtons(ACTIONS), look: 'dropdown-menu-end' }` has the
 * three entries, the kind `button` and the alignment.
 */
const asButtons = (menu: Menu): Menu => ({ ...menu, kind: 'button' });

/**
 * Passed as `splitLabel`, where its presence also marks the toggle as split.
 */
const SPLIT = 'Toggle Dropdown';
/**
 * A list of its own, apart from the one in the shared sample data: it has neither `light` nor
 * `dark`. Its length sets how many toggles `six` makes.
 */
const COLOURS = ['primary', 'secondary', 'success', 'info', 'warning', 'danger'];

/**
 * Makes one toggle per colour, all with the same `SEPARATED` menu. Without `text` each reads
 * `Action`, whatever its colour. With `capital` as `text` and a pattern of `btn-soft-`, the second
 * toggle has the look `btn-soft-secondary` and a text made from `secondary`.
 */
const six = (
  look: (colour: string) => string,
  text: (colour: string) => string = () => 'Action',
): Toggle[] =>
  COLOURS.map((colour) => ({ text: text(colour), look: look(colour), menu: SEPARATED }));

/**
 * Long for a button: Bootstrap keeps the text of a `dropdown-toggle` on one line, so the toggles
 * that use this also carry `text-wrap`.
 */
const LARGE_SCREEN = 'Left-aligned but right aligned when large screen';

/**
 * Holds 27 cards. The dropdowns component cuts after the 22nd, so its second row starts at `Custom
 * Dropdown Arrow` and has five. A card added or removed before that point moves the cut by one
 * card, unless the number there is changed as well.
 */
export const CARDS: readonly Card[] = [
  {
    title: 'Dropdowns',
    toggles: [
      { text: 'Dropdown Button', look: 'btn-primary', menu: asLinks(ACTIONS) },
      { text: 'Dropdown Link', look: 'btn-secondary', menu: asLinks(ACTIONS), isLink: true },
    ],
  },
  {
    title: 'Dark Dropdowns',
    toggles: [
      {
        text: 'Dropdown button',
        look: 'btn-dark',
        menu: { ...ACTIONS, look: 'dropdown-menu-dark' },
      },
    ],
  },
  { title: 'Single dropdown buttons', toggles: six((colour) => `btn-${colour}`) },
  {
    title: 'Rounded Button Dropdowns',
    toggles: six((colour) => `btn-${colour} rounded-pill`),
  },
  { title: 'Outline Button Dropdowns', toggles: six((colour) => `btn-outline-${colour}`) },
  {
    title: 'Rounded Outline Dropdowns',
    toggles: six((colour) => `btn-outline-${colour} rounded-pill`),
  },
  { title: 'Soft Button Dropdowns', toggles: six((colour) => `btn-soft-${colour}`, capital) },
  {
    title: 'Rounded Soft Dropdowns',
    toggles: six((colour) => `btn-soft-${colour} rounded-pill`, capital),
  },
  {
    title: 'Split button dropdowns',
    toggles: ['primary', 'secondary', 'info', 'success', 'warning', 'danger'].map((colour) => ({
      text: 'Action',
      look: `btn-${colour}`,
      menu: SEPARATED,
      splitLabel: SPLIT,
    })),
  },
  {
    title: 'Dropdown Sizing',
    toggles: [
      { text: 'Large button', look: 'btn-primary btn-lg', menu: SEPARATED },
      {
        text: 'Large split button',
        look: 'btn-success btn-lg',
        menu: SEPARATED,
        splitLabel: SPLIT,
      },
      { text: 'Small button', look: 'btn-primary btn-sm', menu: SEPARATED },
      { text: 'Small split button', look: 'btn-danger btn-sm', menu: SEPARATED, splitLabel: SPLIT },
    ],
  },
  {
    title: 'Active',
    note: 'Add `.active` to an item to show it as active.',
    toggles: [{ text: 'Dropstart', look: 'btn-primary', menu: ACTIVE }],
  },
  {
    title: 'Disabled',
    note: 'Add `.disabled` to an item to show it as disabled.',
    toggles: [{ text: 'Dropstart', look: 'btn-primary', menu: ACTIVE }],
  },
  {
    title: 'Dropdown menu centered',
    note: 'Add `.dropdown-center` to the parent to centre the menu below its toggle.',
    toggles: [
      {
        text: 'Centered dropdown',
        look: 'btn-primary',
        menu: THREE,
        direction: 'dropdown-center',
      },
    ],
  },
  {
    title: 'Dropup Centered',
    note: 'Add `.dropup-center` to the parent to centre the menu above its toggle.',
    toggles: [
      {
        text: 'Centered dropup',
        look: 'btn-secondary',
        menu: THREE,
        direction: 'dropup-center',
      },
    ],
  },
  {
    title: 'Menu Items',
    note: 'Use `<a>` or `<button>` elements as the items of a menu.',
    toggles: [{ text: 'Dropdown', look: 'btn-info', menu: asButtons(ACTIONS) }],
  },
  {
    title: 'Dropdown Options',
    note: 'Use `data-bs-offset` or `data-bs-reference` to change where the menu opens.',
    toggles: [
      { text: 'Offset', look: 'btn-primary', menu: ACTIONS, offset: '10,20' },
      {
        text: 'Reference',
        look: 'btn-info',
        menu: SEPARATED,
        splitLabel: SPLIT,
        reference: 'parent',
      },
    ],
  },
  {
    title: 'Auto close behavior',
    note: 'A menu closes on a click inside or outside of it. The auto-close option changes that.',
    toggles: [
      { text: 'Default dropdown', look: 'btn-primary', menu: ITEMS, autoClose: 'true' },
      { text: 'Clickable outside', look: 'btn-secondary', menu: ITEMS, autoClose: 'inside' },
      { text: 'Clickable inside', look: 'btn-info', menu: ITEMS, autoClose: 'outside' },
      { text: 'Manual close', look: 'btn-warning', menu: ITEMS, autoClose: 'false' },
    ],
  },
  {
    title: 'Alignment Options',
    toggles: [
      { text: 'Dropdown', look: 'btn-primary', menu: ITEMS },
      {
        text: 'Right-aligned menu',
        look: 'btn-secondary',
        menu: { ...ITEMS, look: 'dropdown-menu-end' },
      },
      {
        text: 'Left-aligned, right-aligned lg',
        look: 'btn-info',
        menu: { ...ITEMS, look: 'dropdown-menu-lg-end' },
        display: 'static',
      },
      {
        text: 'Right-aligned, left-aligned lg',
        look: 'btn-warning',
        menu: { ...ITEMS, look: 'dropdown-menu-end dropdown-menu-lg-start' },
        display: 'static',
      },
      { text: 'Dropstart', look: 'btn-success', menu: ITEMS, direction: 'dropstart' },
      { text: 'Dropend', look: 'btn-danger', menu: ITEMS, direction: 'dropend' },
      { text: 'Dropup', look: 'btn-info', menu: ITEMS, direction: 'dropup' },
    ],
  },
  {
    title: 'Dropdowns with Forms',
    note: 'Put a form within a menu, or make the menu into a form.',
    toggles: [
      {
        text: 'Dropdown',
        look: 'btn-secondary',
        menu: { entries: ['New around here? Sign up', 'Forgot password?'], content: 'form' },
      },
    ],
  },
  {
    title: 'Menu Alignment',
    note: 'Add `.dropdown-menu-end` to a menu to align it to the right.',
    toggles: [
      {
        text: 'Right-aligned menu example',
        look: 'btn-primary',
        menu: { ...asButtons(ACTIONS), look: 'dropdown-menu-end' },
      },
    ],
  },
  {
    title: 'Responsive alignment end',
    note: 'To align a menu to the right from a width on, add `.dropdown-menu-sm-end`, `.dropdown-menu-md-end`, `.dropdown-menu-lg-end`, `.dropdown-menu-xl-end` or `.dropdown-menu-xxl-end`.',
    toggles: [
      {
        text: LARGE_SCREEN,
        look: 'btn-secondary text-wrap',
        menu: { ...asButtons(ACTIONS), look: 'dropdown-menu-lg-end' },
        display: 'static',
      },
    ],
  },
  {
    title: 'Responsive alignment left',
    note: 'To align a menu to the left from a width on, add `.dropdown-menu-end` and `.dropdown-menu-sm-start`, `.dropdown-menu-md-start`, `.dropdown-menu-lg-start`, `.dropdown-menu-xl-start` or `.dropdown-menu-xxl-start`.',
    toggles: [
      {
        text: LARGE_SCREEN,
        look: 'btn-info text-wrap',
        menu: { ...asButtons(ACTIONS), look: 'dropdown-menu-lg-start' },
        display: 'static',
      },
    ],
  },
  {
    title: 'Custom Dropdown Arrow',
    note: 'Any single `.btn` can be turned into a toggle.',
    toggles: [
      {
        text: 'Without Arrow',
        look: 'btn-primary dropdown-toggle-bare',
        menu: asLinks(ACTIONS),
      },
      {
        text: 'Tabler Icon',
        look: 'btn-outline-info dropdown-toggle-bare',
        menu: asLinks(ACTIONS),
        icon: 'chevron-down',
      },
    ],
  },
  {
    title: 'Dropup Variation',
    note: 'Add `.dropup` to the parent to open menus above their toggle.',
    toggles: [
      { text: 'Dropup', look: 'btn-light', menu: asLinks(SEPARATED), direction: 'dropup' },
      {
        text: 'Split dropup',
        look: 'btn-light',
        menu: asLinks(SEPARATED),
        direction: 'dropup',
        splitLabel: SPLIT,
      },
    ],
  },
  {
    title: 'Dropstart Variation',
    note: 'Add `.dropstart` to the parent to open menus beside the element.',
    toggles: [
      {
        text: 'Dropstart',
        look: 'btn-secondary',
        menu: asLinks(SEPARATED),
        direction: 'dropstart',
      },
      {
        text: 'Split dropstart',
        look: 'btn-secondary',
        menu: asLinks(SEPARATED),
        direction: 'dropstart',
        splitLabel: 'Toggle Dropstart',
      },
    ],
  },
  {
    title: 'Headers',
    note: 'Add a header to label a section of actions in a menu.',
    toggles: [
      {
        text: 'Header',
        look: 'btn-secondary',
        menu: asLinks({ header: 'Dropdown header', entries: ['Action', 'Another action'] }),
      },
    ],
  },
  {
    title: 'Text',
    note: 'Put any text in a menu and use the spacing utilities. It may need a limit for its width.',
    toggles: [
      { text: 'Text Dropdown', look: 'btn-primary', menu: { entries: [], content: 'words' } },
    ],
  },
];
