import type { User } from '../school/accounts.ts';
import { day } from '../school/dates.ts';
import { book, type FeeLine, type Payment } from '../school/fees.ts';
import { runningYear } from '../school/years.ts';
import type { Row, School } from '../server/store.ts';
import { pick } from './people.ts';

const MONTHS = [
  'septembre', 'octobre', 'novembre', 'décembre', 'janvier', 'février',
  'mars', 'avril', 'mai', 'juin', 'juillet', 'août',
]; // prettier-ignore

export function seedFees(school: School): void {
  for (const name of ['Scolarité', 'Inscription', 'Transport', 'Cantine', 'Tenue'])
    school.create('fee-types', { name, is_active: true });
  for (const discount of [
    { name: 'Fratrie (10 %)', type: 'percent', value: 10, is_active: true },
    { name: 'Bourse 50 000 GNF', type: 'fixed', value: 5_000_000, is_active: true },
    { name: 'Ancienne remise', type: 'percent', value: 25, is_active: false },
  ])
    school.create('discounts', discount);

  const pupils = school.list<User>('users', { role: 'student' });
  const cashier = { received_by: { name: 'Fanta Kourouma', role: 'accounting' } };
  const vadovo_year_id = runningYear(school)?.id;
  const charge = (pupil: Row<User>, label: string, francs: number, due_date: string | null) =>
    school.create<FeeLine>('student-fees', {
      student_user_id: pupil.id,
      vadovo_fee_id: null,
      vadovo_year_id,
      label,
      total_cents: francs * 100,
      due_date,
      created_at: `${day(-95)}T08:00:00.000000Z`,
    });
  const pay = (line: Row<FeeLine>, francs: number, paid_at: string, more: Partial<Payment> = {}) =>
    book(school, line, { ...cashier, amount_cents: francs * 100, paid_at, ...more });

  /** Pupils whose lines show something of their own, by their place in the school. */
  const special: Record<number, (pupil: Row<User>) => void> = {
    1: (pupil) => charge(pupil, 'Scolarité annuelle', 2_700_000, day(45)),
    2: (pupil) =>
      MONTHS.forEach((month, n) => charge(pupil, `Cantine ${month}`, 120_000, day(n * 30 - 100))),
    3: () => undefined, // charged nothing yet
    4: (pupil) => {
      charge(pupil, 'Tenue', 85_000, null);
      pay(charge(pupil, 'Photo de classe', 15_000, day(-20)), 14_998.5, day(-12));
      const odd = charge(pupil, 'Assurance', 25_000, day(-40));
      pay(odd, 25_000, day(-41));
      school.change('student-fees', odd.id, { status: 'partial' });
    },
    5: (pupil) => {
      const canteen = charge(pupil, 'Cantine au jour le jour', 900_000, day(120));
      for (let n = 0; n < 56; n++)
        pay(canteen, 10_000, day(n - 80), {
          payment_method: pick(['cash', 'cash', 'mobile_money', 'orange_money'], n),
          reference: n % 4 > 1 ? `CAN-${1000 + n}` : null,
          ...(n === 54 && { notes: 'Payé par la grande sœur, monnaie rendue.' }),
          ...(n === 53 && { received_by: null }),
        });
    },
  };

  pupils.forEach((pupil, n) => {
    if (special[n]) return special[n](pupil);
    pay(charge(pupil, 'Inscription', 150_000, day(-90)), 150_000, day(-92));
    const first = charge(pupil, 'Scolarité, 1ère tranche', 900_000, day(-30));
    charge(pupil, 'Scolarité, 2ème tranche', 900_000, day(60));
    charge(pupil, 'Scolarité, 3ème tranche', 900_000, day(150));
    if (n % 3 === 0)
      pay(first, 400_000, day(-33), {
        payment_method: 'djomy_wallet',
        channel: 'parent_online',
        received_by: { name: `Parent de ${pupil.name}`, role: 'parent' },
        reference: `DJ-${5000 + n}`,
        mobile_money: {
          provider: 'orange',
          phone_number: `+224 622 10 20 ${30 + (n % 60)}`,
          external_reference: `ECOLE-${700 + n}`,
          provider_transaction_id: n % 2 ? null : `OM.${88_000 + n}`,
        },
      });
    else if (n % 3 === 1) pay(first, 900_000, day(-31), { payment_method: 'bank_transfer' });
  });

  // What the desk took today, for its cash journal.
  const today: [number, string, number, string][] = [
    [41, 'Photo de classe', 15_000, '08:25'],
    [44, 'Tenue', 85_000, '09:40'],
    [47, 'Cantine du mois', 120_000, '11:05'],
  ];
  for (const [n, label, francs, time] of today)
    if (pupils[n])
      pay(charge(pupils[n], label, francs, day()), francs, day(), {
        created_at: `${day()}T${time}:00.000000Z`,
      });

  // Someone who has left the school; the money was taken all the same.
  book(
    school,
    { id: 0, label: 'Inscription', student_user_id: 99_999 },
    { ...cashier, student_name: 'Lansana Sow', amount_cents: 15_000_000, paid_at: day(-5) },
  );

  // One pupil runs in two years, another has left.
  const enrolled = (pupil: Row<User>) => school.list('enrollments', { user_id: pupil.id });
  for (const { id } of enrolled(pupils[0])) school.change('enrollments', id, { status: 'active' });
  for (const { id } of enrolled(pupils[pupils.length - 1]))
    school.change('enrollments', id, { status: 'withdrawn' });
}
