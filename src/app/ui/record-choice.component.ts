import { booleanAttribute, Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';

let count = 0;

/**
 * A labelled list of records, chosen by id. Its first entry stands for none.
 *
 *   <app-record-choice label="Classe" empty="— Choisir la classe —" [options]="classes()" [(chosen)]="classId" />
 */
@Component({
  selector: 'app-record-choice',
  imports: [FormsModule, TranslatePipe],
  host: { class: 'd-block' },
  template: `
    <label class="form-label" [class.required]="required()" [for]="id">{{ label() }}</label>
    <select class="form-select" [id]="id" [disabled]="disabled()" [(ngModel)]="chosen">
      <option [ngValue]="null">{{ empty() }}</option>
      @for (option of options(); track option.value) {
        <option [ngValue]="option.value">{{ option.label }}</option>
      }
      @for (name of waiting(); track $index) {
        <option disabled>{{ name }} ({{ 'offline.waiting' | translate }})</option>
      }
    </select>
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

  protected readonly id = `record-choice-${++count}`;
}
