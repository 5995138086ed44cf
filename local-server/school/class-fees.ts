import { type Call, isEmpty, refuse } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';
import { day } from './dates.ts';
import { type FeeLine, feeLines, spread } from './fees.ts';
import type { SchoolClass } from './pupil-classes.ts';
import { enrollIn } from './pupils.ts';
import { runningYear } from './years.ts';

/** What a fee type costs in a year, for one class or, without a class, for all of them. */
export interface Tariff {
  vadovo_year_id: number;
  vadovo_class_id: number | null;
  fee_type_id: number;
  amount_cents: number;
  due_date: string | null;
  is_optional: boolean;
  is_active: boolean;
}

export interface Instalment {
  vadovo_fee_id: number;
  label: string;
  amount_cents: number;
  due_date: string;
  position: number;
  is_active: boolean;
}

export const instalmentsOf = (school: School, where: Partial<Instalment>) =>
  school
    .list<Instalment>('fee-installments', where)
    .sort((a, b) => a.position - b.position || a.id - b.id);

/** What a new pupil of a class is charged: a line for each fee, or for each of its instalments. */
export function feesOf(school: School, yearId: number, classId: number) {
  const tariffs = school
    .list<Tariff>('vadovo-fees', { vadovo_year_id: yearId, is_active: true })
    .filter(({ vadovo_class_id: only }) => !only || only === classId)
    .map((tariff) => ({
      ...tariff,
      fee_type: school.get<{ name: string }>('fee-types', tariff.fee_type_id) ?? null,
    }));
  const lines = tariffs.flatMap((tariff) => {
    const { id: vadovo_fee_id, fee_type_id, is_optional, amount_cents, due_date } = tariff;
    const label = tariff.fee_type?.name ?? 'Frais';
    const whole = {
      vadovo_fee_id,
      fee_type_id,
      fee_installment_id: null as number | null,
      is_optional,
    };
    const instalments = instalmentsOf(school, { vadovo_fee_id, is_active: true });
    if (!instalments.length) return [{ ...whole, label, amount_cents, due_date: due_date ?? null }];
    return instalments.map((part) => ({
      ...whole,
      fee_installment_id: part.id,
      label: `${label}, ${part.label}`,
      amount_cents: part.amount_cents,
      due_date: part.due_date as string | null,
    }));
  });
  return {
    lines,
    mandatory_fees: tariffs.filter(({ is_optional }) => !is_optional),
    optional_fees: tariffs.filter(({ is_optional }) => is_optional),
    total_mandatory_cents: sum(lines.filter(({ is_optional }) => !is_optional)),
  };
}

const sum = (lines: { amount_cents: number }[]) =>
  lines.reduce((total, { amount_cents }) => total + amount_cents, 0);

/**
 * Puts a pupil into a class and charges what the class owes, of the optional fees those chosen. Who had a
 * place in that year already, in another class perhaps, owes none of its fees twice.
 */
export function enrol(
  school: School,
  pupilId: number,
  schoolClass: Row<SchoolClass>,
  optionalFees: readonly number[] = [],
): void {
  const { id, vadovo_year_id } = schoolClass;
  const isBack = !!school.find('enrollments', { user_id: pupilId, vadovo_year_id });
  const held = isBack ? feesHeld(school, pupilId, vadovo_year_id) : new Set();
  enrollIn(school, pupilId, id);
  charge(
    school,
    pupilId,
    feesOf(school, vadovo_year_id, id).lines.filter(
      (line) =>
        (!line.is_optional || optionalFees.includes(line.vadovo_fee_id)) &&
        !held.has(line.fee_type_id),
    ),
  );
}

/** The fee types of which a pupil has lines in a year; one without a tariff bears its type's name. */
function feesHeld(school: School, student_user_id: number, yearId: number): Set<unknown> {
  const running = runningYear(school)?.id;
  const types = school.list<{ name: string }>('fee-types');
  const lines = school.list<FeeLine>('student-fees', { student_user_id }).flatMap((line) => {
    const tariff = school.get<Tariff>('vadovo-fees', line.vadovo_fee_id);
    const year = tariff?.vadovo_year_id ?? line.vadovo_year_id ?? running;
    const named = () => types.find(({ name }) => line.label.startsWith(name))?.id;
    return year === yearId ? [tariff?.fee_type_id ?? named()] : [];
  });
  return new Set(lines);
}

export function charge(
  school: School,
  studentId: number,
  lines: ReturnType<typeof feesOf>['lines'],
): void {
  for (const { vadovo_fee_id, fee_installment_id, label, amount_cents, due_date } of lines)
    school.create('student-fees', {
      student_user_id: studentId,
      vadovo_fee_id,
      fee_installment_id,
      label,
      total_cents: amount_cents,
      due_date,
    });
}

export function classOf(school: School, classId: unknown, yearId: unknown): Row<SchoolClass> {
  const found = school.get<SchoolClass>('vadovo-classes', classId);
  if (found?.vadovo_year_id === Number(yearId)) return found;
  return refuse(422, "La classe n'existe pas dans cette année scolaire.");
}

export const isRegistration = ({ label }: { label: string }) =>
  /(^|[\s'’])inscription/i.test(label);

/**
 * The registration fee that an admission form names. It is owed also where the class has no such tariff.
 * "Paid", it is a payment; what exceeds the fee goes to the next lines.
 */
export function takeRegistrationFee({ school, user }: Call, pupilId: number, form: Fields): void {
  const amount_cents = Math.round(Number(form['registration_fee_amount']) * 100);
  if (!(amount_cents > 0)) return;
  const registered = String(form['registration_date'] ?? '');
  if (!feeLines(school, { student_user_id: pupilId }).some(isRegistration))
    school.create<FeeLine>('student-fees', {
      student_user_id: pupilId,
      vadovo_fee_id: null,
      vadovo_year_id: Number(form['requested_vadovo_year_id']) || runningYear(school)?.id,
      label: "Frais d'inscription",
      total_cents: amount_cents,
      due_date: registered || null,
    });
  if (form['payment_status'] !== 'paid') return;
  const payment = {
    amount_cents,
    payment_method: String(form['payment_method'] || 'cash'),
    // Money that is here was not received tomorrow.
    paid_at: registered && registered < day() ? registered : day(),
    reference: isEmpty(form['receipt_reference']) ? null : String(form['receipt_reference']),
    received_by: { name: user.name, role: user.role },
  };
  spread(school, pupilId, payment, isRegistration);
}

/** Gives each pupil the lines of the fees of which they have none yet. */
export function provision({ school, body }: Call) {
  const { id, vadovo_year_id } = classOf(school, body['vadovo_class_id'], body['vadovo_year_id']);
  const chosen = (body['optional_vadovo_fee_ids'] ?? []) as number[];
  const lines = feesOf(school, vadovo_year_id, id).lines.filter(
    ({ is_optional, vadovo_fee_id }) => !is_optional || chosen.includes(vadovo_fee_id),
  );
  const pupils = new Set(((body['student_user_ids'] ?? []) as unknown[]).map(Number));
  const skipped = [...pupils].filter((user_id) => {
    if (!school.find('enrollments', { user_id, vadovo_class_id: id, status: 'active' }))
      return true;
    const held = new Set(
      school
        .list<{ vadovo_fee_id: number }>('student-fees', { student_user_id: user_id })
        .map(({ vadovo_fee_id }) => vadovo_fee_id),
    );
    const missing = lines.filter(({ vadovo_fee_id }) => !held.has(vadovo_fee_id));
    charge(school, user_id, missing);
    return !missing.length;
  });
  return { provisioned_count: pupils.size - skipped.length, skipped };
}
