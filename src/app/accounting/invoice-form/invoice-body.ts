import { Francs } from '../../ui/money';
import { Invoice, InvoiceBody, InvoiceStatus } from '../accounting.model';

/** An invoice as it stands in the form. */
export interface TypedInvoice {
  reference: string;
  status: InvoiceStatus;
  issueDate: string;
  dueDate: string;
  paidAt: string;
  partyName: string;
  studentUserId: number | null;
  parentUserId: number | null;
  total: Francs | null;
  tax: Francs | null;
  notes: string;
}

const dayOf = (date: string | null | undefined) => date?.slice(0, 10) ?? '';

/** A new one is dated today. */
export function typedInvoice(invoice: Invoice | null, today: string): TypedInvoice {
  return {
    reference: invoice?.reference ?? '',
    status: invoice?.status ?? 'draft',
    issueDate: invoice ? dayOf(invoice.issue_date) : today,
    dueDate: dayOf(invoice?.due_date),
    paidAt: invoice?.status === 'paid' ? dayOf(invoice.paid_at) : '',
    partyName: invoice?.party_name ?? '',
    studentUserId: invoice?.student_user_id ?? null,
    parentUserId: invoice?.parent_user_id ?? null,
    total: invoice?.total_cents ?? null,
    tax: invoice?.tax_cents ?? 0,
    notes: invoice?.notes ?? '',
  };
}

/** "Payée" brings a cashing date, any other status takes it away. */
export const withStatus = (typed: TypedInvoice, status: InvoiceStatus, today: string) => ({
  ...typed,
  status,
  paidAt: status === 'paid' ? typed.paidAt || today : '',
});

/** What is sent, or null when the reference, the client or the total is missing. */
export function invoiceBody(typed: TypedInvoice): InvoiceBody | null {
  const { status, total, paidAt } = typed;
  const tax = typed.tax ?? 0;
  const reference = typed.reference.trim();
  const party_name = typed.partyName.trim();
  if (!reference || !party_name || total === null || total < 0) return null;
  return {
    reference,
    status,
    issue_date: typed.issueDate,
    due_date: typed.dueDate || null,
    student_user_id: typed.studentUserId,
    parent_user_id: typed.parentUserId,
    party_name,
    subtotal_cents: Math.max(0, total - tax),
    tax_cents: tax,
    total_cents: total,
    notes: typed.notes.trim() || null,
    ...(status === 'paid' && paidAt && { paid_at: paidAt }),
  };
}
