import { Component } from '@angular/core';
import { routes } from '../core/route-names';
import { NoticeComponent } from '../ui/notice.component';
import { OpensDirective } from '../ui/opens.directive';
import { SignpostComponent } from '../ui/signpost.component';

/** Where a class is asked for and the chosen year has none, as each new year begins. */
@Component({
  selector: 'app-no-class',
  imports: [NoticeComponent, OpensDirective, SignpostComponent],
  template: `
    <app-signpost
      *appOpens="routes.classRoom + '/add'; else told"
      class="mb-3"
      text="academic.noClass"
      linkText="academic.classList.actions.createClass"
      [link]="routes.classRoom"
    />
    <ng-template #told><app-notice key="academic.noClass" /></ng-template>
  `,
})
export class NoClassComponent {
  protected readonly routes = routes;
}
