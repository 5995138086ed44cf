/*
 * Draws a labelled password field with a button that switches between hidden and readable text.
 * The signal `isShown` sets the input's type, the icon and the pressed state together, so they
 * can't disagree. What is typed stays in the input element, as nothing binds its value.
 */
import { booleanAttribute, Component, input, signal } from '@angular/core';
import { FieldComponent } from '../../ui/field.component';

/**
 * A password field that can be shown. It keeps nothing, and browsers leave it empty. `hideLabel` names it
 * for screen readers alone.
 */
@Component({
  selector: 'app-password-input',
  imports: [FieldComponent],
  host: { class: 'd-block mb-3' },
  template: `
    <app-field [label]="label()" [nameless]="hideLabel()">
      <div class="input-group">
        <input
          autocomplete="new-password"
          [placeholder]="placeholder()"
          [type]="isShown() ? 'text' : 'password'"
        />
        <button
          type="button"
          class="btn btn-light border"
          [attr.aria-label]="'Show: ' + label()"
          [attr.aria-pressed]="isShown()"
          (click)="isShown.set(!isShown())"
        >
          <i class="ti" [class]="isShown() ? 'ti-eye' : 'ti-eye-off'" aria-hidden="true"></i>
        </button>
      </div>
    </app-field>
  `,
})
export class PasswordInputComponent {
  readonly label = input.required<string>();
  readonly placeholder = input('');
  readonly hideLabel = input(false, { transform: booleanAttribute });
  /**
   * Starts hidden, and belongs to one instance: showing one password leaves the others covered.
   */
  protected readonly isShown = signal(false);
}
