import { booleanAttribute, Component, computed, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { FieldComponent } from './field.component';

export interface Choice {
  readonly label: string;
  readonly value: string;
}

/**
 * A labelled list to choose from, in a filter panel or a dialog.
 *
 *   <app-choice label="Role" placeholder="Select" [options]="['Teacher', 'Student']" [(value)]="role" />
 *
 * The placeholder can be chosen again with `clearable`. A value that is no longer offered stays visible.
 */
@Component({
  selector: 'app-choice',
  imports: [FieldComponent, FormsModule],
  host: { class: 'd-block mb-3' },
  template: `
    <app-field [label]="label()" [hint]="hint()" [required]="required()">
      <select [(ngModel)]="value">
        @if (placeholder()) {
          <option value="" [disabled]="!clearable()" [hidden]="!clearable()">
            {{ placeholder() }}
          </option>
        }
        @for (choice of choices(); track choice.value) {
          <option [value]="choice.value" [hidden]="choice.gone">{{ choice.label }}</option>
        }
      </select>
    </app-field>
  `,
})
export class ChoiceComponent {
  readonly label = input.required<string>();
  readonly options = input.required<readonly (string | Choice)[]>();
  readonly placeholder = input('');
  readonly hint = input('');
  readonly required = input(false, { transform: booleanAttribute });
  readonly clearable = input(false, { transform: booleanAttribute });
  readonly value = model('');

  protected readonly choices = computed(() => {
    const value = this.value();
    const offered = this.options().map((option) => ({
      ...(typeof option === 'string' ? { label: option, value: option } : option),
      gone: false,
    }));
    const isGone = value && !offered.some((choice) => choice.value === value);
    return isGone ? [{ label: value, value, gone: true }, ...offered] : offered;
  });
}
