/*
 * Lists the invoices page by page, with filters and a way to delete. What is typed or chosen stays
 * a draft until `load` copies it into `filter`; the read then takes `page` and `filter` together.
 * Each answer can correct the page through `goOnTo`, which asks once more. Deletions go through
 * ScreenWriteService, whose outcome `load` clears.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { tap } from 'rxjs';
import { routes } from '../../core/route-names';
import { ConfirmService } from '../../ui/confirm.service';
import { formatFrancs, formatWholeAmount } from '../../ui/money';
import { Notice } from '../../ui/notice.component';
import { PAGE } from '../../ui/page';
import { TrailStep } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { Invoice, INVOICE_STATUS_OPTIONS } from '../accounting.model';
import { AccountingService } from '../accounting.service';
import { booksRead, canUseBooks } from '../books';
import { FamiliesService } from '../families.service';
import { pageAfterDeletion, pageWithin } from './page-to-show';
import { waitingAt, withAdded } from '../../ui/waiting.component';
import { withReason } from '../../ui/server-words';

/** The invoices, paged by the server. */
@Component({
  selector: 'app-accounts-invoices',
  imports: [PAGE],
  providers: [FamiliesService, ScreenWriteService],
  templateUrl: './accounts-invoices.component.html',
  styles: `
    .top {
      scroll-margin-top: calc(var(--header-height) + 0.5rem);
    }
    .table {
      font-size: 0.8125rem;
    }
    th,
    td {
      padding-inline: 0.5rem;
    }
  `,
})
export default class AccountsInvoicesComponent {
  private readonly accounting = inject(AccountingService);
  private readonly confirm = inject(ConfirmService);
  protected readonly waiting = waitingAt('/invoices');
  protected readonly write = inject(ScreenWriteService);
  protected readonly families = inject(FamiliesService);

  protected readonly canUse = canUseBooks();
  protected readonly page = signal(1);
  /**
   * The drafts, like `families` above, must stand before `filter`: its first value comes from
   * `chosen()`, which reads them while the object is still being built.
   */
  protected readonly searchDraft = signal('');
  protected readonly statusFilter = signal('');
  protected readonly parentUserIdFilter = signal<number | null>(null);

  /** What was chosen when somebody last asked. Unchanged, the rows stay until the new ones come. */
  private readonly filter = signal(this.chosen(), {
    // Compared by content, because `chosen` builds a new object at each call. By identity, asking
    // again with the same words would count as another choice.
    equal: (before, after) => JSON.stringify(before) === JSON.stringify(after),
  });
  protected readonly list = booksRead(
    () => {
      // Held in a constant, so that the answer is measured against the page it was asked for.
      const page = this.page();
      return this.accounting.listInvoices({ page, ...this.filter() }).pipe(
        tap({
          // If page 4 was asked for and the last is now 2, page 2 is read instead; that answer
          // gives 2 again and the chain ends. A failure leads back to the first page.
          next: ({ meta }) => this.goOnTo(pageWithin(page, meta.last_page)),
          error: () => this.goOnTo(1),
        }),
      );
    },
    { text: 'Impossible de charger les factures.' },
    this.filter,
  );
  /** A new one that waits stands first on the first page, where no filter could leave it out. */
  protected readonly invoices = withAdded(
    '/invoices',
    () => this.list.value()?.data,
    (invoice) =>
      this.page() === 1 && !Object.values(this.filter()).some(Boolean) ? invoice : null,
  );
  protected readonly meta = computed(() => this.list.value()?.meta);

  protected readonly error = computed<Notice | null>(() => {
    const text = this.families.haveRefsFailed()
      ? 'Impossible de charger les listes élèves/parents.'
      : this.families.problem();
    // A failed read of the invoices comes before any trouble with the lists of students and
    // parents, so one notice shows at a time.
    return this.list.problem() ?? (text ? { kind: 'danger', text } : null);
  });

  protected readonly statuses = INVOICE_STATUS_OPTIONS;
  protected readonly routes = routes;
  protected readonly francs = formatWholeAmount;
  protected readonly trail: readonly TrailStep[] = [
    { key: 'accounts.breadcrumb.dashboard', link: routes.adminDashboard },
    { key: 'accounts.breadcrumb.accounting', link: routes.financeAccounts },
    { key: 'accounts.invoices.title' },
  ];

  /**
   * Page and filter are set before `again`, so that the new request carries both. Without an
   * argument the current page is read anew.
   */
  protected load(page = this.page()): void {
    this.write.outcome.set(null);
    this.page.set(page);
    this.filter.set(this.chosen());
    this.list.again();
    this.families.retry();
  }

  /** Its button stands below the rows; the new ones are read from the first. */
  protected turnTo(page: number, top: HTMLElement): void {
    this.load(page);
    top.scrollIntoView({ block: 'nearest' });
  }

  /**
   * The parent filter is emptied, since a parent picked earlier need not belong to this student
   * and the two together could leave no rows.
   */
  protected chooseStudent(id: number | null): void {
    this.families.studentUserId.set(id);
    this.parentUserIdFilter.set(null);
  }

  protected deleteInvoice({ id, reference, party_name, total_cents }: Invoice): void {
    const about = [reference, party_name, formatFrancs(total_cents)];
    if (!this.canUse() || !this.confirm.ask('Supprimer cette facture ?', ...about)) return;
    // Worked out before sending, while the row still counts: the only row of page 3 leads to page
    // 2, one of two rows stays on 3. The page moves only if the deletion is reported as recorded.
    const left = pageAfterDeletion(this.page(), this.invoices().length);
    this.write.send(
      this.accounting.deleteInvoice(id),
      { refused: (error) => withReason('Suppression impossible.', error), called: party_name },
      (isRecorded) => isRecorded && this.page.set(left),
    );
  }

  /**
   * An empty text or null means no filter; `invoices` relies on this when it looks for any truthy
   * value.
   */
  private chosen() {
    return {
      search: this.searchDraft(),
      status: this.statusFilter(),
      studentUserId: this.families.studentUserId(),
      parentUserId: this.parentUserIdFilter(),
    };
  }

  /**
   * Leaving at once on an unchanged page is what stops the read from asking again after each
   * answer, or after each failure of page 1.
   */
  private goOnTo(page: number): void {
    if (page === this.page()) return;
    this.page.set(page);
    this.list.again();
  }
}
