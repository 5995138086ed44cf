import { routes } from './route-names';

export const USER_ROLES = [
  'super_admin',
  'vadovo_admin',
  'founder',
  'accounting',
  'teacher',
  'student',
  'parent',
] as const;

export type UserRole = (typeof USER_ROLES)[number];
type MaybeRole = string | null | undefined;

const ROLE_LABELS: Record<UserRole, string> = {
  super_admin: 'Super administrateur',
  vadovo_admin: "Admin d'école",
  founder: 'Fondateur',
  accounting: 'Comptabilité',
  teacher: 'Professeur',
  student: 'Élève',
  parent: 'Parent',
};

const LANDING_ROUTES: Record<UserRole, string> = {
  super_admin: routes.superAdminDashboard,
  vadovo_admin: routes.adminDashboard,
  founder: routes.founderDashboard,
  accounting: routes.accountantHub,
  teacher: routes.teacherDashboard,
  student: routes.studentDashboard,
  parent: routes.parentDashboard,
};

/** Sections of the administrator's menu: title key to section id. */
export const SIDEBAR_SECTION_IDS: Readonly<Record<string, string>> = {
  'sidebar.main': 'main',
  'sidebar.espace_comptable': 'accountant_hub',
  'sidebar.layout': 'layout',
  'sidebar.peoples': 'peoples',
  'sidebar.academic': 'academic',
  'sidebar.management': 'management',
  'sidebar.hrm': 'hrm',
  'sidebar.finance_accounts': 'finance',
  'sidebar.announcements': 'announcements',
  'sidebar.reports': 'reports',
  'sidebar.user_management': 'user_management',
  'sidebar.membership': 'membership',
  'sidebar.content': 'content',
  'sidebar.support': 'support',
  'sidebar.pages_2': 'pages',
  'sidebar.settings': 'settings',
  'sidebar.ui_interface': 'ui',
  'sidebar.help': 'help',
  'sidebar.super_section_global': 'membership',
  'sidebar.super_section_users': 'user_management',
  'sidebar.super_section_support': 'support',
  'sidebar.super_section_settings': 'settings',
};

const LEADER_SECTIONS = 'main peoples academic management hrm announcements reports pages';

const words = (list: string) => new Set(list.split(' ').filter(Boolean));

export const ROLE_SIDEBAR_SECTIONS: Record<UserRole, ReadonlySet<string>> = {
  super_admin: words(
    'main peoples academic management hrm finance announcements reports ' +
      'user_management membership content support pages settings help',
  ),
  vadovo_admin: words(LEADER_SECTIONS),
  founder: words(LEADER_SECTIONS),
  accounting: words(
    'main accountant_hub management hrm peoples finance reports announcements pages',
  ),
  teacher: words(''),
  student: words(''),
  parent: words('main announcements pages'),
};

export function isUserRole(value: unknown): value is UserRole {
  return USER_ROLES.some((role) => role === value);
}

export function isVadovoLeader(role: MaybeRole): boolean {
  return role === 'vadovo_admin' || role === 'founder';
}

export function isAdminLike(role: MaybeRole): boolean {
  return role === 'super_admin' || isVadovoLeader(role);
}

export function isAccountingRole(role: MaybeRole): boolean {
  return role === 'accounting';
}

export function roleLabel(role: MaybeRole): string {
  return isUserRole(role) ? ROLE_LABELS[role] : 'Utilisateur';
}

export function landingRouteForRole(role: MaybeRole): string {
  return isUserRole(role) ? LANDING_ROUTES[role] : routes.adminDashboard;
}

export function canSeeSidebarSection(role: MaybeRole, titleKey: string): boolean {
  if (!isUserRole(role)) return false;
  const section = SIDEBAR_SECTION_IDS[titleKey];
  return section === undefined || ROLE_SIDEBAR_SECTIONS[role].has(section);
}
