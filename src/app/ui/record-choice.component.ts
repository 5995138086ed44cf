import { booleanAttribute, Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';

let count = 0;

/**
 * A labelled list of records, chosen by id. Its first entry stands for none.
 *
 *   <app-record-choice label="Classe" empty="— Choisir la classe —" [options]="classes()" [(chosen)]="classId" />
 */
@Component({
  selector: 'app-record-choice',
  imports: [FormsModule],
  host: { class: 'd-block' },
  template: `
    <label class="form-label" [class.required]="required()" [for]="id">{{ label() }}</label>
    <select class="form-select" [id]="id" [disabled]="disabled()" [(ngModel)]="chosen">
      <option [ngValue]="null">{{ empty() }}</option>
      @for (option of options(); track option.value) {
        <option [ngValue]="option.value">{{ option.label }}</option>
      }
    </select>
  `,
})
export class RecordChoiceComponent {
  readonly label = input.required<string>();
  readonly empty = input('—');
  readonly options = input.required<readonly { label: string; value: number }[]>();
  readonly disabled = input(false);
  readonly required = input(false, { transform: booleanAttribute });
  readonly chosen = model<number | null>(null);

  protected readonly id = `record-choice-${++count}`;
}
