/*
 * Lists the payrolls of one month by teacher, narrows them by name and starts the calculation of
 * the month. The component provides its own ScreenWriteService and PayrollMonthService, so child
 * components that inject them, such as the settings card, work on the same month as this page.
 * Rows come from the month service, pass through the name search and reach the template in
 * portions.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { routes } from '../../core/route-names';
import { FigureCardsComponent } from '../../ui/figure-cards.component';
import { inPortions } from '../../ui/in-portions';
import { formatFrancs, formatWholeAmount } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { BadgeColor } from '../../ui/status-badge.component';
import { teacherName } from '../teacher-hr.model';
import { NetPayComponent } from './net-pay.component';
import { PayrollActionComponent } from './payroll-action.component';
import { PayrollMonthService } from './payroll-month.service';
import { PayrollSettingsComponent } from './payroll-settings.component';
import { QualificationComponent } from './qualification.component';

const CONTRACTS = ['fixed', 'hourly', 'hybrid'];
/**
 * Besides giving the colours, the keys are the statuses that statusLabel turns into a translation
 * key. A status added here therefore needs its text under hrm.payroll.status as well.
 */
const STATUSES: Record<string, BadgeColor> = {
  paid: 'primary',
  approved: 'warning',
  draft: 'secondary',
};

/** What each teacher has earned in a month, to be paid row by row. */
@Component({
  selector: 'app-payroll',
  imports: [
    PAGE,
    FigureCardsComponent,
    NetPayComponent,
    PayrollActionComponent,
    PayrollSettingsComponent,
    QualificationComponent,
  ],
  providers: [ScreenWriteService, PayrollMonthService],
  templateUrl: './payroll.component.html',
  styles: `
    /* Nine columns beside the menu. */
    td:not(:first-child, :last-child),
    th:not(:first-child, :last-child) {
      padding-inline: 0.5rem;
    }
  `,
})
export default class PayrollComponent {
  protected readonly write = inject(ScreenWriteService);
  protected readonly payroll = inject(PayrollMonthService);

  protected readonly search = signal('');
  /**
   * Blanks around the search and the case of letters don't count, accents do: ' BAH ' becomes
   * 'bah' and finds a name like 'Awa Bah', but 'helene' doesn't find 'Hélène'. An empty search
   * keeps each row, since every text includes the empty one.
   */
  protected readonly filteredRows = computed(() => {
    const wanted = this.search().trim().toLowerCase();
    return this.payroll.rows().filter((row) => teacherName(row).toLowerCase().includes(wanted));
  });
  /**
   * Search and month are handed over together, as a change of either one puts other rows in the
   * list.
   */
  protected readonly portions = inPortions(
    () => this.filteredRows(),
    () => ({ search: this.search(), month: this.payroll.period() }),
  );

  protected readonly teacherName = teacherName;
  protected readonly formatMoney = formatWholeAmount;
  protected readonly francs = formatFrancs;
  protected readonly colors = STATUSES;
  protected readonly links = [
    { key: 'hrm.payroll.attendance', link: routes.teachersAttendance },
    { key: 'hrm.payroll.courses', link: routes.teachersCourses },
    { key: 'hrm.payroll.performance', link: routes.teachersPerformance },
    { key: 'hrm.payroll.accounting', link: routes.transactions },
  ];
  protected readonly trail = [
    { key: 'hrm.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'hrm.breadcrumb.hr' },
    { key: 'hrm.breadcrumb.payroll' },
  ];

  /** A code that the texts lack is shown as it is. */
  protected contractLabel(code: string): string {
    return CONTRACTS.includes(code) ? `hrm.payroll.contract.${code}` : code;
  }

  protected statusLabel(code: string): string {
    return code in STATUSES ? `hrm.payroll.status.${code}` : code;
  }

  /**
   * The outcome is cleared first, so that the message of an earlier write doesn't stand beside the
   * new calculation.
   */
  protected generate(): void {
    this.write.outcome.set(null);
    this.payroll.generate();
  }
}
