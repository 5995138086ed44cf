import { Component, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { routes } from '../../core/route-names';
import { AppDateTimePipe } from '../../ui/date.pipes';
import { PageHeaderComponent } from '../../ui/page-header.component';
import { ParentOverview } from '../parent-overview';
import { parentRelationshipI18nKey } from '../parent.model';
import { profileName } from '../student.model';

/** Every parent account of the school, as a table. */
@Component({
  selector: 'app-parents-list',
  imports: [AppDateTimePipe, FormsModule, PageHeaderComponent, RouterLink, TranslatePipe],
  providers: [ParentOverview],
  templateUrl: './parents-list.component.html',
  styles: `
    .search {
      max-width: 18rem;
    }
  `,
})
export class ParentsListComponent {
  protected readonly overview = inject(ParentOverview);
  protected readonly routes = routes;
  protected readonly trail = [
    { key: 'peoples.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'peoples.breadcrumb.peoples' },
    { key: 'peoples.parentsList.title' },
  ];
  protected readonly profileName = profileName;
  protected readonly relationshipKey = parentRelationshipI18nKey;
}
