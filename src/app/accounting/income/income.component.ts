import { Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { routes } from '../../core/route-names';
import { FieldComponent } from '../../ui/field.component';
import { formatWholeAmount } from '../../ui/money';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent, TrailStep } from '../../ui/page-header.component';
import { AccountingService } from '../accounting.service';
import { booksRead, canUseBooks } from '../books';
import { IconActionComponent } from '../../ui/icon-action.component';

/** What came in, what went out and what is still owed, over all time or a period. */
@Component({
  selector: 'app-income',
  imports: [FieldComponent, FormsModule, IconActionComponent, NoticeComponent, PageHeaderComponent],
  templateUrl: './income.component.html',
})
export class IncomeComponent {
  private readonly accounting = inject(AccountingService);

  protected readonly canUse = canUseBooks();
  protected readonly dateFrom = signal('');
  protected readonly dateTo = signal('');
  /** Dates that are only typed choose nothing yet. */
  private readonly period = signal(
    { from: '', to: '' },
    { equal: (a, b) => a.from === b.from && a.to === b.to },
  );
  protected readonly summary = booksRead(
    () => this.accounting.getSummary(this.period().from, this.period().to),
    { text: 'Impossible de charger la synthèse comptable.' },
    this.period,
  );

  protected readonly francs = formatWholeAmount;
  protected readonly trail: readonly TrailStep[] = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Comptabilité', link: routes.financeAccounts },
    { text: 'Revenus' },
  ];

  protected load(): void {
    this.period.set({ from: this.dateFrom(), to: this.dateTo() });
    this.summary.again();
  }

  protected clearDates(): void {
    this.dateFrom.set('');
    this.dateTo.set('');
    this.load();
  }
}
