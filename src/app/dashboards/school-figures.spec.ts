/*
 * Checks the figures behind the leaders' home pages: collection rate, arrears and their file,
 * pupils by cycle, notices and ages. Small factories build the input, and the day or age is passed
 * in, so no result hangs on the clock. The arrears also go through `csvText`, which checks the
 * quoting along with the rows.
 */
import { Announcement } from '../communication/announcement.model';
import { Enrollment } from '../fees/enrollment.model';
import { Level, VadovoClass } from '../school-data/academic.model';
import { csvText } from '../ui/csv';
import { arrears, arrearsFile } from './admin-dashboard/admin-figures';
import {
  latestNotices,
  performanceByCycle,
  relativeTime,
  studentsByCycle,
  upcomingNotices,
} from './fondateur-dashboard/founder-figures';
import { collectionRate } from './school-overview';

/**
 * Leaves out `outstanding_total_cents`, so the rate is worked out from the invoice figure it falls
 * back on.
 */
const summary = (income_cents: number, outstanding = 0, expense_cents = 0) => ({
  income_cents,
  expense_cents,
  income_manual_cents: 0,
  income_from_invoices_cents: 0,
  net_cents: income_cents - expense_cents,
  invoice_paid_total_cents: 0,
  invoice_outstanding_total_cents: outstanding,
});

/**
 * `fields` is spread last and so replaces the defaults.
 */
const enrollment = (id: number, fields: Partial<Enrollment> = {}): Enrollment => ({
  id,
  user_id: id,
  vadovo_class_id: 1,
  vadovo_year_id: 1,
  status: 'active',
  ...fields,
});

it('follows what has come in of what was billed', () => {
  // Income, outstanding, rate: 300 000 of 400 000 billed is 75, 1 of 3 rounds to 33, and nothing
  // billed gives 0 instead of a division by zero.
  const rates = [
    [0, 0, 0],
    [300_000, 100_000, 75],
    [1, 2, 33],
  ];
  for (const [income, outstanding, rate] of rates)
    expect(collectionRate(summary(income, outstanding))).toBe(rate);
  expect(collectionRate(undefined)).toBeNull();
});

it('lists five pupils in arrears and writes all of them into the file', () => {
  // Pupil 0 has a name a spreadsheet would take for a formula: the file must put an apostrophe
  // before it and double its quotes.
  const overdue = Array.from({ length: 7 }, (_, n) => ({
    student_id: n,
    student_name: n ? `Élève ${n}` : '=Awa "Bah"',
    class_name: '7ème, A',
    remaining_cents: 90_000_050,
    latest_due_date: n ? null : '2025-03-05',
    overdue_items: 2,
  }));
  expect(arrears(overdue)).toHaveLength(5);
  // A missing day is a dash on the page but an empty cell in the file.
  expect(arrears(overdue)[1]).toMatchObject({ reference: 'IM-00002', dueDate: '-' });
  const lines = csvText(arrearsFile(overdue)).split('\n');
  // The heading and all seven pupils.
  expect(lines).toHaveLength(8);
  // 90 000 050 hundredths are 900 000.5 francs, written as 900001.
  expect(lines.slice(0, 3)).toEqual([
    '"Eleve","Classe","Montant_restant_XOF","Derniere_echeance","Lignes_en_retard"',
    `"'=Awa ""Bah""","7ème, A","900001","05/03/2025","2"`,
    '"Élève 1","7ème, A","900001","","2"',
  ]);
});

it('counts the running pupils of a year by the cycle of their class', () => {
  const level = (id: number, cycle: string, cycle_label?: string) =>
    ({ id, cycle, cycle_label }) as Level;
  const group = (id: number, level_id: number, vadovo_year_id = 1) =>
    ({ id, level_id, vadovo_year_id, name: '' }) as VadovoClass;
  const levels = [level(1, 'college'), level(2, 'lycee', 'Secondaire'), level(3, 'maternelle')];
  const classes = [group(1, 1), group(2, 2), group(3, 3), group(4, 1, 2), group(5, 99)];
  // All six are enrolled in year 1. Class 3 has a cycle without a label, class 4 belongs to year 2
  // and class 5 has an unknown level, so these three land in "Autre".
  const pupils = [2, 1, 1, 3, 4, 5].map((vadovo_class_id, n) => enrollment(n, { vadovo_class_id }));
  const others = [
    enrollment(20, { status: 'withdrawn' }),
    enrollment(21, { vadovo_year_id: 2, vadovo_class_id: 4 }),
  ];
  const count = (year: number | null) => [
    ...studentsByCycle(year, [...pupils, ...others], classes, levels),
  ];
  expect(count(1)).toEqual([
    ['Secondaire', 1],
    ['Collège', 2],
    ['Autre', 3],
  ]);
  expect(count(2)).toEqual([['Collège', 1]]);
  expect(count(null)).toEqual([]);

  const cycles = new Map([
    ['Primaire', 60],
    ['Lycée', 40],
  ]);
  // Each cycle's share of the 100 pupils, taken of 80: 60 gives 48 and 40 gives 32.
  expect(performanceByCycle(cycles, 80).map(({ percent }) => percent)).toEqual([48, 32]);
});

it('tells what has been announced from what is to come', () => {
  // Id 2, the 6th, is unpublished and must not show among those to come.
  const notices = ['03-07', '03-09', '03-06', '03-05', '03-04', '03-03', '03-02', '03-01'].map(
    (day, id) => ({ id, notice_date: `2026-${day}`, is_published: id !== 2 }) as Announcement,
  );
  const days = (rows: readonly Announcement[]) =>
    rows.map(({ notice_date }) => notice_date.slice(8));
  // The day itself counts as announced, and the list stops at three: the 1st drops out.
  expect(days(latestNotices(notices, '2026-03-04'))).toEqual(['04', '03', '02']);
  expect(days(upcomingNotices(notices, '2026-03-04'))).toEqual(['05', '07', '09']);
});

// Ages are cut, not rounded: 23 h 59 min is still 23 h. A negative age, as from a clock that runs
// behind, reads as just now.
it.each([
  [-5, 'À l’instant'],
  [0.5, 'À l’instant'],
  [59, 'Il y a 59 min'],
  [60, 'Il y a 1 h'],
  [23 * 60 + 59, 'Il y a 23 h'],
  [24 * 60, 'Il y a 1 j'],
])('says how long ago %s minutes are', (minutes, text) => {
  expect(relativeTime(minutes * 60_000)).toBe(text);
});
