import { formatFrancs, Francs, gnfToCents, Hundredths } from '../ui/money';
import { PaymentTrace, StudentFee } from './fees.model';

/** Everything that a parent's screens show. Amounts in `_cents` are hundredths of a franc. */
export interface ParentPortalDashboard {
  parent: { id: number; name: string; email: string };
  children: ParentChild[];
  payment_history: Pick<
    PaymentTrace,
    | 'id'
    | 'student_user_id'
    | 'paid_at'
    | 'fee_label'
    | 'payment_method'
    | 'amount_cents'
    | 'reference'
  >[];
  payment_methods: OnlinePaymentMethod[];
  announcements: {
    id: number;
    title: string;
    notice_date?: string | null;
    publish_on?: string | null;
  }[];
  provider: string;
  sandbox: boolean;
  sandbox_test_guide?: SandboxTestGuide | null;
}

export interface ParentChild {
  id: number;
  name: string;
  profile?: { matricule?: string | null } | null;
  class_name?: string | null;
  class_code?: string | null;
  period_name?: string | null;
  /** Out of 20; like the marks it may come as text: "12.50". */
  average?: number | string | null;
  attendance?: {
    present: number;
    late: number;
    absent: number;
    half_day: number;
    attendance_percent: number;
    total_records: number;
  } | null;
  total_remaining_cents: Hundredths;
  fees: ParentFeeLine[];
  homeworks?:
    | {
        id: number;
        title?: string | null;
        subject_name?: string | null;
        teacher_name?: string | null;
        due_on?: string | null;
      }[]
    | null;
  report_card?: {
    lines?:
      | {
          class_subject_id: number;
          subject_name?: string | null;
          subject_code?: string | null;
          value?: number | string | null;
          max_value?: number | string | null;
        }[]
      | null;
  } | null;
  statistics_chart?: {
    categories: string[];
    /** Percent; null where there is nothing yet. */
    exam_scores?: (number | null)[];
    attendance_rates?: (number | null)[];
  } | null;
}

export interface ParentFeeLine extends Pick<
  StudentFee,
  'id' | 'label' | 'due_date' | 'remaining_cents' | 'status' | 'vadovo_fee'
> {
  installment?: { label: string } | null;
}

/** `sandbox_max_gnf` is the highest amount that the test mode accepts. */
interface OnlinePaymentMethod {
  id: string;
  label: string;
  fee_percent?: number;
  sandbox_max_gnf?: Francs;
}

export interface SandboxTestGuide {
  max_amount_gnf?: Francs;
  warnings?: string[];
  card_expiry_hint?: string;
  cards?: { pan: string; mode: string; outcome: 'success' | 'failed'; label: string }[];
  paycard?: { number: string; otp: string };
  soutra?: { pin: string; code: string };
}

/** Without a fee line the server spreads the amount over the child's open ones. */
export interface OnlinePaymentInitiation {
  amount_cents: Hundredths;
  payment_method: string;
  phone_number: string;
  student_fee_id?: number;
}

/** Either a page of the gateway to go to, or a transaction to confirm by a code. */
export interface OnlinePaymentStart {
  redirect_url?: string | null;
  transaction_id?: number;
  sandbox_hint?: string | null;
}

export interface ReturnedPayment {
  djomy_status?: string | null;
  payment_ids?: number[];
}

export function isPaymentRecorded(check: ReturnedPayment | null | undefined): boolean {
  return check?.djomy_status === 'SUCCESS' || !!check?.payment_ids?.length;
}

/** Why this payment can't be started, if it can't. A ceiling of 0 lets nothing pass. */
export function onlinePaymentObjection(payment: {
  childId: number | null;
  francs: Francs | null;
  phoneNumber: string;
  ceilingGnf: Francs | null | undefined;
}): string | null {
  const { childId, ceilingGnf } = payment;
  const francs = payment.francs ?? 0;
  if (!childId || gnfToCents(francs) < 1 || !payment.phoneNumber.trim())
    return 'Renseignez le montant et le numéro de téléphone.';
  if (ceilingGnf == null || francs <= ceilingGnf) return null;
  return `En sandbox Djomy, le montant ne doit pas dépasser ${formatFrancs(ceilingGnf)} (PayCard et Soutra).`;
}

export const PARENT_PAYMENT_METHOD_LABELS: Readonly<Record<string, string>> = {
  djomy_wallet: 'Wallet (Orange, MTN…) — 1,5 %',
  djomy_card: 'Carte bancaire — 1,8 %',
  orange_money: 'Orange Money',
  mtn_mobile_money: 'MTN Mobile Money',
  moov_money: 'Moov Money',
  wave: 'Wave',
  mobile_money: 'Mobile Money',
  card: 'Carte bancaire',
};
