/*
 * Shows one sign with its word for each kind of day, above a translated note.
 */
import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { DayMarkComponent } from './day-mark.component';
import { DAY_MARKS, DayMark } from './day-marks';

/** The words of the grid's days, and that they are an example. */
@Component({
  selector: 'app-attendance-legend',
  imports: [DayMarkComponent, TranslatePipe],
  host: { class: 'd-block mb-3' },
  template: `
    <div class="d-flex flex-wrap gap-3 mb-2">
      @for (mark of marks; track mark) {
        <app-day-mark [mark]="mark" withWord />
      }
    </div>
    <p class="small text-body-secondary mb-0">{{ 'reports.legacy.sampleDays' | translate }}</p>
  `,
})
export class AttendanceLegendComponent {
  /**
   * `Object.keys` is typed as `string[]`, hence the cast. The order is that of `DAY_MARKS`, from
   * 'present' to 'holiday'.
   */
  protected readonly marks = Object.keys(DAY_MARKS) as DayMark[];
}
