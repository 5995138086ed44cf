/*
 * Decides whether a role may open an address. `canOpen` joins three checks that must all agree:
 * the role lists, the allow list of pupils or teachers, and the table of what is served. `keptTo`
 * turns the first and the last table into patterns once, when the module loads, and returns the
 * function that tests them. A check can only take access away, so an address that no table names
 * stays open unless the role has an allow list.
 */
import { UserRole } from './roles';

/**
 * Each group below spreads the one before it, so a role added here also joins ADMINS, OFFICE and
 * STAFF. The order of the four lines matters for the same reason. STAFF ends up with five roles,
 * without 'student' and 'parent'.
 */
const LEADERS: UserRole[] = ['vadovo_admin', 'founder'];
const ADMINS: UserRole[] = ['super_admin', ...LEADERS];
const OFFICE: UserRole[] = [...ADMINS, 'accounting'];
const STAFF: UserRole[] = [...OFFICE, 'teacher'];

/**
 * Who may open an address and the pages below it. What is not listed is open to every signed-in role.
 * Ask `canOpen`.
 */
const ROLE_LISTS: Readonly<Record<string, readonly UserRole[]>> = {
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
  '/fees-collection': OFFICE,
  '/staff/invite-user': ADMINS,
  '/accounts': OFFICE,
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
const STUDENT_URL_ALLOW_LIST: readonly RegExp[] = [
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
const TEACHER_URL_ALLOW_LIST: readonly RegExp[] = [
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
  /^\/teachers\/teacher-courses$/,
  /^\/attendance\/student-attendance$/,
  /^\/notice-board$/,
  /^\/application\/chat$/,
  /^\/teacher-assistance$/,
  /^\/profile$/,
  /^\/general-settings\/profile-settings$/,
  /^\/login$/,
  /^\/error/,
];

/**
 * Pages and actions that open for more people than the server serves. What has no address of its own
 * goes by one below the page.
 */
const SERVED: Readonly<Record<string, readonly UserRole[]>> = {
  '/academic-reasons/edit': LEADERS,
  '/accounts/add-invoice': ['accounting'],
  '/accounts/transactions': ['accounting'],
  // Samples; the leaders have them in their menu.
  '/application/audio-call': LEADERS,
  '/application/video-call': LEADERS,
  '/class-room/add': ADMINS,
  '/departments/edit': [...LEADERS, 'accounting'],
  '/designation/edit': [...LEADERS, 'accounting'],
  '/event/add': LEADERS,
  '/general-settings/vadovo-settings': LEADERS,
  '/hostel/:list/edit': LEADERS,
  '/library/:list/edit': LEADERS,
  '/players/edit': LEADERS,
  '/sports/edit': LEADERS,
  '/staff/add-staff': [...LEADERS, 'accounting'],
  '/staff/edit-staff': [...LEADERS, 'accounting'],
  '/students/add-student': [...LEADERS, 'accounting'],
  '/students/students-list/delete': ADMINS,
  '/teachers/add-teacher': LEADERS,
  '/teachers/edit-teacher': LEADERS,
  '/transport/:list/edit': LEADERS,
};

/**
 * A role that is missing here has no allow list and is held back by the two tables alone.
 */
const ALLOW_LISTS: Partial<Record<UserRole, readonly RegExp[]>> = {
  student: STUDENT_URL_ALLOW_LIST,
  teacher: TEACHER_URL_ALLOW_LIST,
};

/**
 * Cuts at the first ?, # or ;, so '/students/add-student?from=menu' is tested as
 * '/students/add-student'. The allow-list patterns ending in $ would otherwise fail on any query.
 */
const pathOf = (address: string) => address.split(/[?#;]/)[0];

function keptTo(lists: Readonly<Record<string, readonly UserRole[]>>) {
  // ':id' or ':list' stands for exactly one segment: '/hostel/:list/edit' matches
  // '/hostel/rooms/edit'. The ending (/|$) includes the pages below but not longer words:
  // '/classes' covers '/classes/class-list', not '/classes-old'.
  const listed = Object.entries(lists).map(([address, roles]) => ({
    pages: new RegExp(`^${address.replace(/:\w+/g, '[^/]+')}(/|$)`),
    roles,
  }));
  // Every matching entry must name the role, not just the closest one. For '/examinations/rubrics'
  // a teacher passes '/examinations' but fails the longer entry, so the answer is false. A deeper
  // entry can therefore narrow access but never widen it. Without a role, each listed address is
  // refused and each unlisted one is open.
  return (role: UserRole | null, address: string): boolean =>
    listed.every(
      ({ pages, roles }) => !pages.test(pathOf(address)) || (!!role && roles.includes(role)),
    );
}

export const isForRole = keptTo(ROLE_LISTS);
/**
 * An example of the difference: 'accounting' belongs to STAFF and passes '/students' above, but
 * '/students/students-list/delete' is for ADMINS here, so `canOpen` says no.
 */
const isServed = keptTo(SERVED);

export function isOnAllowList(role: UserRole | null, address: string): boolean {
  // Undefined for a role without a list, and null without a role; both count as no restriction.
  const allowed = role && ALLOW_LISTS[role];
  return !allowed || allowed.some((pattern) => pattern.test(pathOf(address)));
}

/**
 * Whether a page or an action is there for this role. Menus and buttons ask here, so that nobody is
 * led astray.
 */
export const canOpen = (role: UserRole | null, address: string): boolean =>
  isForRole(role, address) && isOnAllowList(role, address) && isServed(role, address);
