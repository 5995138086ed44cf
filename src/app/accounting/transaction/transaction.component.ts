/*
 * Lists the movements of the books, narrows them by type and dates, books an income and deletes
 * single movements. The filter fields are drafts until `reload` copies them into `filter`, which
 * supplies the arguments of the list request and also decides which waiting entries may join the
 * list. Loaded and waiting rows meet in `shown`, and `portions` hands them out from there. Saving
 * and deleting both go through the screen's write service, which receives their refusal texts and
 * holds the outcome.
 */
import {
  afterNextRender,
  Component,
  computed,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { HttpErrorResponse } from '@angular/common/http';
import { routes } from '../../core/route-names';
import { chosenDay } from '../../core/today';
import { AmountComponent } from '../../ui/amount.component';
import { ConfirmService } from '../../ui/confirm.service';
import { inPortions } from '../../ui/in-portions';
import { formatFrancs, formatWholeAmount, Francs } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { TrailStep } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { AccountTransaction } from '../accounting.model';
import { AccountingService } from '../accounting.service';
import { booksRead, canUseBooks, entryName, entryRefusal, injectBookEntry } from '../books';
import { waitingAt, withAdded } from '../../ui/waiting.component';
import { withReason } from '../../ui/server-words';

/** Every movement of the books; an income without an invoice is entered here. */
@Component({
  selector: 'app-transaction',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './transaction.component.html',
})
export default class TransactionComponent {
  private readonly accounting = inject(AccountingService);
  /**
   * `afterNextRender` needs an injection context, and the callback in `saveIncome` runs long after
   * construction, so the injector is kept here for it.
   */
  private readonly injector = inject(Injector);
  private readonly amount = viewChild(AmountComponent);
  private readonly confirm = inject(ConfirmService);
  protected readonly waiting = waitingAt('/account-transactions');
  private readonly book = injectBookEntry();
  protected readonly write = inject(ScreenWriteService);

  protected readonly canUse = canUseBooks();
  protected readonly filterType = signal<'all' | 'income' | 'expense'>('all');
  protected readonly dateFrom = signal('');
  protected readonly dateTo = signal('');
  /** Dates that are only typed choose nothing yet. */
  private readonly filter = signal<Parameters<AccountingService['listAccountTransactions']>>([]);
  /**
   * The tuple in `filter` is spread as the arguments of the request, so its order (type, from, to)
   * must match the service method. It starts as an empty array, which asks without any filter.
   */
  protected readonly list = booksRead(
    () => this.accounting.listAccountTransactions(...this.filter()),
    { text: 'Impossible de charger les mouvements.' },
    this.filter,
  );
  /**
   * An added entry must pass the same filter as the loaded rows, or it would appear in a list it
   * does not belong to. With ['income', '2024-03-01', '2024-03-31'], an income at
   * '2024-03-15T09:00' is cut to '2024-03-15' and kept, while one at '2024-04-02' gives null.
   * Comparing as text works because year, month and day stand in that order.
   */
  protected readonly shown = withAdded('/account-transactions', this.list.value, (entry) => {
    // An undefined type takes the entry's own type and so matches; an empty `from` sorts before
    // every day, and an empty `to` is skipped by the test below.
    const [type = entry.type, from = '', to = ''] = this.filter();
    const day = entry.transacted_at?.slice(0, 10) ?? '';
    const isChosen = type === entry.type && from <= day && (!to || day <= to);
    return isChosen ? { ...entry, invoice_id: null } : null;
  });
  protected readonly portions = inPortions(this.shown, this.filter);

  protected readonly draftIncomeAmount = signal<Francs | null>(null);
  protected readonly draftIncomeDate = chosenDay();
  protected readonly draftIncomeLabel = signal('');
  /**
   * Holds amount and label but not the date, so changing the date alone leaves this value as it
   * is.
   */
  private readonly form = computed(() => [this.draftIncomeAmount(), this.draftIncomeLabel()]);

  protected readonly francs = formatWholeAmount;
  protected readonly entryName = entryName;
  protected readonly trail: readonly TrailStep[] = [
    { key: 'accounts.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'accounts.breadcrumb.accounting', link: routes.financeAccounts },
    { key: 'accounts.transaction.title' },
  ];

  /**
   * Clears the last write outcome, then sets a new array. Since signals compare by identity, this
   * counts as a change even when the choice is the same, so whatever depends on `filter` runs
   * again.
   */
  protected reload(): void {
    this.write.outcome.set(null);
    const type = this.filterType();
    // 'all' has to become undefined, because `shown` relies on the default of its destructuring to
    // accept both types.
    this.filter.set([
      type === 'all' ? undefined : type,
      this.dateFrom().trim(),
      this.dateTo().trim(),
    ]);
  }

  protected onFilterChange(type: 'all' | 'income' | 'expense'): void {
    this.filterType.set(type);
    this.reload();
  }

  protected typeLabel(type: string): string {
    return type === 'income' ? 'accounts.typeIncome' : 'accounts.typeExpense';
  }

  /**
   * Checks permission first, then the values, and only then books. An empty amount counts as 0 and
   * is refused together with a blank label; 1 is the smallest amount that passes.
   */
  protected saveIncome(): void {
    const amount_cents = this.draftIncomeAmount() ?? 0;
    const label = this.draftIncomeLabel().trim();
    if (!this.canUse()) return;
    if (amount_cents < 1 || !label)
      return this.write.refuse('Indiquez un libellé et un montant supérieur à 0.');
    const transacted_at = this.draftIncomeDate();
    const entry = { type: 'income' as const, amount_cents, label, transacted_at };
    const booked = this.book(entry, this.form());
    // Without a booked request nothing is sent, and the drafts stay in the form.
    if (!booked) return;
    const refused = (error: unknown) => entryRefusal(error, 'Enregistrement impossible.');
    // The callback empties label and amount but leaves the date, so several receipts of one day
    // can follow each other.
    this.write.send(booked, { refused }, () => {
      this.draftIncomeLabel.set('');
      this.draftIncomeAmount.set(null);
      // The next receipt of the pile.
      afterNextRender(() => this.amount()?.focus(), { injector: this.injector });
    });
  }

  /**
   * The permission test stands before the question, so a user without access is not asked at all.
   * Label and amount are shown in the question to identify the row.
   */
  protected deleteRow({ id, label, amount_cents }: AccountTransaction): void {
    const about = [label, formatFrancs(amount_cents)];
    if (!this.canUse() || !this.confirm.ask('Supprimer ce mouvement ?', ...about)) return;
    // Status 422 is told as a link to an invoice, with advice on where to change it; other errors
    // get the general text with the reason added.
    const refused = (error: unknown) =>
      error instanceof HttpErrorResponse && error.status === 422
        ? 'Cette ligne est liée à une facture : modifiez la facture ou son statut.'
        : withReason('Suppression impossible.', error);
    this.write.send(this.accounting.deleteAccountTransaction(id), { refused, called: label });
  }
}
