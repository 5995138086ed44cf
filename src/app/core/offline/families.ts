import { apiUrl } from '../../../environments/environment';

/** What is shown together: a write to one changes what the others show. */
const TOGETHER: readonly (readonly string[])[] = [
  [
    'student-fees',
    'payments',
    'fee-installments',
    'vadovo-fees',
    'discounts',
    'fee-types',
    'reports',
    'enrollments',
    'accounting',
    'parent-portal',
    'my-vadovo',
  ],
  [
    'accounting',
    'account-transactions',
    'invoices',
    'payments',
    'student-fees',
    'loan-disbursements',
    'teacher-payrolls',
    'teacher-salary-payments',
    'expense-categories',
  ],
  ['teacher-payrolls', 'teacher-attendances', 'teacher-course-logs', 'teacher-performances'],
  ['students', 'parents', 'enrollments', 'student-registration-drafts', 'students-import'],
  ['vadovo-classes', 'class-subjects', 'class-timetables', 'enrollments'],
  ['marks', 'report-cards', 'grading-audit', 'grading-rubrics', 'examinations'],
  ['courses', 'course-chapters', 'course-blocks'],
];

/** The first part of an address names what it is about: "/api/hostel/rooms/5" belongs to "hostel". */
export function familyOf(url: string): string {
  // Money for a pupil changes no list of pupils.
  if (url.endsWith('/payment-allocation')) return 'payments';
  const path = url.slice(url.startsWith(apiUrl) ? apiUrl.length : 0);
  return path.split(/[/?]/).find(Boolean) ?? '';
}

/** Everything that a write to this family may change. */
export const touchedBy = (family: string): ReadonlySet<string> =>
  new Set([family, ...TOGETHER.filter((group) => group.includes(family)).flat()]);

/** Calls that only ask although they are sent like writes. */
export const changesNothing = (url: string) =>
  /(preview|verify-return|homeworks\/generate|\/read|\/read-all|roleplay\/\w+|tutor\/\w+|consolidation\/generate)$/.test(
    url.split('?')[0],
  );
