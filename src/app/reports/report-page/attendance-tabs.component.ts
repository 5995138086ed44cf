/*
 * Draws the strip of links between the attendance reports and marks the one whose address equals
 * `current`. After the first render it scrolls that link into view.
 */
import { afterNextRender, Component, ElementRef, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
import { OneStopDirective } from '../../ui/one-stop.directive';

/**
 * The report page looks for its own address in this list to decide whether it has tabs, so a new
 * entry adds a link and also counts that report among the tabbed ones. Addresses must differ, as
 * the template tracks the links by them.
 */
export const ATTENDANCE_TABS = [
  { text: 'Attendance Report', address: routes.attendanceReport },
  { text: 'Students Attendance Type', address: routes.studentAttendanceType },
  { text: 'Daily Attendance', address: routes.dailyAttendance },
  { text: 'Student Day Wise', address: routes.studentDayWise },
  { text: 'Teacher Day Wise', address: routes.teacherDayWise },
  { text: 'Teacher Report', address: routes.teacherReport },
  { text: 'Staff Day Wise', address: routes.staffDayWise },
  { text: 'Staff Report', address: routes.staffReport },
] as const;

/** The way from one attendance report to the others. On a phone the strip slides to the open one. */
@Component({
  selector: 'app-attendance-tabs',
  imports: [OneStopDirective, RouterLink, TranslatePipe],
  template: `
    <nav
      appOneStop
      class="nav nav-underline mb-3"
      [attr.aria-label]="'reports.legacy.attendanceReport' | translate"
    >
      @for (tab of tabs; track tab.address) {
        <a
          class="nav-link"
          [class.active]="tab.address === current()"
          [attr.aria-current]="tab.address === current() ? 'page' : null"
          [routerLink]="tab.address"
          >{{ tab.text }}</a
        >
      }
    </nav>
  `,
})
export class AttendanceTabsComponent {
  readonly current = input.required<string>();

  protected readonly tabs = ATTENDANCE_TABS;

  constructor() {
    // `inject` works during construction but not in the later callback, so the element is fetched
    // here.
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The link has its `active` class only once the template is rendered. The second `?.` skips
    // the call where the DOM has no `scrollIntoView`, as in some test environments.
    afterNextRender(() =>
      host.querySelector('.active')?.scrollIntoView?.({ inline: 'center', block: 'nearest' }),
    );
  }
}
