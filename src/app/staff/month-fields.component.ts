import { Component, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';

/** Year and month in a row of fields; read them through `chosenMonth`. */
@Component({
  selector: 'app-month-fields',
  imports: [FormsModule],
  host: { class: 'col-12 col-md-4' },
  template: `
    <div class="row g-3">
      <div class="col-6">
        <label class="form-label" for="period-year">{{ yearLabel() }}</label>
        <input
          id="period-year"
          name="year"
          type="number"
          class="form-control"
          min="1000"
          max="9999"
          [(ngModel)]="year"
        />
      </div>
      <div class="col-6">
        <label class="form-label" for="period-month">{{ monthLabel() }}</label>
        <input
          id="period-month"
          name="month"
          type="number"
          class="form-control"
          min="1"
          max="12"
          [(ngModel)]="month"
        />
      </div>
    </div>
  `,
})
export class MonthFieldsComponent {
  readonly yearLabel = input('Année');
  readonly monthLabel = input('Mois');
  readonly year = model.required<number | null>();
  readonly month = model.required<number | null>();
}
