/*
 * Draws a labelled text box and ties the label to it by an id that is made per instance.
 */
import { Component, input } from '@angular/core';

/**
 * Shared by all instances and never reset: the first field gets `text-field-0`, the next
 * `text-field-1`, so two fields on a page never share an id.
 */
let made = 0;

/** A text field with an icon before it. It keeps nothing. */
@Component({
  selector: 'app-text-field',
  host: { class: 'd-block mb-3' },
  template: `
    <label class="form-label" [for]="id">{{ label() }}</label>
    <div class="input-group">
      <span class="input-group-text"><i class="ti ti-{{ icon() }}" aria-hidden="true"></i></span>
      <input class="form-control" type="text" autocomplete="off" [id]="id" />
    </div>
  `,
})
export class TextFieldComponent {
  readonly label = input('Email Address');
  readonly icon = input('mail');
  protected readonly id = `text-field-${made++}`;
}
