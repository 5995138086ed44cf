/*
 * Lists the vouchers with their filters and figures, and opens the dialogs that create, change,
 * pay out, cancel or show one. The filter signals feed the request for the list, and vouchers
 * still waiting to be sent are added to what the server returned. `open` resets the shared state
 * and remembers the status of the chosen row before a dialog appears. Writes run through one
 * `ScreenWriteService`, which the dialogs share, so an outcome is shown either in the open form or
 * on the page. A voucher returned by a write is put into the loaded rows by `show`.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { isOvertaken } from '../../core/correction';
import { latestRead } from '../../core/latest-read';
import { routes } from '../../core/route-names';
import { todayUtc } from '../../core/today';
import { StaffMembersService } from '../../staff/staff-members.service';
import { ConfirmService } from '../../ui/confirm.service';
import { DialogComponent } from '../../ui/dialog.component';
import { inPortions } from '../../ui/in-portions';
import { amountInFrenchWords, formatCentsWhole } from '../../ui/money';
import { injectOpenFile } from '../../ui/open-file';
import { openedRow } from '../../ui/opened-row';
import { TrailStep } from '../../ui/page-header.component';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage } from '../../ui/write-outcome';
import { LoanDisbursement, monthlyDeduction } from '../loan-disbursement.model';
import { LoanDisbursementsService } from '../loan-disbursements.service';
import { DisburseComponent } from './disburse.component';
import { VoucherFormComponent } from './voucher-form.component';
import { VoucherSheetComponent } from './voucher-sheet.component';
import { waitingAt, withAdded } from '../../ui/waiting.component';
import { FigureCardsComponent } from '../../ui/figure-cards.component';
import { PAGE } from '../../ui/page';

/**
 * One signal holds one of these names or null, so two dialogs cannot be open together.
 */
type Dialog = 'form' | 'disburse' | 'cancel' | 'voucher';

/** Salary advances and staff loans, each on a numbered voucher. */
@Component({
  selector: 'app-loan-disbursements',
  imports: [
    PAGE,
    FigureCardsComponent,
    DisburseComponent,
    VoucherFormComponent,
    VoucherSheetComponent,
  ],
  providers: [ScreenWriteService],
  templateUrl: './loan-disbursements.component.html',
  styles: `
    .table {
      font-size: 0.8125rem;
    }
    th,
    td {
      padding-inline: 0.5rem;
    }
    th {
      white-space: normal !important;
    }
    .date {
      white-space: nowrap;
    }
    .post {
      display: flex;
      flex-wrap: wrap;
      column-gap: 0.5rem;
    }
    /* In a table on a laptop a voucher has two lines, and its title stands beside the tools if there is room. */
    @media screen and (width >= 75rem) {
      .card-header {
        gap: 0.375rem 0.75rem;
        padding: 0.375rem 0.75rem;
      }
      .card-title {
        flex: 1 0 10rem;
        font-size: 0.875rem;
        line-height: 1.3;
      }
      .card-header > .list-tools {
        flex: 99 1 max-content;
      }
      .list-tools .nav-link {
        padding-inline: 0.4375rem;
      }
      .list-tools .nav-link,
      .list-tools .form-select {
        font-size: 0.8125rem;
      }
    }
    @media screen {
      app-list-table:not([data-blocks]) {
        line-height: 1.35;
      }
      app-list-table:not([data-blocks]) :is(td, th) {
        padding: 0.25rem;
      }
      app-list-table:not([data-blocks]) :is(td, th):first-child {
        padding-inline-start: 0.75rem;
      }
      app-list-table:not([data-blocks]) th {
        font-size: 0.6875rem;
      }
      app-list-table:not([data-blocks]) .badge {
        padding: 0.125rem 0.25rem;
        font-size: 0.6875rem;
      }
      app-list-table:not([data-blocks]) .row-name {
        width: 20%;
      }
      app-list-table:not([data-blocks]) .repayment {
        min-width: 10.5rem;
      }
      app-list-table:not([data-blocks]) small {
        font-size: 0.75rem;
      }
    }
    /* A tablet, or the open menu beside it: each value takes a second line. */
    @container (max-width: 62rem) {
      app-list-table:not([data-blocks]) .table :is(td, th) {
        padding-inline: 0.125rem;
      }
      app-list-table:not([data-blocks]) th {
        font-size: 0.625rem;
      }
      app-list-table:not([data-blocks]) .badge {
        padding-inline: 0.1875rem;
        font-size: 0.625rem;
      }
      .cheque {
        text-align: start;
        white-space: normal;
      }
      app-list-table:not([data-blocks]) td > .btn {
        padding-inline: 0.25rem;
        font-size: 0.75rem;
      }
      app-list-table:not([data-blocks]) .date {
        white-space: normal !important;
      }
      app-list-table:not([data-blocks]) .repayment {
        min-width: 0;
      }
      app-list-table:not([data-blocks]) .words {
        max-width: 4.5rem;
      }
    }
    .words {
      display: block;
      max-width: 6rem;
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    app-list-table[data-blocks] .words {
      max-width: none;
      white-space: normal;
    }
  `,
})
export default class LoanDisbursementsComponent {
  private readonly vouchers = inject(LoanDisbursementsService);
  private readonly staffMembers = inject(StaffMembersService);
  private readonly confirm = inject(ConfirmService);
  /** What waits in the queue has to go first. */
  protected readonly waiting = waitingAt('/loan-disbursements');
  private readonly openFile = injectOpenFile();
  /**
   * Provided by this component, so the payment dialog and the voucher form inject the same
   * instance. That is why `open` has to clear the outcome and `notice` has to hold it back.
   */
  protected readonly write = inject(ScreenWriteService);

  /**
   * "all" is the resting value of the three selects, and `isWholeList` compares with exactly this
   * word.
   */
  protected readonly statusFilter = signal('all');
  protected readonly methodFilter = signal('all');
  protected readonly repaymentFilter = signal('all');
  protected readonly searchQuery = signal('');
  protected readonly statuses = [
    { value: 'all', text: 'Tous' },
    { value: 'pending', text: 'En attente' },
    { value: 'disbursed', text: 'Décaissés' },
    { value: 'cancelled', text: 'Annulés' },
  ];

  /**
   * The request is built from the signals each time it is made. The `about` key joins the three
   * selects, for example "pending,all,all"; the search text is not part of it.
   */
  protected readonly list = latestRead(
    () =>
      this.vouchers.list({
        status: this.statusFilter(),
        payment_method: this.methodFilter(),
        repayment_type: this.repaymentFilter(),
        search: this.searchQuery(),
      }),
    { about: () => [this.statusFilter(), this.methodFilter(), this.repaymentFilter()].join() },
  );
  /**
   * A waiting voucher is shown only while nothing is filtered. Under a filter the answer is null,
   * because the server has not yet judged whether the voucher belongs to that choice.
   */
  protected readonly items = withAdded('/loan-disbursements', this.list.value, (voucher) =>
    this.isWholeList() ? issued(voucher) : null,
  );
  /**
   * Portions are taken from the joined rows, not from the server's list, so waiting vouchers are
   * counted in.
   */
  protected readonly rows = inPortions(this.items, this.list.isAwaited);
  /**
   * Without an error this hands on the empty value of `error()`, and no message is worked out.
   */
  protected readonly loadError = computed(
    () =>
      this.list.error() &&
      refusalMessage(this.list.error(), 'Erreur lors du chargement des bons de décaissement.'),
  );
  /**
   * Read apart from the list, so one can fail or arrive without the other. The filters do not
   * narrow these figures.
   */
  protected readonly summary = latestRead(() => this.vouchers.getSummary());
  /**
   * Only active staff can be chosen for a voucher. Until they have come the choice is an empty
   * list, not undefined.
   */
  private readonly staff = latestRead(() => this.staffMembers.list({ is_active: true }));
  protected readonly staffList = computed(() => this.staff.value() ?? []);

  /** The voucher that the open dialog is about; a new one has none yet. */
  protected readonly selectedItem = openedRow(this.list, this.items);
  /**
   * Null means that no dialog is open. The outcome of a write then belongs to the page, as it does
   * beside the voucher sheet, which has no write of its own to report.
   */
  protected readonly dialog = signal<Dialog | null>(null);
  protected readonly cancelReason = signal('');
  /** As the row stood when it was chosen; nothing once the server has said what is true. */
  private seenStatus?: LoanDisbursement['status'];
  /** An open form shows how its own write ended. */
  protected readonly notice = computed(() =>
    [null, 'voucher'].includes(this.dialog()) ? this.write.outcome() : null,
  );

  protected readonly amount = formatCentsWhole;
  /**
   * Works in cents and does not round: 1 000 000 cents in three parts without a stored monthly
   * amount give 333 333.33.
   */
  protected readonly monthly = monthlyDeduction;
  protected readonly trail: readonly TrailStep[] = [
    { text: 'Comptabilité', link: routes.dailyCashFlow },
    { text: 'Bons de décaissement' },
  ];

  private isWholeList(): boolean {
    // A search of blanks counts as no search, just as the service trims it before sending. One
    // select away from "all" is enough to make the list a partial one.
    const choices = [this.statusFilter(), this.methodFilter(), this.repaymentFilter()];
    return !this.searchQuery().trim() && choices.every((choice) => choice === 'all');
  }

  /**
   * Both are read again together, so that the figures do not lag behind the rows.
   */
  protected loadData(): void {
    this.list.again();
    this.summary.again();
  }

  /**
   * Serves the selects and the search alike, as each is a signal of text. The value has to be set
   * before the reload, because the request reads the signals.
   */
  protected filter(value: typeof this.searchQuery, chosen: string): void {
    value.set(chosen);
    this.loadData();
  }

  /**
   * Clears what the last dialog left behind: its outcome would otherwise greet the user in the
   * next one, and its reason would be sent with another voucher. The status is copied now because
   * the row may be replaced while the dialog is open. A new voucher passes null and so has no
   * status.
   */
  protected open(dialog: Dialog, item: LoanDisbursement | null): void {
    this.write.outcome.set(null);
    this.cancelReason.set('');
    this.seenStatus = item?.status;
    this.selectedItem.open(item);
    this.dialog.set(dialog);
  }

  /**
   * Sends the status the user saw along with the reason. If the server answers that the voucher
   * has moved on, the dialog stays and that status is forgotten, so a second press is a decision
   * made with the refusal in view.
   */
  protected submitCancel({ id }: LoanDisbursement, dialog: DialogComponent): void {
    const refused = (error: unknown) => {
      if (isOvertaken(error)) this.seenStatus = undefined;
      return refusalMessage(error, "Erreur lors de l'annulation du bon.");
    };
    // A reason of blanks goes out as null.
    this.write.send(
      this.vouchers.cancel(id, this.cancelReason().trim() || null, this.seenStatus),
      { refused },
      (isRecorded, { data }) => {
        // A cancellation that waits in the queue closes the dialog as well, but it has no voucher
        // to show and gets no success message.
        dialog.close();
        if (data) this.show(data);
        if (isRecorded) this.done(`Bon de décaissement ${data?.reference} annulé.`, 5000);
      },
    );
  }

  /** Decided on again before the list has come, it is known as it is. */
  protected show(voucher: LoanDisbursement): void {
    // Replaces the row with the same id and leaves the others as they are. A voucher that is not
    // in the list is not added, and a list that has not come stays undefined.
    this.list.value.update((rows) => rows?.map((one) => (one.id === voucher.id ? voucher : one)));
  }

  /**
   * The question comes first, and a refusal ends it before any request is made. There is no dialog
   * to close, so the outcome appears on the page.
   */
  protected deleteItem({ id, reference }: LoanDisbursement): void {
    if (!this.confirm.ask(`Confirmez-vous la suppression du bon ${reference} ?`)) return;
    this.write.send(
      this.vouchers.delete(id),
      {
        refused: (error) => refusalMessage(error, 'Impossible de supprimer ce bon.'),
        called: reference,
      },
      (isRecorded) => isRecorded && this.done(`Bon ${reference} supprimé.`, 4000),
    );
  }

  /**
   * The file is fetched through `HttpClient` and named after the voucher, for example "bon-12.pdf"
   * for the reference "12". A failure is put where failed writes are shown, since reading a file
   * has no notice of its own.
   */
  protected downloadPdf({ id, reference }: LoanDisbursement): void {
    this.openFile(this.vouchers.downloadPdf(id), `bon-${reference}.pdf`, (error) =>
      this.write.refuse(refusalMessage(error, "Impossible d'ouvrir le PDF de ce bon.")),
    );
  }

  protected done(text: string, shown: number): void {
    this.write.flashSuccess(text, shown);
  }
}

/** One that waits has no number yet. */
function issued(voucher: LoanDisbursement): LoanDisbursement {
  // Fills in what the request for a new voucher does not hold, so that it can stand in the list.
  // One created with immediate payment carries `disbursed_at` and shows as disbursed; otherwise
  // that field is null and it shows as pending.
  return {
    ...voucher,
    reference: '',
    amount_in_words: amountInFrenchWords(voucher.amount_cents),
    status: voucher.disbursed_at ? 'disbursed' : 'pending',
    created_at: todayUtc(),
  };
}
