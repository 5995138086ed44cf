import { type Call, isEmpty, refuse } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';
import { day } from './dates.ts';
import { type FeeLine, feeLines, reprice, spread, useAdvance } from './fees.ts';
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

interface Part {
  vadovo_fee_id: number;
  fee_installment_id: number | null;
  is_optional: boolean;
  label: string;
  amount_cents: number;
  due_date: string | null;
}

/** A line for the fee, or for each of its instalments. */
function partsOf(school: School, tariff: Row<Tariff>): Part[] {
  const { id: vadovo_fee_id, is_optional, amount_cents, due_date = null } = tariff;
  const label = school.get<{ name: string }>('fee-types', tariff.fee_type_id)?.name ?? 'Frais';
  const whole = { vadovo_fee_id, fee_installment_id: null, is_optional };
  const instalments = instalmentsOf(school, { vadovo_fee_id, is_active: true });
  if (!instalments.length) return [{ ...whole, label, amount_cents, due_date }];
  return instalments.map((part) => ({
    ...whole,
    fee_installment_id: part.id,
    label: `${label}, ${part.label}`,
    amount_cents: part.amount_cents,
    due_date: part.due_date,
  }));
}

/** Of one type and year a pupil owes one obligatory fee; optional ones stand beside each other. */
export const isSameFee = (one: Row<Tariff>, other: Row<Tariff>) =>
  one.id === other.id ||
  (!one.is_optional &&
    !other.is_optional &&
    one.fee_type_id === other.fee_type_id &&
    one.vadovo_year_id === other.vadovo_year_id);

/** What a new pupil of a class is charged: its own price of a fee, else the one for all classes. */
export function feesOf(school: School, yearId: number, classId: number) {
  const all = school.list<Tariff>('vadovo-fees', { vadovo_year_id: yearId, is_active: true });
  const own = all.filter(({ vadovo_class_id }) => vadovo_class_id === classId);
  const general = all.filter(({ vadovo_class_id }) => !vadovo_class_id);
  const tariffs = [...own, ...general]
    .filter((tariff, n, before) => before.findIndex((other) => isSameFee(other, tariff)) === n)
    .sort((a, b) => a.id - b.id)
    .map((tariff) => ({
      ...tariff,
      fee_type: school.get<{ name: string }>('fee-types', tariff.fee_type_id) ?? null,
    }));
  const lines = tariffs.flatMap((tariff) => partsOf(school, tariff));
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
  enrollIn(school, pupilId, schoolClass.id);
  chargeMissing(school, pupilId, schoolClass, optionalFees);
}

/** Charges what a pupil lacks of the class's fees. False when that is nothing. */
function chargeMissing(
  school: School,
  student_user_id: number,
  { id, vadovo_year_id }: Row<SchoolClass>,
  optionalFees: readonly number[],
): boolean {
  const { mandatory_fees, optional_fees } = feesOf(school, vadovo_year_id, id);
  const chosen = optional_fees.filter((fee) => optionalFees.includes(fee.id));
  const held = school.list<FeeLine>('student-fees', { student_user_id });
  const tariffs = held.flatMap(
    ({ vadovo_fee_id }) => school.get<Tariff>('vadovo-fees', vadovo_fee_id) ?? [],
  );
  let registration = held.find(
    (line) => isRegistration(line) && isWithoutClass(school, line, vadovo_year_id),
  );
  let isCharged = false;
  for (const fee of [...mandatory_fees, ...chosen]) {
    // Whoever was charged the price of another class keeps it.
    const tariff = tariffs.find((known) => isSameFee(known, fee)) ?? fee;
    const own = held.filter(({ vadovo_fee_id }) => vadovo_fee_id === tariff.id);
    const missing = missingParts(partsOf(school, tariff), own);
    if (!missing.length) continue;
    isCharged = true;
    if (registration && !own.length && isRegistration(missing[0])) {
      reprice(school, registration.id, {
        vadovo_fee_id: fee.id,
        vadovo_year_id,
        label: fee.fee_type?.name,
        total_cents: sum(missing),
        due_date: missing[0].due_date,
      });
      registration = undefined;
    } else
      for (const { vadovo_fee_id, fee_installment_id, label, amount_cents, due_date } of missing)
        school.create<FeeLine>('student-fees', {
          student_user_id,
          vadovo_fee_id,
          fee_installment_id,
          label,
          total_cents: amount_cents,
          due_date,
        });
  }
  useAdvance(school, student_user_id);
  return isCharged;
}

/** The line of an admission before the pupil had a class: it takes the class's price and year. */
const isWithoutClass = (
  school: School,
  { vadovo_fee_id, vadovo_year_id, student_user_id: user_id }: FeeLine,
  yearId: number,
) =>
  !vadovo_fee_id &&
  !!vadovo_year_id &&
  (vadovo_year_id === yearId || !school.find('enrollments', { user_id, vadovo_year_id }));

/**
 * Of a fee charged in instalments, those that were added since: never more than a new pupil pays. A line
 * whose instalment has been replaced stands for the first one that the pupil doesn't have.
 */
function missingParts(parts: Part[], held: readonly FeeLine[]): Part[] {
  if (!held.length) return parts;
  if ([...parts, ...held].some(({ fee_installment_id }) => !fee_installment_id)) return [];
  const lacks = (lines: readonly Pick<FeeLine, 'fee_installment_id'>[]) => {
    const ids = new Set(lines.map(({ fee_installment_id }) => fee_installment_id));
    return ({ fee_installment_id }: Pick<FeeLine, 'fee_installment_id'>) =>
      !ids.has(fee_installment_id);
  };
  const replaced = held.filter(lacks(parts)).length;
  let left = sum(parts) - held.reduce((total, { total_cents }) => total + total_cents, 0);
  return parts
    .filter(lacks(held))
    .slice(replaced)
    .flatMap((part) => {
      const amount_cents = Math.max(0, Math.min(part.amount_cents, left));
      left -= amount_cents;
      return amount_cents ? [{ ...part, amount_cents }] : [];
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
 * "Paid", it is a payment, and what exceeds the fee goes to the next lines. "Partial", it is what was
 * received of the fee.
 */
export function takeRegistrationFee({ school, user }: Call, pupilId: number, form: Fields): void {
  const amount_cents = Math.round(Number(form['registration_fee_amount']) * 100);
  const status = form['payment_status'];
  const fee = feeLines(school, { student_user_id: pupilId }).filter(isRegistration);
  const whole = fee.reduce((total, { remaining_cents }) => total + remaining_cents, 0);
  if (status === 'partial' && (!(amount_cents > 0) || (fee.length && amount_cents >= whole))) {
    const reason = 'Saisissez le montant reçu';
    refuse(422, `${reason}.`, { registration_fee_amount: [reason] });
  }
  if (!(amount_cents > 0)) return;
  const registered = String(form['registration_date'] ?? '');
  if (!fee.length)
    school.create<FeeLine>('student-fees', {
      student_user_id: pupilId,
      vadovo_fee_id: null,
      vadovo_year_id: Number(form['requested_vadovo_year_id']) || runningYear(school)?.id,
      label: "Frais d'inscription",
      total_cents: amount_cents,
      due_date: registered || null,
    });
  if (status !== 'paid' && status !== 'partial') return;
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

/** Gives each pupil of a class the fees, and the instalments, that they lack. */
export function provision({ school, body }: Call) {
  const group = classOf(school, body['vadovo_class_id'], body['vadovo_year_id']);
  const chosen = (body['optional_vadovo_fee_ids'] ?? []) as number[];
  const pupils = new Set(((body['student_user_ids'] ?? []) as unknown[]).map(Number));
  const skipped = [...pupils].filter(
    (user_id) =>
      !school.find('enrollments', { user_id, vadovo_class_id: group.id, status: 'active' }) ||
      !chargeMissing(school, user_id, group, chosen),
  );
  return { provisioned_count: pupils.size - skipped.length, skipped };
}
