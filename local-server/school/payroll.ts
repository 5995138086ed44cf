/*
 * Works out what teachers earn in a month, pays it and prints the receipt. generate stores a draft
 * for each teacher and month through calculate, and renews it until it is paid. payable takes the
 * advances off a draft at the moment it is asked; pay does the same, then stores the final net,
 * creates the payment and books the expense. Paid payrolls still matter afterwards: hoursToPay
 * reads their hours and rates to decide what a later month owes.
 */
import { formatAppDate } from '../../src/app/ui/dates.ts';
import { formatWholeAmount } from '../../src/app/ui/money.ts';
import { onePagePdf } from '../server/pdf.ts';
import { isDay, refuse } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';
import { advances, type Pay } from './advances.ts';
import type { Attendance } from './attendance.ts';
import { writeFromRegister } from './cash-register.ts';
import { type CourseLog, isTaughtOn, lessonsOfTeacher, weeklyHours } from './course-hours.ts';
import { isToCome } from './dates.ts';
import { type HrProfile, type Teacher, teachersOf } from './teachers.ts';

export const SCORES = [
  'punctuality_score',
  'assiduity_score',
  'student_results_score',
  'discipline_score',
] as const;

type Month = Pick<Pay, 'period_year' | 'period_month'>;

/** All amounts are whole francs. */
export interface Payroll extends Pay {
  contract_type: HrProfile['contract_type'];
  attendance_rate: number;
  absence_count: number;
  late_count: number;
  validated_hours: number;
  /** The hours that it pays. */
  course_log_ids: number[];
  hours_completion_rate: number;
  /** What an hour of this month is worth, also one that is validated after it was paid. */
  hourly_rate_cents: number;
  gross_amount_cents: number;
  is_qualified: boolean;
  qualification_notes: string | null;
  status: 'draft' | 'approved' | 'paid';
}

export interface Payment {
  teacher_payroll_id: number;
  amount_cents: number;
  payment_method: string;
  paid_at: string;
  reference: string | null;
}

/**
 * pay accepts these keys and receipt prints the names, so a key that stored payments carry must
 * stay.
 */
export const METHODS: Record<string, string> = {
  cash: 'Espèce',
  orange_money: 'Orange Money',
  wave: 'Wave',
  bank_transfer: 'Virement bancaire',
};

export const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);

export const toOneDecimal = (value: number) => Math.round(value * 10) / 10;

/**
 * The condition is negated as a whole so that a missing field, which becomes NaN, is refused too.
 * Months count from 1.
 */
export function monthOf(fields: Fields): Month {
  const [period_year, period_month] = [fields['period_year'], fields['period_month']].map(Number);
  if (!(period_year >= 1000 && period_month >= 1 && period_month <= 12))
    refuse(422, 'Le mois manque.');
  return { period_year, period_month };
}

/**
 * The beginning that the days of a month share, such as '2025-03-'. As text it sorts after
 * '2025-02-28' and before '2025-03-01', so < picks out earlier months.
 */
const daysIn = ({ period_year, period_month }: Month) =>
  `${period_year}-${String(period_month).padStart(2, '0')}-`;

export function teacherView(school: School, id: number) {
  const teacher = school.get<Teacher>('users', id);
  return { name: teacher?.name, teacher_profile: teacher?.profile ?? null };
}

/** The part of a month's weekdays that counts. */
function shareOf(
  { period_year, period_month }: Month,
  isCounted: (day: string) => boolean,
): number {
  // Tries 31 days for each month: 31 April becomes 1 May and is dropped. getUTCDay() % 6 is 0 on
  // Sunday (0) and Saturday (6). UTC throughout keeps toISOString from shifting the day.
  const days = Array.from(
    { length: 31 },
    (_, n) => new Date(Date.UTC(period_year, period_month - 1, n + 1)),
  )
    .filter((date) => date.getUTCMonth() === period_month - 1 && date.getUTCDay() % 6)
    .map((date) => date.toISOString().slice(0, 10));
  // February 2025 has 20 weekdays; whoever starts on the 17th has 10 of them, a share of 0.5.
  return days.filter(isCounted).length / days.length;
}

/**
 * The validated hours of a month, and those of earlier months that were validated once their month was
 * paid: each hour is paid once, at the rate of its own month.
 */
function hoursToPay(school: School, teacher_user_id: number, month: Month, rate: number) {
  // The month's own payroll is left out, since its hours have to be counted afresh on each
  // renewal. Drafts of other months hold on to their hours as well.
  const others = school
    .list<Payroll>('teacher-payrolls', { teacher_user_id, is_qualified: true })
    .filter((one) => daysIn(one) !== daysIn(month));
  const elsewhere = new Set(others.flatMap(({ course_log_ids }) => course_log_ids));
  return school
    .list<CourseLog>('teacher-course-logs', { teacher_user_id, status: 'validated' })
    .flatMap((log) => {
      if (elsewhere.has(log.id)) return [];
      if (log.session_date.startsWith(daysIn(month))) return [{ ...log, rate, isLate: false }];
      // A lesson of 28 January that is validated after January was paid comes into February's
      // payroll, at January's rate. If January is still unpaid, the lesson is left to January's
      // own payroll.
      const own = others.find((one) => log.session_date.startsWith(daysIn(one)));
      return own?.status === 'paid' && log.session_date < daysIn(month)
        ? [{ ...log, rate: own.hourly_rate_cents ?? rate, isLate: true }]
        : [];
    });
}

/** Whoever has left the school was there on the last day on which a roll or a lesson knows them. */
function lastDayOf(school: School, teacher_user_id: number, rolls: readonly Attendance[]): string {
  const lessons = school.list<CourseLog>('teacher-course-logs', {
    teacher_user_id,
    status: 'validated',
  });
  const days = [
    ...rolls
      .filter(({ status }) => status === 'present' || status === 'late')
      .map(({ attendance_date }) => attendance_date),
    ...lessons.map(({ session_date }) => session_date),
  ];
  return days.sort().at(-1) ?? '';
}

/** Where nobody called the roll, nobody was missed. */
function presence(rolls: readonly Attendance[]) {
  const count = (status: Attendance['status']) =>
    rolls.filter((record) => record.status === status).length;
  // Excused days are not expected ones. Of 10 rolls with 1 excused and 3 absent, 3 of 9 are
  // missed, which gives 66.7. With none expected, && yields 0 and the rate is 100.
  const expected = rolls.length - count('excused');
  return {
    attendance_rate: toOneDecimal(100 - (expected && (count('absent') / expected) * 100)),
    absence_count: count('absent'),
    late_count: count('late'),
  };
}

/** What the timetable foresees for a teacher, by the year in which the month lies. */
const plannedHours = (school: School, teacher: number, month: Month) =>
  4 *
  sum(
    lessonsOfTeacher(school, teacher)
      .filter((lesson) => isTaughtOn(lesson, `${daysIn(month)}28`))
      .map(weeklyHours),
  );

/** What a teacher has earned in a month, from what was recorded. Absences reduce it; they block nothing. */
function calculate(school: School, { id }: Teacher, profile: HrProfile, month: Month) {
  const { contract_type, hire_date, is_active } = profile;
  // An hourly contract ignores the base salary and a fixed one the hourly rate; another type can
  // earn both.
  const salary = contract_type === 'hourly' ? 0 : (profile.base_salary_cents ?? 0);
  const rate = contract_type === 'fixed' ? 0 : (profile.hourly_rate_cents ?? 0);
  const rolls = school.list<Attendance>('teacher-attendances', { teacher_user_id: id });
  const from = hire_date?.slice(0, 10) ?? '';
  // As text, '9' sorts after a date such as '2025-06-30', so an active teacher has no last day.
  const until = is_active ? '9' : lastDayOf(school, id, rolls);
  const isEmployed = (date: string) => date >= from && date <= until;
  const days = presence(
    rolls.filter(({ attendance_date: date }) => date.startsWith(daysIn(month)) && isEmployed(date)),
  );
  const logs = hoursToPay(school, id, month, rate);
  // Late hours are paid but kept out of the completion rate, which measures this month against its
  // own timetable.
  const ofMonth = logs.filter(({ isLate }) => !isLate);
  const planned = plannedHours(school, id, month);

  const base = salary * shareOf(month, isEmployed);
  // An absence costs one day of 22, whatever the month has: whoever was there at all has earned one.
  const missed = rolls.flatMap((roll) => (roll.status === 'absent' ? roll.attendance_date : []));
  const wasThere = shareOf(month, (date) => isEmployed(date) && !missed.includes(date));
  // With a salary of 2,200,000 for a full month, 2 absences cost 200,000. Absent on 22 of 23
  // weekdays, somebody loses 21 days and keeps 100,000; absent on all of them, 22 days and thus
  // the whole salary.
  const unpaid = wasThere ? Math.min(days.absence_count, 21) : 22;
  const forHours = sum(logs.map(({ hours, rate }) => hours * rate));
  // The floor of 0 holds for the salary alone, so that absences do not eat into the pay for hours
  // taught. It is needed when somebody was hired late in the month: the base shrinks, but an
  // absence still costs a full twenty-second of the salary.
  const net = Math.round(Math.max(0, base - (salary / 22) * unpaid) + forHours);
  // The first that applies is kept, so the order matters: the general reason comes last, as it
  // applies to whatever got that far.
  const objections: [applies: boolean, reason: string][] = [
    [net > 0, ''],
    [!shareOf(month, (date) => date >= from), `Engagement le ${formatAppDate(from)}.`],
    [!salary && !rate, 'Le contrat ne fixe aucun salaire.'],
    [!salary, 'Aucune heure validée.'],
    [true, 'Absences sur tout le mois.'],
  ];
  return {
    contract_type,
    ...days,
    validated_hours: sum(logs.map(({ hours }) => hours)),
    course_log_ids: logs.map((log) => log.id),
    hours_completion_rate:
      planned && Math.round((sum(ofMonth.map(({ hours }) => hours)) / planned) * 100),
    hourly_rate_cents: rate,
    gross_amount_cents: Math.round(base + forHours),
    net_amount_cents: net,
    is_qualified: net > 0,
    qualification_notes: objections.find(([applies]) => applies)?.[1] || null,
    status: 'draft',
  };
}

/** Renews what is not paid. */
export function generate(school: School, month: Month, teachers = teachersOf(school)): void {
  // The first day decides, so a month that is still running can be generated and renewed as more
  // is recorded.
  if (isToCome(`${daysIn(month)}01`)) refuse(422, "Ce mois n'a pas encore commencé.");
  for (const teacher of teachers) {
    if (!teacher.profile) continue;
    const whose = { teacher_user_id: teacher.id, ...month };
    // Has to come before put, which would otherwise overwrite amounts that were paid out.
    if (school.find<Payroll>('teacher-payrolls', whose)?.status === 'paid') continue;
    const payroll = calculate(school, teacher, teacher.profile, month);
    // Somebody who has left gets a payroll only if something is due; an active teacher gets one
    // anyway, with the reason in qualification_notes.
    if (teacher.profile.is_active || payroll.is_qualified)
      school.put('teacher-payrolls', whose, payroll);
  }
}

/** Payrolls as they would be paid now. A paid one stays as it was. */
export function payable(school: School): (payroll: Row<Payroll>) => Row<Payroll> {
  const { keptBackFrom } = advances(school);
  return (payroll) => {
    if (payroll.status === 'paid') return payroll;
    const kept_back = keptBackFrom(payroll);
    const kept = sum(kept_back.map(({ amount_cents }) => amount_cents));
    return { ...payroll, kept_back, net_amount_cents: payroll.net_amount_cents - kept };
  };
}

export function pay(school: School, draft: Row<Payroll>, fields: Fields): Row<Payment> {
  if (draft.status === 'paid') refuse(422, 'Cette paie est déjà réglée.');
  if (!draft.is_qualified) refuse(422, "Cette paie n'est pas qualifiée.");
  const payroll = payable(school)(draft);
  const { net_amount_cents, kept_back } = payroll;
  // The net that the caller was shown, if it was sent. Shown 2,000,000 while an advance of 300,000
  // has come in since, the caller is refused and told 1,700,000, instead of paying another sum
  // than expected.
  const seen = fields['net_amount_cents'];
  if (seen !== undefined && seen !== net_amount_cents)
    refuse(422, `Ce salaire est maintenant de ${formatWholeAmount(net_amount_cents)} GNF.`);
  if (!isDay(fields['paid_at'])) refuse(422, 'La date de paiement manque.');
  if (isToCome(String(fields['paid_at']))) refuse(422, 'La date de paiement est encore à venir.');
  if (!METHODS[String(fields['payment_method'])]) refuse(422, "Ce mode de paiement n'existe pas.");
  // From here on payable returns the payroll unchanged, so the reduced net and what was kept back
  // are stored together with the status.
  school.change('teacher-payrolls', payroll.id, { status: 'paid', net_amount_cents, kept_back });
  for (const { voucher_id } of kept_back ?? [])
    school.change('loan-disbursements', voucher_id, { teacher_user_id: payroll.teacher_user_id });
  const payment = school.create<Payment>('teacher-salary-payments', {
    teacher_payroll_id: payroll.id,
    amount_cents: net_amount_cents,
    payment_method: fields['payment_method'],
    paid_at: fields['paid_at'],
    reference: fields['reference'] ?? null,
  });
  // An advance may have taken the whole of it.
  if (!net_amount_cents) return payment;
  const { name = '' } = teacherView(school, payroll.teacher_user_id);
  writeFromRegister(school, {
    type: 'expense',
    amount_cents: payment.amount_cents,
    label: `Salaire ${String(payroll.period_month).padStart(2, '0')}/${payroll.period_year} - ${name}`,
    transacted_at: payment.paid_at,
    payment_method: payment.payment_method,
    beneficiary: name,
    reference: payment.reference,
    salary_payment_id: payment.id,
  });
  return payment;
}

/**
 * Takes hours, gross and deductions from the stored payroll and the net from the payment. As
 * generate passes over paid payrolls, a receipt printed again later shows the same figures.
 */
export function receipt(school: School, payment: Row<Payment>): Uint8Array {
  const payroll = school.get<Payroll>('teacher-payrolls', payment.teacher_payroll_id);
  if (!payroll) return refuse(404);
  const { name } = teacherView(school, payroll.teacher_user_id);
  const lines: [string, string][] = [
    ['Enseignant', name ?? ''],
    ['Période', `${String(payroll.period_month).padStart(2, '0')}/${payroll.period_year}`],
    ['Heures validées', `${payroll.validated_hours} h`],
    ['Salaire brut', `${formatWholeAmount(payroll.gross_amount_cents)} GNF`],
    ...(payroll.kept_back ?? []).map(({ reference, amount_cents }): [string, string] => [
      `Retenue du bon ${reference}`,
      `${formatWholeAmount(amount_cents)} GNF`,
    ]),
    ['Net payé', `${formatWholeAmount(payment.amount_cents)} GNF`],
    ['Mode de paiement', METHODS[payment.payment_method]],
    ['Date', payment.paid_at.split('-').reverse().join('/')],
    ['Référence', payment.reference ?? '-'],
  ];
  return onePagePdf([
    { text: school.record?.name ?? '', size: 14, bold: true },
    { text: `Reçu de salaire n° ${payment.id}`, size: 18, bold: true },
    { text: '' },
    ...lines.map(([label, value]) => ({ text: `${label} : ${value}` })),
  ]);
}
