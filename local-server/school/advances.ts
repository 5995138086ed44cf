import type { Row, School } from '../server/store.ts';
import { STAFF, type User } from './accounts.ts';
import { nameOfTeacher, type Teacher } from './teachers.ts';

/** Money handed to an employee ahead of pay. Amounts are hundredths, unlike those of the books. */
export interface Voucher {
  reference: string;
  staff_member_id: number | null;
  beneficiary_name: string;
  /** Whose pay gives it back, or null, as known when the money left: names and numbers change. */
  teacher_user_id?: number | null;
  beneficiary_matricule: string | null;
  beneficiary_position: string | null;
  beneficiary_phone: string | null;
  amount_cents: number;
  payment_method: 'cash' | 'bank_transfer' | 'check';
  check_number: string | null;
  bank_name: string | null;
  cash_register_name: string | null;
  repayment_type: 'single_payroll' | 'installments';
  installments_count: number;
  installment_amount_cents: number | null;
  start_period: string;
  reason: string;
  notes: string | null;
  authorized_by: string | null;
  status: 'pending' | 'disbursed' | 'cancelled';
  disbursed_at: string | null;
  disbursed_by: { name: string } | null;
  created_at: string;
}

/** What a month's pay gives back of a voucher, in whole francs. */
export interface KeptBack {
  voucher_id: number;
  reference: string;
  amount_cents: number;
}

/** A month's pay, as far as vouchers come off it. */
export interface Pay {
  period_year: number;
  period_month: number;
  teacher_user_id: number;
  /** What is paid out. Until then vouchers may still take something off: ask `payable`. */
  net_amount_cents: number;
  kept_back?: KeptBack[];
}

const inFrancs = (hundredths: number) => Math.round(hundredths / 100);

export const monthlyOf = ({
  installment_amount_cents,
  amount_cents,
  installments_count,
}: Voucher) =>
  installment_amount_cents || Math.round(amount_cents / Math.max(1, installments_count));

/** How much of a voucher is to have come back with the pay of a month, in whole francs. */
export function dueBy(voucher: Voucher, { period_year, period_month }: Pay): number {
  const [year, month] = voucher.start_period.split('-').map(Number);
  const months = (period_year - year) * 12 + period_month - month + 1;
  const whole = inFrancs(voucher.amount_cents);
  if (months < 1) return 0;
  if (voucher.repayment_type === 'single_payroll') return whole;
  const due = months * inFrancs(monthlyOf(voucher));
  // The francs that rounding leaves over go with the last deduction.
  return whole - due < voucher.installments_count ? whole : due;
}

/** In any order: a list of staff may begin with the last name. */
const wordsOf = (name: string | null | undefined) =>
  (name ?? '')
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .toLowerCase()
    .match(/\S+/g)
    ?.sort()
    .join(' ');

/** Written with or without the country's number. */
const phoneOf = (text: string | null | undefined) => (text ?? '').replace(/\D/g, '').slice(-8);

/**
 * Tells the teacher who alone of all the staff bears the name on a voucher. The form offers staff members
 * only, so teachers are entered there, too; whoever was picked is not somebody else of that name.
 */
export function beneficiaries(school: School) {
  const accounts = Map.groupBy(
    school.list<User & Teacher>('users').filter(({ role }) => STAFF.includes(role)),
    (user) => wordsOf(nameOfTeacher(user)),
  );
  const members = Map.groupBy(
    school.list<{ full_name: string; phone?: string; designation?: string }>('staff-members'),
    ({ full_name }) => wordsOf(full_name),
  );
  return ({ beneficiary_name, beneficiary_phone, staff_member_id }: Voucher): number | null => {
    const name = wordsOf(beneficiary_name);
    const [teacher, namesake] = accounts.get(name) ?? [];
    if (teacher?.role !== 'teacher' || namesake) return null;
    const phone = phoneOf(teacher.profile?.phone ?? teacher.phone);
    const bearers = members.get(name) ?? [];
    const own = bearers.filter(
      (member) =>
        wordsOf(member.designation) === 'enseignant' || (phone && phoneOf(member.phone) === phone),
    );
    const picked = bearers.find(({ id }) => id === staff_member_id);
    if (picked ? !own.includes(picked) : own.length < bearers.length) return null;
    const given = phoneOf(beneficiary_phone);
    const known = [phone, ...own.map((member) => phoneOf(member.phone))].filter(Boolean);
    return !given || !known.length || known.includes(given) ? teacher.id : null;
  };
}

/** What teachers have been handed ahead of pay, and how it comes back. Nobody else's pay is known here. */
export function advances(school: School) {
  const repaid = new Map<number, number>();
  for (const { kept_back } of school.list<Pay>('teacher-payrolls', { status: 'paid' }))
    for (const { voucher_id, amount_cents } of kept_back ?? [])
      repaid.set(voucher_id, (repaid.get(voucher_id) ?? 0) + amount_cents);
  const beneficiary = beneficiaries(school);
  const teacherOf = (voucher: Voucher) =>
    voucher.teacher_user_id === undefined ? beneficiary(voucher) : voucher.teacher_user_id;
  const vouchers = Map.groupBy(
    school
      .list<Voucher>('loan-disbursements', { status: 'disbursed' })
      .sort((a, b) => a.start_period.localeCompare(b.start_period) || a.id - b.id),
    teacherOf,
  );
  return {
    repaidOf: ({ id }: Row<Voucher>) => repaid.get(id) ?? 0,
    /** What a teacher still owes; null for other people, whom no pay makes give it back. */
    openOf: (voucher: Row<Voucher>) =>
      teacherOf(voucher) && inFrancs(voucher.amount_cents) - (repaid.get(voucher.id) ?? 0),
    /** As much as is due and the pay can bear; the rest stays open for the next. */
    keptBackFrom(payroll: Pay): KeptBack[] {
      let left = payroll.net_amount_cents;
      return (vouchers.get(payroll.teacher_user_id) ?? []).flatMap((voucher) => {
        const due = dueBy(voucher, payroll) - (repaid.get(voucher.id) ?? 0);
        const amount_cents = Math.min(due, left);
        if (amount_cents <= 0) return [];
        left -= amount_cents;
        return [{ voucher_id: voucher.id, reference: voucher.reference, amount_cents }];
      });
    },
  };
}
