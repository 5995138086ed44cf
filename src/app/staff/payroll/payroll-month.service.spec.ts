/*
 * Checks in two tables the choice of what a payroll's row offers and the name shown for its
 * teacher. Neither needs the service or a request, since both are plain functions.
 */
import { teacherName, TeacherPayroll } from '../teacher-hr.model';
import { payrollOffer } from './payroll-month.service';

/**
 * Two payments, so that a receipt can be told to depend on the list and not on a single entry.
 */
const paid = { status: 'paid', salary_payments: [{ id: 3 }, { id: 7 }] };

// The cases fix the order of the rules: a paid row keeps its receipt even while a calculation
// waits, and a row that is not qualified offers nothing rather than a wait.
it.each<[Partial<TeacherPayroll>, 'payment' | 'calculation' | null, string | null]>([
  [{ is_qualified: true, status: 'draft' }, null, 'pay'],
  [{ is_qualified: true, status: 'approved' }, null, 'pay'],
  [{ is_qualified: false, status: 'draft' }, null, null],
  [{ is_qualified: true, status: 'draft' }, 'payment', 'paymentWaiting'],
  [{ is_qualified: true, status: 'draft' }, 'calculation', 'generateWaiting'],
  [{ is_qualified: false, status: 'draft' }, 'calculation', null],
  [{ is_qualified: true, ...paid }, null, 'receipt'],
  [{ is_qualified: false, ...paid }, 'calculation', 'receipt'],
  [{ is_qualified: true, status: 'paid', salary_payments: [] }, null, null],
  [{ is_qualified: true, status: 'paid' }, null, null],
])('a payroll %o with a waiting %s offers %s', (row, waiting, offer) => {
  const isWaiting = { payment: waiting === 'payment', calculation: waiting === 'calculation' };
  expect(payrollOffer(row as TeacherPayroll, isWaiting)).toBe(offer);
});

// The profile's names go before the account's name, and an empty first name leaves no blank in
// front of "Bah". With no name at all, the user id 12 gives "Enseignant #12".
it.each([
  [{ name: 'A. Bah', teacher_profile: { first_name: 'Awa', last_name: 'Bah' } }, 'Awa Bah'],
  [{ name: 'A. Bah', teacher_profile: { first_name: '', last_name: 'Bah' } }, 'Bah'],
  [{ name: 'A. Bah', teacher_profile: null }, 'A. Bah'],
  [{ name: null }, 'Enseignant #12'],
  [undefined, 'Enseignant #12'],
])('names the teacher %o as %s', (teacher, name) => {
  expect(teacherName({ teacher, teacher_user_id: 12 })).toBe(name);
});
