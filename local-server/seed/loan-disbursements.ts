import type { Voucher } from '../school/advances.ts';
import { write } from '../school/books.ts';
import { day } from '../school/dates.ts';
import { bookEntry, issue } from '../school/vouchers.ts';
import type { School } from '../server/store.ts';

export function seedVouchers(school: School): void {
  if (school.record?.type === 'revision_group') return;
  const staff = school.list<Record<string, string>>('staff-members');
  const month = (offset: number) => day(offset * 30).slice(0, 7);
  const loan = { repayment_type: 'installments' as const, reason: 'Prêt exceptionnel' };
  const check = { payment_method: 'check' as const, bank_name: 'Banque du Centre' };
  const paid = (daysAgo: number) => ({
    status: 'disbursed' as const,
    disbursed_at: day(-daysAgo),
    disbursed_by: { name: 'Fanta Kourouma' },
    teacher_user_id: null,
  });
  /** Francs, days ago, and what differs from an advance in cash that waits. */
  const vouchers: [number, number, Partial<Voucher>][] = [
    [1_200_000, 64, { ...loan, ...paid(63), payment_method: 'bank_transfer', installments_count: 6, bank_name: 'Banque du Centre' }],
    [300_000, 40, paid(40)],
    [900_000, 33, { ...loan, ...paid(32), ...check, installments_count: 3, check_number: 'CHQ-984521' }],
    [250_000, 26, { status: 'cancelled' }],
    [600_000, 12, { ...loan, installments_count: 4, installment_amount_cents: null }],
    [450_000, 8, check],
    [150_000, 5, { staff_member_id: null, beneficiary_name: 'Saliou Bangoura', beneficiary_matricule: null, beneficiary_position: null, beneficiary_phone: null }],
    [350_000, 2, { payment_method: 'bank_transfer' }],
  ]; // prettier-ignore
  vouchers.forEach(([francs, daysAgo, more], n) => {
    const { id, full_name, designation, phone } = staff[n * 2];
    const amount_cents = francs * 100;
    const count = more.installments_count ?? 1;
    const voucher = issue(school, {
      staff_member_id: id,
      beneficiary_name: full_name,
      beneficiary_matricule: `STF-${id}`,
      beneficiary_position: designation,
      beneficiary_phone: phone,
      amount_cents,
      payment_method: 'cash',
      check_number: null,
      bank_name: null,
      cash_register_name: 'Caisse principale',
      repayment_type: 'single_payroll',
      installments_count: 1,
      installment_amount_cents: Math.round(amount_cents / count),
      start_period: month(daysAgo > 20 ? -1 : 0),
      reason: 'Avance sur salaire',
      notes: null,
      authorized_by: 'Elhadj Oumar Barry',
      created_at: `${day(-daysAgo)}T09:30:00.000000Z`,
      ...more,
    });
    if (voucher.status === 'disbursed') write(school, { ...bookEntry(voucher), type: 'expense' });
  });
}
