import { onePagePdf } from '../server/pdf.ts';
import { type Call, isDay, refuse } from '../server/section.ts';
import { type Fields, now, type Row, type School } from '../server/store.ts';
import type { User } from './accounts.ts';
import { day, isToCome } from './dates.ts';
import { classFinder } from './pupil-classes.ts';
import { runningYear, type Year } from './years.ts';

export interface Discount {
  name: string;
  type: 'percent' | 'fixed';
  value: number;
  is_active: boolean;
}

/** A row of `student-fees`. What was paid on it stands in `payments` alone. */
export interface FeeLine {
  student_user_id: number;
  vadovo_fee_id: number | null;
  /** The year of a line without a tariff. */
  vadovo_year_id?: number | null;
  fee_installment_id?: number | null;
  label: string;
  total_cents: number;
  due_date: string | null;
  discount_id?: number | null;
  discount_cents?: number;
  /** What the pupil's advance has paid of it; below 0, what was too much here and went into the advance. */
  advance_cents?: number;
  /** What was taken off from when on: a receipt printed again says what the first sheet said. */
  discount_changes?: { changed_at: string; discount_cents: number; name: string | null }[];
  status?: string;
  created_at: string;
}

export interface Payment {
  student_user_id: number;
  student_name: string;
  /** Null for an advance: nothing was owed any more. */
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
  /** On the later parts of a spread amount, its first: together they are one sheet of paper. */
  paid_together_id?: number;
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
  const tariff = finder<{ vadovo_year_id: number }>(school, 'vadovo-fees');
  const classOf = classFinder(school, payer || undefined);
  const yearOf = finder<Year>(school, 'vadovo-years');
  return lines.map((line) => {
    const discount_cents = line.discount_cents ?? 0;
    const paid_cents = (paid.get(line.id) ?? 0) + (line.advance_cents ?? 0);
    const remaining_cents = line.total_cents - discount_cents - paid_cents;
    const vadovo_year_id = line.vadovo_year_id ?? tariff(line.vadovo_fee_id)?.vadovo_year_id;
    const year = yearOf(vadovo_year_id);
    const due_date = dueIn(year, line.due_date);
    const late = due_date !== null && due_date < day();
    const open = late ? 'overdue' : paid_cents ? 'partial' : 'unpaid';
    const group = classOf(line.student_user_id, vadovo_year_id);
    return {
      ...line,
      vadovo_id: school.id,
      discount_cents,
      paid_cents,
      remaining_cents,
      due_date,
      status: line.status ?? (remaining_cents > 0 ? open : 'paid'),
      student: student(line.student_user_id),
      discount: discount(line.discount_id),
      fee_installment: installment(line.fee_installment_id),
      vadovo_fee: {
        vadovo_year_id,
        vadovo_year: year && { label: year.label, starts_on: year.starts_on },
        vadovo_class: group ? { id: group.id, name: group.name, code: group.code } : null,
      },
    };
  });
}

/** Nothing is due before its year begins; a fee without a date is due then. */
const dueIn = (year: Year | null, date: string | null) =>
  year && (date ?? '') < year.starts_on ? year.starts_on : date;

/** Grants a discount, as far as the line is not paid yet, or takes it back. */
export function discountLine(school: School, line: Line, discount: Row<Discount> | null): void {
  const { type, value = 0 } = discount ?? {};
  const wanted = type === 'percent' ? Math.round((line.total_cents * value) / 100) : value;
  const discount_cents = Math.max(0, Math.min(wanted, line.total_cents - line.paid_cents));
  const change = { changed_at: now(), discount_cents, name: discount?.name ?? null };
  school.change<FeeLine>('student-fees', line.id, {
    discount_id: discount?.id ?? null,
    discount_cents,
    discount_changes: [...(line.discount_changes ?? []), change],
  });
  useAdvance(school, line.student_user_id);
}

/** As reports and totals count: a line without a due date belongs to no period. */
export const isDueWithin = ({ from, to }: Record<string, string>, due_date: string | null) =>
  (!from || (due_date ?? '') >= from) && (!to || (due_date ?? '9') <= to);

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
type Received = Partial<Payment> & { amount_cents: number };

export const gnf = (cents: number) => `${Math.round(cents / 100).toLocaleString('fr-FR')} GNF`;

/** Books one amount on one line. Whoever calls has checked it against what remains. */
export function book(
  school: School,
  line: Pick<Line, 'label' | 'student_user_id'> & { id: number | null },
  payment: Received,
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

/** The older year's lines first, then by due date; `isFirst` before all. */
const openLines = (
  school: School,
  student_user_id: number,
  isFirst: (line: Line) => boolean = () => false,
) =>
  feeLines(school, { student_user_id })
    .filter((line) => line.remaining_cents > 0)
    .sort(
      (a, b) =>
        Number(isFirst(b)) - Number(isFirst(a)) ||
        yearStart(a).localeCompare(yearStart(b)) ||
        (a.due_date ?? '9').localeCompare(b.due_date ?? '9'),
    );

/** Spreads an amount over a pupil's open lines, if they take it all. */
export function spread(
  school: School,
  studentId: number,
  payment: Received,
  isFirst?: (line: Line) => boolean,
): Row<Payment>[] {
  const { amount_cents } = payment;
  const total = openLines(school, studentId).reduce((sum, line) => sum + line.remaining_cents, 0);
  if (amount_cents > total)
    refuse(422, `Le montant (${gnf(amount_cents)}) dépasse le total restant dû (${gnf(total)}).`);
  return receive(school, studentId, payment, isFirst);
}

/** Books money that nobody can refuse any more. What the open lines don't take is an advance. */
export function receive(
  school: School,
  student_user_id: number,
  payment: Received,
  isFirst?: (line: Line) => boolean,
): Row<Payment>[] {
  const advance = { id: null, label: ADVANCE, student_user_id, remaining_cents: Infinity };
  let left = payment.amount_cents;
  const booked: Row<Payment>[] = [];
  for (const line of [...openLines(school, student_user_id, isFirst), advance]) {
    const amount_cents = Math.min(left, line.remaining_cents);
    const first = booked[0] && { paid_together_id: booked[0].id };
    if (amount_cents) booked.push(book(school, line, { ...payment, amount_cents, ...first }));
    left -= amount_cents;
  }
  return booked;
}

const ADVANCE = 'Avance sur les prochains frais';

/** Pays what the pupil owes from now on with what was paid too much before. The payments stay as they are. */
export function useAdvance(school: School, student_user_id: number): void {
  const paid = school.list<Payment>('payments', { student_user_id, student_fee_id: null });
  const lines = school.list<FeeLine>('student-fees', { student_user_id });
  let left =
    paid.reduce((sum, { amount_cents }) => sum + amount_cents, 0) -
    lines.reduce((sum, { advance_cents = 0 }) => sum + advance_cents, 0);
  if (left <= 0) return;
  for (const { id, remaining_cents, advance_cents = 0 } of openLines(school, student_user_id)) {
    const part = Math.min(left, remaining_cents);
    if (part) school.change('student-fees', id, { advance_cents: advance_cents + part });
    left -= part;
  }
}

/** Gives a line another price. A discount follows it, and what was paid beyond it is an advance. */
export function reprice(school: School, id: number, changes: Partial<FeeLine>): void {
  school.change('student-fees', id, changes);
  const line = () => feeLines(school, { id })[0];
  if (line().discount) discountLine(school, line(), line().discount);
  const { remaining_cents, advance_cents = 0 } = line();
  if (remaining_cents < 0)
    school.change('student-fees', id, { advance_cents: advance_cents + remaining_cents });
}

const yearStart = ({ vadovo_fee }: Line) => vadovo_fee.vadovo_year?.starts_on ?? '';

export function amountIn({ amount_cents }: Fields): number {
  return Number.isInteger(amount_cents) && Number(amount_cents) > 0
    ? Number(amount_cents)
    : refuse(422, 'Le montant doit être supérieur à 0.');
}

export function paymentIn({ body, user }: Pick<Call, 'body' | 'user'>) {
  const { payment_method, paid_at, reference } = body as Partial<Payment>;
  const amount_cents = amountIn(body);
  if (!isDay(paid_at)) refuse(422, 'La date du paiement est obligatoire.');
  if (isToCome(paid_at ?? '')) refuse(422, "La date du paiement ne peut pas être dans l'avenir.");
  return {
    amount_cents,
    payment_method: payment_method || 'cash',
    paid_at,
    reference: reference || null,
    received_by: { name: user.name, role: user.role },
  };
}

/** A payment outlives its pupil, so it keeps the name; while the pupil is there, theirs counts. */
export function paymentsOf(school: School, where: Partial<Row<Payment>> = {}): Row<Payment>[] {
  const pupil = finder<User>(school, 'users');
  return school.list<Payment>('payments', where).map((payment) => ({
    ...payment,
    student_name: pupil(payment.student_user_id)?.name ?? payment.student_name,
  }));
}

export const newestPayments = (school: School, where: Partial<Payment> = {}) =>
  paymentsOf(school, where).sort((a, b) => b.paid_at.localeCompare(a.paid_at) || b.id - a.id);

export function receiptNumber({ id, paid_at }: Row<Payment>): string {
  const [year, month] = paid_at.split('-');
  return `RC${year.slice(2)}${month}-${String(id).padStart(6, '0')}`;
}

export function receiptPdf(school: School, payment: Row<Payment>): Uint8Array {
  const first = payment.paid_together_id ?? payment.id;
  const others = school.find<Payment>('payments', { paid_together_id: first });
  const sheet = others && receiptNumber({ ...payment, id: first });
  return onePagePdf([
    { text: school.record?.name ?? '', size: 14, bold: true },
    { text: 'REÇU DE PAIEMENT', size: 20, bold: true },
    { text: `N° ${receiptNumber(payment)}`, size: 13 },
    ...(sheet ? [{ text: `Partie du reçu ${sheet}` }] : []),
    { text: '' },
    { text: `Élève : ${payment.student_name}` },
    { text: `Frais : ${payment.fee_label}` },
    { text: `Montant versé : ${gnf(payment.amount_cents)}`, bold: true },
    { text: `Date : ${payment.paid_at.slice(0, 10).split('-').reverse().join('/')}` },
    { text: `Référence : ${payment.reference ?? '-'}` },
    { text: `Reçu par : ${payment.received_by?.name ?? '-'}` },
  ]);
}

/** Fees are counted in hundredths, the books and the register in francs. */
export const inFrancs = ({ amount_cents }: Payment) => Math.round(amount_cents / 100);

/** What pupils still owe from this year and the ones before. */
export function oldDebts(school: School): Map<number, number> {
  const current = runningYear(school);
  const later = new Set<number | undefined>(
    school
      .list<Year>('vadovo-years')
      .filter(({ starts_on }) => current && starts_on > current.starts_on)
      .map(({ id }) => id),
  );
  const debts = new Map<number, number>();
  for (const line of feeLines(school)) {
    if (line.remaining_cents <= 0 || later.has(line.vadovo_fee.vadovo_year_id)) continue;
    const before = debts.get(line.student_user_id) ?? 0;
    debts.set(line.student_user_id, before + line.remaining_cents);
  }
  return debts;
}
