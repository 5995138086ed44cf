import { ADMINISTRATION, OFFICE, type User } from '../school/accounts.ts';
import { onePagePdf } from '../server/pdf.ts';
import { type Call, refuse, Reply, type Section } from '../server/section.ts';
import { day, pick } from '../seed/seed.ts';
import type { Fields, Row, School } from '../server/store.ts';
import { childrenOf } from './students.ts';

interface Discount {
  name: string;
  type: 'percent' | 'fixed';
  value: number;
  is_active: boolean;
}

/** A row of `student-fees`. What was paid on it stands in `payments` alone. */
interface FeeLine {
  student_user_id: number;
  vadovo_fee_id: number | null;
  fee_installment_id?: number | null;
  label: string;
  total_cents: number;
  due_date: string | null;
  discount_id?: number | null;
  discount_cents?: number;
  status?: string;
}

export interface Payment {
  student_user_id: number;
  student_name: string;
  student_fee_id: number | null;
  fee_label: string;
  amount_cents: number;
  payment_method: string;
  channel: 'accounting_desk' | 'parent_online';
  paid_at: string;
  reference: string | null;
  notes: string | null;
  received_by: { name: string; role: string } | null;
  mobile_money: Record<string, string | null> | null;
  created_at: string;
}

/** Fee lines with what was paid, what remains, and the state that follows from both. */
export function feeLines(school: School, where: Partial<FeeLine> & { id?: number } = {}) {
  const lines = school.list<FeeLine>('student-fees', where);
  const paid = new Map<unknown, number>();
  const payer = where.student_user_id ?? (where.id && lines[0]?.student_user_id);
  for (const payment of school.list<Payment>('payments', payer ? { student_user_id: payer } : {}))
    paid.set(
      payment.student_fee_id,
      (paid.get(payment.student_fee_id) ?? 0) + payment.amount_cents,
    );
  const student = finder<User>(school, 'users');
  const discount = finder<Discount>(school, 'discounts');
  const installment = finder<{ label: string }>(school, 'fee-installments');
  const fee = finder<{ vadovo_class_id: number | null }>(school, 'vadovo-fees');
  const schoolClass = finder<{ name: string }>(school, 'vadovo-classes');
  return lines.map((line) => {
    const discount_cents = line.discount_cents ?? 0;
    const paid_cents = paid.get(line.id) ?? 0;
    const remaining_cents = line.total_cents - discount_cents - paid_cents;
    const late = line.due_date !== null && line.due_date < day();
    const open = late ? 'overdue' : paid_cents ? 'partial' : 'unpaid';
    const tariff = fee(line.vadovo_fee_id);
    return {
      ...line,
      vadovo_id: school.id,
      discount_cents,
      paid_cents,
      remaining_cents,
      status: line.status ?? (remaining_cents > 0 ? open : 'paid'),
      student: student(line.student_user_id),
      discount: discount(line.discount_id),
      fee_installment: installment(line.fee_installment_id),
      vadovo_fee: tariff && { vadovo_class: schoolClass(tariff.vadovo_class_id) },
    };
  });
}

/** Looks each record up once, however many lines name it. */
function finder<T>(school: School, resource: string) {
  const found = new Map<number, Row<T> | null>();
  return (id: number | null | undefined): Row<T> | null => {
    if (!id) return null;
    const known = found.get(id);
    if (known !== undefined) return known;
    const row = school.get<T>(resource, id) ?? null;
    found.set(id, row);
    return row;
  };
}
type Line = ReturnType<typeof feeLines>[number];

const gnf = (cents: number) => `${Math.round(cents / 100).toLocaleString('fr-FR')} GNF`;

/** Books one amount on one line. Whoever calls has checked it against what remains. */
export function book(
  school: School,
  line: Pick<Line, 'id' | 'label' | 'student_user_id'>,
  payment: Partial<Payment> & { amount_cents: number },
): Row<Payment> {
  return school.create<Payment>('payments', {
    student_user_id: line.student_user_id,
    // Payments outlive their pupil and their line, so they keep both names.
    student_name: school.get<User>('users', line.student_user_id)?.name ?? '',
    student_fee_id: line.id,
    fee_label: line.label,
    payment_method: 'cash',
    channel: 'accounting_desk',
    paid_at: day(),
    reference: null,
    notes: null,
    received_by: null,
    mobile_money: null,
    ...payment,
  });
}

/** Spreads an amount over a pupil's open lines by due date, those without one last. */
export function spread(
  school: School,
  studentId: number,
  payment: Partial<Payment> & { amount_cents: number },
): Row<Payment>[] {
  const open = feeLines(school, { student_user_id: studentId })
    .filter((line) => line.remaining_cents > 0)
    .sort((a, b) => (a.due_date ?? '9').localeCompare(b.due_date ?? '9'));
  const total = open.reduce((sum, line) => sum + line.remaining_cents, 0);
  let left = payment.amount_cents;
  if (left > total)
    refuse(422, `Le montant (${gnf(left)}) dépasse le total restant dû (${gnf(total)}).`);
  const booked: Row<Payment>[] = [];
  for (const line of open) {
    const amount_cents = Math.min(left, line.remaining_cents);
    if (amount_cents) booked.push(book(school, line, { ...payment, amount_cents }));
    left -= amount_cents;
  }
  return booked;
}

export function amountIn({ amount_cents }: Fields): number {
  return Number.isInteger(amount_cents) && Number(amount_cents) > 0
    ? Number(amount_cents)
    : refuse(422, 'Le montant doit être supérieur à 0.');
}

export function paymentIn({ body, user }: Pick<Call, 'body' | 'user'>) {
  const { payment_method, paid_at, reference } = body as Partial<Payment>;
  const amount_cents = amountIn(body);
  if (!/^\d{4}-\d{2}-\d{2}$/.test(paid_at ?? ''))
    refuse(422, 'La date du paiement est obligatoire.');
  if ((paid_at ?? '') > day()) refuse(422, "La date du paiement ne peut pas être dans l'avenir.");
  return {
    amount_cents,
    payment_method: payment_method || 'cash',
    paid_at,
    reference: reference || null,
    received_by: { name: user.name, role: user.role },
  };
}

export const newestPayments = (school: School, where: Partial<Payment> = {}) =>
  school
    .list<Payment>('payments', where)
    .sort((a, b) => b.paid_at.localeCompare(a.paid_at) || b.id - a.id);

const one = (call: Call) =>
  feeLines(call.school, { id: call.id })[0] ?? refuse(404, 'Introuvable.');

export default {
  resources: {
    'fee-types': {
      read: ADMINISTRATION,
      write: OFFICE,
      required: ['name'],
      save: (type) => ({ is_active: true, ...type }),
      remove: (type, { school }) => {
        if (school.find('vadovo-fees', { fee_type_id: type.id }))
          refuse(422, 'Ce type de frais figure dans le barème.');
      },
    },
    discounts: { read: ADMINISTRATION, write: OFFICE, required: ['name', 'type', 'value'] },
  },

  routes(api) {
    api.get('/student-fees', (call) => {
      call.only(ADMINISTRATION);
      const student_user_id = Number(call.query['student_user_id']);
      return { data: feeLines(call.school, student_user_id ? { student_user_id } : {}) };
    });

    api.patch('/student-fees/:id/discount', (call) => {
      call.only(OFFICE);
      const line = one(call);
      const discount = call.school.get<Discount>('discounts', call.body['discount_id']);
      if (!discount?.is_active) return refuse(422, "Cette remise n'est pas disponible.");
      if (line.remaining_cents <= 0) refuse(422, 'Cette ligne de frais est déjà soldée.');
      const { type, value } = discount;
      const wanted = type === 'percent' ? Math.round((line.total_cents * value) / 100) : value;
      call.school.change('student-fees', line.id, {
        discount_id: discount.id,
        discount_cents: Math.min(wanted, line.total_cents - line.paid_cents),
      });
      return { data: one(call) };
    });

    api.delete('/student-fees/:id/discount', (call) => {
      call.only(OFFICE);
      const { id } = one(call);
      call.school.change('student-fees', id, { discount_id: null, discount_cents: 0 });
      return { data: one(call) };
    });

    api.post('/student-fees/:id/payments', (call) => {
      call.only(OFFICE);
      const line = one(call);
      const payment = paymentIn(call);
      if (payment.amount_cents > line.remaining_cents)
        refuse(
          422,
          `Le montant (${gnf(payment.amount_cents)}) dépasse le reste à payer (${gnf(line.remaining_cents)}).`,
        );
      return { data: book(call.school, line, payment) };
    });

    api.post('/students/:id/payment-allocation', (call) => {
      call.only(OFFICE);
      if (!call.school.find('users', { id: call.id, role: 'student' })) refuse(404, 'Introuvable.');
      const payments = spread(call.school, call.id, paymentIn(call));
      const total_allocated_cents = payments.reduce(
        (sum, payment) => sum + payment.amount_cents,
        0,
      );
      return { data: { payments, total_allocated_cents } };
    });

    api.get('/payments', (call) => {
      call.only(ADMINISTRATION);
      const student_user_id = Number(call.query['student_user_id']);
      const payments = newestPayments(call.school, student_user_id ? { student_user_id } : {});
      return { data: payments.slice(0, Number(call.query['limit']) || undefined) };
    });

    api.get('/payments/:id/receipt-pdf', (call) => {
      const payment = call.school.get<Payment>('payments', call.id);
      const allowed =
        ADMINISTRATION.includes(call.user.role) ||
        (payment && childrenOf(call).includes(payment.student_user_id));
      if (!payment || !allowed) return refuse(404, 'Introuvable.');
      const pdf = receiptPdf(call.school, payment);
      const name = `recu-paiement-${payment.id}.pdf`;
      return new Reply(200, pdf, { type: 'application/pdf', name });
    });
  },

  seed: seedFees,
} satisfies Section;

export function receiptPdf(school: School, payment: Row<Payment>): Uint8Array {
  const [year, month] = payment.paid_at.split('-');
  const number = `RC${year.slice(2)}${month}-${String(payment.id).padStart(6, '0')}`;
  return onePagePdf([
    { text: school.record?.name ?? '', size: 14, bold: true },
    { text: 'REÇU DE PAIEMENT', size: 20, bold: true },
    { text: `N° ${number}`, size: 13 },
    { text: '' },
    { text: `Élève : ${payment.student_name}` },
    { text: `Frais : ${payment.fee_label}` },
    { text: `Montant versé : ${gnf(payment.amount_cents)}`, bold: true },
    { text: `Date : ${payment.paid_at.slice(0, 10).split('-').reverse().join('/')}` },
    { text: `Référence : ${payment.reference ?? '-'}` },
    { text: `Reçu par : ${payment.received_by?.name ?? '-'}` },
  ]);
}

const MONTHS = [
  'septembre', 'octobre', 'novembre', 'décembre', 'janvier', 'février',
  'mars', 'avril', 'mai', 'juin', 'juillet', 'août',
]; // prettier-ignore

function seedFees(school: School): void {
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
  const charge = (pupil: Row<User>, label: string, francs: number, due_date: string | null) =>
    school.create<FeeLine>('student-fees', {
      student_user_id: pupil.id,
      vadovo_fee_id: null,
      label,
      total_cents: francs * 100,
      due_date,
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
