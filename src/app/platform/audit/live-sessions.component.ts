import { Component, inject, input } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { AvatarComponent } from '../../ui/avatar.component';
import { ListTableComponent } from '../../ui/list-table.component';
import { NoticeComponent } from '../../ui/notice.component';
import { SearchDirective } from '../../ui/search.directive';
import { StatusBadgeComponent } from '../../ui/status-badge.component';
import { WAITING_ROWS } from '../../ui/waiting.component';
import { PageTurnerComponent } from '../page-turner.component';
import { PlatformVadovo } from '../platform-vadovo.model';
import { deviceOptions, formatRoleLabel, getRoleBadgeClass } from './audit.model';
import { LiveSessionsService } from './live-sessions.service';
import { VadovoFilterComponent } from './vadovo-filter.component';
import { IconActionComponent } from '../../ui/icon-action.component';

/** Every open sign-in of the platform; a stolen phone is shut out here. */
@Component({
  selector: 'app-live-sessions',
  imports: [
    IconActionComponent,
    AvatarComponent,
    FormsModule,
    ListTableComponent,
    NoticeComponent,
    PageTurnerComponent,
    SearchDirective,
    StatusBadgeComponent,
    VadovoFilterComponent,
    WAITING_ROWS,
  ],
  templateUrl: './live-sessions.component.html',
})
export class LiveSessionsComponent {
  readonly schools = input.required<readonly PlatformVadovo[]>();

  protected readonly sessions = inject(LiveSessionsService);
  protected readonly deviceOptions = deviceOptions;
  protected readonly formatRoleLabel = formatRoleLabel;
  protected readonly getRoleBadgeClass = getRoleBadgeClass;
}
