import { UserRole } from './roles';

const LEADERS: UserRole[] = ['vadovo_admin', 'founder'];
const ADMINS: UserRole[] = ['super_admin', ...LEADERS];
const STAFF: UserRole[] = [...ADMINS, 'accounting', 'teacher'];

/** Who may open an address. Addresses that are not listed are open to every signed-in role. */
export const ROLE_LISTS: Readonly<Record<string, readonly UserRole[]>> = {
  '/index': ['vadovo_admin'],
  '/fondateur': ['founder'],
  '/super-admin-dashboard': ['super_admin'],
  '/platform/schools': ['super_admin'],
  '/platform/audit': ['super_admin'],
  '/parent-dashboard': ['parent'],
  '/parent-fees-payment': ['parent'],
  '/teacher-dashboard': ['teacher'],
  '/student-dashboard': ['student'],
  '/wallet-ecole': [...LEADERS, 'accounting'],
  '/comptable': ['accounting'],
  '/students': STAFF,
  '/classes': [...ADMINS, 'teacher'],
  '/vadovo-years': ADMINS,
  '/levels': ADMINS,
  '/teacher-assistance': [...LEADERS, 'teacher'],
  '/my-homework': ['student', 'parent'],
  '/smart-courses/:id/edit': [...LEADERS, 'teacher'],
  '/examinations': [...LEADERS, 'teacher'],
  '/examinations/marks-entry': [...LEADERS, 'teacher'],
  '/examinations/rubrics': LEADERS,
  '/examinations/audit': [...LEADERS, 'teacher'],
  '/fees-collection': [...ADMINS, 'accounting'],
  '/staff/invite-user': ADMINS,
  '/accounts': [...ADMINS, 'accounting'],
  '/fees-report': ['accounting'],
  '/users': ['super_admin'],
  '/academic-settings': ['super_admin'],
  '/app-settings': ['super_admin'],
  '/financial-settings': ['super_admin'],
  '/general-settings/connected-apps': ['super_admin'],
  '/general-settings/notification-settings': STAFF,
  '/general-settings/profile-settings': STAFF,
  '/general-settings/vadovo-settings': ADMINS,
  '/general-settings/security-settings': STAFF,
  '/other-settings': ['super_admin'],
  '/system-settings': ['super_admin'],
  '/website-settings': ['super_admin'],
};

/** Pupils open these addresses and no others. */
export const STUDENT_URL_ALLOW_LIST: readonly RegExp[] = [
  /^\/student-dashboard$/,
  /^\/smart-courses$/,
  /^\/smart-courses\/\d+\/view$/,
  /^\/class-time-table$/,
  /^\/class-home-work$/,
  /^\/my-homework$/,
  /^\/examinations\/exam-results$/,
  /^\/examinations\/exam-list$/,
  /^\/report-cards$/,
  /^\/attendance\/student-attendance$/,
  /^\/students\/student-result$/,
  /^\/students\/student-time-table$/,
  /^\/application\/file-manager$/,
  /^\/library\/books$/,
  /^\/notice-board$/,
  /^\/application\/chat$/,
  /^\/profile$/,
  /^\/general-settings\/profile-settings$/,
  /^\/login$/,
  /^\/error/,
];

/** Teachers open these addresses and no others. */
export const TEACHER_URL_ALLOW_LIST: readonly RegExp[] = [
  /^\/teacher-dashboard$/,
  /^\/classes\/class-list$/,
  /^\/class-home-work$/,
  /^\/examinations\/marks-entry$/,
  /^\/examinations\/exam-results$/,
  /^\/examinations\/audit$/,
  /^\/report-cards$/,
  /^\/smart-courses$/,
  /^\/smart-courses\/\d+\/edit$/,
  /^\/smart-courses\/\d+\/view$/,
  /^\/students\/students-list$/,
  /^\/students\/student-details$/,
  /^\/students\/student-details\/\d+$/,
  /^\/class-time-table$/,
  /^\/attendance\/student-attendance$/,
  /^\/notice-board$/,
  /^\/teacher-assistance$/,
  /^\/profile$/,
  /^\/general-settings\/profile-settings$/,
  /^\/login$/,
  /^\/error/,
];

const ALLOW_LISTS: Partial<Record<UserRole, readonly RegExp[]>> = {
  student: STUDENT_URL_ALLOW_LIST,
  teacher: TEACHER_URL_ALLOW_LIST,
};

/** Whether a path is among those made for a role; most roles have no such list. */
export const isMadeFor = (role: UserRole | null, path: string): boolean =>
  (role && ALLOW_LISTS[role]?.some((pattern) => pattern.test(path))) ?? true;
