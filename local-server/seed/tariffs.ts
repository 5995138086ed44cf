/*
 * Connects the pupils' existing fee lines to the tariffs they stem from, then adds special cases:
 * a retired fee type, a retired instalment and three charges without a tariff. The link is found
 * through the text of the line's label, the class of the pupil and the running year. Fees and
 * tariffs must be seeded before, and the tying comes first so that it sees only the lines pupils
 * already had.
 */
import type { User } from '../school/accounts.ts';
import { instalmentsOf, type Tariff } from '../school/class-fees.ts';
import { day } from '../school/dates.ts';
import { book } from '../school/fees.ts';
import { classFinder } from '../school/pupil-classes.ts';
import { runningYear } from '../school/years.ts';
import type { School } from '../server/store.ts';

/** The lines that every pupil began the year with come from the tariffs of their class. */
function tieLinesToTariffs(school: School): void {
  const year = runningYear(school);
  const types = new Map(
    school.list<{ name: string }>('fee-types').map(({ id, name }) => [name, id] as const),
  );
  const tariffs = school.list<Tariff>('vadovo-fees', { vadovo_year_id: year?.id, is_active: true });
  const classOf = classFinder(school);
  for (const line of school.list<{ student_user_id: number; label: string }>('student-fees')) {
    // A label such as 'Bus, 1ère tranche' splits into the fee type and the name of the part. One
    // that ends in ' annuelle' leaves just the type, and then no instalment is found.
    const [type, part] = line.label.split(/, | annuelle/);
    const own = classOf(line.student_user_id, year?.id)?.id;
    // The first tariff that fits wins, be it for the whole school or for the pupil's own class. A
    // type name that is not in the map matches nothing, and the line stays as it was.
    const tariff = tariffs.find(
      ({ fee_type_id, vadovo_class_id }) =>
        fee_type_id === types.get(type) && (!vadovo_class_id || vadovo_class_id === own),
    );
    if (!tariff) continue;
    const instalment = instalmentsOf(school, { vadovo_fee_id: tariff.id }).find(
      ({ label }) => label === part,
    );
    // Without a matching instalment the line is tied to the tariff as a whole.
    school.change('student-fees', line.id, {
      vadovo_fee_id: tariff.id,
      fee_installment_id: instalment?.id ?? null,
    });
  }
}

export function seedCharges(school: School): void {
  tieLinesToTariffs(school);
  school.create('fee-types', {
    name: 'Sortie scolaire',
    description: "Remplacée par les sorties comprises dans l'inscription.",
    is_active: false,
  });
  // The instalments of all tariffs together. The retired one joins the tariff of the first, and
  // its position follows the count: after three it is 4.
  const parts = instalmentsOf(school, {});
  if (parts.length)
    school.create('fee-installments', {
      vadovo_fee_id: parts[0].vadovo_fee_id,
      label: 'Ancienne tranche',
      amount_cents: 10_000_000,
      due_date: day(200),
      position: parts.length + 1,
      is_active: false,
    });

  const pupils = school.list<User>('users', { role: 'student' });
  // Places 51 to 53 are charged below, so a small school such as the revision group ends here.
  if (pupils.length < 55) return;
  const discounts = school.list<{ type: string }>('discounts');
  // Label, days until due, and cents already paid. The first two also take the first two
  // discounts, by position. For the second, 40,000,000 less a discount of 5,000,000 and a payment
  // of 15,000,000 comes to 20,000,000.
  [
    ['Examen blanc', 0, 0],
    ['Voyage à Kindia', 5, 15_000_000],
    ['Manuels', 20, 0],
  ].forEach(([label, days, paid], n) => {
    const line = school.create<{ student_user_id: number; label: string }>('student-fees', {
      student_user_id: pupils[51 + n].id,
      vadovo_fee_id: null,
      vadovo_year_id: runningYear(school)?.id,
      label,
      total_cents: 40_000_000,
      due_date: day(Number(days)),
      ...(n < 2 && { discount_id: discounts[n].id, discount_cents: [4_000_000, 5_000_000][n] }),
    });
    // Nothing is booked for a zero, so the first and the last charge have no payment.
    if (paid) book(school, line, { amount_cents: Number(paid) });
  });
}
