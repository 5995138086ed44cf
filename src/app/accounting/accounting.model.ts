import { PagedMeta } from '../core/reply';
import { Francs } from '../ui/money';

export const INVOICE_STATUS_OPTIONS = [
  { value: 'draft', label: 'Brouillon' },
  { value: 'sent', label: 'Envoyée' },
  { value: 'paid', label: 'Payée' },
  { value: 'cancelled', label: 'Annulée' },
] as const;

export type InvoiceStatus = (typeof INVOICE_STATUS_OPTIONS)[number]['value'];

export interface Invoice {
  id: number;
  reference: string;
  status: InvoiceStatus;
  issue_date: string;
  due_date?: string | null;
  paid_at?: string | null;
  student_user_id?: number | null;
  parent_user_id?: number | null;
  student?: { name: string } | null;
  parent?: { name: string } | null;
  /** The client or third party billed. */
  party_name: string;
  subtotal_cents: Francs;
  tax_cents: Francs;
  total_cents: Francs;
  currency?: string;
  notes?: string | null;
}

/** What the invoice forms send; the last two only with a new invoice. */
export interface InvoiceBody {
  reference: string;
  status: InvoiceStatus;
  issue_date: string;
  due_date: string | null;
  student_user_id: number | null;
  parent_user_id: number | null;
  party_name: string;
  subtotal_cents: Francs;
  tax_cents: Francs;
  total_cents: Francs;
  notes: string | null;
  paid_at?: string;
  currency?: 'GNF';
  line_items?: [];
}

export interface InvoiceListQuery {
  page?: number;
  perPage?: number;
  /** Looked for in the reference and the client. */
  search?: string;
  status?: string;
  studentUserId?: number | null;
  parentUserId?: number | null;
}

export interface InvoicePage {
  data: Invoice[];
  meta: PagedMeta;
}

export interface ExpenseCategory {
  id: number;
  name: string;
  description?: string | null;
}

export interface ExpenseCategoryBody {
  name: string;
  description?: string | null;
}

/** Transactions count by their day, invoices by their date of issue. */
export interface AccountingSummary {
  income_cents: Francs;
  income_manual_cents: Francs;
  income_from_invoices_cents: Francs;
  /** Part of what comes from no invoice. */
  income_from_fees_cents?: Francs;
  expense_cents: Francs;
  net_cents: Francs;
  invoice_paid_total_cents: Francs;
  /** Drafts and sent invoices. */
  invoice_outstanding_total_cents: Francs;
  /** With the pupils' open fees, and how many owe some. */
  outstanding_total_cents?: Francs;
  owing_students_count?: number;
  latest_payments?: readonly BookedAmount[];
  latest_expenses?: readonly BookedAmount[];
  income_by_kind?: readonly { label: string; amount_cents: Francs }[];
  /** In the register, and outside it. */
  cash_balance_cents?: Francs;
  bank_balance_cents?: Francs;
  /** The last six, the oldest first. */
  months?: readonly MonthTotals[];
  /** How the pupils of each marked year do, in its latest marked period. */
  results?: readonly YearResults[];
}

export interface MonthTotals {
  /** "2026-03". */
  month: string;
  income_cents: Francs;
  expense_cents: Francs;
}

interface YearResults {
  vadovo_year_id: number;
  /** Out of 20. */
  average: number;
  /** Pupils with 10 or more. */
  success_percent: number;
}

/** A payment or an expense, as a home page lists it. */
export interface BookedAmount {
  reference: string;
  name: string;
  amount_cents: Francs;
}

export type AccountTransactionType = 'income' | 'expense' | 'bank_deposit';

export interface AccountTransaction {
  id: number;
  type: AccountTransactionType;
  amount_cents: Francs;
  label: string;
  /** Some older entries have none. */
  transacted_at: string | null;
  expense_category_id?: number | null;
  expense_category?: ExpenseCategory | null;
  /** The invoice that wrote the entry; null for one entered by hand. */
  invoice_id?: number | null;
  /** What wrote it, if the server says so. */
  source?: 'invoice' | 'voucher' | 'salary' | 'student_fees' | null;
}

export interface AccountTransactionBody {
  type: AccountTransactionType;
  amount_cents: Francs;
  label: string;
  transacted_at: string;
  expense_category_id?: number;
}

/** One day of the cash register. */
export interface DailyCashFlow {
  summary: DailyCashSummary;
  movements: CashMovement[];
}

export interface DailyCashSummary {
  opening_cash_balance_cents: Francs;
  student_fees_cash_cents: Francs;
  other_income_cash_cents: Francs;
  expenses_cash_cents: Francs;
  bank_deposits_cents: Francs;
  total_cash_inflows_cents: Francs;
  total_cash_outflows_cents: Francs;
  total_non_cash_inflows_cents: Francs;
  total_non_cash_outflows_cents: Francs;
  net_cash_flow_cents: Francs;
  closing_cash_balance_cents: Francs;
}

export interface CashMovement {
  source_type: 'student_fee_payment' | 'other_income' | 'expense' | 'bank_deposit';
  source_id: number;
  direction: 'in' | 'out';
  /** Passed through the cash register. */
  is_cash: boolean;
  time: string;
  label: string;
  party_name?: string | null;
  category?: string | null;
  authorized_by?: string | null;
  reference?: string | null;
  notes?: string | null;
  payment_method: string;
  amount_cents: Francs;
  /** What the register then held; absent where no cash moved. */
  running_cash_balance_cents?: Francs | null;
  attachment_url?: string | null;
  attachment_name?: string | null;
  receipt_pdf_url?: string | null;
}

export interface CashRegisterSettings {
  /** The day from which the register counts; null leaves the choice to the server. */
  start_date: string | null;
  effective_start_date?: string | null;
  initial_balance_cents: Francs;
}
