import { OFFICE, passwordErrors } from '../school/accounts.ts';
import { admit, enrollIn, pupilView, type SchoolClass } from '../school/pupils.ts';
import { seedTariffs } from '../seed/registration.ts';
import { type Call, refuse, refuseWith, requireFields, type Section } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';
import { feeLines, paymentIn, spread } from './fees.ts';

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
    const { id: vadovo_fee_id, is_optional, amount_cents, due_date } = tariff;
    const label = tariff.fee_type?.name ?? 'Frais';
    const whole = { vadovo_fee_id, fee_installment_id: null as number | null, is_optional };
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

export function charge(
  school: School,
  studentId: number,
  lines: ReturnType<typeof feesOf>['lines'],
) {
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

/** What pupils still owe from this year and the ones before. */
function oldDebts(school: School): Map<number, number> {
  const current = school.find<{ starts_on: string }>('vadovo-years', { is_current: true });
  const later = new Set(
    school
      .list<{ starts_on: string }>('vadovo-years')
      .filter(({ starts_on }) => current && starts_on > current.starts_on)
      .flatMap(({ id }) => school.list('vadovo-fees', { vadovo_year_id: id }))
      .map(({ id }) => id),
  );
  const debts = new Map<number, number>();
  for (const line of feeLines(school)) {
    if (line.remaining_cents <= 0 || later.has(line.vadovo_fee_id ?? 0)) continue;
    const before = debts.get(line.student_user_id) ?? 0;
    debts.set(line.student_user_id, before + line.remaining_cents);
  }
  return debts;
}

const askedPupils = ({ body }: Call) =>
  Array.isArray(body['user_ids']) ? body['user_ids'].map(Number) : [];

const REQUIRED = [
  'first_name', 'last_name', 'birth_date', 'email', 'address_line', 'father_name', 'father_phone',
  'mother_name', 'mother_phone', 'emergency_contact',
]; // prettier-ignore

/** Pupil, class, fee lines and first payment: all of it or nothing. */
function enrolNewPupil(call: Call): unknown {
  call.only(['accounting']);
  const { school, body, user } = call;
  requireFields(body, REQUIRED);
  refuseWith(passwordErrors(body));
  const schoolClass = classOf(
    school,
    body['requested_vadovo_class_id'],
    body['requested_vadovo_year_id'],
  );
  const profile = Object.fromEntries(
    Object.entries(body).filter(([name]) => !/^(email|password|optional_|initial_)/.test(name)),
  );
  const chosen = (body['optional_vadovo_fee_ids'] ?? []) as number[];
  const lines = feesOf(school, schoolClass.vadovo_year_id, schoolClass.id).lines.filter(
    (line) => !line.is_optional || chosen.includes(line.vadovo_fee_id),
  );
  const account = { email: String(body['email']).trim(), password: String(body['password']) };
  const pupil = admit(school, account, profile);
  charge(school, pupil.id, lines);
  if (body['initial_payment_cents'] !== undefined) {
    const payment = {
      amount_cents: body['initial_payment_cents'],
      payment_method: body['initial_payment_method'],
      paid_at: body['initial_payment_paid_at'],
    };
    spread(school, pupil.id, paymentIn({ body: payment, user }));
  }
  return { data: pupilView(pupil, school) };
}

/** One enrolment for each pupil and year, with its mandatory fees. */
function reenrol(call: Call): unknown {
  call.only(OFFICE);
  const { school, body } = call;
  const { id: vadovo_class_id, vadovo_year_id } = classOf(
    school,
    body['vadovo_class_id'],
    body['vadovo_year_id'],
  );
  const debts = oldDebts(school);
  const lines = feesOf(school, vadovo_year_id, vadovo_class_id).lines.filter(
    ({ is_optional }) => !is_optional,
  );
  const results = askedPupils(call).map((user_id) => {
    const result = (status: string, reason: string) => ({
      user_id,
      status,
      reason,
      old_unpaid_cents: debts.get(user_id) ?? 0,
    });
    if (!school.find('users', { id: user_id, role: 'student' }))
      return result('echec', 'Élève introuvable.');
    if (school.find('enrollments', { user_id, vadovo_year_id }))
      return result('deja_inscrit', 'Déjà inscrit pour cette année scolaire.');
    enrollIn(school, user_id, vadovo_class_id);
    charge(school, user_id, lines);
    return result('promu', 'Inscription créée.');
  });
  return { data: results };
}

export default {
  routes(api) {
    api.get('/vadovo-fees/enrollment-preview', (call) => {
      call.only(OFFICE);
      const { vadovo_year_id, vadovo_class_id } = call.query;
      const schoolClass = classOf(call.school, vadovo_class_id, vadovo_year_id);
      return { data: feesOf(call.school, schoolClass.vadovo_year_id, schoolClass.id) };
    });

    api.post('/accounting/quick-student-enrollment', enrolNewPupil);

    api.post('/enrollments/reenroll-preview', (call) => {
      call.only(OFFICE);
      const debts = oldDebts(call.school);
      const rows = [...new Set(askedPupils(call))].map((user_id) => ({
        user_id,
        old_unpaid_cents: debts.get(user_id) ?? 0,
      }));
      return {
        data: {
          rows,
          total_old_unpaid_cents: rows.reduce((total, row) => total + row.old_unpaid_cents, 0),
          students_with_debt_count: rows.filter((row) => row.old_unpaid_cents).length,
        },
      };
    });

    api.post('/enrollments/reenroll', reenrol);
  },

  seed: seedTariffs,
} satisfies Section;
