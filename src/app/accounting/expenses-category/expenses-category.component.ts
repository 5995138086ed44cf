/*
 * Lists the expense categories, adds one from the two `new…` signals, and corrects or deletes one
 * in its row. `list` holds what was read, `rows` builds on it with `withAdded`, and each row's
 * form finds its record in `rows` by number. A correction goes from the typed texts through
 * `bodyOf` and `correctionOf` to the server, then back into `list`. All writes share one
 * `ScreenWriteService`, and so one outcome on the screen.
 */
import { Component, inject, signal } from '@angular/core';
import { correctionOf } from '../../core/correction';
import { showsLeaving } from '../../core/offline/request-marks';
import { routes } from '../../core/route-names';
import { ConfirmService } from '../../ui/confirm.service';
import { PAGE } from '../../ui/page';
import { TrailStep } from '../../ui/page-header.component';
import { RecordForm, recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { ExpenseCategory } from '../accounting.model';
import { AccountingService } from '../accounting.service';
import { booksRead, canUseBooks } from '../books';
import { waitingAt, withAdded } from '../../ui/waiting.component';

const NOTHING = { name: '', description: '' };
/**
 * A field needs a text, so a null description is shown as ''; `bodyOf` turns it back into null.
 */
const textsOf = ({ name, description }: Pick<ExpenseCategory, 'name' | 'description'>) => ({
  name,
  description: description ?? '',
});
/**
 * Typed and known texts both pass through here before they are compared. "Eau " and "Eau" both
 * give "Eau", and an untouched empty description gives null on both sides, so neither counts as a
 * change.
 */
const bodyOf = ({ name, description }: typeof NOTHING) => ({
  name: name.trim(),
  description: description.trim() || null,
});

/** The expense categories, changed in their rows. */
@Component({
  selector: 'app-expenses-category',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './expenses-category.component.html',
})
export default class ExpensesCategoryComponent {
  private readonly accounting = inject(AccountingService);
  private readonly confirm = inject(ConfirmService);
  protected readonly write = inject(ScreenWriteService);

  protected readonly canUse = canUseBooks();
  protected readonly waiting = waitingAt('/expense-categories');
  protected readonly list = booksRead(() => this.accounting.listExpenseCategories(showsLeaving), {
    text: 'Impossible de charger les catégories.',
  });
  /**
   * With a problem in the list, null is passed on instead of the value that it may still hold.
   */
  protected readonly rows = withAdded('/expense-categories', () =>
    this.list.problem() ? null : this.list.value(),
  );
  /**
   * Keyed by number and not by the row object, because a correction replaces that object with a
   * copy.
   */
  private readonly forms = new Map<number, RecordForm<typeof NOTHING>>();
  protected readonly newName = signal('');
  protected readonly newDescription = signal('');

  protected readonly pageTitle = 'Catégories de dépenses';
  protected readonly routes = routes;
  protected readonly trail: readonly TrailStep[] = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Comptabilité', link: routes.financeAccounts },
    { text: this.pageTitle },
  ];

  /**
   * A blank name ends it without a message. The two fields are emptied only in the callback, so a
   * refused category can be sent again without typing it anew.
   */
  protected create(): void {
    const name = this.newName().trim();
    if (!this.canUse() || !name) return;
    const description = this.newDescription().trim() || null;
    this.write.send(
      this.accounting.createExpenseCategory({ name, description }),
      { refused: () => 'Création impossible.' },
      () => {
        this.newName.set('');
        this.newDescription.set('');
      },
    );
  }

  /** Each row is a form of its own. */
  protected formOf({ id }: ExpenseCategory): RecordForm<typeof NOTHING> {
    // Looked up at each call, so the form follows the row as it now stands, not the object it was
    // first asked for. A row that is gone gives null, and the form then falls back on `NOTHING`.
    const row = () => this.rows().find((one) => one.id === id) ?? null;
    const form = this.forms.get(id) ?? recordForm(row, (known) => textsOf(known ?? NOTHING));
    this.forms.set(id, form);
    return form;
  }

  protected updateRow(row: ExpenseCategory): void {
    if (!this.canUse()) return;
    const form = this.formOf(row);
    const typed = bodyOf(form());
    // `form()` is what stands in the fields, `form.known()` the record they are compared with.
    const body = correctionOf(typed, bodyOf(form.known()), null);
    this.write.send(
      this.accounting.updateExpenseCategory(row.id, body),
      { refused: () => 'Mise à jour impossible.' },
      // Put back before the list is read again, a text must differ from what was sent.
      () =>
        this.list.value.update((rows) =>
          rows?.map((one) => (one.id === row.id ? { ...one, ...typed } : one)),
        ),
    );
  }

  protected deleteRow({ id, name }: ExpenseCategory): void {
    // The right is checked first, so nobody is asked to confirm what they may not do.
    if (!this.canUse() || !this.confirm.ask('Supprimer cette catégorie ?', name)) return;
    this.write.send(this.accounting.deleteExpenseCategory(id), {
      refused: () => 'Suppression impossible (peut-être encore utilisée).',
      called: name,
    });
  }
}
