/*
 * Sets the prices of this year and the next, opens a few classes for next year, and pays off the
 * debts of four chosen pupils. Years, fee types and classes are taken by position from what
 * earlier seeds stored, so this has to run after people and fees and depends on their order. The
 * payments come last and go through book, line by line, over what feeLines reports as unpaid.
 */
import type { User } from '../school/accounts.ts';
import type { Tariff } from '../school/class-fees.ts';
import { day } from '../school/dates.ts';
import { book, feeLines } from '../school/fees.ts';
import type { SchoolClass } from '../school/pupil-classes.ts';
import type { School } from '../server/store.ts';

export function seedTariffs(school: School): void {
  const [, year, nextYear] = school.list('vadovo-years');
  const types = school.list<{ name: string }>('fee-types');
  const [tuition, entry, bus, canteen, uniform] = types.map(({ id }) => id);
  // Only this year's classes, so the former class does not shift the places used below.
  const classes = school.list<SchoolClass & { level_id: number }>('vadovo-classes', {
    vadovo_year_id: year.id,
  });
  // The last number is the place of a class of this year whose level is copied: 7 is the 1ère
  // Année, so the new 2ème Année is primary too. The revision group has a single class, where
  // those places would be empty and the level could not be read.
  if (school.record?.type === 'vadovo')
    for (const [name, code, like] of [
      ['8ème Année', 'A', 1],
      ['9ème Année', 'A', 2],
      ['2ème Année', null, 7],
    ] as const) {
      const { level_id } = classes[like];
      school.create('vadovo-classes', { name, code, vadovo_year_id: nextYear.id, level_id });
    }

  // Amounts come in francs and are stored times 100: 150,000 becomes 15,000,000. A tariff without
  // a class holds for the whole school. The extra fields are spread last so that they win over the
  // defaults.
  const tariff = (
    fee_type_id: number,
    francs: number,
    more: Partial<Tariff> & { vadovo_year_id: number },
  ) =>
    school.create<Tariff>('vadovo-fees', {
      vadovo_class_id: null,
      fee_type_id,
      amount_cents: francs * 100,
      due_date: null,
      is_optional: false,
      is_active: true,
      ...more,
    });
  for (const { id: vadovo_year_id } of [year, nextYear]) {
    tariff(entry, 150_000, { vadovo_year_id, due_date: day(15) });
    tariff(uniform, 60_000, { vadovo_year_id, is_active: false });
  }
  tariff(tuition, 2_700_000, { vadovo_year_id: nextYear.id, due_date: day(300) });
  classes.forEach(({ id: vadovo_class_id }, n) => {
    const own = { vadovo_year_id: year.id, vadovo_class_id };
    // For the first class 2,700,000 francs are 270,000,000 cents, exactly the three parts of
    // 90,000,000 below; change one and the other must follow. The parts fall due after 30, 120 and
    // 210 days.
    const fee = tariff(tuition, n ? 2_400_000 : 2_700_000, { ...own, due_date: day(60) });
    // The first class pays in three parts; the little ones have neither bus nor canteen.
    if (!n)
      ['1ère tranche', '2ème tranche', '3ème tranche'].forEach((label, position) =>
        school.create('fee-installments', {
          vadovo_fee_id: fee.id,
          label,
          amount_cents: 90_000_000,
          due_date: day(30 + position * 90),
          position: position + 1,
          is_active: true,
        }),
      );
    if (n > 6) return;
    tariff(bus, 450_000, { ...own, is_optional: true, due_date: day(30) });
    tariff(canteen, 600_000, { ...own, is_optional: true });
  });

  // Debts on both sides of the amount from which re-enrolment asks; the last pupil but two owes nothing.
  const pupils = school.list<User>('users', { role: 'student' });
  // Place 63 is read below, so at least 64 pupils are needed; the revision group, seeded with
  // four, stops here.
  if (pupils.length < 64) return;
  for (const [place, left] of [
    [24, 0],
    [61, 0],
    [62, 500_000],
    [63, 499_999],
  ])
    settle(school, pupils[place].id, left);
}

/** Pays everything that a pupil owes but for this much. */
function settle(school: School, student_user_id: number, left: number): void {
  // Only the first open line keeps the rest; the others are paid in full. With 15,000,000 open on
  // it and 500,000 to leave, 14,500,000 is booked. That line must be larger than the rest, and a
  // pupil without open lines ends at zero whatever was asked.
  const open = feeLines(school, { student_user_id }).filter((line) => line.remaining_cents > 0);
  open.forEach((line, n) =>
    book(school, line, {
      amount_cents: line.remaining_cents - (n ? 0 : left),
      payment_method: 'bank_transfer',
      paid_at: day(-8),
      received_by: { name: 'Fanta Kourouma', role: 'accounting' },
    }),
  );
}
