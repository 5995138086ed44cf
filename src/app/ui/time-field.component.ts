import { formatDate } from '@angular/common';
import { Component, computed, input, model } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TimepickerComponent } from 'ngx-bootstrap/timepicker';
import { PickerComponent } from './picker.component';

const TIME = /^(\d{1,2})(?::(\d{2}))?\s*([ap])?\.?m?\.?$/i;

/**
 * A field for hour and minute on a clock of twelve hours in every language. The date in `value` is of
 * no account.
 *
 *   <app-time-field heading="Start Time" placeholder="Choose" [(value)]="start" />
 */
@Component({
  selector: 'app-time-field',
  imports: [FormsModule, PickerComponent, TimepickerComponent],
  host: { class: 'd-block mb-3' },
  template: `
    <app-picker
      #picker
      icon="clock"
      [heading]="heading()"
      [label]="label()"
      [placeholder]="placeholder()"
      [text]="text()"
      (typed)="type($event)"
    >
      @defer (when picker.opened()) {
        <timepicker
          class="d-block border rounded p-2"
          [showSpinners]="false"
          [ngModel]="value()"
          [ngModelOptions]="{ standalone: true }"
          (ngModelChange)="value.set($event ?? null)"
        />
      }
    </app-picker>
  `,
})
export class TimeFieldComponent {
  /** Stands over the field; `label` names a field without one. */
  readonly heading = input('');
  readonly label = input('');
  readonly placeholder = input('');
  readonly value = model<Date | null>(null);

  protected readonly text = computed(() => {
    const time = this.value();
    return time ? formatDate(time, 'hh:mm a', 'en-US') : '';
  });

  /** Takes "6:30 pm" and "18:30" alike. */
  protected type(text: string): void {
    const [, hour, minute = '0', half] = TIME.exec(text) ?? [];
    if (!text) this.value.set(null);
    const hours = half ? (+hour % 12) + (/p/i.test(half) ? 12 : 0) : +hour;
    if (hours < 24 && +minute < 60) this.value.set(new Date(new Date().setHours(hours, +minute)));
  }
}
