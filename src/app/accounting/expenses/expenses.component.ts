/*
 * Takes expenses one at a time and lists those already there. The draft signals hold the current
 * receipt; `saveExpense()` checks them, has `book` make the request and sends it. Once that is
 * through, amount and label are emptied while day and category stay for the next receipt. The list
 * runs from `recorded` through `shown` to `portions`, and the separately read categories are used
 * to name the category of entries that `withAdded` brings in.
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

/** The expenses, entered one after the other from a pile of receipts. */
@Component({
  selector: 'app-expenses',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './expenses.component.html',
})
export default class ExpensesComponent {
  private readonly accounting = inject(AccountingService);
  /**
   * `afterNextRender` is called from a callback, outside any injection context, and would throw
   * without this.
   */
  private readonly injector = inject(Injector);
  private readonly amount = viewChild(AmountComponent);
  private readonly confirm = inject(ConfirmService);
  protected readonly waiting = waitingAt('/account-transactions');
  private readonly book = injectBookEntry();
  protected readonly write = inject(ScreenWriteService);

  protected readonly canUse = canUseBooks();
  protected readonly list = booksRead(() => this.accounting.listAccountTransactions('expense'), {
    text: '',
    key: 'accounts.expenses.loadError',
  });
  private readonly recorded = computed(() => (this.list.problem() ? null : this.list.value()));
  /**
   * The address serves other types of entry too; null leaves those out. An added entry bears only
   * the number of its category, so the category itself is looked up, and is undefined until the
   * categories are read.
   */
  protected readonly shown = withAdded('/account-transactions', this.recorded, (entry) =>
    entry.type === 'expense' ? { ...entry, expense_category: this.categoryOf(entry) } : null,
  );
  protected readonly portions = inPortions(this.shown, this.canUse);
  protected readonly categories = booksRead(() => this.accounting.listExpenseCategories(), {
    text: '',
  });

  protected readonly draftAmount = signal<Francs | null>(null);
  protected readonly draftDate = chosenDay();
  protected readonly draftCategoryId = signal<number | null>(null);
  protected readonly draftLabel = signal('');
  /**
   * The two fields that are emptied after each receipt. As a computed, it returns the same array
   * until one of them is set to something else; another day or category does not renew it.
   */
  private readonly form = computed(() => [this.draftAmount(), this.draftLabel()]);

  protected readonly routes = routes;
  protected readonly francs = formatWholeAmount;
  protected readonly entryName = entryName;
  protected readonly trail: readonly TrailStep[] = [
    { key: 'accounts.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'accounts.breadcrumb.accounting', link: routes.financeAccounts },
    { key: 'accounts.expenses.title' },
  ];

  private categoryOf({ expense_category_id }: AccountTransaction) {
    return this.categories.value()?.find(({ id }) => id === expense_category_id);
  }

  protected reload(): void {
    this.write.outcome.set(null);
    this.list.again();
    this.categories.again();
  }

  protected saveExpense(): void {
    // Despite its name, the field takes the francs as typed, with no conversion: 2500 in the draft
    // is sent as 2500. An empty amount counts as 0 and is refused below.
    const amount_cents = this.draftAmount() ?? 0;
    const label = this.draftLabel().trim();
    const category = this.draftCategoryId();
    if (!this.canUse()) return;
    if (amount_cents < 1 || !label || !category)
      return this.write.refuse('Renseignez un montant supérieur à 0, un libellé et une catégorie.');
    const booked = this.book(
      {
        type: 'expense',
        amount_cents,
        label,
        transacted_at: this.draftDate(),
        expense_category_id: category,
      },
      this.form(),
    );
    // Without a request from `book` nothing is sent, and the draft stays as typed.
    if (!booked) return;
    const refused = (error: unknown) => entryRefusal(error, 'Enregistrement impossible.');
    // Emptied in here and not right after sending, so a refused expense keeps its amount and
    // label.
    this.write.send(booked, { refused }, () => {
      this.draftLabel.set('');
      this.draftAmount.set(null);
      // The next receipt of the pile.
      afterNextRender(() => this.amount()?.focus(), { injector: this.injector });
    });
  }

  protected deleteRow({ id, label, amount_cents }: AccountTransaction): void {
    // Label and amount are both put in the question, since two expenses may share a label.
    const about = [label, formatFrancs(amount_cents)];
    if (!this.canUse() || !this.confirm.ask('Supprimer cette dépense ?', ...about)) return;
    this.write.send(this.accounting.deleteAccountTransaction(id), {
      refused: () => 'Suppression impossible.',
      called: label,
    });
  }
}
