/*
 * Tells why a year offers no report cards, from the state of the choice service. The notice about
 * having no class of one's own stands by itself, while a missing class hides the hint about a
 * missing period.
 */
import { Component, inject } from '@angular/core';
import { routes } from '../core/route-names';
import { ClassChoiceService } from '../school-data/class-choice.service';
import { NoClassComponent } from '../school-data/no-class.component';
import { NoticeComponent } from '../ui/notice.component';
import { OpensDirective } from '../ui/opens.directive';
import { SignpostComponent } from '../ui/signpost.component';

/** Why the chosen year has no report cards to choose; what it still lacks leads to where it is created. */
@Component({
  selector: 'app-unprepared-year',
  imports: [NoClassComponent, NoticeComponent, OpensDirective, SignpostComponent],
  host: { role: 'status' },
  template: `
    <app-notice [key]="choice.hasNoOwnClass() ? 'academic.timetable.noClasses' : ''" />
    @if (choice.hasNoClass()) {
      <app-no-class />
    } @else if (choice.hasNoPeriod()) {
      <app-signpost
        *appOpens="routes.marksEntry"
        class="mb-3"
        text="academic.reportCards.noPeriod"
        linkText="academic.marksEntry.newPeriod"
        [link]="routes.marksEntry"
      />
    }
  `,
})
export class UnpreparedYearComponent {
  /**
   * Not provided here: it has to be the instance of the page around it, since a separate one would
   * not know the year chosen there.
   */
  protected readonly choice = inject(ClassChoiceService);
  protected readonly routes = routes;
}
