/*
 * Takes a pay-advance voucher from issue to hand-over and sums up where the vouchers stand. A
 * voucher is created as pending; handing it over needs that status, marks it disbursed and then
 * enters it as an expense in the cash register. The totals read the stored vouchers afresh and
 * count as active those disbursed that are still being repaid.
 */
import { type Call, refuse } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';
import { advances, beneficiaries, type Voucher } from './advances.ts';
import type { Entry } from './books.ts';
import { writeFromRegister } from './cash-register.ts';
import { day } from './dates.ts';

/** The month of the last deduction has not passed: how the pay of others than teachers is known. */
function isWithinMonths({ start_period, installments_count }: Voucher): boolean {
  const [year, month] = start_period.split('-').map(Number);
  // `Date.UTC` counts months from 0 and the first deduction falls in the starting month, hence the
  // 2. From "2024-11" with 3 installments, 11 - 2 + 3 = 12 rolls over to January 2025, the third
  // month.
  const last = new Date(Date.UTC(year, month - 2 + installments_count)).toISOString();
  return last.slice(0, 7) >= day().slice(0, 7);
}

export function totals(school: School) {
  const vouchers = school.list<Voucher>('loan-disbursements');
  const { openOf } = advances(school);
  const isBeingRepaid = (voucher: Row<Voucher>) => {
    const open = openOf(voucher);
    // Null means that no open amount is known, so the calendar decides instead.
    return open === null ? isWithinMonths(voucher) : open > 0;
  };
  const sum = (rows: readonly Voucher[]) =>
    rows.reduce((total, { amount_cents }) => total + amount_cents, 0);
  const pending = vouchers.filter(({ status }) => status === 'pending');
  const disbursed = vouchers.filter(({ status }) => status === 'disbursed');
  const active = disbursed.filter(isBeingRepaid);
  const isThisMonth = ({ disbursed_at }: Voucher) =>
    disbursed_at?.slice(0, 7) === day().slice(0, 7);
  return {
    total_disbursed_cents: sum(disbursed),
    this_month_disbursed_cents: sum(disbursed.filter(isThisMonth)),
    pending_count: pending.length,
    pending_amount_cents: sum(pending),
    active_installments_count: active.filter(
      ({ repayment_type }) => repayment_type === 'installments',
    ).length,
    active_single_count: active.filter(({ repayment_type }) => repayment_type === 'single_payroll')
      .length,
  };
}

/** Whoever has it open learns what somebody else has made of it. */
export function checkPending({ status }: Voucher): void {
  if (status === 'pending') return;
  refuse(422, `Ce bon est maintenant ${status === 'cancelled' ? 'annulé' : 'décaissé'}.`);
}

export function handOver(
  { school, user }: Call,
  voucher: Row<Voucher>,
  fields: Fields,
): Row<Voucher> {
  // Comes before any write, so a voucher already handed over is not entered in the register twice.
  checkPending(voucher);
  // `fields` is spread first, so it cannot override the status or the names set after it; an empty
  // date becomes today.
  const disbursed = school.change<Voucher>('loan-disbursements', voucher.id, {
    ...fields,
    status: 'disbursed',
    disbursed_at: fields['disbursed_at'] || day(),
    disbursed_by: { name: user.name },
    teacher_user_id: beneficiaries(school)(voucher),
  });
  writeFromRegister(school, { ...bookEntry(disbursed), type: 'expense' });
  return disbursed;
}

export function bookEntry(voucher: Row<Voucher>): Omit<Entry, 'type' | 'created_at'> {
  // The register takes whole units: 1250 cents become 13.
  return {
    amount_cents: Math.round(voucher.amount_cents / 100),
    label: `Bon ${voucher.reference} - ${voucher.reason || 'Avance'}`,
    transacted_at: voucher.disbursed_at ?? day(),
    payment_method: voucher.payment_method,
    beneficiary: voucher.beneficiary_name,
    authorized_by: voucher.authorized_by,
    reference: voucher.reference,
    voucher_id: voucher.id,
    expense_category_id: null,
    invoice_id: null,
    notes: null,
    attachment: null,
    attachment_name: null,
  };
}

export function issue(school: School, fields: Partial<Voucher>): Row<Voucher> {
  const { id } = school.create('loan-disbursements', {
    status: 'pending',
    disbursed_at: null,
    disbursed_by: null,
    ...fields,
  });
  // The reference needs the id, which exists only after creation, hence the second write. Id 7
  // gives "0007"; ids above 9999 are kept whole.
  const reference = `BD-${day().slice(0, 4)}-${String(id).padStart(4, '0')}`;
  return school.change<Voucher>('loan-disbursements', id, { reference });
}
