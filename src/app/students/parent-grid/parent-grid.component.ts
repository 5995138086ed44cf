import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
import { AppDatePipe } from '../../ui/date.pipes';
import { NoticeComponent } from '../../ui/notice.component';
import { ParentOverview } from '../parent-overview';
import { ParentOverviewComponent } from '../parent-overview/parent-overview.component';
import { parentRelationshipI18nKey } from '../parent.model';

/** Every parent account of the school, as cards. */
@Component({
  selector: 'app-parent-grid',
  imports: [AppDatePipe, NoticeComponent, ParentOverviewComponent, RouterLink, TranslatePipe],
  providers: [ParentOverview],
  templateUrl: './parent-grid.component.html',
  styles: `
    /* Cards out of view are neither laid out nor painted. */
    .parent {
      content-visibility: auto;
      contain-intrinsic-size: auto 300px;
    }
  `,
})
export class ParentGridComponent {
  protected readonly overview = inject(ParentOverview);
  protected readonly routes = routes;
  protected readonly relationshipKey = parentRelationshipI18nKey;

  protected letter(name: string): string {
    return [...name][0] ?? '?';
  }
}
