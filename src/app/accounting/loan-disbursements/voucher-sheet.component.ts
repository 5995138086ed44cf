/*
 * Presents one loan disbursement as a document to sign, in a dialog and for printing. The parent
 * passes the voucher in, the school name and stamp are derived from signals so they follow any
 * change, printing goes to the print service, and the outputs hand the PDF and closing steps back
 * to the parent.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { AuthService } from '../../core/auth.service';
import { PrintService } from '../../shell/print/print.service';
import { AppDatePipe } from '../../ui/date.pipes';
import { DialogComponent } from '../../ui/dialog.component';
import { formatCentsWhole } from '../../ui/money';
import { LoanDisbursement, monthlyDeduction } from '../loan-disbursement.model';

const STAMPS: Readonly<Record<string, { text: string; color: string }>> = {
  disbursed: { text: 'FONDS DÉCAISSÉS', color: 'success' },
  pending: { text: 'EN ATTENTE', color: 'warning' },
};

/** The voucher as the document that is signed: in a dialog, and alone on paper. */
@Component({
  selector: 'app-voucher-sheet',
  imports: [AppDatePipe, DialogComponent],
  templateUrl: './voucher-sheet.component.html',
  styleUrl: './voucher-sheet.component.scss',
})
export class VoucherSheetComponent {
  private readonly auth = inject(AuthService);
  private readonly printing = inject(PrintService);

  readonly voucher = input.required<LoanDisbursement>();
  readonly pdf = output();
  readonly closed = output();

  /**
   * Because of `||`, an empty name falls back to the generic heading just as a missing user does.
   */
  protected readonly school = computed(
    () => this.auth.user()?.vadovo_name || 'Établissement Scolaire',
  );
  /**
   * Any status without an entry in STAMPS is shown as ANNULÉ, so a new status needs its entry
   * there before vouchers carry it.
   */
  protected readonly stamp = computed(
    () => STAMPS[this.voucher().status] ?? { text: 'ANNULÉ', color: 'danger' },
  );
  protected readonly amount = formatCentsWhole;
  protected readonly monthly = monthlyDeduction;

  protected printCurrentVoucher(): void {
    void this.printing.printWhenReady();
  }
}
