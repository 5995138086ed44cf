import { Component, inject } from '@angular/core';
import { routes } from '../core/route-names';
import { ClassChoiceService } from '../school-data/class-choice.service';
import { OpensDirective } from '../ui/opens.directive';
import { SignpostComponent } from '../ui/signpost.component';

/** Where a period is asked for and the chosen year has none: leads to the page that creates them. */
@Component({
  selector: 'app-no-period',
  imports: [OpensDirective, SignpostComponent],
  host: { role: 'status' },
  template: `
    @if (choice.hasNoPeriod()) {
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
export class NoPeriodComponent {
  protected readonly choice = inject(ClassChoiceService);
  protected readonly routes = routes;
}
