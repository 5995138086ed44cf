import { Component } from '@angular/core';
import 'bootstrap';
import { PageHeaderComponent } from '../../../ui/page-header.component';
import { SampleCardComponent } from '../../sample-card.component';
import { SampleFieldComponent } from './sample-field.component';

/** What stands in a group, in order: a box with text or a check, a button with its menu, the field. */
interface Part {
  readonly box?: string;
  readonly check?: 'checkbox' | 'radio';
  readonly plain?: boolean;
  readonly button?: string;
  readonly entries?: readonly string[];
  readonly alignEnd?: boolean;
  readonly name?: string;
  readonly placeholder?: string;
  readonly area?: boolean;
}

interface Row {
  readonly label: string;
  readonly size?: string;
  readonly groups: readonly (readonly Part[])[];
}

const field: Part = {};
const box = (text: string): Part => ({ box: text });
const price: readonly Part[] = [box('$'), { name: 'Amount (to the nearest dollar)' }, box('.00')];
const sizing = (size: string, text: string): Row => ({
  label: `Input Group ${text}`,
  size,
  groups: [[box(text), { name: 'Sizing example input' }]],
});

const ENTRIES = ['Action', 'Another action', 'Something else here'];
const ENTRIES_BEFORE = ['Action before', 'Another action before', 'Something else here'];
const besideButton: Part = { name: 'Text input with dropdown button' };

const CARDS: readonly { title: string; rows: readonly Row[] }[] = [
  {
    title: 'Basic Examples',
    rows: [
      { label: 'Group Left', groups: [[box('@'), { name: 'Username', placeholder: 'Username' }]] },
      {
        label: 'Group Right',
        groups: [
          [
            { name: "Recipient's username", placeholder: "Recipient's username" },
            box('@example.com'),
          ],
        ],
      },
      { label: 'URL Example', groups: [[box('https://example.com/users/'), field]] },
      { label: 'Group with Price', groups: [price] },
      { label: 'Group with Price (Left)', groups: [[box('$'), box('0.00'), field], price] },
      {
        label: 'With textarea',
        groups: [[box('With textarea'), { name: 'With textarea', area: true }]],
      },
    ],
  },
  {
    title: 'Sizing',
    rows: [
      sizing('input-group-lg', 'Large'),
      sizing('', 'Default'),
      sizing('input-group-sm', 'Small'),
    ],
  },
  {
    title: 'Checkbox and Radio Addons',
    rows: [
      {
        label: 'Checkbox',
        groups: [
          [
            { check: 'checkbox', name: 'Checkbox for following text input' },
            { name: 'Text input with checkbox' },
          ],
        ],
      },
      {
        label: 'Radio',
        groups: [
          [
            { check: 'radio', name: 'Radio button for following text input' },
            { name: 'Text input with radio button' },
          ],
        ],
      },
    ],
  },
  {
    title: 'Multiple Addons',
    rows: [
      {
        label: 'Radio and Text Addons',
        groups: [
          [
            { check: 'checkbox', plain: true, name: 'Checkbox for following text input' },
            box('$'),
            field,
          ],
        ],
      },
      { label: 'Two Addons', groups: [[box('$'), box('0.00'), field]] },
    ],
  },
  {
    title: 'Buttons with dropdowns',
    rows: [
      {
        label: 'Left Dropdown Text Addons',
        groups: [[{ button: 'btn-primary', entries: ENTRIES }, besideButton]],
      },
      {
        label: 'Right Dropdown Text Addons',
        groups: [
          [besideButton, { button: 'btn-outline-primary', entries: ENTRIES, alignEnd: true }],
        ],
      },
      {
        label: 'Right Dropdown Text Addons',
        groups: [
          [
            { button: 'btn-soft-primary', entries: ENTRIES_BEFORE },
            { name: 'Text input with 2 dropdown buttons' },
            { button: 'btn-soft-primary', entries: ENTRIES, alignEnd: true },
          ],
        ],
      },
    ],
  },
];

/** Fields with boxes and buttons joined to them. Bootstrap's own script opens the menus. */
@Component({
  selector: 'app-form-input-groups',
  imports: [PageHeaderComponent, SampleCardComponent, SampleFieldComponent],
  templateUrl: './form-input-groups.component.html',
})
export default class FormInputGroupsComponent {
  protected readonly cards = CARDS;

  /** The boxes that describe a group's field, by their ids. */
  protected boxesOf(group: readonly Part[], id: string): string | null {
    return group.flatMap((part, at) => (part.box ? `${id}-${at}` : [])).join(' ') || null;
  }
}
