import type { Row, School } from '../server/store.ts';
import { type Entry, sum } from './books.ts';
import { checkRegister, writeFromRegister } from './cash-register.ts';
import { day } from './dates.ts';

export interface Invoice {
  reference: string;
  status: string;
  issue_date: string;
  due_date: string | null;
  paid_at: string | null;
  /** Cash, unless another one is named. */
  payment_method?: string | null;
  student_user_id: number | null;
  parent_user_id: number | null;
  party_name: string;
  subtotal_cents: number;
  tax_cents: number;
  total_cents: number;
  notes: string | null;
}

/** When an invoice that had counted was undone last: paid again, it counts from then on only. */
function undoneOn(entries: readonly Entry[]): string {
  let [held, undone] = [0, ''];
  for (const [date, ofDay] of [...Map.groupBy(entries, (entry) => entry.transacted_at)].sort()) {
    const before = held;
    held += sum(ofDay, ({ amount_cents }) => amount_cents);
    if (before && !held) undone = date;
  }
  return undone;
}

/**
 * Books what a saved invoice has changed. Paid, it is an income of its cashing day. What is corrected or
 * undone later is an entry of today, so that no month changes once it is over; only a mistyped cashing day
 * is put right where it stands.
 */
export function bookInvoice(school: School, invoice: Row<Invoice>, before?: Invoice): void {
  const { id: invoice_id, reference, party_name, paid_at } = invoice;
  const entries = school.list<Entry>('account-transactions', { invoice_id });
  const booked = sum(entries, ({ amount_cents }) => amount_cents);
  const due = invoice.status === 'paid' ? Math.round(invoice.total_cents) : 0;
  const undone = undoneOn(entries);
  const typed = booked && before?.paid_at;
  if (typed && paid_at && paid_at !== typed && paid_at < undone === typed < undone) {
    for (const { id, transacted_at } of entries)
      if (transacted_at === typed)
        school.change('account-transactions', id, { transacted_at: paid_at });
    // On a day before the register counts, the money is missing from then on.
    checkRegister(school, paid_at < typed ? paid_at : typed);
  }
  if (due === booked) return;
  const what = booked ? (due ? 'Correction de la facture' : 'Annulation de la facture') : 'Facture';
  writeFromRegister(school, {
    type: 'income',
    amount_cents: due - booked,
    label: `${what} ${reference} - ${party_name}`,
    transacted_at: !booked && paid_at && paid_at >= undone ? paid_at : day(),
    payment_method: (booked && entries.at(-1)?.payment_method) || invoice.payment_method || 'cash',
    invoice_id,
  });
}
