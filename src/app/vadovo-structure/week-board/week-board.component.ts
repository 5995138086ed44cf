import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { waitingAt } from '../../ui/waiting.component';
import { TimetableGrid, TimetableSlot, Weekday, WEEKDAYS } from '../timetable.model';
import { PAGE } from '../../ui/page';

/**
 * The week of a class, day by day. Without `editable` nothing in it can be pressed.
 *
 *   <app-week-board [grid]="grid()" withTeachers [editable]="canEdit()" (edited)="..." (removed)="..." />
 */
@Component({
  selector: 'app-week-board',
  imports: [PAGE],
  templateUrl: './week-board.component.html',
  styleUrl: './week-board.component.scss',
})
export class WeekBoardComponent {
  readonly grid = input.required<TimetableGrid>();
  readonly withTeachers = input(false, { transform: booleanAttribute });
  readonly editable = input(false);
  readonly edited = output<TimetableSlot>();
  readonly removed = output<TimetableSlot>();

  protected readonly waiting = waitingAt('/class-timetables');
  protected readonly weekdays = WEEKDAYS;
  protected readonly today = WEEKDAYS[(new Date().getDay() + 6) % 7];
  protected readonly tints = ['danger', 'primary', 'success', 'warning', 'info', 'light'];

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // On a phone a day or two are in view; whoever has moved on to another one stays there.
    const opening = afterRenderEffect(() => {
      const week = host.querySelector('.week');
      const today = week?.querySelector('[aria-current]');
      if (!this.grid() || !week || !today) return;
      const side = getComputedStyle(week).direction === 'rtl' ? 'right' : 'left';
      week.scrollBy(today.getBoundingClientRect()[side] - week.getBoundingClientRect()[side], 0);
      opening.destroy();
    });
  }

  protected daySlots(weekday: Weekday): readonly TimetableSlot[] {
    return this.grid().days.find(({ day }) => day === weekday)?.slots ?? [];
  }
}
