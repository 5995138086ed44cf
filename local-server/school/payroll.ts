import { formatWholeAmount } from '../../src/app/ui/money.ts';
import { onePagePdf } from '../server/pdf.ts';
import { isDay, refuse } from '../server/section.ts';
import type { Fields, Row, School } from '../server/store.ts';
import type { Attendance } from './attendance.ts';
import { writeFromRegister } from './cash-register.ts';
import type { ClassSubject, CourseLog } from './course-hours.ts';
import { type HrProfile, type Teacher, teachersOf } from './teachers.ts';

export const SCORES = [
  'punctuality_score',
  'assiduity_score',
  'student_results_score',
  'discipline_score',
] as const;

interface Month {
  period_year: number;
  period_month: number;
}

/** All amounts are whole francs. */
export interface Payroll extends Month {
  teacher_user_id: number;
  contract_type: HrProfile['contract_type'];
  attendance_rate: number;
  absence_count: number;
  late_count: number;
  validated_hours: number;
  /** The hours that it pays. */
  course_log_ids: number[];
  hours_completion_rate: number;
  gross_amount_cents: number;
  net_amount_cents: number;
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

export const METHODS: Record<string, string> = {
  cash: 'Espèce',
  orange_money: 'Orange Money',
  wave: 'Wave',
  bank_transfer: 'Virement bancaire',
};

export const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);

export const toOneDecimal = (value: number) => Math.round(value * 10) / 10;

export function monthOf(fields: Fields): Month {
  const [period_year, period_month] = [fields['period_year'], fields['period_month']].map(Number);
  if (!(period_year >= 1000 && period_month >= 1 && period_month <= 12))
    refuse(422, 'Le mois manque.');
  return { period_year, period_month };
}

const daysIn = ({ period_year, period_month }: Month) =>
  `${period_year}-${String(period_month).padStart(2, '0')}-`;

export function teacherView(school: School, id: number) {
  const teacher = school.get<Teacher>('users', id);
  return { name: teacher?.name, teacher_profile: teacher?.profile ?? null };
}

/**
 * The validated hours of a month, and those of earlier months that were validated once their month was
 * paid: each hour is paid once.
 */
function hoursToPay(school: School, teacher_user_id: number, month: Month): Row<CourseLog>[] {
  const others = school
    .list<Payroll>('teacher-payrolls', { teacher_user_id, is_qualified: true })
    .filter((one) => daysIn(one) !== daysIn(month));
  const paid = others.filter(({ status }) => status === 'paid');
  const elsewhere = new Set(others.flatMap(({ course_log_ids }) => course_log_ids));
  return school
    .list<CourseLog>('teacher-course-logs', { teacher_user_id, status: 'validated' })
    .filter(({ id, session_date }) => {
      if (elsewhere.has(id)) return false;
      if (session_date.startsWith(daysIn(month))) return true;
      return (
        session_date < daysIn(month) && paid.some((one) => session_date.startsWith(daysIn(one)))
      );
    });
}

/** What a teacher has earned in a month, and whether it can be paid, from what was recorded. */
function calculate(school: School, teacher: Teacher, profile: HrProfile, month: Month) {
  const teacher_user_id = teacher.id;
  const attendances = school
    .list<Attendance>('teacher-attendances', { teacher_user_id })
    .filter(({ attendance_date }) => attendance_date.startsWith(daysIn(month)));
  const count = (status: Attendance['status']) =>
    attendances.filter((record) => record.status === status).length;
  const expected = attendances.length - count('excused');
  const rate = expected && ((count('present') + count('late')) / expected) * 100;

  const logs = hoursToPay(school, teacher_user_id, month);
  const hours = sum(logs.map((log) => log.hours));
  const planned =
    4 *
    sum(
      school
        .list<ClassSubject>('class-subjects', { teacher_user_id })
        .map(({ weekly_hours }) => Number(weekly_hours) || 0),
    );

  const base = profile.contract_type === 'hourly' ? 0 : (profile.base_salary_cents ?? 0);
  const hourly = profile.contract_type === 'fixed' ? 0 : (profile.hourly_rate_cents ?? 0);
  const gross = base + hours * hourly;
  const net = Math.max(0, Math.round(gross - (base / 22) * count('absent')));

  const score = school.find<{ overall_score: number }>('teacher-performances', {
    teacher_user_id,
    ...month,
  })?.overall_score;
  const objections = [
    rate < 75 && `Présence de ${toOneDecimal(rate)} %, inférieure à 75 %.`,
    net <= 0 && 'Aucun montant à payer.',
    score !== undefined && score < 10 && `Note globale de ${score}/20, inférieure à 10.`,
  ].filter(Boolean);
  return {
    contract_type: profile.contract_type,
    attendance_rate: toOneDecimal(rate),
    absence_count: count('absent'),
    late_count: count('late'),
    validated_hours: hours,
    course_log_ids: logs.map(({ id }) => id),
    hours_completion_rate: planned ? Math.round((hours / planned) * 100) : 0,
    gross_amount_cents: Math.round(gross),
    net_amount_cents: net,
    is_qualified: !objections.length,
    qualification_notes: objections.join(' ') || null,
    status: 'draft',
  };
}

/** Renews what is not paid. */
export function generate(school: School, month: Month, teachers = teachersOf(school)): void {
  for (const teacher of teachers) {
    if (!teacher.profile?.is_active) continue;
    const whose = { teacher_user_id: teacher.id, ...month };
    if (school.find<Payroll>('teacher-payrolls', whose)?.status === 'paid') continue;
    school.put('teacher-payrolls', whose, calculate(school, teacher, teacher.profile, month));
  }
}

export function pay(school: School, payroll: Row<Payroll>, fields: Fields): Row<Payment> {
  if (payroll.status === 'paid') refuse(422, 'Cette paie est déjà réglée.');
  if (!payroll.is_qualified) refuse(422, "Cette paie n'est pas qualifiée.");
  const seen = fields['net_amount_cents'];
  if (seen !== undefined && seen !== payroll.net_amount_cents)
    refuse(422, `Ce salaire est maintenant de ${formatWholeAmount(payroll.net_amount_cents)} GNF.`);
  if (!isDay(fields['paid_at'])) refuse(422, 'La date de paiement manque.');
  if (!METHODS[String(fields['payment_method'])]) refuse(422, "Ce mode de paiement n'existe pas.");
  school.change('teacher-payrolls', payroll.id, { status: 'paid' });
  const payment = school.create<Payment>('teacher-salary-payments', {
    teacher_payroll_id: payroll.id,
    amount_cents: payroll.net_amount_cents,
    payment_method: fields['payment_method'],
    paid_at: fields['paid_at'],
    reference: fields['reference'] ?? null,
  });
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

export function receipt(school: School, payment: Row<Payment>): Uint8Array {
  const payroll = school.get<Payroll>('teacher-payrolls', payment.teacher_payroll_id);
  if (!payroll) return refuse(404);
  const { name } = teacherView(school, payroll.teacher_user_id);
  const lines: [string, string][] = [
    ['Enseignant', name ?? ''],
    ['Période', `${String(payroll.period_month).padStart(2, '0')}/${payroll.period_year}`],
    ['Heures validées', `${payroll.validated_hours} h`],
    ['Salaire brut', `${formatWholeAmount(payroll.gross_amount_cents)} GNF`],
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
