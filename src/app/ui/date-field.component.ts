import { formatDate } from '@angular/common';
import { Component, computed, input, model } from '@angular/core';
import { BsDatepickerInlineDirective } from 'ngx-bootstrap/datepicker';
import { PickerComponent } from './picker.component';

/**
 * A field for one day, written "15 May 2024" in every language, for pages whose texts are English.
 * Where the language counts, take the browser's own `<input type="date">`.
 *
 *   <app-date-field heading="Leave Date" placeholder="15 May 2024" [(value)]="day" />
 */
@Component({
  selector: 'app-date-field',
  imports: [BsDatepickerInlineDirective, PickerComponent],
  host: { class: 'd-block mb-3' },
  template: `
    <app-picker
      #picker
      icon="calendar"
      [heading]="heading()"
      [label]="label()"
      [placeholder]="placeholder()"
      [text]="text()"
      (typed)="type($event)"
    >
      @defer (when picker.opened()) {
        <bs-datepicker-inline
          [bsConfig]="config"
          [bsValue]="value() ?? undefined"
          (bsValueChange)="choose($event, picker)"
        />
      }
    </app-picker>
  `,
})
export class DateFieldComponent {
  /** Stands over the field; `label` names a field without one. */
  readonly heading = input('');
  readonly label = input('');
  readonly placeholder = input('');
  readonly value = model<Date | null>(null);

  protected readonly text = computed(() => written(this.value()));
  protected readonly config = { isAnimated: false, showWeekNumbers: false };

  /** The calendar also reports the day that it was given. */
  protected choose(day: Date | undefined, picker: PickerComponent): void {
    if (!day || written(day) === this.text()) return;
    this.value.set(day);
    picker.closeAndReturn();
  }

  protected type(text: string): void {
    const day = new Date(text);
    if (!text) this.value.set(null);
    else if (!isNaN(day.getTime())) this.value.set(day);
  }
}

const written = (day: Date | null) => (day ? formatDate(day, 'dd MMM yyyy', 'en-US') : '');
