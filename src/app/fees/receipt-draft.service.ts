import { Injectable } from '@angular/core';
import { owned } from '../core/owned';
import { PaymentReceipt } from './payment-receipt.model';

/** Marks the way from a receipt back to the desk: the cursor is in the search. */
export const NEXT_PAYER = { isNextPayer: true };

/** Carries the latest receipt from the screen that took the payment to the page that prints it. */
@Injectable({ providedIn: 'root' })
export class ReceiptDraftService {
  /** Nobody finds the receipt of whoever was signed in before. */
  private readonly held = owned<PaymentReceipt | null>(null);

  readonly draft = this.held.asReadonly();

  setDraft(receipt: PaymentReceipt): void {
    this.held.set(receipt);
  }

  clear(): void {
    this.held.set(null);
  }
}
