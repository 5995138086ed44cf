import { StudentFee } from './fees.model';
import { afterPayments } from './waiting-payments.service';

const line = (id: number, due_date: string | null, remaining_cents: number, pupil = 7) =>
  ({ id, due_date, remaining_cents, student_user_id: pupil }) as StudentFee;
const LINES = [line(1, null, 50), line(2, '2026-01-10', 90), line(3, '2025-10-10', 90)];

it.each([
  ['nothing waits', [], [50, 90, 90]],
  ['one line', [{ feeId: 2, amount_cents: 90 }], [50, 0, 90]],
  ['spread by due date', [{ studentId: 7, amount_cents: 200 }], [30, 0, 0]],
  [
    'both, in their order',
    [
      { feeId: 3, amount_cents: 60 },
      { studentId: 7, amount_cents: 100 },
    ],
    [50, 20, 0],
  ],
  ['more than is owed', [{ feeId: 1, amount_cents: 70 }], [0, 90, 90]],
  ['another pupil', [{ studentId: 8, amount_cents: 70 }], [50, 90, 90]],
])('what may still be taken when there waits: %s', (_, payments, left) => {
  const waiting = payments.map((payment) => ({
    ...payment,
    id: '',
    payment_method: 'cash',
    paid_at: '',
    refusal: null,
  }));
  const lines = afterPayments(LINES, waiting);
  expect(lines.map(({ remaining_cents }) => remaining_cents)).toEqual(left);
  for (const [n, { waiting_cents = 0, remaining_cents }] of lines.entries())
    expect(waiting_cents + remaining_cents).toBe(LINES[n].remaining_cents);
});
