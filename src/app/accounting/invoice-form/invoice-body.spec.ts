/*
 * Checks what is sent for an invoice as typed, and when nothing may be sent. The cases start from
 * one valid invoice and vary it, so a failure points at what was varied.
 */
import { invoiceBody, TypedInvoice, typedInvoice, withStatus } from './invoice-body';

const TODAY = '2026-03-05';
const typed: TypedInvoice = {
  ...typedInvoice(null, TODAY),
  reference: ' FAC-1 ',
  partyName: ' Awa Bah ',
  total: 1000,
};
/**
 * `typed` has no cashing date yet, so `withStatus` fills in `TODAY`.
 */
const paid = withStatus(typed, 'paid', TODAY);

describe('the body of an invoice', () => {
  // With a total of 1000, a tax of 180 leaves 820 before tax; a tax of 1200 would leave -200,
  // which is held at 0.
  it.each([
    ['blanks around the texts', typed, { reference: 'FAC-1', party_name: 'Awa Bah' }],
    ['no notes and no due date', { ...typed, notes: ' ' }, { notes: null, due_date: null }],
    ['a tax', { ...typed, tax: 180 }, { subtotal_cents: 820, tax_cents: 180 }],
    ['a tax above the total', { ...typed, tax: 1200 }, { subtotal_cents: 0, total_cents: 1000 }],
    ['an emptied tax', { ...typed, tax: null }, { subtotal_cents: 1000, tax_cents: 0 }],
    ['a part of a franc', { ...typed, total: 12.75 }, { total_cents: 12.75 }],
    ['nothing to pay', { ...typed, total: 0 }, { total_cents: 0 }],
    ['paid today', paid, { status: 'paid', paid_at: TODAY }],
  ])('%s', (_, invoice, part) => {
    expect(invoiceBody(invoice)).toMatchObject(part);
  });

  it.each([
    ['the cashing date was cleared', { ...paid, paidAt: '' }],
    ['the invoice is no longer paid', withStatus(paid, 'sent', TODAY)],
  ])('names no cashing date when %s', (_, invoice) => {
    // The key itself must be absent; null would fail here.
    expect(invoiceBody(invoice)).not.toHaveProperty('paid_at');
  });

  it.each([{ reference: ' ' }, { partyName: '' }, { total: null }, { total: -1 }])(
    'is not sent with %o',
    (missing) => expect(invoiceBody({ ...typed, ...missing })).toBeNull(),
  );
});
