/*
 * Turns a plain description of a field into a control, with the kind choosing the branch of the
 * template. Switch, masked and rich text go to components that take the label themselves; the
 * other kinds share a label and a native control, joined by a generated id. Content between the
 * tags is placed only in that shared branch. First values flow in from the description, and
 * nothing typed flows back out.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { PasswordInputComponent } from '../../../shell/profile/password-input.component';
import { RichTextComponent } from '../../../ui/rich-text.component';
import { SwitchComponent } from '../../../ui/switch.component';

/** One field of a sample form, a text field unless told otherwise. */
export interface Field {
  /**
   * Names the control in each kind. Lists that track by it, as the setting rows do, need it
   * unique.
   */
  readonly label: string;
  /**
   * For richText this is the heading over the editor; masked does not show it.
   */
  readonly hint?: string;
  /**
   * Left out, 'text' and 'email' all reach the plain input, which uses the kind as its type and
   * 'text' as the fallback.
   */
  readonly kind?: 'text' | 'email' | 'masked' | 'area' | 'select' | 'switch' | 'richText';
  readonly placeholder?: string;
  /**
   * Read by text, email and area only; a select starts on its placeholder instead.
   */
  readonly value?: string;
  /**
   * Only for select, and tracked by their text, so they must differ. Without them the select holds
   * just its placeholder.
   */
  readonly options?: readonly string[];
  /**
   * Only for area, which takes 4 when it is left out.
   */
  readonly rows?: number;
  /** How a switch stands at first. */
  readonly on?: boolean;
}

/**
 * Shared by all instances and only ever raised, so that no two fields get the same id.
 */
let made = 0;

/**
 * A field that holds what is typed and is read by nobody. `beside` puts the control beside its name;
 * what stands between the tags follows the control.
 *
 *   <app-settings-field [field]="{ label: 'Port', placeholder: 'Enter Port' }" />
 */
@Component({
  selector: 'app-settings-field',
  imports: [PasswordInputComponent, RichTextComponent, SwitchComponent],
  host: { '[class.beside]': 'beside()' },
  template: `
    @let field = this.field();
    @if (field.kind === 'switch') {
      <app-switch [label]="field.label" [hint]="field.hint ?? ''" [checked]="field.on ?? false" />
    } @else if (field.kind === 'masked') {
      <app-password-input [label]="field.label" [placeholder]="field.placeholder ?? ''" />
    } @else if (field.kind === 'richText') {
      <h3 class="h6">{{ field.hint }}</h3>
      <app-rich-text [label]="field.label" />
    } @else {
      <div class="about">
        <label class="form-label m-0" [for]="id">{{ field.label }}</label>
        @if (field.hint) {
          <small class="d-block text-body-secondary">{{ field.hint }}</small>
        }
      </div>
      <div class="control">
        @switch (field.kind) {
          @case ('area') {
            <textarea
              class="form-control"
              [id]="id"
              [rows]="field.rows ?? 4"
              [placeholder]="field.placeholder ?? ''"
              [value]="field.value ?? ''"
            ></textarea>
          }
          @case ('select') {
            <select class="form-select" [id]="id">
              <option value="" disabled hidden selected>{{ field.placeholder }}</option>
              @for (option of field.options; track option) {
                <option>{{ option }}</option>
              }
            </select>
          }
          @default {
            <input
              class="form-control"
              autocomplete="off"
              [id]="id"
              [type]="field.kind ?? 'text'"
              [placeholder]="field.placeholder ?? ''"
              [value]="field.value ?? ''"
            />
          }
        }
        <ng-content />
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: 1rem;
    }
    .control {
      position: relative;
      display: flex;
      align-items: center;
      gap: 0.75rem;
      margin-top: 0.375rem;
    }
    @media (width >= 36rem) {
      :host(.beside) {
        display: flex;
        align-items: center;
        justify-content: space-between;
        gap: 1.5rem;

        > app-switch,
        > .about {
          flex: 1;
        }
        > .control {
          flex: 0 1 20rem;
          margin: 0;
        }
      }
    }
  `,
})
export class SettingsFieldComponent {
  readonly field = input.required<Field>();
  /**
   * Takes effect from a width of 36rem; on narrower screens the control stays under its name.
   */
  readonly beside = input(false, { transform: booleanAttribute });

  /**
   * Set once when the instance is made: the first gets settings-field-0, the next
   * settings-field-1. With a shared id, a click on one label could reach the control of another
   * field.
   */
  protected readonly id = `settings-field-${made++}`;
}
