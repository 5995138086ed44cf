import { addProfile, createAccount } from '../school/accounts.ts';
import { ATTENDANCES } from '../school/attendance.ts';
import type { ClassSubject } from '../school/course-hours.ts';
import { day, utcDay } from '../school/dates.ts';
import {
  generate,
  METHODS,
  pay,
  type Payroll,
  SCORES,
  sum,
  toOneDecimal,
} from '../school/payroll.ts';
import { type Teacher, teachersOf } from '../school/teachers.ts';
import type { School } from '../server/store.ts';
import { DEMO_PASSWORD, pick } from './people.ts';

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
      // One of them is paid by the hour, often away and never teaches: there is nothing to pay.
      const isIdle = t === 4;
      const status = isIdle && n % 2 ? 'absent' : (ATTENDANCES[chance - 19] ?? 'present');
      school.create('teacher-attendances', { teacher_user_id, attendance_date: today, status });
      if (isIdle || status === 'absent' || status === 'excused') return;
      if ((t + n) % 3 || !lines[t].length) return;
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

/** Last month is complete and mostly paid; the running one is recorded up to today. */
export function seedPayroll(school: School): void {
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
      // In cash the register would have to hold it.
      payment_method: pick(Object.keys(METHODS).slice(1), n),
      paid_at: thisMonth,
      reference: n % 3 ? `SAL-${payroll.id}` : null,
    }),
  );
}
