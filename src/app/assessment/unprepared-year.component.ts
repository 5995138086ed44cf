import { Component, inject } from '@angular/core';
import { routes } from '../core/route-names';
import { ClassChoiceService } from '../school-data/class-choice.service';
import { NoClassComponent } from '../school-data/no-class.component';
import { OpensDirective } from '../ui/opens.directive';
import { SignpostComponent } from '../ui/signpost.component';

/** What the chosen year still lacks before it can have report cards: leads to where it is created. */
@Component({
  selector: 'app-unprepared-year',
  imports: [NoClassComponent, OpensDirective, SignpostComponent],
  host: { role: 'status' },
  template: `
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
  protected readonly choice = inject(ClassChoiceService);
  protected readonly routes = routes;
}
