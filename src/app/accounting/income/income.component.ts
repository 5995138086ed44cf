/*
 * Keeps typed dates apart from the dates that are asked for. Typing changes `dateFrom` and
 * `dateTo` alone; `load()` copies them into `period`, from which the summary is read.
 * `clearDates()` takes the same path with two empty texts.
 */
import { Component, inject, signal } from '@angular/core';
import { routes } from '../../core/route-names';
import { formatWholeAmount } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { TrailStep } from '../../ui/page-header.component';
import { AccountingService } from '../accounting.service';
import { booksRead, canUseBooks } from '../books';

/** What came in, what went out and what is still owed, over all time or a period. */
@Component({
  selector: 'app-income',
  imports: [PAGE],
  templateUrl: './income.component.html',
})
export default class IncomeComponent {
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
    // Set before the read is repeated, so that it asks for the new dates. With unchanged dates
    // `period` counts as equal and signals nothing; `again()` is what makes a second press read
    // anew.
    this.period.set({ from: this.dateFrom(), to: this.dateTo() });
    this.summary.again();
  }

  protected clearDates(): void {
    this.dateFrom.set('');
    this.dateTo.set('');
    this.load();
  }
}
