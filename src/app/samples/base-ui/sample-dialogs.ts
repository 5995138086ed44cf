/**
 * Describes the sample dialogs as plain data: the cards of the page, the dialogs on each card, and
 * the rows, fields and forms that fill some of them. Small helpers and shared texts come first,
 * because `CARDS` is built from them once, when the module loads. A dialog's `id` ties the parts
 * together, since `FORMS` is keyed by it. Several entries point to the same text arrays, so these
 * have to be treated as fixed.
 */
interface Passage {
  readonly heading?: string;
  readonly paragraphs: readonly string[];
}

interface SampleDialog {
  /**
   * Has to be unique across all cards. For `signup-modal` and `login-modal` it is also the key in
   * `FORMS`, so both places have to change together.
   */
  readonly id: string;
  readonly trigger: string;
  /** Without a title, `label` names the dialog. */
  readonly title?: string;
  readonly label?: string;
  /**
   * A bare colour name such as `warning`, not a whole class.
   */
  readonly colour?: string;
  readonly size?: 'sm' | 'lg';
  /** Bootstrap's classes for another place, width or way to scroll. */
  readonly frame?: string;
  readonly isStrict?: boolean;
  /**
   * Independent of `isStrict`: the static backdrop sample sets only that one, and three of the
   * centred samples set only this one.
   */
  readonly ignoresEscape?: boolean;
  readonly hasNoCross?: boolean;
  /** What stands in it, unless its content is drawn by the page. */
  readonly text?: readonly Passage[];
  /** The button beside "Close". */
  readonly button?: string;
  /**
   * For a dialog that has a foot but no button of its own to name: the full-screen samples set
   * this and leave `button` out.
   */
  readonly hasFoot?: boolean;
}

interface DialogCard {
  readonly title: string;
  /**
   * A Bootstrap column class. Only the full-screen and position cards set it, to take the whole
   * row.
   */
  readonly width?: string;
  /**
   * May be empty, as for "Toggle Between Modals", so a reader of the cards must not count on a
   * first entry.
   */
  readonly dialogs: readonly SampleDialog[];
}

const PARAGRAPHS = [
  'A dialog holds a short task or a question that belongs to the page behind it. That page waits, dimmed, until the dialog is closed, and is then as it was.',
  'Texts like this one only fill the space. They run over a few lines, so that you see how long paragraphs look and where their lines break on a narrow screen.',
  'What is typed into a dialog stays there when it is closed and opened again. It is gone when you leave the page.',
];
/**
 * Takes the first paragraph alone, for the samples that need only one.
 */
const [PARAGRAPH] = PARAGRAPHS;
const SENTENCE = 'A single sentence shows how text looks in a dialog.';
/**
 * One string, so it shows as a single long paragraph, whereas `PARAGRAPHS` gives three.
 */
export const LONG_TEXT = PARAGRAPHS.join(' ');

/**
 * One array shared by the size samples and the full-screen samples: a change to it shows in all of
 * them.
 */
const dots = [{ paragraphs: ['...'] }];
/**
 * Wraps its arguments in one passage without a heading: `text('a', 'b')` gives `[{ paragraphs:
 * ['a', 'b'] }]`.
 */
const text = (...paragraphs: string[]) => [{ paragraphs }];
/**
 * A list rather than a single passage, so that it can serve as a whole `text` or be spread before
 * another passage, as the basic sample does.
 */
const shortText = [{ heading: 'Text in a modal', paragraphs: [SENTENCE] }];
const OVERFLOWING = 'Overflowing text to show scroll behavior';

/**
 * Bootstrap's class for the middle of the window. It can be joined with `SCROLLING` by a space
 * where a sample needs both.
 */
const CENTRED = 'modal-dialog-centered';
const SCROLLING = 'modal-dialog-scrollable';

/**
 * `fullScreenBelow('sm', 'secondary')` gives the id `exampleModalFullscreenSm`, the title "Full
 * screen below sm" and the frame `modal-fullscreen-sm-down`. The width has to be one of
 * Bootstrap's breakpoint names, or the class matches no rule.
 */
const fullScreenBelow = (width: string, colour: string): SampleDialog => ({
  id: `exampleModalFullscreen${width.charAt(0).toUpperCase()}${width.slice(1)}`,
  trigger: `Full screen below ${width}`,
  title: `Full screen below ${width}`,
  colour,
  frame: `modal-fullscreen-${width}-down`,
  text: dots,
  hasFoot: true,
});

/**
 * Entries without `text` leave their content to the page. Two samples repeat text to force
 * scrolling: the long one lays the three paragraphs out six times, and `flat()` turns the six
 * lists into 18 paragraphs; the centred one shows `LONG_TEXT` and then seven short sentences,
 * eight paragraphs in all.
 */
export const CARDS: readonly DialogCard[] = [
  {
    title: 'Basic Modal',
    dialogs: [
      {
        id: 'standard-modal',
        trigger: 'Launch Demo Modal',
        title: 'Modal Heading',
        text: [...shortText, { heading: OVERFLOWING, paragraphs: PARAGRAPHS }],
        button: 'Save changes',
      },
    ],
  },
  {
    title: 'Static Backdrop',
    dialogs: [
      {
        id: 'staticBackdrop',
        trigger: 'Launch static backdrop modal',
        title: 'Modal title',
        isStrict: true,
        text: text(PARAGRAPH),
        button: 'Understood',
      },
    ],
  },
  {
    title: 'Scrolling Long Content',
    dialogs: [
      {
        id: 'scrollable-modal',
        trigger: 'Scrolling Long Content',
        title: 'Modal title',
        frame: SCROLLING,
        text: text(...Array.from({ length: 6 }, () => PARAGRAPHS).flat()),
        button: 'Save changes',
      },
    ],
  },
  {
    title: 'Using the grid',
    dialogs: [
      {
        id: 'exampleModalScrollable5',
        trigger: 'Launch demo modal',
        title: 'Modal title',
        frame: `${CENTRED} ${SCROLLING}`,
        ignoresEscape: true,
        button: 'Save Changes',
      },
    ],
  },
  { title: 'Toggle Between Modals', dialogs: [] },
  {
    title: 'Optional Sizes',
    dialogs: [
      {
        id: 'exampleModalLg',
        trigger: 'Extra Large Modal',
        title: 'Extra Large Modal',
        size: 'lg',
        text: dots,
      },
      {
        id: 'bs-example-modal-lg',
        trigger: 'Large Modal',
        title: 'Large modal',
        size: 'lg',
        text: dots,
      },
      {
        id: 'bs-example-modal-sm',
        trigger: 'Small Modal',
        title: 'Small modal',
        size: 'sm',
        text: dots,
      },
    ],
  },
  {
    title: 'Modal with Pages',
    dialogs: [
      { id: 'signup-modal', trigger: 'Sign Up Modal', label: 'Sign Up', hasNoCross: true },
      { id: 'login-modal', trigger: 'Log In Modal', label: 'Log In', hasNoCross: true },
    ],
  },
  {
    title: 'Custom Modals',
    dialogs: [
      {
        id: 'con-close-modal',
        trigger: 'Responsive Modal',
        title: 'Modal Content is Responsive',
        button: 'Save changes',
      },
      {
        id: 'accordion-modal',
        trigger: 'Accordion in Modal',
        label: 'Accordion in Modal',
        colour: 'secondary',
        hasNoCross: true,
      },
    ],
  },
  {
    title: 'Vertically Centered Modal',
    dialogs: [
      {
        id: 'exampleModalScrollable2',
        trigger: 'Vertically centered modal',
        title: 'Modal title',
        frame: CENTRED,
        ignoresEscape: true,
        text: text(PARAGRAPH),
        button: 'Save Changes',
      },
    ],
  },
  {
    title: 'Vertical Centered Scrollable',
    dialogs: [
      {
        id: 'exampleModalScrollable3',
        trigger: 'Vertically centered scrollable modal',
        title: 'Modal title',
        frame: `${CENTRED} ${SCROLLING}`,
        ignoresEscape: true,
        text: text(LONG_TEXT, ...Array.from({ length: 7 }, () => SENTENCE)),
        button: 'Save Changes',
      },
    ],
  },
  {
    title: 'Fullscreen Modal',
    width: 'col-12',
    dialogs: [
      {
        id: 'exampleModalFullscreen',
        trigger: 'Full screen',
        title: 'Full screen modal',
        frame: 'modal-fullscreen',
        text: dots,
        hasFoot: true,
      },
      fullScreenBelow('sm', 'secondary'),
      fullScreenBelow('md', 'warning'),
      fullScreenBelow('lg', 'info'),
      fullScreenBelow('xl', 'success'),
      fullScreenBelow('xxl', 'danger'),
    ],
  },
  {
    title: 'Modal Position',
    width: 'col-12',
    dialogs: [
      {
        id: 'top-modal',
        trigger: 'Top Modal',
        title: 'Modal Heading',
        frame: 'at-top',
        text: shortText,
        button: 'Save changes',
      },
      {
        id: 'bottom-modal',
        trigger: 'Bottom Modal',
        title: 'Modal Heading',
        size: 'sm',
        frame: 'at-bottom',
        text: shortText,
        button: 'Save changes',
      },
      {
        id: 'centermodal',
        trigger: 'Center modal',
        title: 'Center Modal',
        frame: CENTRED,
        text: [{ heading: OVERFLOWING, paragraphs: PARAGRAPHS.slice(0, 2) }],
      },
      {
        id: 'right-modal',
        trigger: 'Rightbar Modal',
        label: 'Text in a modal',
        size: 'sm',
        frame: 'at-right',
      },
    ],
  },
];

/** The rows of the grid sample: each cell shows the classes that place it. */
export const CELLS = [
  ['.col-md-4', '.col-md-4 .ms-auto'],
  ['.col-md-3 .ms-auto', '.col-md-2 .ms-auto'],
  ['.col-md-6 .ms-auto'],
].map((row) => row.map((label) => ({ label, place: label.replaceAll('.', '') })));

/**
 * Each id is made from its label: "Zip" gives `field-zip`. Labels therefore have to differ, and
 * one with a space would put that space into the id.
 */
export const FIELDS = [
  { label: 'Name', placeholder: 'Mariam', width: 'col-md-6' },
  { label: 'Surname', placeholder: 'Lindqvist', width: 'col-md-6' },
  { label: 'Address', placeholder: 'Address', width: 'col-12' },
  { label: 'City', placeholder: 'Boston', width: 'col-md-4' },
  { label: 'Country', placeholder: 'United States', width: 'col-md-4' },
  { label: 'Zip', placeholder: '123456', width: 'col-md-4' },
].map((field) => ({ ...field, id: `field-${field.label.toLowerCase()}` }));

/**
 * This object stands in both the sign-up and the log-in form, so a new label or placeholder
 * changes both, and an id made from it alone would occur twice.
 */
const EMAIL = { label: 'Email address', type: 'email', placeholder: 'mariam@example.org' };
const PASSWORD = { label: 'Password', type: 'password', placeholder: 'Enter your password' };

/** By the dialog they stand in. */
export const FORMS: Readonly<Record<string, SampleForm>> = {
  'signup-modal': {
    fields: [{ label: 'Name', type: 'text', placeholder: 'Mariam Lindqvist' }, EMAIL, PASSWORD],
    tick: 'I accept ',
    link: 'Terms and Conditions',
    submit: 'Sign Up Free',
    look: '',
  },
  'login-modal': {
    fields: [EMAIL, PASSWORD],
    tick: 'Remember me',
    submit: 'Sign In',
    look: 'rounded-pill',
  },
};

/**
 * May stand below its use in `FORMS`, because an interface is gone at run time. That record is
 * typed by plain strings, so looking up a dialog without a form compiles and yields undefined.
 */
interface SampleForm {
  readonly fields: readonly { label: string; type: string; placeholder: string }[];
  readonly tick: string;
  /**
   * Only the sign-up form has one.
   */
  readonly link?: string;
  readonly submit: string;
  readonly look: string;
}
