import { Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { RouterLink } from '@angular/router';
import { showsLeaving } from '../../core/offline/request-marks';
import { routes } from '../../core/route-names';
import { ConfirmService } from '../../ui/confirm.service';
import { FieldComponent } from '../../ui/field.component';
import { FoldedComponent } from '../../ui/folded.component';
import { ListTableComponent } from '../../ui/list-table.component';
import { NoticeComponent } from '../../ui/notice.component';
import { PageHeaderComponent, TrailStep } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { TableStateComponent } from '../../ui/table-state.component';
import { ExpenseCategory } from '../accounting.model';
import { AccountingService } from '../accounting.service';
import { booksRead, canUseBooks } from '../books';
import { waitingAt, WAITING_ROWS, withAdded } from '../../ui/waiting.component';
import { IconActionComponent } from '../../ui/icon-action.component';

/** The expense categories, changed in their rows. */
@Component({
  selector: 'app-expenses-category',
  imports: [
    FieldComponent,
    FoldedComponent,
    FormsModule,
    IconActionComponent,
    ListTableComponent,
    NoticeComponent,
    PageHeaderComponent,
    RouterLink,
    TableStateComponent,
    WAITING_ROWS,
  ],
  providers: [ScreenWriteService],
  templateUrl: './expenses-category.component.html',
})
export class ExpensesCategoryComponent {
  private readonly accounting = inject(AccountingService);
  private readonly confirm = inject(ConfirmService);
  protected readonly write = inject(ScreenWriteService);

  protected readonly canUse = canUseBooks();
  protected readonly waiting = waitingAt('/expense-categories');
  protected readonly list = booksRead(() => this.accounting.listExpenseCategories(showsLeaving), {
    text: 'Impossible de charger les catégories.',
  });
  protected readonly rows = withAdded('/expense-categories', () =>
    this.list.problem() ? null : this.list.value(),
  );
  protected readonly newName = signal('');
  protected readonly newDescription = signal('');

  protected readonly pageTitle = 'Catégories de dépenses';
  protected readonly routes = routes;
  protected readonly trail: readonly TrailStep[] = [
    { text: 'Tableau de bord', link: routes.adminDashboard },
    { text: 'Comptabilité', link: routes.financeAccounts },
    { text: this.pageTitle },
  ];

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

  protected updateRow({ id }: ExpenseCategory, name: string, description: string): void {
    if (!this.canUse()) return;
    const body = { name: name.trim(), description: description.trim() || null };
    this.write.send(this.accounting.updateExpenseCategory(id, body), {
      refused: () => 'Mise à jour impossible.',
    });
  }

  protected deleteRow({ id, name }: ExpenseCategory): void {
    if (!this.canUse() || !this.confirm.ask('Supprimer cette catégorie ?', name)) return;
    this.write.send(this.accounting.deleteExpenseCategory(id), {
      refused: () => 'Suppression impossible (peut-être encore utilisée).',
      called: name,
    });
  }
}
