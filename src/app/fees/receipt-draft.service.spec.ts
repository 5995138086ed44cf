/*
 * Checks that a draft receipt can be read by the owner who set it, and is gone once the owner
 * changes.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../core/auth.service';
import { PaymentReceipt } from './payment-receipt.model';
import { ReceiptDraftService } from './receipt-draft.service';

it('keeps a receipt for the person and profile that made it', () => {
  const owner = signal('1/1');
  TestBed.configureTestingModule({ providers: [{ provide: AuthService, useValue: { owner } }] });
  const store = TestBed.inject(ReceiptDraftService);
  const receipt = { receipt_number: 'RC2603-000042' } as PaymentReceipt;
  store.setDraft(receipt);
  expect(store.draft()).toBe(receipt);
  owner.set('1/2');
  expect(store.draft()).toBeNull();
  // Coming back to the first owner doesn't bring the receipt back: the change has dropped it, not
  // just hidden it.
  owner.set('1/1');
  expect(store.draft()).toBeNull();
});
