import { Hundredths } from '../ui/money';

export interface LoanDisbursement {
  id: number;
  reference: string;
  staff_member_id?: number | null;
  beneficiary_name: string;
  beneficiary_matricule?: string | null;
  beneficiary_position?: string | null;
  beneficiary_phone?: string | null;
  amount_cents: Hundredths;
  amount_in_words: string;
  payment_method: PaymentMethod;
  payment_method_label: string;
  check_number?: string | null;
  bank_name?: string | null;
  cash_register_name?: string | null;
  repayment_type: RepaymentType;
  repayment_type_label: string;
  installments_count: number;
  installment_amount_cents?: Hundredths | null;
  /** Month of the first deduction, "2026-03". */
  start_period: string;
  /** No pay will give it back: the school has to ask for it. */
  outside_payroll?: boolean;
  reason: string;
  notes?: string | null;
  authorized_by?: string | null;
  status: 'pending' | 'disbursed' | 'cancelled';
  disbursed_at?: string | null;
  disbursed_by?: { name: string } | null;
  created_at: string;
  legal_clause: string;
}

type PaymentMethod = 'cash' | 'bank_transfer' | 'check';
export type RepaymentType = 'single_payroll' | 'installments';

export interface LoanDisbursementSummary {
  total_disbursed_cents: Hundredths;
  this_month_disbursed_cents: Hundredths;
  pending_count: number;
  pending_amount_cents: Hundredths;
  active_installments_count: number;
  active_single_count: number;
}

/** "all" chooses nothing. */
export interface LoanDisbursementFilters {
  status?: string;
  payment_method?: string;
  repayment_type?: string;
  staff_member_id?: number;
  start_date?: string;
  end_date?: string;
  search?: string;
}

export interface LoanDisbursementRequest {
  staff_member_id: number | null;
  beneficiary_name: string;
  beneficiary_matricule: string | null;
  beneficiary_position: string | null;
  beneficiary_phone: string | null;
  amount_cents: Hundredths;
  payment_method: PaymentMethod;
  check_number: string | null;
  bank_name: string | null;
  cash_register_name: string;
  repayment_type: RepaymentType;
  installments_count: number;
  installment_amount_cents: Hundredths;
  start_period: string;
  reason: string;
  notes: string | null;
  authorized_by: string | null;
  /** Only with a new voucher: the funds are handed over at once, on this day. */
  auto_disburse?: boolean;
  disbursed_at?: string | null;
}

export interface DisburseRequest {
  /** The amount that was counted out. If the voucher has changed since, it is refused. */
  seen_amount_cents: number;
  disbursed_at: string;
  payment_method: PaymentMethod;
  check_number: string | null;
  bank_name: string | null;
  notes: string | null;
}

/** What one salary gives back; the server may leave the parts to be worked out. */
export function monthlyDeduction(
  voucher: Pick<
    LoanDisbursement,
    'amount_cents' | 'installment_amount_cents' | 'installments_count'
  >,
): Hundredths {
  const { amount_cents, installment_amount_cents, installments_count } = voucher;
  return installment_amount_cents || amount_cents / Math.max(1, installments_count);
}
