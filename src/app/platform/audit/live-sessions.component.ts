/*
 * Hands the template what it needs to list open sessions: the schools given by the parent, the
 * session service and a few label helpers. It holds no state of its own. The LiveSessionsService
 * it injects is the instance its host page provides, so both see the same rows.
 */
import { Component, inject, input } from '@angular/core';
import { PageTurnerComponent } from '../page-turner.component';
import { PlatformVadovo } from '../platform-vadovo.model';
import { PAGE } from '../../ui/page';
import { deviceOptions, formatRoleLabel, getRoleBadgeClass } from './audit.model';
import { LiveSessionsService } from './live-sessions.service';
import { VadovoFilterComponent } from './vadovo-filter.component';

/** Every open sign-in of the platform; a stolen phone is shut out here. */
@Component({
  selector: 'app-live-sessions',
  imports: [PAGE, PageTurnerComponent, VadovoFilterComponent],
  templateUrl: './live-sessions.component.html',
})
export class LiveSessionsComponent {
  readonly schools = input.required<readonly PlatformVadovo[]>();

  protected readonly sessions = inject(LiveSessionsService);
  protected readonly deviceOptions = deviceOptions;
  protected readonly formatRoleLabel = formatRoleLabel;
  protected readonly getRoleBadgeClass = getRoleBadgeClass;
}
