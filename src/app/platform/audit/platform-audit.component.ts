/*
 * Runs the audit page, with the journal of actions on one tab and the open sessions on the other.
 * Filters, paging and the inspected entry live in AuditLogsFacadeService, and the handlers here
 * pass on the one thing that changed; the tab, the date preset and the legal proof entry are held
 * locally. LiveSessionsService and ScreenWriteService are provided here, so they are shared with
 * the child components and end with the page. View encapsulation is off, so the styles also reach
 * the children's markup.
 */
import { Component, computed, inject, signal, ViewEncapsulation } from '@angular/core';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { AuditLogEntry } from '../../school-data/audit-log.model';
import { FigureCardsComponent } from '../../ui/figure-cards.component';
import { formatCount } from '../../ui/count';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { AuditLogsFacadeService } from '../audit-logs-facade.service';
import { PageTurnerComponent } from '../page-turner.component';
import { PlatformVadovosApiService } from '../platform-vadovos-api.service';
import { AuditDetailComponent } from './audit-detail.component';
import {
  categoryOptions,
  datePresetOptions,
  deviceKind,
  deviceOptions,
  getCategoryBadgeClass,
  getRoleBadgeClass,
  periodOf,
  roleOptions,
  summaryFigures,
} from './audit.model';
import { LegalProofComponent } from './legal-proof.component';
import { LiveSessionsComponent } from './live-sessions.component';
import { LiveSessionsService } from './live-sessions.service';
import { VadovoFilterComponent } from './vadovo-filter.component';

/** Who did what, when and from which device, in every school; and who is signed in. */
@Component({
  selector: 'app-platform-audit',
  imports: [
    PAGE,
    AuditDetailComponent,
    FigureCardsComponent,
    LegalProofComponent,
    LiveSessionsComponent,
    PageTurnerComponent,
    VadovoFilterComponent,
  ],
  providers: [LiveSessionsService, ScreenWriteService],
  templateUrl: './platform-audit.component.html',
  styleUrl: './audit-list.scss',
  encapsulation: ViewEncapsulation.None,
})
export default class PlatformAuditComponent {
  protected readonly facade = inject(AuditLogsFacadeService);
  protected readonly sessions = inject(LiveSessionsService);
  private readonly vadovosApi = inject(PlatformVadovosApiService);

  protected readonly activeMainTab = signal<'logs' | 'sessions'>('logs');
  /**
   * The filters receive the period worked out from the preset, not its name, so the name is kept
   * here for the selector.
   */
  protected readonly selectedDatePreset = signal('all');
  protected readonly legalProofEntry = signal<AuditLogEntry | null>(null);
  private readonly vadovos = latestRead(() => this.vadovosApi.list());
  /**
   * An empty list until the schools have arrived, so the filters can be shown meanwhile.
   */
  protected readonly schools = computed(() => this.vadovos.value()?.data ?? []);
  /**
   * The total comes from the journal's pagination and the rest from the summary, so the cards
   * change when either one does.
   */
  protected readonly figures = computed(() =>
    summaryFigures(this.facade.summary(), this.facade.pagination().total),
  );

  protected readonly trail = [
    { text: 'Super Admin', link: routes.superAdminDashboard },
    { text: 'Audit & Sécurité' },
  ];
  /**
   * One description per selector. `as const` keeps each `filter` as a literal type rather than a
   * plain string, so it can serve as a key of the filters.
   */
  protected readonly selectors = [
    {
      filter: 'role',
      label: 'Rôle',
      options: roleOptions,
      // Wrapped in an arrow function, because the bare method would lose its `this` when called
      // from the list.
      choose: (role: string) => this.onRoleChange(role),
    },
    {
      filter: 'category',
      label: 'Action',
      options: categoryOptions,
      choose: (category: string) => this.onCategoryChange(category),
    },
    {
      filter: 'device_type',
      label: 'Appareil',
      options: deviceOptions,
      choose: (type: string) => this.onDeviceChange(type),
    },
  ] as const;
  protected readonly datePresetOptions = datePresetOptions;
  protected readonly deviceKind = deviceKind;
  protected readonly formatCount = formatCount;
  protected readonly getCategoryBadgeClass = getCategoryBadgeClass;
  protected readonly getRoleBadgeClass = getRoleBadgeClass;

  constructor() {
    // Each visit begins with the whole journal, so "Aujourd'hui" never means yesterday.
    this.facade.resetFilters();
    // The reads are opened after the reset; the other way round, they could start with the filters
    // of the previous visit.
    this.facade.page.open();
    this.facade.figures.open();
  }

  protected setMainTab(tab: 'logs' | 'sessions'): void {
    this.activeMainTab.set(tab);
    // Sessions already held are shown again without a new request. An empty list is asked for on
    // every switch to this tab, whether nothing was loaded yet, the read failed or no session
    // matched.
    if (tab === 'sessions' && !this.sessions.platformSessions().length)
      this.sessions.loadPlatformSessions();
  }

  protected refresh(): void {
    // The list and the summary are separate reads, so both have to be made again to stay in step.
    this.facade.load();
    this.facade.loadSummary();
  }

  protected onSearch(text: string): void {
    this.facade.setFilters({ search: text });
  }

  protected onVadovoChange(id: number | 'all'): void {
    this.facade.setFilters({ vadovo_id: id });
  }

  protected onRoleChange(role: string): void {
    this.facade.setFilters({ role });
  }

  protected onCategoryChange(category: string): void {
    this.facade.setFilters({ category });
  }

  protected onDeviceChange(type: string): void {
    this.facade.setFilters({ device_type: type });
  }

  protected onDatePresetChange(preset: string): void {
    this.selectedDatePreset.set(preset);
    // The preset becomes its filter fields at the moment of choosing, so a relative period is
    // fixed then.
    this.facade.setFilters(periodOf(preset));
  }

  protected onMultiProfileToggle(): void {
    // The new value is the opposite of what the facade holds now; no second copy of the flag is
    // kept here that could drift from it.
    this.facade.setFilters({ multi_profile_only: !this.facade.filters().multi_profile_only });
  }

  protected onMobileAppToggle(): void {
    this.facade.setFilters({ mobile_app_only: !this.facade.filters().mobile_app_only });
  }

  protected resetAllFilters(): void {
    // The facade knows nothing of the preset, so without this line the selector would go on naming
    // a period that no longer applies.
    this.selectedDatePreset.set('all');
    this.facade.resetFilters();
  }

  protected goToPage(page: number): void {
    // Pages outside 1 to last_page are ignored, so a late click cannot ask for a page beyond the
    // list.
    if (page >= 1 && page <= this.facade.pagination().last_page) this.facade.setPage(page);
  }

  protected inspectLog(log: AuditLogEntry): void {
    this.facade.selectLog(log);
  }

  protected closeModal(): void {
    this.facade.selectLog(null);
  }

  /**
   * The proof has its own signal, apart from the entry selected in the facade, so opening or
   * closing one leaves the other as it was.
   */
  protected openLegalProof(log: AuditLogEntry): void {
    this.legalProofEntry.set(log);
  }

  protected closeLegalProofModal(): void {
    this.legalProofEntry.set(null);
  }
}
