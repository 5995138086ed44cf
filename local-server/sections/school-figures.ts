import { OFFICE } from '../school/accounts.ts';
import type { Enrollment, SchoolClass } from '../school/pupils.ts';
import type { Section } from '../server/section.ts';
import { day } from '../seed/seed.ts';
import type { School } from '../server/store.ts';
import type { Payment } from './fees.ts';

/** Paid fees by the class of the payer's latest enrolment, the largest sum first. */
function revenueByClass(school: School, { from, to }: Record<string, string>) {
  const classes = new Map(school.list<SchoolClass>('vadovo-classes').map((row) => [row.id, row]));
  const classOf = new Map(
    school
      .list<Enrollment>('enrollments')
      .sort((a, b) => a.vadovo_year_id - b.vadovo_year_id || a.id - b.id)
      .map((line) => [line.user_id, classes.get(line.vadovo_class_id)]),
  );
  const sums = new Map<string, number>();
  for (const { paid_at, student_user_id, amount_cents } of school.list<Payment>('payments')) {
    const paidOn = paid_at.slice(0, 10);
    if ((from && paidOn < from) || (to && paidOn > to)) continue;
    const payer = classOf.get(student_user_id);
    const name = payer ? [payer.name, payer.code].filter(Boolean).join(' ') : 'Sans classe';
    sums.set(name, (sums.get(name) ?? 0) + amount_cents);
  }
  return [...sums]
    .map(([class_name, revenue_cents]) => ({ class_name, revenue_cents }))
    .sort((a, b) => b.revenue_cents - a.revenue_cents);
}

/** What the home pages of the school's leaders add up. */
export default {
  seed(school) {
    const [current] = school.list('vadovo-years', { is_current: true });
    school.list<Enrollment>('enrollments').forEach((line, n) => {
      const daysAgo = line.vadovo_year_id === current.id ? (n * 11) % 47 : 400 + n;
      school.change('enrollments', line.id, { enrolled_on: n === 5 ? null : day(-daysAgo) });
    });
  },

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
