/*
 * Defines the roles that the application knows, with the label, the landing page and the groups
 * that follow from them. Both tables are keyed by `UserRole`, so a role added to the list doesn't
 * compile until it has an entry in each. The functions take any text or nothing, because a
 * session's role is a plain string.
 */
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

export function isUserRole(value: unknown): value is UserRole {
  // The comparison is exact: "Teacher" is no role. Only what passes here is looked up in the two
  // tables.
  return USER_ROLES.some((role) => role === value);
}

export function isVadovoLeader(role: MaybeRole): boolean {
  return role === 'vadovo_admin' || role === 'founder';
}

/** Who sets homework, keeps courses and writes notices. */
export function isTeaching(role: MaybeRole): boolean {
  return role === 'teacher' || isVadovoLeader(role);
}

export function isAdminLike(role: MaybeRole): boolean {
  // Wider than `isVadovoLeader` by the super administrator, whom `isTeaching` leaves out.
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
