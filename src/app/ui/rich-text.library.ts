// The editor behind `app-rich-text`; fetched with the first box that comes into view.
import { Component, ElementRef, inject, input, ViewEncapsulation } from '@angular/core';
import { QuillEditorComponent } from 'ngx-quill';
import type Quill from 'quill';
import sheet from 'quill/dist/quill.snow.css' with { loader: 'text' };

export { QuillService } from 'ngx-quill';

/** The editor's sheet names its colours. These take their place, so that it follows the page's look. */
const LOOK: Readonly<Record<string, string>> = {
  '#000': 'var(--bs-emphasis-color)',
  '#444': 'var(--bs-body-color)',
  '#777': 'var(--bs-secondary-color)',
  '#ccc': 'var(--field-border)',
  '#ddd': 'var(--bs-border-color)',
  '#f0f0f0': 'var(--bs-secondary-bg)',
  '#fff': 'var(--bs-body-bg)',
  '#06c': 'var(--bs-link-color)',
  'rgba(0,0,0,0.6)': 'var(--bs-tertiary-color)',
};

/**
 * Runs while the module loads, so one copy of the sheet in the page's head serves all the boxes,
 * however many are opened. It belongs to no component and stays when a box is destroyed.
 */
const style = document.createElement('style');
// Each hex or rgba colour is looked up by its exact spelling: `#ccc` becomes
// `var(--field-border)`, while a colour that LOOK lacks stays as it is. The pattern takes the
// whole run of hex digits, so a longer code that merely begins with `#ccc` is left alone. Keys in
// LOOK have to be written as the sheet writes them, in small letters and without added spaces.
style.textContent = sheet.replace(/#[\da-f]+\b|rgba\([^)]+\)/g, (colour) => LOOK[colour] ?? colour);
// Put first in the head, so that page and component styles of equal specificity come later and
// win.
document.head.prepend(style);

/**
 * Shared by the text and the background list. The key is the name a person reads or hears, the
 * value is what the editor applies.
 */
const COLOURS = {
  Grey: '#808080',
  Red: '#d92d20',
  Orange: '#e8710a',
  Yellow: '#f2c200',
  Green: '#1e8e3e',
  Turquoise: '#12a4a4',
  Blue: '#1a73e8',
  Violet: '#8b46d6',
  Pink: '#d83a8c',
};

/**
 * One control of the toolbar. With `choices` the template draws a select and uses `plain`; without
 * them it draws a button and uses `value`.
 */
interface Tool {
  readonly format: string;
  readonly name: string;
  /**
   * Left undefined, no `value` attribute is written and the button switches its format on and off,
   * as for bold. Buttons that share a format are told apart by it: 'ordered' and 'bullet' are both
   * lists.
   */
  readonly value?: string;
  /** A list to choose from: the plain choice, then names with their values. */
  readonly plain?: string;
  /**
   * Drawn in the order of the keys: `Heading 2` is the text of an option whose value is '2'.
   */
  readonly choices?: Readonly<Record<string, string>>;
}

/**
 * Each inner array is drawn as one `ql-formats` group. `format` has to be Quill's own name for it,
 * because the class made from it, such as `ql-bold`, is how Quill's toolbar finds what a control
 * does.
 */
const TOOLS: readonly (readonly Tool[])[] = [
  [
    { format: 'bold', name: 'Bold' },
    { format: 'italic', name: 'Italic' },
  ],
  [
    { format: 'underline', name: 'Underline' },
    { format: 'strike', name: 'Strike through' },
  ],
  [
    { format: 'code', name: 'Code' },
    { format: 'blockquote', name: 'Quote' },
  ],
  [
    { format: 'list', name: 'Numbered list', value: 'ordered' },
    { format: 'list', name: 'Bullet list', value: 'bullet' },
  ],
  [
    {
      format: 'header',
      name: 'Heading',
      plain: 'Normal',
      choices: Object.fromEntries(['1', '2', '3', '4', '5', '6'].map((n) => [`Heading ${n}`, n])),
    },
  ],
  [
    { format: 'link', name: 'Link' },
    { format: 'image', name: 'Image' },
  ],
  [
    { format: 'color', name: 'Text colour', plain: 'Standard', choices: COLOURS },
    { format: 'background', name: 'Background colour', plain: 'None', choices: COLOURS },
  ],
  [
    { format: 'align', name: 'Align left', value: '' },
    { format: 'align', name: 'Align centre', value: 'center' },
    { format: 'align', name: 'Align right', value: 'right' },
    { format: 'align', name: 'Justify', value: 'justify' },
  ],
];

/**
 * The template first draws plain selects and buttons. Quill then builds its own lists from the
 * selects, and `nameParts` runs once the editor exists. Styles are not encapsulated, since
 * elements that Quill creates lack the attributes by which Angular scopes them. The host is the
 * container that the narrow layout measures, so 32rem is the width of the box and not of the
 * window.
 */
@Component({
  selector: 'app-rich-text-editor',
  imports: [QuillEditorComponent],
  encapsulation: ViewEncapsulation.None,
  host: {
    class: 'd-block',
    '(keydown.space)': 'press($event)',
    '(keydown.enter)': 'press($event)',
  },
  template: `
    <quill-editor
      class="d-block"
      bounds="self"
      [placeholder]="placeholder()"
      (onEditorCreated)="nameParts($event)"
    >
      <div quill-editor-toolbar role="toolbar" [attr.aria-label]="label()">
        @for (group of tools; track group) {
          <span class="ql-formats">
            @for (tool of group; track tool) {
              @if (tool.choices) {
                <select [class]="'ql-' + tool.format" [title]="tool.name">
                  <option selected [textContent]="tool.plain"></option>
                  @for (choice of entries(tool.choices); track choice) {
                    <option [value]="choice[1]" [textContent]="choice[0]"></option>
                  }
                </select>
              } @else {
                <button
                  type="button"
                  [class]="'ql-' + tool.format"
                  [title]="tool.name"
                  [attr.aria-label]="tool.name"
                  [attr.value]="tool.value"
                ></button>
              }
            }
          </span>
        }
      </div>
    </quill-editor>
  `,
  styles: `
    app-rich-text-editor {
      container-type: inline-size;

      .ql-toolbar.ql-snow {
        position: relative;
        border-radius: var(--bs-border-radius) var(--bs-border-radius) 0 0;
        font-family: inherit;
      }
      .ql-container.ql-snow {
        height: auto;
        border-radius: 0 0 var(--bs-border-radius) var(--bs-border-radius);
        font: inherit;
      }
      .ql-container.ql-snow:focus-within {
        border-color: var(--bs-link-color);
      }
      .ql-editor {
        min-height: 8rem;
        max-height: 20rem;
      }
      .ql-editor.ql-blank::before {
        font-style: normal;
      }
      .ql-toolbar :is(button, .ql-picker-label):focus-visible {
        box-shadow: var(--focus-ring);
      }
      .ql-snow .ql-picker-options {
        border-radius: var(--bs-border-radius-sm);
      }
      .ql-snow .ql-header .ql-picker-options {
        max-height: 10rem;
        overflow-y: auto;
      }
      .ql-snow .ql-picker.ql-header .ql-picker-item[data-value]::before {
        font-size: inherit;
      }
      .ql-snow .ql-tooltip {
        z-index: 1;
        max-width: 100%;
        border-radius: var(--bs-border-radius-sm);
        white-space: normal;
      }
      .ql-snow .ql-tooltip input[type='text'] {
        background: none;
        color: inherit;
      }
    }

    /* The lists hang from the whole toolbar where there is no room beside their buttons. */
    @container (max-width: 32rem) {
      .ql-toolbar.ql-snow .ql-picker {
        position: static;
      }
      .ql-toolbar.ql-snow .ql-picker-label {
        position: relative;
      }
      .ql-toolbar.ql-snow .ql-picker-options {
        left: 0.5rem;
        min-width: 9.5rem;
      }
    }

    @media (pointer: coarse) {
      .ql-toolbar.ql-snow :is(button, .ql-color-picker) {
        width: 2.5rem;
        height: 2.5rem;
        padding: 0.5rem;
      }
      .ql-toolbar.ql-snow .ql-color-picker .ql-picker-label {
        padding: 0;
      }
      .ql-toolbar.ql-snow .ql-header {
        height: 2.5rem;
        line-height: 2.5rem;
      }
      .ql-snow .ql-color-picker .ql-picker-item {
        width: 2rem;
        height: 2rem;
      }
      .ql-snow .ql-tooltip input[type='text'] {
        height: 2.5rem;
        font-size: 1rem;
      }
    }
  `,
})
export class RichTextEditorComponent {
  /**
   * `RichTextComponent` passes this and `placeholder` by name through its outlet, so a new name
   * here must be changed there too.
   */
  readonly label = input.required<string>();
  readonly placeholder = input('');

  protected readonly tools = TOOLS;
  /**
   * A template reaches only members of its class, so the global function is lent to it. A pair
   * reads `['Red', '#d92d20']`: text first, then value.
   */
  protected readonly entries = Object.entries;
  /**
   * Parts are searched for below this element, so that another box on the page is not touched.
   */
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** The editor draws its lists, its writing area and its field for a link without names. */
  protected nameParts(editor: Quill): void {
    editor.root.role = 'textbox';
    editor.root.ariaMultiLine = 'true';
    // Read once, when the editor is created; the toolbar's name is bound in the template instead.
    editor.root.ariaLabel = this.label();
    // Tab leads on to the next field instead of writing one.
    delete editor.keyboard.bindings['Tab'];

    // Quill has replaced the selects by now and copied their attributes, which is why a list still
    // bears the tool's title.
    for (const list of this.host.querySelectorAll<HTMLElement>('.ql-picker')) {
      // Relies on the order in which Quill builds a list: first the button that opens it, then its
      // choices. Each choice carries its option's text in `data-label`, so a swatch is heard as
      // 'Red'.
      const [button, choices] = list.children;
      button.ariaLabel = list.title;
      for (const choice of choices.children) choice.ariaLabel = choice.getAttribute('data-label');
    }
    // These links of the tooltip have no address, so the keyboard would pass them by. The role
    // given here is also what `press` recognises them by.
    for (const link of this.host.querySelectorAll<HTMLElement>('.ql-action, .ql-remove')) {
      link.role = 'button';
      link.tabIndex = 0;
    }
    const address = this.host.querySelector('.ql-tooltip input');
    if (address) address.ariaLabel = 'Link';
  }

  /** What only looks like a button is pressed by keyboard too. */
  protected press(event: Event): void {
    const pressed = event.target as HTMLElement;
    // Real buttons are left out because the browser presses them itself, and so are the writing
    // area and the link field, where a space must stay a space. An event already prevented has
    // been dealt with, and pressing again would do it twice.
    if (event.defaultPrevented || !pressed.matches('span[role=button], a[role=button]')) return;
    const isList = pressed.matches('.ql-picker-label');
    // Enter opens a list already.
    if (isList && (event as KeyboardEvent).key === 'Enter') return;
    // Otherwise Space would scroll the page as well.
    event.preventDefault();
    // Quill opens a list on `mousedown` but takes a choice or a link on `click`. Space on the
    // heading list therefore sends `mousedown`, and Space on 'Heading 2' inside it sends `click`.
    pressed.dispatchEvent(new MouseEvent(isList ? 'mousedown' : 'click', { bubbles: true }));
  }
}
