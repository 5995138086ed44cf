import { WriteReply } from '../core/reply';
import { vadovoClassLabel } from '../school-data/academic.model';
import { resolveStudentDisplayName, StudentProfile } from '../students/student.model';
import { Hundredths } from '../ui/money';

/** Money is in whole hundredths of a franc, days are written yyyy-mm-dd. */

export interface FeeType {
  id: number;
  name: string;
  description?: string | null;
  is_active: boolean;
}

/** What one fee type costs in a school year, for one class or, without a class, for all of them. */
export interface VadovoFee {
  id: number;
  vadovo_year_id: number;
  vadovo_class_id: number | null;
  fee_type_id: number;
  amount_cents: Hundredths;
  due_date: string | null;
  is_optional: boolean;
  is_active: boolean;
  fee_type?: { name: string } | null;
  vadovo_year?: { label: string } | null;
  vadovo_class?: { name: string; code?: string | null } | null;
  installments?: Pick<FeeInstallment, 'id' | 'label' | 'amount_cents' | 'due_date'>[];
}

/** The answer to a new price: how many lines of pupils keep the former one. */
export type TariffReply = WriteReply<VadovoFee> & { kept_lines?: number };

/** What tells a tariff from the others: "Scolarité, 7ème Année (7A)". */
export const feeName = ({ fee_type, vadovo_class }: VadovoFee): string =>
  [fee_type?.name, vadovo_class && vadovoClassLabel(vadovo_class)].filter(Boolean).join(', ');

export interface FeeInstallment {
  id: number;
  vadovo_fee_id: number;
  label: string;
  amount_cents: Hundredths;
  due_date: string;
  position: number;
  is_active: boolean;
}

/** `value` is a percentage when `type` is "percent", else an amount. */
export interface Discount {
  id: number;
  name: string;
  type: string;
  value: number;
  is_active: boolean;
}

/** One fee, or one instalment of it, charged to a pupil. */
export interface StudentFee {
  id: number;
  vadovo_id: number;
  student_user_id: number;
  vadovo_fee_id: number | null;
  label: string;
  /** Where `label` names the year: the fee alone. */
  plain_label?: string;
  total_cents: Hundredths;
  discount_cents: Hundredths;
  paid_cents: Hundredths;
  remaining_cents: Hundredths;
  due_date: string | null;
  status: 'paid' | 'partial' | 'unpaid' | 'overdue';
  student?: { name: string; student_profile?: StudentProfile | null } | null;
  fee_installment?: { label: string } | null;
  discount?: Pick<Discount, 'name' | 'type' | 'value'> | null;
  /** What was taken off from when on, the latest last; nothing before the first. */
  discount_changes?: { changed_at: string; discount_cents: Hundredths; name: string | null }[];
  created_at?: string;
  /** The year that the fee is for, and the pupil's class in it. */
  vadovo_fee?: {
    vadovo_year_id?: number;
    vadovo_year?: { label: string; starts_on: string } | null;
    vadovo_class?: { name: string; code?: string | null } | null;
  } | null;
  payments?: { paid_at: string }[];
  /** By `clock()`: from when this is. */
  given_at?: number;
  /** Taken on this device and not yet sent; `remaining_cents` is then what may still be taken. */
  waiting_cents?: Hundredths;
  /** Granted or taken back on this device: `remaining_cents` counts it already. */
  has_waiting_discount?: boolean;
}

export const payerName = ({ student, student_user_id }: StudentFee) =>
  resolveStudentDisplayName(student, `Eleve #${student_user_id}`);

/** Fees of two years bear the same names: whoever has both finds the year beside them. */
export function namedByYear<
  Line extends Pick<StudentFee, 'label' | 'vadovo_fee'> & { student_user_id?: number },
>(lines: readonly Line[]): Line[] {
  const yearOf = ({ vadovo_fee }: Line) => vadovo_fee?.vadovo_year?.label;
  const first = new Map<unknown, string>();
  const mixed = new Set<unknown>();
  for (const line of lines) {
    const [payer, year] = [line.student_user_id, yearOf(line)];
    if (year && (first.get(payer) ?? year) !== year) mixed.add(payer);
    else if (year) first.set(payer, year);
  }
  return lines.map((line) => {
    const year = mixed.has(line.student_user_id) && yearOf(line);
    return year ? { ...line, label: `${line.label} — ${year}`, plain_label: line.label } : line;
  });
}

/** The class whose tariff the line comes from. */
export const classOfFee = ({ vadovo_fee }: StudentFee) =>
  vadovo_fee?.vadovo_class ? vadovoClassLabel(vadovo_fee.vadovo_class) : undefined;

export type StudentFeeState = 'settled' | 'partial' | 'unpaid';

export function studentFeeState(
  fee: Pick<StudentFee, 'status' | 'remaining_cents' | 'paid_cents' | 'waiting_cents'>,
): StudentFeeState {
  if (fee.status === 'paid' || fee.remaining_cents + (fee.waiting_cents ?? 0) <= 0)
    return 'settled';
  return fee.paid_cents > 0 ? 'partial' : 'unpaid';
}

export interface PaymentRequest {
  amount_cents: Hundredths;
  payment_method: string;
  paid_at: string;
  reference: string | null;
}

/** How the server spread one amount over a pupil's lines. */
export interface PaymentAllocation {
  payments: { id: number; student_fee_id: number | null; amount_cents: Hundredths }[];
  total_allocated_cents: Hundredths;
}

/** The answer to a payment, with the pupil's lines as they are after it. */
export type PaymentReply<T> = WriteReply<T> & { student_fees?: StudentFee[] };

/** One recorded payment, taken at the desk or online. */
export interface PaymentTrace {
  id: number;
  student_user_id: number | null;
  student_name: string | null;
  student_fee_id: number | null;
  fee_label: string;
  amount_cents: Hundredths;
  payment_method: string;
  channel: string;
  paid_at: string | null;
  reference: string | null;
  notes?: string | null;
  received_by?: { name: string; role: string } | null;
  mobile_money?: {
    provider: string;
    phone_number: string;
    external_reference: string;
    provider_transaction_id?: string | null;
  } | null;
  /** On the later parts of a spread amount, the id of its first. */
  paid_together_id?: number | null;
  created_at?: string;
}

/** What a new pupil of a class would be charged. */
export interface EnrollmentFeesPreview {
  lines: {
    vadovo_fee_id: number;
    label: string;
    amount_cents: Hundredths;
    is_optional: boolean;
    due_date: string | null;
  }[];
  mandatory_fees: VadovoFee[];
  optional_fees: VadovoFee[];
  total_mandatory_cents: Hundredths;
}

export interface QuickEnrollmentRequest {
  first_name: string;
  last_name: string;
  gender: 'male' | 'female';
  birth_date: string;
  email: string;
  password: string;
  password_confirmation: string;
  address_line: string;
  student_phone: string | null;
  father_name: string;
  father_phone: string;
  mother_name: string;
  mother_phone: string;
  emergency_contact: string;
  requested_vadovo_year_id: number;
  requested_vadovo_class_id: number;
  registration_date: string;
  optional_vadovo_fee_ids: number[];
  initial_payment_cents?: Hundredths;
  initial_payment_method?: string;
  initial_payment_paid_at?: string;
  is_namesake?: boolean;
}

/** One tariff for many classes at once. */
export interface VadovoFeeBulkRequest {
  vadovo_year_id: number;
  fee_type_id: number;
  vadovo_class_ids: number[];
  amount_cents: Hundredths;
  due_date: string | null;
  is_optional: boolean;
  is_active: boolean;
  installments?: Pick<FeeInstallment, 'label' | 'amount_cents' | 'due_date'>[];
}

export interface StudentFeeProvisionRequest {
  vadovo_year_id: number;
  vadovo_class_id: number;
  student_user_ids: number[];
  optional_vadovo_fee_ids: number[];
}

export interface StudentFeeProvisionResult {
  provisioned_count: number;
  skipped: unknown[];
}

/** A pupil with lines past their due date: what is owed on them, and since when. */
export interface OverdueStudent {
  student_id: number;
  student_name: string;
  class_name: string;
  remaining_cents: Hundredths;
  latest_due_date: string | null;
  overdue_items: number;
}

export interface FeesReport {
  summary: {
    total_assigned_cents: Hundredths;
    total_paid_cents: Hundredths;
    total_remaining_cents: Hundredths;
    overdue_count: number;
  };
  rows: StudentFee[];
}

export interface FeesReportFilter {
  from?: string;
  to?: string;
  search?: string;
  status?: string;
  vadovo_class_id?: number | null;
}

/** What the school's own lists say for a payment; parents read other words. */
export const PAYMENT_METHOD_LABELS: Readonly<Record<string, string>> = {
  cash: 'Espèce',
  mobile_money: 'Mobile Money',
  orange_money: 'Orange Money',
  mtn_mobile_money: 'MTN MoMo',
  djomy_wallet: 'Wallet Djomy',
  djomy_card: 'Carte / PayCard Djomy',
  bank_transfer: 'Virement',
  card: 'Carte bancaire',
  other: 'Autre',
};

/** What the counter offers; lists and receipts have words of their own for the same codes. */
export const DESK_METHODS = [
  { code: 'cash', label: 'Espèce' },
  { code: 'mobile_money', label: 'Orange Money / Mobile' },
  { code: 'bank_transfer', label: 'Virement' },
  { code: 'card', label: 'Carte' },
  { code: 'other', label: 'Autre' },
];

export const PAYMENT_CHANNEL_LABELS: Readonly<Record<string, string>> = {
  parent_online: 'Paiement en ligne (parent)',
  accounting_desk: 'Guichet comptabilité',
};

export const PAID_IN_FUTURE = "La date du paiement ne peut pas être dans l'avenir.";
