import { inject, Injectable, linkedSignal } from '@angular/core';
import { AuthService } from '../core/auth.service';
import { PaymentReceipt } from './payment-receipt.model';

/** Carries the latest receipt from the screen that took the payment to the page that prints it. */
@Injectable({ providedIn: 'root' })
export class ReceiptDraftService {
  /** Nobody finds the receipt of whoever was signed in before. */
  private readonly held = linkedSignal<unknown, PaymentReceipt | null>({
    source: inject(AuthService).owner,
    computation: () => null,
  });

  readonly draft = this.held.asReadonly();

  setDraft(receipt: PaymentReceipt): void {
    this.held.set(receipt);
  }

  clear(): void {
    this.held.set(null);
  }
}
