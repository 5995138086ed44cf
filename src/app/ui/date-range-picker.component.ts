/*
 * Holds a range of days that is set from an inline calendar or by typing, and writes it as one
 * text such as "05/01/2024 - 05/08/2024". Both ways end at the range signal, from which the text
 * and the calendar's value follow.
 */
import { Component, computed, signal } from '@angular/core';
import { BsDaterangepickerInlineDirective } from 'ngx-bootstrap/datepicker';
import { PickerComponent } from './picker.component';

const WEEK = 7 * 24 * 60 * 60 * 1000;

/** The date-range field in the head of a list. It is shown only: no list reads the range. */
@Component({
  selector: 'app-date-range-picker',
  imports: [BsDaterangepickerInlineDirective, PickerComponent],
  template: `
    <app-picker
      #picker
      icon="calendar"
      label="Date range"
      placeholder="Select"
      [size]="23"
      [text]="text()"
      (typed)="type($event)"
    >
      @defer (when picker.opened()) {
        <bs-daterangepicker-inline
          [bsConfig]="config"
          [bsValue]="range()"
          (bsValueChange)="choose($event, picker)"
        />
      }
    </app-picker>
  `,
})
export class DateRangePickerComponent {
  protected readonly range = signal<Date[]>([new Date(), new Date(Date.now() + WEEK)]);
  protected readonly text = computed(() => this.range().map(shortDate).join(' - '));
  /**
   * The window is measured once, when the component is created; a later resize leaves the number
   * of months as it is.
   */
  protected readonly config = {
    isAnimated: false,
    displayMonths: window.innerWidth < 700 ? 1 : 2,
    showWeekNumbers: false,
  };

  /** The calendar also reports the range that it was given. */
  protected choose(range: (Date | undefined)[] | undefined, picker: PickerComponent): void {
    const days = (range ?? []).filter((day) => day !== undefined);
    // Compared as written days, so a difference in the hour alone neither changes the range nor
    // closes the picker.
    if (days.map(shortDate).join(' - ') === this.text()) return;
    this.range.set(days);
    picker.closeAndReturn();
  }

  protected type(text: string): void {
    const days = text.split(' - ').map((day) => new Date(day));
    // An empty text clears the range; a single day or an unreadable one leaves the last range
    // standing.
    if (!text) this.range.set([]);
    else if (days.length === 2 && !days.some((day) => isNaN(day.getTime()))) this.range.set(days);
  }
}

const shortDate = (date: Date) =>
  date.toLocaleDateString('en-US', { year: 'numeric', month: '2-digit', day: '2-digit' });
