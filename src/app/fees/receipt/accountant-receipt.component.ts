/*
 * Shows a payment receipt or an enrolment sheet, and lets the user print it, dismiss it or
 * download it as a PDF. What it shows comes from the draft signal in `ReceiptDraftService`: the
 * computed values derive from it and follow when it is replaced or cleared, so they must cope with
 * null. Whether the record has an amount decides both the wording and the rows of the transaction.
 * The only request made here is the one for the PDF, which needs a payment id.
 */
import { HttpErrorResponse } from '@angular/common/http';
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { RouterLink } from '@angular/router';
import { finalize } from 'rxjs';
import { AuthService } from '../../core/auth.service';
import { PRODUCT_NAME } from '../../core/product';
import { routes } from '../../core/route-names';
import { PrintHeaderComponent } from '../../shell/print/print-header.component';
import { PrintService } from '../../shell/print/print.service';
import { amountInFrenchWords } from '../../ui/money';
import { NoticeComponent } from '../../ui/notice.component';
import { injectSaveFile } from '../../ui/save-file';
import { ScrollStopDirective } from '../../ui/scroll-stop.directive';
import { FeesService } from '../fees.service';
import {
  formatReceiptAmount,
  formatReceiptDate,
  NO_SCHOOL_NAME,
  receiptQrText,
} from '../payment-receipt.model';
import { NEXT_PAYER, ReceiptDraftService } from '../receipt-draft.service';
import { qrSvgDataUri } from './qr-code';

const RECEIPT = {
  name: 'Reçu de paiement officiel',
  title: 'REÇU DE PAIEMENT SÉCURISÉ',
  lines: "Détails Financiers de l'Encaissement",
  by: 'Perçu par :',
};
/** An enrolment without a first payment gets a paper too, but no receipt. */
const ENROLMENT: typeof RECEIPT = {
  name: "Fiche d'inscription",
  title: "FICHE D'INSCRIPTION",
  lines: 'Frais de scolarité',
  by: 'Inscrit par :',
};

/** The official receipt on one A4 page, laid out from the record that the payment's screen left. */
@Component({
  selector: 'app-accountant-receipt',
  imports: [NoticeComponent, PrintHeaderComponent, RouterLink, ScrollStopDirective],
  templateUrl: './accountant-receipt.component.html',
  styleUrl: './accountant-receipt.component.scss',
})
export class AccountantReceiptComponent {
  private readonly store = inject(ReceiptDraftService);
  private readonly fees = inject(FeesService);
  private readonly auth = inject(AuthService);
  private readonly printer = inject(PrintService);
  private readonly saveFile = injectSaveFile();

  protected readonly routes = routes;
  protected readonly product = PRODUCT_NAME.toUpperCase();
  protected readonly gnf = formatReceiptAmount;

  protected readonly receipt = this.store.draft;
  /**
   * An amount of 0 counts as no payment, just like a missing receipt, and selects the wording of
   * the enrolment sheet.
   */
  protected readonly isPayment = computed(() => !!this.receipt()?.amount_cents);
  /** A sheet that is printed again knows no hour any more. */
  protected readonly isJustTaken = computed(() => this.isPayment() && !!this.receipt()?.paid_time);
  protected readonly words = computed(() => (this.isPayment() ? RECEIPT : ENROLMENT));
  protected readonly nextPayer = NEXT_PAYER;
  protected readonly pdfBusy = signal(false);
  protected readonly pdfError = signal('');

  /**
   * The name on the record goes first, then that of the signed-in user, then a fixed text. Names
   * are trimmed before the test, so one made of spaces counts as missing.
   */
  protected readonly vadovoName = computed(
    () =>
      this.receipt()?.vadovo_name.trim() || this.auth.user()?.vadovo_name?.trim() || NO_SCHOOL_NAME,
  );
  protected readonly paidOn = computed(() => formatReceiptDate(this.receipt()?.paid_at));
  /**
   * Words that came with the record are kept; they are worked out from the cents only when there
   * are none.
   */
  protected readonly amountInWords = computed(() => {
    const receipt = this.receipt();
    return receipt && (receipt.amount_in_words || amountInFrenchWords(receipt.amount_cents));
  });
  protected readonly qrImage = computed(() => {
    const receipt = this.receipt();
    // An image that came with the record is used as it is. Without a receipt the result is
    // undefined, and no code is drawn.
    if (!receipt || receipt.qr_data_uri) return receipt?.qr_data_uri;
    const security_hash = receipt.security_hash || 'SEC-OFFICIEL';
    // The QR text gets the same school name as the sheet shows, including its fallbacks, so that
    // the two agree.
    return qrSvgDataUri(
      receiptQrText({ ...receipt, security_hash, vadovo_name: this.vadovoName() }),
    );
  });

  protected readonly pupil = computed(() => {
    const receipt = this.receipt();
    return [
      { label: 'Matricule :', text: receipt?.matricule },
      { label: 'Classe / Niveau :', text: receipt?.class_name },
      { label: 'Année scolaire :', text: receipt?.vadovo_year_label },
    ];
  });
  protected readonly family = computed(() => {
    const receipt = this.receipt();
    return [
      { label: 'Parent / Tuteur :', text: receipt?.guardian_name },
      { label: 'Téléphone :', text: receipt?.guardian_phone },
      { label: 'Adresse :', text: receipt?.student_address },
    ];
  });
  protected readonly transaction = computed(() => {
    const receipt = this.receipt();
    if (!receipt) return [];
    // An empty `paid_time` leaves `time` an empty string, so the label becomes "Date :" and adding
    // it leaves the day as it is. With "14:30" the text ends in " à 14:30".
    const time = receipt.paid_time && ` à ${receipt.paid_time}`;
    const method = { label: 'Mode de paiement :', text: receipt.payment_method_label };
    const day = { label: time ? 'Date & Heure :' : 'Date :', text: this.paidOn() + time };
    // An enrolment sheet has no payment to refer to and no cashier, so it stops at these two rows.
    if (!this.isPayment()) return [method, day];
    // Without a reference the payment id stands in: payment 42 gives "PAYE42".
    return [
      method,
      { label: 'Référence paiement :', text: receipt.reference || `PAYE${receipt.payment_id}` },
      day,
      { label: 'Encaissé par (Caissier) :', text: receipt.cashier_name || 'Service Comptabilité' },
    ];
  });

  /**
   * The heading exists only once the template is rendered, which is why the constructor waits for
   * the next render before it moves the focus there.
   */
  private readonly title = viewChild<ElementRef<HTMLElement>>('title');

  constructor() {
    // It says what has happened.
    afterNextRender(() => this.title()?.nativeElement.focus());
  }

  protected print(): void {
    void this.printer.printWhenReady();
  }

  /**
   * Clears the shared draft, not just this view: `receipt` turns null here and for whoever else
   * reads the store.
   */
  protected dismiss(): void {
    this.store.clear();
  }

  protected downloadPdf(): void {
    const receipt = this.receipt();
    // A second press while a download is running does nothing, and neither does one on a sheet
    // without a payment id.
    if (!receipt?.payment_id || this.pdfBusy()) return;
    this.pdfBusy.set(true);
    this.pdfError.set('');
    // `finalize` runs after success and after failure alike, so the button can't stay busy when
    // the request fails.
    this.fees
      .downloadPaymentReceiptPdf(receipt.payment_id)
      .pipe(finalize(() => this.pdfBusy.set(false)))
      .subscribe({
        next: (pdf) =>
          this.saveFile(pdf, `recu-paiement-${receipt.receipt_number || receipt.payment_id}.pdf`),
        // Only 401 and 403 point to the session; any other status, including 0 for a lost
        // connection, gives the general message.
        error: ({ status }: HttpErrorResponse) =>
          this.pdfError.set(
            status === 401 || status === 403
              ? 'Session expirée ou accès refusé.'
              : 'Impossible de générer le PDF.',
          ),
      });
  }
}
