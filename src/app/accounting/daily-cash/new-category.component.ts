/*
 * Lets somebody add an expense category without leaving the expense form: a button unfolds a small
 * row, and the name typed there is sent as a new category. The write service is provided here, so
 * its busy state and notice are separate from those of the surrounding form. On success the
 * created category is handed to the parent through `made`, and the parent decides what to do with
 * it.
 */
import { Component, inject, output, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { NoticeComponent } from '../../ui/notice.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { ExpenseCategory } from '../accounting.model';
import { AccountingService } from '../accounting.service';

/** Makes an expense category in the middle of an expense, `beside` the label of its field. */
@Component({
  selector: 'app-new-category',
  imports: [FormsModule, NoticeComponent],
  providers: [ScreenWriteService],
  styles: ':host { display: contents }',
  template: `
    <button
      type="button"
      class="btn btn-link btn-sm p-0 align-self-start"
      [attr.aria-expanded]="showAddCategoryInline()"
      (click)="showAddCategoryInline.set(!showAddCategoryInline())"
    >
      @if (showAddCategoryInline()) {
        Annuler
      } @else {
        <i class="ti ti-plus" aria-hidden="true"></i> Nouvelle catégorie
      }
    </button>
    @if (showAddCategoryInline()) {
      <div class="input-group mb-2">
        <input
          class="form-control"
          aria-label="Nouvelle catégorie"
          placeholder="Ex: Fournitures, Maintenance..."
          autocomplete="off"
          name="newCategoryName"
          [(ngModel)]="newCategoryName"
          (keydown.enter)="$event.preventDefault(); createCategoryInline()"
        />
        <button
          type="button"
          class="btn btn-outline-primary"
          [disabled]="write.busy() || !newCategoryName().trim()"
          (click)="createCategoryInline()"
        >
          {{ write.busy() ? '…' : 'Ajouter' }}
        </button>
      </div>
    }
    <app-notice class="w-100" [notice]="write.outcome()" />
  `,
})
export class NewCategoryComponent {
  private readonly accounting = inject(AccountingService);
  protected readonly write = inject(ScreenWriteService);

  readonly made = output<ExpenseCategory>();

  /**
   * The button merely flips this flag, so a name typed before "Annuler" is still there when the
   * row unfolds again.
   */
  protected readonly showAddCategoryInline = signal(false);
  protected readonly newCategoryName = signal('');

  protected createCategoryInline(): void {
    const name = this.newCategoryName().trim();
    // The button is disabled for a blank name, but the Enter key calls this method directly, so
    // blanks have to be stopped here as well.
    if (!name) return;
    const refused = () => 'Erreur lors de la création de la catégorie.';
    // The row is emptied and folded whenever this callback runs, whatever its first argument says.
    // `made` needs more: it fires if the answer carries the category, because the parent has no
    // use for one without data.
    this.write.send(this.accounting.createExpenseCategory({ name }), { refused }, (_, { data }) => {
      this.newCategoryName.set('');
      this.showAddCategoryInline.set(false);
      if (data) this.made.emit(data);
    });
  }
}
