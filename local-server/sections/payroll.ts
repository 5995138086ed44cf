import { formatFrancs } from '../../src/app/ui/money.ts';
import {
  addProfile,
  ADMINISTRATION,
  createAccount,
  LEADERS,
  OFFICE,
  STAFF,
  type User,
} from '../school/accounts.ts';
import { onePagePdf } from '../server/pdf.ts';
import { type Call, refuse, Reply, type Section } from '../server/section.ts';
import { day, DEMO_PASSWORD, pick } from '../seed/seed.ts';
import type { Fields, Row, School } from '../server/store.ts';
import { utcDay } from './student-attendance.ts';

interface HrProfile {
  first_name: string;
  last_name: string;
  contract_type: 'fixed' | 'hourly' | 'hybrid';
  base_salary_cents: number | null;
  hourly_rate_cents: number | null;
  is_active: boolean;
}

type Teacher = Row<User & { profile?: HrProfile | null }>;

const ATTENDANCES = ['present', 'late', 'absent', 'excused'] as const;

interface Attendance {
  teacher_user_id: number;
  attendance_date: string;
  status: (typeof ATTENDANCES)[number];
}

interface ClassSubject {
  vadovo_class_id: number;
  subject_id: number;
  teacher_user_id: number | null;
  weekly_hours: number | string | null;
}

interface CourseLog {
  class_subject_id: number;
  teacher_user_id: number;
  session_date: string;
  hours: number;
  notes: string | null;
  status: 'pending' | 'validated' | 'rejected';
}

const SCORES = [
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
interface Payroll extends Month {
  teacher_user_id: number;
  contract_type: HrProfile['contract_type'];
  attendance_rate: number;
  absence_count: number;
  late_count: number;
  validated_hours: number;
  hours_completion_rate: number;
  gross_amount_cents: number;
  net_amount_cents: number;
  is_qualified: boolean;
  qualification_notes: string | null;
  status: 'draft' | 'approved' | 'paid';
}

interface Payment {
  teacher_payroll_id: number;
  amount_cents: number;
  payment_method: string;
  paid_at: string;
  reference: string | null;
}

const METHODS: Record<string, string> = {
  cash: 'Espèce',
  orange_money: 'Orange Money',
  wave: 'Wave',
  bank_transfer: 'Virement bancaire',
};

const teachersOf = (school: School) => school.list<Teacher>('users', { role: 'teacher' });
const isDay = (value: unknown) => /^\d{4}-\d{2}-\d{2}$/.test(String(value));
const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);
const toOneDecimal = (value: number) => Math.round(value * 10) / 10;

function monthOf(fields: Fields): Month {
  const [period_year, period_month] = [fields['period_year'], fields['period_month']].map(Number);
  if (!(period_year >= 1000 && period_month >= 1 && period_month <= 12))
    refuse(422, 'Le mois manque.');
  return { period_year, period_month };
}

const daysIn = ({ period_year, period_month }: Month) =>
  `${period_year}-${String(period_month).padStart(2, '0')}-`;

function teacherById(school: School, id: unknown): Teacher {
  const teacher = school.get<Teacher>('users', id);
  return teacher?.role === 'teacher' ? teacher : refuse(422, "Cet enseignant n'existe pas.");
}

function teacherView(school: School, id: number) {
  const teacher = school.get<Teacher>('users', id);
  return { name: teacher?.name, teacher_profile: teacher?.profile ?? null };
}

function lineView(school: School, line: Row<ClassSubject> | undefined) {
  return {
    ...line,
    vadovo_class: school.get('vadovo-classes', line?.vadovo_class_id),
    subject: school.get('subjects', line?.subject_id),
  };
}

const payrollView = (school: School, payroll: Row<Payroll>) => ({
  ...payroll,
  teacher: teacherView(school, payroll.teacher_user_id),
  salary_payments: school.list('teacher-salary-payments', { teacher_payroll_id: payroll.id }),
});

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

  const hours = sum(
    school
      .list<CourseLog>('teacher-course-logs', { teacher_user_id, status: 'validated' })
      .filter(({ session_date }) => session_date.startsWith(daysIn(month)))
      .map((log) => log.hours),
  );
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
    hours_completion_rate: planned ? Math.round((hours / planned) * 100) : 0,
    gross_amount_cents: Math.round(gross),
    net_amount_cents: net,
    is_qualified: !objections.length,
    qualification_notes: objections.join(' ') || null,
    status: 'draft',
  };
}

/** Renews what is not paid. */
function generate(school: School, month: Month, teachers = teachersOf(school)): void {
  for (const teacher of teachers) {
    if (!teacher.profile?.is_active) continue;
    const whose = { teacher_user_id: teacher.id, ...month };
    if (school.find<Payroll>('teacher-payrolls', whose)?.status === 'paid') continue;
    school.put('teacher-payrolls', whose, calculate(school, teacher, teacher.profile, month));
  }
}

function pay(school: School, payroll: Row<Payroll>, fields: Fields): Row<Payment> {
  if (payroll.status === 'paid') refuse(422, 'Cette paie est déjà réglée.');
  if (!payroll.is_qualified) refuse(422, "Cette paie n'est pas qualifiée.");
  if (!isDay(fields['paid_at'])) refuse(422, 'La date de paiement manque.');
  if (!METHODS[String(fields['payment_method'])]) refuse(422, "Ce mode de paiement n'existe pas.");
  school.change('teacher-payrolls', payroll.id, { status: 'paid' });
  return school.create<Payment>('teacher-salary-payments', {
    teacher_payroll_id: payroll.id,
    amount_cents: payroll.net_amount_cents,
    payment_method: fields['payment_method'],
    paid_at: fields['paid_at'],
    reference: fields['reference'] ?? null,
  });
}

function receipt(school: School, payment: Row<Payment>): Uint8Array {
  const payroll = school.get<Payroll>('teacher-payrolls', payment.teacher_payroll_id);
  if (!payroll) return refuse(404);
  const { name } = teacherView(school, payroll.teacher_user_id);
  const lines: [string, string][] = [
    ['Enseignant', name ?? ''],
    ['Période', `${String(payroll.period_month).padStart(2, '0')}/${payroll.period_year}`],
    ['Heures validées', `${payroll.validated_hours} h`],
    ['Salaire brut', `${formatFrancs(payroll.gross_amount_cents)} GNF`],
    ['Net payé', `${formatFrancs(payment.amount_cents)} GNF`],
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

function pendingLog(call: Call): Row<CourseLog> {
  const log = call.school.get<CourseLog>('teacher-course-logs', call.id) ?? refuse(404);
  if (log.status !== 'pending') refuse(422, 'Ce cours est déjà jugé.');
  return log;
}

/** The founder who teaches civics by the hour. */
function seedTeachingFounder(school: School): Teacher {
  const [first_name, last_name] = ['Nènè', 'Soumah'];
  const founder = createAccount(
    school,
    {
      name: `${first_name} ${last_name}`,
      email: 'fondatrice@ecole.test',
      role: 'teacher',
      phone: '+224 620 11 22 33',
      profile: {
        first_name,
        last_name,
        phone: '+224 620 11 22 33',
        diploma: 'Master',
        specialty: 'Éducation civique',
        contract_type: 'hourly',
        base_salary_cents: 0,
        hourly_rate_cents: 40_000,
        payment_method_preference: 'orange_money',
        hire_date: day(-900),
        is_active: true,
      },
    },
    DEMO_PASSWORD,
  );
  addProfile(school, founder, 'founder');
  const civics = school.find('subjects', { name: 'Éducation civique' });
  for (const name of ['11ème Année', '12ème Année'])
    school.create('class-subjects', {
      vadovo_class_id: school.find('vadovo-classes', { name })?.id,
      subject_id: civics?.id,
      coefficient: 1,
      weekly_hours: '2',
      teacher_user_id: founder.id,
    });
  return founder as Teacher;
}

/** Attendance and hours of every weekday from this day on, up to the end of its month or today. */
function seedDays(school: School, teachers: readonly Teacher[], from: string): void {
  const lines = teachers.map(({ id }) =>
    school.list<ClassSubject>('class-subjects', { teacher_user_id: id }),
  );
  for (let date = new Date(from); ; date.setUTCDate(date.getUTCDate() + 1)) {
    const today = date.toISOString().slice(0, 10);
    if (!today.startsWith(from.slice(0, 8)) || today > utcDay()) return;
    if (date.getUTCDay() % 6 === 0) continue;
    const n = date.getUTCDate();
    teachers.forEach(({ id: teacher_user_id }, t) => {
      const chance = (t * 7 + n * 5) % 23;
      // One of them is away too often to be paid.
      const status = t === 4 && n % 2 ? 'absent' : (ATTENDANCES[chance - 19] ?? 'present');
      school.create('teacher-attendances', { teacher_user_id, attendance_date: today, status });
      if (status === 'absent' || status === 'excused' || (t + n) % 3 || !lines[t].length) return;
      school.create('teacher-course-logs', {
        teacher_user_id,
        class_subject_id: pick(lines[t], n).id,
        session_date: today,
        hours: pick([2, 3, 1.5, 4], t + n),
        notes: n % 5 ? null : 'Révision du chapitre',
        status: pick(['validated', 'validated', 'pending', 'validated', 'rejected'], t * 3 + n),
      });
    });
  }
}

export default {
  /** Last month is complete and mostly paid; the running one is recorded up to today. */
  seed(school) {
    if (school.record?.type === 'revision_group') return;
    const founder = seedTeachingFounder(school);
    const teachers = teachersOf(school).filter(({ profile }) => profile);
    const thisMonth = `${utcDay().slice(0, 8)}01`;
    const before = new Date(thisMonth);
    before.setUTCMonth(before.getUTCMonth() - 1);
    const lastMonth = before.toISOString().slice(0, 10);
    seedDays(school, teachers, lastMonth);
    seedDays(school, teachers, thisMonth);

    const [period_year, period_month] = lastMonth.split('-').map(Number);
    const month = { period_year, period_month };
    teachers.slice(0, 9).forEach(({ id }, t) => {
      const marks = SCORES.map((_, s) => 11 + ((t * 3 + s * 2) % 8));
      school.create('teacher-performances', {
        teacher_user_id: id,
        ...month,
        ...Object.fromEntries(SCORES.map((name, s) => [name, marks[s]])),
        notes: t % 3 ? null : 'Toujours à l’heure.',
        overall_score: toOneDecimal(sum(marks) / marks.length),
      });
    });
    generate(school, month);
    const payable = school
      .list<Payroll>('teacher-payrolls', month)
      .filter((payroll) => payroll.is_qualified && payroll.teacher_user_id !== founder.id);
    school.change('teacher-payrolls', payable[1].id, { status: 'approved' });
    payable.slice(2).forEach((payroll, n) =>
      pay(school, payroll, {
        payment_method: pick(Object.keys(METHODS), n),
        paid_at: thisMonth,
        reference: n % 3 ? `SAL-${payroll.id}` : null,
      }),
    );
  },

  routes(api) {
    /** The sheet of the day: everybody once, with the attendance recorded so far. */
    api.get('/teacher-attendances/daily-sheet', (call) => {
      call.only(ADMINISTRATION);
      const attendance_date = call.query['attendance_date'] || utcDay();
      const records = call.school.list<Attendance>('teacher-attendances', { attendance_date });
      return {
        data: teachersOf(call.school).map(({ id, name }) => ({
          teacher_user_id: id,
          teacher_name: name,
          attendance: records.find(({ teacher_user_id }) => teacher_user_id === id) ?? null,
        })),
      };
    });

    api.post('/teacher-attendances/bulk', (call) => {
      call.only(OFFICE);
      const { attendance_date, entries } = call.body;
      if (!isDay(attendance_date)) refuse(422, 'Le jour manque.');
      for (const { teacher_user_id, status } of (entries ?? []) as Attendance[]) {
        teacherById(call.school, teacher_user_id);
        if (!ATTENDANCES.includes(status)) refuse(422, "Ce statut n'existe pas.");
        call.school.put('teacher-attendances', { teacher_user_id, attendance_date }, { status });
      }
      return { data: call.school.list('teacher-attendances', { attendance_date }) };
    });

    api.get('/class-subjects/my-assignments', (call) => {
      call.only(STAFF);
      const own = { teacher_user_id: call.user.id };
      return {
        data: call.school
          .list<ClassSubject>('class-subjects', own)
          .map((line) => lineView(call.school, line)),
      };
    });

    api.get('/teacher-course-logs', (call) => {
      call.only(ADMINISTRATION);
      const { period_year, period_month, status, teacher_user_id } = call.query;
      const where = {
        ...(status && { status }),
        ...(teacher_user_id && { teacher_user_id: Number(teacher_user_id) }),
      };
      const data = call.school
        .list<CourseLog>('teacher-course-logs', where)
        .filter(({ session_date }) => {
          const [year, month] = session_date.split('-').map(Number);
          return (
            (!period_year || year === Number(period_year)) &&
            (!period_month || month === Number(period_month))
          );
        })
        .sort((a, b) => b.session_date.localeCompare(a.session_date))
        .map((log) => ({
          ...log,
          class_subject: lineView(
            call.school,
            call.school.get<ClassSubject>('class-subjects', log.class_subject_id),
          ),
        }));
      return { data };
    });

    api.post('/teacher-course-logs', ({ school, user, body }) => {
      const line = school.get<ClassSubject>('class-subjects', body['class_subject_id']);
      if (line?.teacher_user_id !== user.id) return refuse(403);
      const [hours, session_date] = [Number(body['hours']), String(body['session_date'])];
      if (!(hours >= 0.5 && hours <= 12 && Number.isInteger(hours * 2)))
        refuse(422, 'Entre une demi-heure et douze heures, par demi-heures.');
      if (!isDay(session_date) || session_date > utcDay()) refuse(422, "Ce jour n'est pas passé.");
      const data = school.create('teacher-course-logs', {
        class_subject_id: line.id,
        teacher_user_id: user.id,
        session_date,
        hours,
        notes: body['notes'] ?? null,
        status: 'pending',
      });
      return { data };
    });

    api.post('/teacher-course-logs/:id/validate', (call) => {
      call.only(LEADERS);
      const { status } = call.body;
      if (status !== 'validated' && status !== 'rejected') refuse(422, "Ce statut n'existe pas.");
      return { data: call.school.change('teacher-course-logs', pendingLog(call).id, { status }) };
    });

    api.delete('/teacher-course-logs/:id', (call) => {
      const log = pendingLog(call);
      if (log.teacher_user_id !== call.user.id) call.only(LEADERS);
      call.school.remove('teacher-course-logs', log.id);
      return { message: 'Supprimé.' };
    });

    api.get('/teacher-performances', (call) => {
      call.only(ADMINISTRATION);
      const { teacher_user_id } = call.query;
      const data = call.school
        .list<{ teacher_user_id: number }>('teacher-performances', {
          ...monthOf(call.query),
          ...(teacher_user_id && { teacher_user_id: Number(teacher_user_id) }),
        })
        .map((row) => ({ ...row, teacher: teacherView(call.school, row.teacher_user_id) }));
      return { data };
    });

    api.post('/teacher-performances', (call) => {
      call.only(LEADERS);
      const { school, body } = call;
      const whose = {
        teacher_user_id: teacherById(school, body['teacher_user_id']).id,
        ...monthOf(body),
      };
      const marks = SCORES.map((name) => body[name] as number);
      if (!marks.every((mark) => typeof mark === 'number' && mark >= 0 && mark <= 20))
        refuse(422, 'Chaque note va de 0 à 20.');
      school.put('teacher-performances', whose, {
        ...Object.fromEntries(SCORES.map((name, n) => [name, marks[n]])),
        notes: body['notes'] ?? null,
        overall_score: toOneDecimal(sum(marks) / marks.length),
      });
      return { data: school.find('teacher-performances', whose) };
    });

    api.get('/teacher-payrolls', (call) => {
      call.only(ADMINISTRATION);
      return {
        data: call.school
          .list<Payroll>('teacher-payrolls', { ...monthOf(call.query) })
          .map((payroll) => payrollView(call.school, payroll)),
      };
    });

    api.get('/teacher-payrolls/summary', (call) => {
      call.only(ADMINISTRATION);
      const payrolls = call.school.list<Payroll>('teacher-payrolls', { ...monthOf(call.query) });
      const qualified = payrolls.filter(({ is_qualified }) => is_qualified);
      const ids = new Set(payrolls.map(({ id }) => id));
      return {
        data: {
          total_teachers: payrolls.length,
          qualified_count: qualified.length,
          to_pay_count: qualified.filter(({ status }) => status !== 'paid').length,
          total_net_cents: sum(payrolls.map(({ net_amount_cents }) => net_amount_cents)),
          paid_cents: sum(
            call.school
              .list<Payment>('teacher-salary-payments')
              .filter(({ teacher_payroll_id }) => ids.has(teacher_payroll_id))
              .map(({ amount_cents }) => amount_cents),
          ),
        },
      };
    });

    api.post('/teacher-payrolls/generate', (call) => {
      call.only(OFFICE);
      const { school, body } = call;
      const month = monthOf(body);
      const teacher = body['teacher_user_id'];
      generate(school, month, teacher ? [teacherById(school, teacher)] : undefined);
      return {
        data: school
          .list<Payroll>('teacher-payrolls', { ...month })
          .map((payroll) => payrollView(school, payroll)),
      };
    });

    api.post('/teacher-payrolls/:id/pay', (call) => {
      call.only(OFFICE);
      const payroll = call.school.get<Payroll>('teacher-payrolls', call.id) ?? refuse(404);
      return { data: { payment: pay(call.school, payroll, call.body) } };
    });

    api.get('/teacher-salary-payments/:id/receipt-pdf', (call) => {
      call.only(OFFICE);
      const payment = call.school.get<Payment>('teacher-salary-payments', call.id) ?? refuse(404);
      const name = `recu-salaire-${payment.id}.pdf`;
      return new Reply(200, receipt(call.school, payment), { type: 'application/pdf', name });
    });
  },
} satisfies Section;
