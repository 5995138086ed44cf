import { vadovoClassLabel } from '../school-data/academic.model';
import { Student, StudentProfile } from '../students/student.model';
import { formatAppDate, parseAppDate } from '../ui/dates';
import { amountInFrenchWords, formatCentsWhole, Hundredths } from '../ui/money';
import { Enrollment } from './enrollment.model';
import { StudentFee } from './fees.model';
import { qrSvgDataUri } from './receipt/qr-code';

export const NO_SCHOOL_NAME = 'Établissement scolaire';

/** What the screen knows that took the payment or the enrolment. */
export interface PaymentReceiptInput {
  student: Pick<Student, 'id' | 'name' | 'student_profile'>;
  enrollment?: Pick<Enrollment, 'vadovo_class' | 'vadovo_year'> | null;
  fees: readonly (Pick<
    StudentFee,
    'id' | 'label' | 'total_cents' | 'paid_cents' | 'remaining_cents'
  > & { discount_cents?: Hundredths; discount?: { name: string } | null })[];
  /** The pupil's lines can't be had: the paper states the payment and no balance. */
  isBalanceUnknown?: boolean;
  /** What of this payment went to which line; empty when the lines already include it. */
  allocationByFeeId: ReadonlyMap<number, Hundredths>;
  amountCents: Hundredths;
  methodLabel: string;
  /** The payment day, yyyy-mm-dd. */
  paidAt: string;
  /** Null when it is printed again: nobody knows the hour any more. */
  paidAtTime?: Date | null;
  reference: string | null;
  notes?: string | null;
  /** With `hasPdf` from `receiptNumbering`. */
  paymentId: number;
  cashierName: string | null;
  vadovoName: string | null;
  /** The server's PDF with this number says the same; so it does unless told otherwise. */
  hasPdf?: boolean;
}

interface ReceiptFeeLine {
  designation: string;
  total_cents: Hundredths;
  /** All that was paid on the line up to this payment, and with it. */
  paid_cents: Hundredths;
  balance_cents: Hundredths;
}

/** A receipt as it is printed. Built once, when the payment is recorded, and never changed. */
export interface PaymentReceipt {
  receipt_number: string;
  vadovo_name: string;
  student_name: string;
  matricule: string | null;
  class_name: string | null;
  vadovo_year_label: string | null;
  guardian_name: string;
  guardian_phone: string;
  student_address: string;
  fee_lines: ReceiptFeeLine[];
  amount_cents: Hundredths;
  total_due_cents: Hundredths;
  total_paid_cents: Hundredths;
  total_balance_cents: Hundredths;
  payment_method_label: string;
  paid_at: string;
  paid_time: string;
  reference: string | null;
  bank_operator: string | null;
  notes: string | null;
  payment_id: number;
  cashier_name: string | null;
  security_hash: string;
  qr_data_uri: string;
  certified_timestamp: string;
  amount_in_words: string;
  fee_label: string;
  remaining_after_cents: Hundredths;
  is_balance_unknown: boolean;
  has_pdf: boolean;
}

export function buildPaymentReceipt(input: PaymentReceiptInput): PaymentReceipt {
  const { student, enrollment, amountCents, paidAt, paymentId, methodLabel } = input;
  const moment = input.paidAtTime === null ? null : (input.paidAtTime ?? new Date());
  const lines = input.fees.flatMap((fee): ReceiptFeeLine[] => {
    const allocated = input.allocationByFeeId.get(fee.id) ?? 0;
    const line = {
      designation: fee.label,
      total_cents: fee.total_cents,
      paid_cents: fee.paid_cents + allocated,
      balance_cents: Math.max(0, fee.remaining_cents - allocated),
    };
    if (!fee.discount_cents) return [line];
    const designation = `Remise ${fee.discount?.name ?? ''}`.trim();
    const discount = { designation, total_cents: -fee.discount_cents };
    return [line, { ...discount, paid_cents: 0, balance_cents: 0 }];
  });
  const sum = (field: 'total_cents' | 'paid_cents' | 'balance_cents') =>
    lines.reduce((total, line) => total + line[field], 0);

  const certificate = {
    // A receipt keeps its number whenever it is printed again.
    receipt_number: makeReceiptNumber(paymentId, parseAppDate(paidAt) ?? moment ?? undefined),
    vadovo_name: input.vadovoName?.trim() || NO_SCHOOL_NAME,
    student_name: student.name,
    matricule: student.student_profile?.matricule ?? null,
    class_name: enrollment?.vadovo_class ? vadovoClassLabel(enrollment.vadovo_class) : null,
    amount_cents: amountCents,
    payment_method_label: methodLabel,
    paid_at: paidAt,
    paid_time: moment ? formatReceiptTime(moment) : '',
    cashier_name: input.cashierName ?? null,
    security_hash: makeSecuritySignature(paymentId, student.id, amountCents, paidAt),
  };
  return {
    ...certificate,
    vadovo_year_label: enrollment?.vadovo_year?.label ?? null,
    guardian_name: resolveGuardianName(student),
    guardian_phone: resolveGuardianPhone(student),
    student_address: formatStudentAddress(student),
    fee_lines: lines,
    total_due_cents: sum('total_cents'),
    total_paid_cents: sum('paid_cents'),
    total_balance_cents: sum('balance_cents'),
    reference: input.reference,
    bank_operator: null,
    notes: input.notes ?? null,
    payment_id: paymentId,
    qr_data_uri: qrSvgDataUri(receiptQrText(certificate)),
    certified_timestamp: moment ? `${formatAppDate(moment)} ${formatReceiptTime(moment)}` : '',
    amount_in_words: amountInFrenchWords(amountCents),
    fee_label:
      input.fees.length === 1 ? input.fees[0].label : `Paiement (${input.fees.length} lignes)`,
    remaining_after_cents: sum('balance_cents'),
    is_balance_unknown: input.isBalanceUnknown ?? false,
    has_pdf: input.hasPdf ?? true,
  };
}

/**
 * An amount spread over several lines is several payments and one sheet. It bears the number of the
 * first; the server's PDF of that number tells a part only, so there is none for the whole.
 */
export function receiptNumbering(payments: readonly { id: number }[]) {
  return { paymentId: Math.min(...payments.map(({ id }) => id)), hasPdf: payments.length === 1 };
}

/** Payment 42 of March 2026 is "RC2603-000042". */
export function makeReceiptNumber(paymentId: number, moment = new Date()): string {
  const year = String(moment.getFullYear()).slice(-2);
  const month = String(moment.getMonth() + 1).padStart(2, '0');
  return `RC${year}${month}-${String(paymentId).padStart(6, '0')}`;
}

/** Never change a constant here: receipts already printed would no longer match. */
export function makeSecuritySignature(
  paymentId: number,
  studentId: number,
  amountCents: Hundredths,
  paidAt: string,
): string {
  const text = `RECU|P:${paymentId}|E:${studentId}|M:${amountCents}|J:${paidAt}`;
  let hash = 5381;
  for (let i = 0; i < text.length; i++) hash = (Math.imul(hash, 33) + text.charCodeAt(i)) | 0;
  const first = Math.abs(hash);
  const second = (Math.imul(first, 1664525) + 1013904223) >>> 0;
  const digits = [first, second].map((word) => word.toString(16).toUpperCase().padStart(8, '0'));
  return `SEC-${digits.join('').match(/.{4}/g)?.join('-')}`;
}

type ReceiptCertificate = Pick<
  PaymentReceipt,
  | 'vadovo_name'
  | 'receipt_number'
  | 'security_hash'
  | 'student_name'
  | 'matricule'
  | 'class_name'
  | 'amount_cents'
  | 'payment_method_label'
  | 'paid_at'
  | 'paid_time'
  | 'cashier_name'
>;

/** What a phone reads from the receipt's QR code. */
export function receiptQrText(receipt: ReceiptCertificate): string {
  const matricule = receipt.matricule ? ` (Matricule : ${receipt.matricule})` : '';
  return [
    '*** CERTIFICAT OFFICIEL DE PAIEMENT SCOLAIRE ***',
    `Établissement : ${receipt.vadovo_name}`,
    `N° Reçu : ${receipt.receipt_number}`,
    `Signature Sécurité : ${receipt.security_hash}`,
    `Élève : ${receipt.student_name}${matricule}`,
    `Classe : ${receipt.class_name || 'Non spécifiée'}`,
    `Montant Encaissé : ${formatReceiptAmount(receipt.amount_cents)}`,
    `Règlement : ${receipt.payment_method_label}`,
    receipt.paid_time
      ? `Date & Heure : ${formatReceiptDate(receipt.paid_at)} à ${receipt.paid_time}`
      : `Date : ${formatReceiptDate(receipt.paid_at)}`,
    `Encaissé par : ${receipt.cashier_name || 'Service Comptabilité'}`,
    'Statut : CERTIFIÉ CONFORME & INFALSIFIABLE',
  ].join('\n');
}

/** Whole francs with ordinary blanks between the groups: not every scanner knows the narrow ones. */
export function formatGnfNumber(cents: Hundredths): string {
  return formatCentsWhole(cents).replace(/\s/g, ' ');
}

export const formatReceiptAmount = (cents: Hundredths) => `${formatGnfNumber(cents)} GNF`;

const LONG_DATE = new Intl.DateTimeFormat('fr-FR', { dateStyle: 'long' });
const TIME_OF_DAY = new Intl.DateTimeFormat('fr-FR', {
  hour: '2-digit',
  minute: '2-digit',
  second: '2-digit',
});

export function formatReceiptDate(value: unknown): string {
  const date = parseAppDate(value);
  return date ? LONG_DATE.format(date) : '—';
}

function formatReceiptTime(moment = new Date()): string {
  return TIME_OF_DAY.format(moment);
}

type WithProfile = Pick<Student, 'student_profile'>;

function resolveGuardianName(student: WithProfile): string {
  return filled(student, ['guardian_name', 'father_name', 'mother_name'])[0] ?? '—';
}

function resolveGuardianPhone(student: WithProfile): string {
  const phones = ['guardian_phone', 'father_phone', 'mother_phone', 'student_phone'] as const;
  return filled(student, phones)[0] ?? '—';
}

function formatStudentAddress(student: WithProfile): string {
  return filled(student, ['neighborhood', 'city', 'address_line']).join(', ') || '—';
}

type TextField = Exclude<
  keyof StudentProfile,
  | 'requested_vadovo_year_id'
  | 'requested_vadovo_class_id'
  | 'requested_vadovo_class'
  | 'registration_fee_amount'
>;

/** The texts of these fields, in this order, without the blank ones. */
function filled({ student_profile }: WithProfile, fields: readonly TextField[]): string[] {
  return fields.map((field) => student_profile?.[field]?.trim() ?? '').filter(Boolean);
}
