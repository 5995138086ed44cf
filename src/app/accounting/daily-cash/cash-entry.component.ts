/*
 * Takes down one entry of the cash journal and sends it as a form, with a document if one was
 * chosen. Amount, typed values, category and file live in signals of their own until `save` joins
 * them; `entryFields` then gives the fields to send, or null if something is missing. Meanwhile
 * `missingCash` and `objection` follow the typing and compare it with the closing balance of the
 * journal. After the write, the parent is told first and the dialog closes next.
 */
import {
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { todayUtc } from '../../core/today';
import { DialogComponent } from '../../ui/dialog.component';
import { injectIsWanted } from '../../ui/is-wanted';
import { formatFrancs, formatWholeAmount, Francs } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { textOf, Values } from '../../ui/register/fields';
import { FieldsComponent } from '../../ui/register/fields.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { DailyCashFlow, ExpenseCategory } from '../accounting.model';
import { AccountingService } from '../accounting.service';
import { entryRefusal } from '../books';
import { EntryField, EntryKind, entryFields, missingCash } from './cash-entry.model';
import { NewCategoryComponent } from './new-category.component';

/**
 * The dialog for an expense, a bank deposit or another income. It opens as soon as it is drawn and
 * exists for one entry: the next one begins with a new dialog.
 */
@Component({
  selector: 'app-cash-entry',
  imports: [PAGE, FieldsComponent, NewCategoryComponent],
  providers: [ScreenWriteService],
  templateUrl: './cash-entry.component.html',
})
export class CashEntryComponent {
  private readonly accounting = inject(AccountingService);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();
  protected readonly write = inject(ScreenWriteService);

  readonly kind = input.required<EntryKind>();
  readonly day = input.required<string>();
  /** The journal of that day, if it could be read. */
  readonly journal = input.required<DailyCashFlow | null>();
  readonly categories = input.required<readonly ExpenseCategory[]>();
  readonly categoryMade = output<ExpenseCategory>();
  /** Says what was recorded. */
  readonly recorded = output<string>();
  readonly closed = output();

  private readonly dialog = viewChild.required(DialogComponent);
  protected readonly amount = signal<Francs | null>(null);
  protected readonly values = signal<Values>({ payment_method: 'cash' });
  protected readonly file = signal<File | null>(null);
  protected readonly categoryId = linkedSignal<readonly ExpenseCategory[], number | null>({
    source: this.categories,
    // Runs again when the categories change. An earlier choice is kept; without one the first
    // category is taken, and an empty list gives null. With categories 4 and 7 it starts at 4, and
    // once 7 is chosen a reloaded list leaves it at 7.
    computation: ([first], before) => before?.value ?? first?.id ?? null,
  });

  /**
   * Without a journal the register counts as empty, so a cash expense of 1 already lacks 1.
   */
  protected readonly availableCashBalanceCents = computed(
    () => this.journal()?.summary.closing_cash_balance_cents ?? 0,
  );
  /**
   * The call inside is to the imported function, not to this signal of the same name. An expense
   * of 501 in cash against 500 gives 1; by cheque it gives 0.
   */
  protected readonly missingCash = computed(() =>
    missingCash(
      this.kind(),
      textOf(this.values()['payment_method']),
      this.amount(),
      this.availableCashBalanceCents(),
    ),
  );
  protected readonly objection = computed(() =>
    this.missingCash()
      ? `Dépasse le solde de caisse de ${formatWholeAmount(this.missingCash())}.`
      : '',
  );
  protected readonly today = todayUtc();
  protected readonly francs = formatWholeAmount;
  protected readonly isWide = ({ control, required, as }: EntryField) =>
    required || control === 'category' || as === 'area';

  /** Closing the picker without a file leaves the earlier choice. */
  protected choose({ files }: HTMLInputElement): void {
    if (files?.length) this.file.set(files[0]);
  }

  protected type(values: Values): void {
    // Merged, so that the caller may pass only what changed. It has to be a new object: a signal
    // does not notice a change made inside the old one.
    this.values.update((before) => ({ ...before, ...values }));
  }

  protected save(): void {
    const kind = this.kind();
    // Is `false` for a deposit or an income and empty text when no category is chosen. Both are
    // falsy, so the next line then adds no field at all.
    const category = kind.type === 'expense' && String(this.categoryId() ?? '');
    const typed = { ...this.values(), ...(category && { expense_category_id: category }) };
    const entry = entryFields(kind, this.amount(), typed, this.day());
    if (!entry) return this.write.refuse(kind.missing);
    // A form carries text, so `entryFields` gives an amount of 900 as '900'. The document is added
    // only if there is one.
    const form = new FormData();
    for (const [name, value] of Object.entries(entry)) form.append(name, value);
    const file = this.file();
    if (file) form.append('attachment', file);

    // The dialog itself stands for the form: pressing save twice here concerns the same form,
    // while the next entry has another dialog and so another object.
    const attempt = this.singleWrite.attempt({
      content: form,
      about: 'books',
      words: `${entry['label']}, ${formatFrancs(this.amount() ?? 0)}`,
      form: this,
    });
    if (!this.isWanted(attempt)) return;
    this.write.send(
      this.accounting.createAccountTransactionMultipart(form, attempt.context),
      { refused: (error) => entryRefusal(error, kind.refused) },
      () => {
        // Must come before closing: the parent may then remove the dialog, and the output of a
        // destroyed component can no longer emit.
        this.recorded.emit(kind.recorded);
        this.dialog().close();
      },
    );
  }
}
