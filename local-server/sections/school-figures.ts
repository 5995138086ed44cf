/*
 * Gives the office its own school's record and the sum of the payments received for each class.
 * The sums go through all payments on each request, optionally between two days.
 */
import { OFFICE } from '../school/accounts.ts';
import { feeLines, type Payment } from '../school/fees.ts';
import { classFinder } from '../school/pupil-classes.ts';
import { runningYear, type Year } from '../school/years.ts';
import type { Section } from '../server/section.ts';
import type { School } from '../server/store.ts';

/** Paid fees by the payer's class in the fee's own year, the largest sum first. */
function revenueByClass(school: School, { from, to }: Record<string, string>) {
  const running = runningYear(school)?.id;
  const classOf = classFinder(school);
  // A payment names only its fee line, so this leads from the line to the year that the fee is
  // for.
  const yearOf = new Map(
    feeLines(school).map(({ id, vadovo_fee }) => [id, vadovo_fee.vadovo_year_id]),
  );
  const sums = new Map<string, number>();
  for (const payment of school.list<Payment>('payments')) {
    // Cut to the day, so that a payment made at any hour of the last day still counts.
    const paidOn = payment.paid_at.slice(0, 10);
    if ((from && paidOn < from) || (to && paidOn > to)) continue;
    const payer = classOf(payment.student_user_id, yearOf.get(payment.student_fee_id ?? 0));
    // Next year's class may be called like this year's.
    const year = payer?.vadovo_year_id === running ? undefined : payer?.vadovo_year_id;
    // Stays empty for the running year, so only classes of other years carry their year's label.
    const label = year && school.get<Year>('vadovo-years', year)?.label;
    const name = [payer?.name ?? 'Sans classe', payer?.code, label].filter(Boolean).join(' ');
    // Added up by the finished name: payers without a class share 'Sans classe', and classes that
    // agree in name, code and label share one sum.
    sums.set(name, (sums.get(name) ?? 0) + payment.amount_cents);
  }
  return [...sums]
    .map(([class_name, revenue_cents]) => ({ class_name, revenue_cents }))
    .sort((a, b) => b.revenue_cents - a.revenue_cents);
}

/** What the home pages of the school's leaders add up. */
export default {
  routes(api) {
    api.get('/my-school', (call) => {
      call.only(OFFICE);
      return { data: call.school.record ?? null };
    });
    api.get('/reports/revenue-by-class', (call) => {
      call.only(OFFICE);
      return { data: revenueByClass(call.school, call.query) };
    });
  },
} satisfies Section;
