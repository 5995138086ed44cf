/*
 * Handles teachers' monthly scores, payrolls and salary payments. A month read by `monthOf` from
 * the query or the body selects the rows throughout. The list, the summary and the answer after
 * generating all draw on `payrollsOf`, so their figures agree. Amounts, payments and receipts are
 * worked out by the school's payroll module; these routes check roles, find the rows and shape the
 * answers.
 */
import { ADMINISTRATION, OFFICE } from '../school/accounts.ts';
import {
  generate,
  monthOf,
  pay,
  payable,
  type Payment,
  type Payroll,
  receipt,
  SCORES,
  sum,
  teacherView,
  toOneDecimal,
} from '../school/payroll.ts';
import { teacherById } from '../school/teachers.ts';
import { refuse, Reply, type Section } from '../server/section.ts';
import type { Row, School } from '../server/store.ts';

/**
 * `payable(school)` is called once and gives the function that is then applied to each stored
 * payroll. Reading the table directly would skip that step.
 */
const payrollsOf = (school: School, month: ReturnType<typeof monthOf>): Row<Payroll>[] =>
  school.list<Payroll>('teacher-payrolls', { ...month }).map(payable(school));

const payrollViews = (school: School, month: ReturnType<typeof monthOf>) =>
  payrollsOf(school, month).map((payroll) => ({
    ...payroll,
    teacher: teacherView(school, payroll.teacher_user_id),
    salary_payments: school.list('teacher-salary-payments', { teacher_payroll_id: payroll.id }),
  }));

export default {
  routes(api) {
    api.get('/teacher-performances', (call) => {
      call.only(ADMINISTRATION);
      const { teacher_user_id } = call.query;
      // The teacher narrows the search only when given. The query holds text, so the id is turned
      // into a number to match the stored one.
      const data = call.school
        .list<{ teacher_user_id: number }>('teacher-performances', {
          ...monthOf(call.query),
          ...(teacher_user_id && { teacher_user_id: Number(teacher_user_id) }),
        })
        .map((row) => ({ ...row, teacher: teacherView(call.school, row.teacher_user_id) }));
      return { data };
    });

    api.post('/teacher-performances', (call) => {
      call.only(OFFICE);
      const { school, body } = call;
      // Serves as the key for both the `put` and the `find` below, so the answer is the row just
      // written for this teacher and month.
      const whose = {
        teacher_user_id: teacherById(school, body['teacher_user_id']).id,
        ...monthOf(body),
      };
      const marks = SCORES.map((name) => body[name] as number);
      // Refuses the whole set if one mark is missing, is text such as "12" or lies outside the
      // range; 0 and 20 themselves are allowed.
      if (!marks.every((mark) => typeof mark === 'number' && mark >= 0 && mark <= 20))
        refuse(422, 'Chaque note va de 0 à 20.');
      // The marks were read in the order of SCORES, so position n leads back to the right name.
      // The overall score is their plain mean, each weighing the same, which is why no mark may be
      // missing.
      school.put('teacher-performances', whose, {
        ...Object.fromEntries(SCORES.map((name, n) => [name, marks[n]])),
        notes: body['notes'] ?? null,
        overall_score: toOneDecimal(sum(marks) / marks.length),
      });
      return { data: school.find('teacher-performances', whose) };
    });

    api.get('/teacher-payrolls', (call) => {
      call.only(ADMINISTRATION);
      return { data: payrollViews(call.school, monthOf(call.query)) };
    });

    api.get('/teacher-payrolls/summary', (call) => {
      call.only(ADMINISTRATION);
      const payrolls = payrollsOf(call.school, monthOf(call.query));
      const qualified = payrolls.filter(({ is_qualified }) => is_qualified);
      // Payments are picked by the payroll they belong to, not by their own date, so a salary paid
      // late still counts for the month it was owed.
      const ids = new Set(payrolls.map(({ id }) => id));
      // With 10 payrolls, 8 of them qualified and 3 of those paid, `to_pay_count` is 5. The net
      // total covers all 10, qualified or not, so it may exceed what is left to pay plus what was
      // paid.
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
      // Naming a teacher limits the generation to that one, and an unknown one is looked up before
      // anything is generated. The answer shows the whole month in both cases.
      const teacher = body['teacher_user_id'];
      generate(school, month, teacher ? [teacherById(school, teacher)] : undefined);
      return { data: payrollViews(school, month) };
    });

    api.post('/teacher-payrolls/:id/pay', (call) => {
      call.only(OFFICE);
      // `pay` receives the payroll as stored, without the `payable` step that the lists apply.
      const payroll = call.school.get<Payroll>('teacher-payrolls', call.id) ?? refuse(404);
      return { data: { payment: pay(call.school, payroll, call.body) } };
    });

    api.get('/teacher-salary-payments/:id/receipt-pdf', (call) => {
      // Asks for the OFFICE roles, where the other reads here ask for ADMINISTRATION.
      call.only(OFFICE);
      const payment = call.school.get<Payment>('teacher-salary-payments', call.id) ?? refuse(404);
      const name = `recu-salaire-${payment.id}.pdf`;
      return new Reply(200, receipt(call.school, payment), { type: 'application/pdf', name });
    });
  },
} satisfies Section;
