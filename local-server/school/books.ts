import type { Row, School } from '../server/store.ts';
import { inFrancs, type Payment } from './fees.ts';

/** A line of the journal. Amounts of the books are whole francs, whatever their names say. */
export interface Entry {
  type: 'income' | 'expense' | 'bank_deposit';
  /** Below zero for an income that takes an earlier one back. */
  amount_cents: number;
  label: string;
  transacted_at: string;
  expense_category_id: number | null;
  /** What wrote the entry, if nobody entered it by hand. */
  invoice_id: number | null;
  voucher_id: number | null;
  salary_payment_id?: number;
  payment_method: string;
  beneficiary: string | null;
  authorized_by: string | null;
  reference: string | null;
  notes: string | null;
  /** Where `keepFile` of the store put the document. */
  attachment: string | null;
  attachment_name: string | null;
  created_at: string;
}

export const sum = <T>(rows: readonly T[], amount: (row: T) => number) =>
  rows.reduce((total, row) => total + amount(row), 0);

export const newestFirst =
  <T>(date: (row: Row<T>) => string) =>
  (a: Row<T>, b: Row<T>) =>
    date(b).localeCompare(date(a)) || b.id - a.id;

export const within = ({ from, to }: Record<string, string>, date: string) =>
  (!from || date >= from) && (!to || date <= to);

export type NewEntry = Partial<Entry> &
  Pick<Entry, 'type' | 'amount_cents' | 'label' | 'transacted_at'>;

/** Writes a line that nobody entered at the desk. */
export function write(school: School, entry: NewEntry): Row<Entry> {
  return school.create<Entry>('account-transactions', {
    expense_category_id: null,
    invoice_id: null,
    voucher_id: null,
    payment_method: 'other',
    beneficiary: null,
    authorized_by: null,
    reference: null,
    notes: null,
    attachment: null,
    attachment_name: null,
    ...entry,
  });
}

export function entryView(school: School, entry: Row<Entry>) {
  const category = entry.expense_category_id;
  return {
    ...entry,
    expense_category: (category && school.get('expense-categories', category)) || null,
  };
}

/** The fees received on a day are one line of the books; the cash journal has each payment. */
function feeEntries(school: School) {
  const days = Map.groupBy(school.list<Payment>('payments'), ({ paid_at }) => paid_at.slice(0, 10));
  return [...days].map(([transacted_at, payments]) => ({
    // No entry has such a number, and none can be deleted by it.
    id: Number(transacted_at.replaceAll('-', '')),
    type: 'income' as const,
    source: 'student_fees' as const,
    amount_cents: sum(payments, inFrancs),
    label: `Frais scolaires : ${payments.length} paiement(s)`,
    transacted_at,
    expense_category: null,
  }));
}

/** All that came in and went out: what was entered, invoices, vouchers, salaries and fees. */
export function ledger(school: School, query: Record<string, string>) {
  const entries = school.list<Entry>('account-transactions').map((entry) => ({
    ...entryView(school, entry),
    source: sourceOf(entry),
  }));
  return [...entries, ...feeEntries(school)].filter(({ transacted_at }) =>
    within(query, transacted_at),
  );
}

const sourceOf = ({ invoice_id, voucher_id, salary_payment_id }: Entry) =>
  (invoice_id && 'invoice') || (voucher_id && 'voucher') || (salary_payment_id && 'salary') || null;
