import { booleanAttribute, Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldComponent } from './field.component';

/**
 * A labelled list of records, chosen by id. Its first entry stands for none.
 *
 *   <app-record-choice label="Classe" empty="— Choisir la classe —" [options]="classes()" [(chosen)]="classId" />
 */
@Component({
  selector: 'app-record-choice',
  imports: [FieldComponent, FormsModule, TranslatePipe],
  host: { class: 'd-block' },
  template: `
    <app-field [label]="label()" [required]="required()">
      <select [disabled]="disabled()" [(ngModel)]="chosen">
        <option [ngValue]="null">{{ empty() }}</option>
        @for (option of options(); track option.value) {
          <option [ngValue]="option.value">{{ option.label }}</option>
        }
        @for (name of waiting(); track $index) {
          <option disabled>{{ name }} ({{ 'offline.waiting' | translate }})</option>
        }
      </select></app-field
    >
  `,
})
export class RecordChoiceComponent {
  readonly label = input.required<string>();
  readonly empty = input('—');
  readonly options = input.required<readonly { label: string; value: number }[]>();
  /** Names of records that were added without a network: nobody can choose them yet. */
  readonly waiting = input<readonly string[]>([]);
  readonly disabled = input(false);
  readonly required = input(false, { transform: booleanAttribute });
  readonly chosen = model<number | null>(null);
}
