import { booleanAttribute, Component, input, signal } from '@angular/core';

let made = 0;

/**
 * A password field that can be shown. It keeps nothing, and browsers leave it empty. `hideLabel` names it
 * for screen readers alone.
 */
@Component({
  selector: 'app-password-input',
  host: { class: 'd-block mb-3' },
  template: `
    <label class="form-label" [class.visually-hidden]="hideLabel()" [for]="id">{{ label() }}</label>
    <div class="input-group">
      <input
        class="form-control"
        autocomplete="new-password"
        [id]="id"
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
  `,
})
export class PasswordInputComponent {
  readonly label = input.required<string>();
  readonly placeholder = input('');
  readonly hideLabel = input(false, { transform: booleanAttribute });
  protected readonly id = `masked-${made++}`;
  protected readonly isShown = signal(false);
}
