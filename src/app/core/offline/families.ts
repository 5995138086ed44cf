import { apiUrl } from '../../../environments/environment';

const TARIFFS = ['vadovo-fees', 'fee-installments', 'fee-types', 'discounts'];
const FEES = ['student-fees', 'payments', 'accounting', 'parent-portal', 'my-vadovo'];
const BOOKS = [
  'accounting',
  'account-transactions',
  'invoices',
  'payments',
  'student-fees',
  'loan-disbursements',
  'teacher-payrolls',
  'teacher-salary-payments',
  'expense-categories',
];
const PAY = [
  'teacher-payrolls',
  'teacher-attendances',
  'teacher-course-logs',
  'teacher-performances',
];
const PEOPLE = ['students', 'parents', 'enrollments', 'student-registration-drafts'];
const CLASSES = ['vadovo-classes', 'class-subjects', 'class-timetables', 'enrollments'];
const MARKS = ['marks', 'report-cards', 'grading-audit', 'grading-rubrics', 'examinations'];
const COURSES = ['courses', 'course-chapters', 'course-blocks'];

/** A write to one of the first changes what the second show. */
const CHANGES: readonly (readonly [readonly string[], readonly string[]])[] = [
  // Money taken at the desk leaves the tariffs as they are, and the next customer waits for no list.
  [[...TARIFFS, 'enrollments', 'students-import'], FEES],
  [TARIFFS, TARIFFS],
  [FEES, FEES],
  [BOOKS, BOOKS],
  [PAY, PAY],
  [[...PEOPLE, 'students-import'], PEOPLE],
  [[...CLASSES, 'students-import'], CLASSES],
  [MARKS, MARKS],
  [COURSES, COURSES],
];
/** They show something of everything. */
const OVERVIEWS = ['my-school', 'student-dashboard', 'teacher-dashboard', 'reports'];

/** The first part of an address names what it is about: "/api/hostel/rooms/5" belongs to "hostel". */
export function familyOf(url: string): string {
  // Money for a pupil changes no list of pupils.
  if (url.endsWith('/payment-allocation')) return 'payments';
  // At the counter or by a draft that is finished, a child is enrolled.
  if (/\/(quick-student-enrollment|finalize)$/.test(url)) return 'enrollments';
  const path = url.slice(url.startsWith(apiUrl) ? apiUrl.length : 0);
  return path.split(/[/?]/).find(Boolean) ?? '';
}

const HOUR = 60 * 60_000;
/** Money, marks, terms and rolls are missing here: of those a minute is old. */
const STANDING: readonly (readonly [RegExp, number])[] = [
  // It comes with the application.
  [/^assets\//, Infinity],
  // The whole lists of a large school weigh too much to be read for each time that somebody comes back.
  [/\/(students|enrollments)$/, Infinity],
  [/\/(vadovo-years|levels|(vadovo|markable|viewable)-classes|vadovo-settings)$/, HOUR],
  [/\/(subjects|class-subjects|teachers)$/, HOUR],
  [/\/(notifications|announcements)$/, HOUR / 4],
];

/** For how long after it was read this is good enough for somebody who has only come back to the window. */
export const standsFor = (url: string): number =>
  STANDING.find(([address]) => address.test(url))?.[1] ?? 0;

/** Everything that a write to this family may change. */
export const touchedBy = (family: string): ReadonlySet<string> =>
  new Set([
    family,
    ...OVERVIEWS,
    ...CHANGES.flatMap(([written, shown]) => (written.includes(family) ? shown : [])),
  ]);

/** Rolls, marks and payments are laid into the copies of these. */
const LAID_IN = /\/(payments|payment-allocation|(attendances|marks)\/bulk)$/;
const MENDED = ['student-attendances', 'teacher-attendances', 'marks', 'student-fees'];

/** The families whose copies lack what was recorded at this address. */
export const missingFrom = (url: string): readonly string[] =>
  [...touchedBy(familyOf(url))].filter((family) => !LAID_IN.test(url) || !MENDED.includes(family));

/** Calls that only ask although they are sent like writes. */
export const changesNothing = (url: string) =>
  /(preview|verify-return|homeworks\/generate|\/read|\/read-all|roleplay\/\w+|tutor\/\w+|consolidation\/generate)$/.test(
    url.split('?')[0],
  );
