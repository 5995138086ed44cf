/*
 * Asks for the day, the means of payment and the notes, then tells the server that the money of
 * one voucher has been handed over. The request carries the amount the user saw, not simply the
 * latest one, so a voucher changed by someone else is noticed on both sides: `changed` warns in
 * the dialog and the server can refuse. After such a refusal the remembered amount is dropped, and
 * the next press goes by the voucher as it then stands. On success the parent gets the new voucher
 * first, then the message, and the dialog closes last.
 */
import { Component, computed, inject, input, linkedSignal, output, viewChild } from '@angular/core';
import { isOvertaken } from '../../core/correction';
import { SingleWriteService } from '../../core/offline/single-write.service';
import { chosenDay } from '../../core/today';
import { DialogComponent } from '../../ui/dialog.component';
import { injectIsWanted } from '../../ui/is-wanted';
import { formatCentsWhole, formatGnf } from '../../ui/money';
import { PAGE } from '../../ui/page';
import { recordForm } from '../../ui/record-form';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage } from '../../ui/write-outcome';
import { DisburseRequest, LoanDisbursement } from '../loan-disbursement.model';
import { LoanDisbursementsService } from '../loan-disbursements.service';

/** The dialog in which the funds of a voucher leave the desk. It exists for one voucher. */
@Component({
  selector: 'app-disburse',
  imports: [PAGE],
  template: `
    <app-dialog
      atOnce
      heading="Validation du Décaissement Effectif"
      [submitText]="write.busy() ? 'Validation...' : 'Confirmer la Sortie de Caisse'"
      [busy]="write.busy()"
      [notice]="write.outcome()"
      (submitted)="submitDisburse()"
      (closed)="closed.emit()"
    >
      <p class="alert alert-info">
        Vous validez la remise physique/bancaire des fonds pour le bon
        <strong>{{ voucher().reference }}</strong>. Une écriture de dépense (OHADA Compte 421) sera
        automatiquement enregistrée dans le journal de caisse/banque.
      </p>
      <dl class="bg-body-tertiary rounded p-3">
        <dt class="fw-normal">Bénéficiaire :</dt>
        <dd class="fw-bold">{{ voucher().beneficiary_name }}</dd>
        <dt class="fw-normal">Montant total :</dt>
        <dd class="mb-0">
          <strong>{{ amount(voucher().amount_cents) }}</strong>
          <small class="d-block">{{ voucher().amount_in_words }}</small>
        </dd>
      </dl>
      <app-notice kind="warning" [text]="changed()" />
      <app-field class="mb-3" label="Date de remise des fonds :">
        <input name="date" type="date" [(ngModel)]="disburseDate" />
      </app-field>
      <app-field class="mb-3" label="Source / Mode de paiement :">
        <select name="method" [(ngModel)]="disburseMethod">
          <option value="cash">Espèces (Caisse principale)</option>
          <option value="bank_transfer">Virement bancaire</option>
          <option value="check">Chèque bancaire</option>
        </select>
      </app-field>
      @if (disburseMethod() === 'check') {
        <app-field class="mb-3" label="Numéro du chèque :">
          <input
            name="check"
            placeholder="N° de chèque"
            autocomplete="off"
            [(ngModel)]="disburseCheckNumber"
          />
        </app-field>
      }
      <app-field label="Observations éventuelles :">
        <textarea
          name="notes"
          rows="2"
          placeholder="Reçu en main propre par..."
          [(ngModel)]="disburseNotes"
        ></textarea>
      </app-field>
    </app-dialog>
  `,
})
export class DisburseComponent {
  private readonly vouchers = inject(LoanDisbursementsService);
  private readonly singleWrite = inject(SingleWriteService);
  private readonly isWanted = injectIsWanted();
  /**
   * Not provided here: it is the instance of the surrounding screen, so an outcome set by this
   * dialog is also seen there.
   */
  protected readonly write = inject(ScreenWriteService);

  /**
   * It may be replaced by a fresher copy while the dialog is open; `counted` and `changed` exist
   * for that case.
   */
  readonly voucher = input.required<LoanDisbursement>();
  readonly recorded = output<LoanDisbursement>();
  readonly saved = output<string>();
  readonly closed = output();

  private readonly dialog = viewChild.required(DialogComponent);
  protected readonly disburseDate = chosenDay();
  /**
   * The fields start from what the voucher already says, and from cash if it names no method.
   */
  protected readonly disburseMethod = recordForm(
    this.voucher,
    (voucher) => voucher?.payment_method ?? 'cash',
  );
  protected readonly disburseCheckNumber = recordForm(
    this.voucher,
    (voucher) => voucher?.check_number ?? '',
  );
  protected readonly disburseNotes = recordForm(this.voucher, (voucher) => voucher?.notes ?? '');
  protected readonly amount = formatCentsWhole;

  /** What was counted out: the first amount shown, or what the server has said since; null until that is read. */
  private readonly counted = linkedSignal<number, number | null>({
    source: computed(() => this.voucher().amount_cents),
    // The earlier value wins over a new one. With 50 000 000 cents at opening and 60 000 000 after
    // a reload, it stays 50 000 000, so the difference can be shown. Only after it was set to null
    // does the next new amount take its place.
    computation: (now, before) => before?.value ?? now,
  });
  /**
   * The status is looked at before the amount, since a voucher that is no longer pending cannot be
   * paid out whatever its amount. With `counted` at null the current amount stands in for it, the
   * two are equal and the warning is empty.
   */
  protected readonly changed = computed(() => {
    const { status, amount_cents } = this.voucher();
    const counted = this.counted() ?? amount_cents;
    if (status !== 'pending')
      return `Ce bon est maintenant ${status === 'disbursed' ? 'décaissé' : 'annulé'}.`;
    if (counted === amount_cents) return '';
    return `Le montant a changé : ${formatGnf(amount_cents)} au lieu de ${formatGnf(counted)}.`;
  });

  protected submitDisburse(): void {
    // The bank has no field in this dialog, so it is taken from the voucher as it is.
    const { id, reference, bank_name, amount_cents } = this.voucher();
    const request: DisburseRequest = {
      seen_amount_cents: this.counted() ?? amount_cents,
      disbursed_at: this.disburseDate(),
      payment_method: this.disburseMethod(),
      check_number: this.disburseCheckNumber().trim() || null,
      bank_name: bank_name?.trim() || null,
      notes: this.disburseNotes().trim() || null,
    };
    // The content holds the voucher's id and the whole request, so another day, method or amount
    // makes it a different content.
    const attempt = this.singleWrite.attempt({
      content: ['disburse', id, request],
      about: `voucher ${id}`,
      words: `Bon ${reference}, ${formatGnf(request.seen_amount_cents)}`,
      form: this,
    });
    // This comes before the send: if the attempt is not wanted, nothing leaves and the dialog
    // stays open.
    if (!this.isWanted(attempt)) return;
    this.write.send(
      this.vouchers.disburse(id, request, attempt.context),
      {
        refused: (error) => {
          // The amount the user saw is out of date. Without this the next press would send the
          // same old amount again.
          if (isOvertaken(error)) this.counted.set(null);
          return refusalMessage(error, 'Erreur lors de la validation du décaissement.');
        },
      },
      (isRecorded, { data }) => {
        // A write that waits in the queue has no data, so there is no voucher to hand on. Both
        // outputs fire before the close, because the parent may then remove this component, and
        // Angular throws when a destroyed component emits.
        if (data) this.recorded.emit(data);
        if (isRecorded)
          this.saved.emit(
            `Décaissement validé pour le bon ${data?.reference}. Écriture comptable générée avec succès.`,
          );
        this.dialog().close();
      },
    );
  }
}
