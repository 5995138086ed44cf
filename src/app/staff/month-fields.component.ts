/*
 * Binds two number inputs to the `year` and `month` models, so that a parent can both set them and
 * follow what is typed.
 */
import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { FieldComponent } from '../ui/field.component';

/** Year and month in a row of fields; read them through `chosenMonth`. */
@Component({
  selector: 'app-month-fields',
  imports: [FieldComponent, FormsModule],
  host: { class: 'col-12 col-md-4' },
  template: `
    <div class="row g-3">
      <app-field class="col-6" [label]="yearLabel()">
        <input name="year" type="number" min="1000" max="9999" [(ngModel)]="year" />
      </app-field>
      <app-field class="col-6" [label]="monthLabel()">
        <input name="month" type="number" min="1" max="12" [(ngModel)]="month" />
      </app-field>
    </div>
  `,
})
export class MonthFieldsComponent {
  readonly yearLabel = input('Année');
  readonly monthLabel = input('Mois');
  /**
   * Null is an emptied field. The bounds on the inputs do not hold a value back: a typed 13 still
   * reaches `month`.
   */
  readonly year = model.required<number | null>();
  readonly month = model.required<number | null>();
}
