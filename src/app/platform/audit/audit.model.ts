/*
 * Supplies the audit pages with filter choices, badge colours and small pure calculations on what
 * the server sends. The option values are what the filters send, while the labels are French text
 * for the screen. The lookups take unknown values and fall back to a neutral colour or label, so a
 * new role or device does not break the display.
 */
import { AuditMachine } from '../../school-data/audit-log.model';
import { BadgeColor } from '../../ui/status-badge.component';
import { AuditLogSummary } from '../audit-logs-api.service';
import { getDeviceIcon } from '../platform-dashboard.model';

interface Option {
  readonly value: string;
  readonly label: string;
}

/**
 * `formatRoleLabel` reads these labels too, so a new wording here also changes how a person's role
 * is shown, except for accounting.
 */
export const roleOptions: readonly Option[] = [
  { value: 'all', label: 'Tous les rôles' },
  { value: 'super_admin', label: 'Super Admin' },
  { value: 'vadovo_admin', label: "Admin d'école" },
  { value: 'founder', label: 'Fondateur' },
  { value: 'accounting', label: 'Comptabilité' },
  { value: 'teacher', label: 'Enseignant' },
  { value: 'student', label: 'Élève' },
  { value: 'parent', label: 'Parent' },
];

/**
 * A category added here also needs a colour in CATEGORY_TONES, or its badge stays "secondary".
 */
export const categoryOptions: readonly Option[] = [
  { value: 'all', label: 'Toutes les actions' },
  { value: 'auth', label: 'Connexions & Profils' },
  { value: 'academic', label: 'Notes & Pédagogie' },
  { value: 'finance', label: 'Paiements & Finances' },
  { value: 'students', label: 'Élèves & Inscriptions' },
  { value: 'admin', label: 'Établissements & Utilisateurs' },
];

export const deviceOptions: readonly Option[] = [
  { value: 'all', label: 'Tous les appareils' },
  { value: 'mobile_app', label: 'Application Mobile (App)' },
  { value: 'mobile', label: 'Navigateur Mobile (Web)' },
  { value: 'desktop', label: 'Ordinateurs (Desktop)' },
  { value: 'tablet', label: 'Tablettes' },
  { value: 'bot', label: 'API / Automates' },
];

/**
 * Each value but "all" needs an entry in DAYS_BACK, or `periodOf` treats it as no period.
 */
export const datePresetOptions: readonly Option[] = [
  { value: 'all', label: 'Toutes les dates' },
  { value: 'today', label: "Aujourd'hui" },
  { value: '7days', label: '7 derniers jours' },
  { value: '30days', label: '30 derniers jours' },
];

const DAYS_BACK: Readonly<Record<string, number | undefined>> = {
  today: 0,
  '7days': 7,
  '30days': 30,
};

/** First and last day in UTC, as the server counts them; both empty for "all". */
export function periodOf(preset: string, now = new Date()): { date_from: string; date_to: string } {
  const days = DAYS_BACK[preset];
  // Compared with undefined because "today" is 0 days back; a test for falsy would turn it into no
  // period.
  if (days === undefined) return { date_from: '', date_to: '' };
  // `setDate` changes its object in place, and `now` is still needed for the last day.
  const first = new Date(now);
  // Days below 1 run into the month before: 5 March less 7 is day -2, which is 26 February in
  // 2026. Both ends count, so "7days" spans eight dates.
  first.setDate(first.getDate() - days);
  // `toISOString` writes UTC, and its first ten characters are the date.
  const utcDay = (date: Date) => date.toISOString().slice(0, 10);
  return { date_from: utcDay(first), date_to: utcDay(now) };
}

const ROLE_TONES: Readonly<Record<string, BadgeColor | undefined>> = {
  super_admin: 'danger',
  vadovo_admin: 'primary',
  founder: 'dark',
  teacher: 'info',
  accounting: 'success',
  parent: 'warning',
  student: 'secondary',
};

/**
 * Null and undefined look up the empty text, which has no colour, and end at "light" like an
 * unknown role.
 */
export const getRoleBadgeClass = (role: string | null | undefined): BadgeColor =>
  ROLE_TONES[role ?? ''] ?? 'light';

/** Sign-ins are violet: `data-color` makes that of the primary colour. */
const CATEGORY_TONES: Readonly<Record<string, BadgeColor | undefined>> = {
  auth: 'primary',
  academic: 'info',
  finance: 'success',
  students: 'warning',
  admin: 'primary',
};

export const getCategoryBadgeClass = (category: string): BadgeColor =>
  CATEGORY_TONES[category] ?? 'secondary';

/**
 * The desktop is missing on purpose of the fallback in `deviceKind`: it shares "Ordinateur" with
 * unknown types.
 */
const DEVICE_LABELS: Readonly<Record<string, string | undefined>> = {
  mobile_app: 'App Mobile',
  mobile: 'Mobile (Web)',
  tablet: 'Tablette',
  bot: 'Automate / API',
};

/** The application on a phone is a kind of its own, whatever the phone says it is. */
export function deviceKind(machine: AuditMachine | null | undefined) {
  // The flag wins over the type: an app that reports "desktop" is still "App Mobile". Without a
  // machine the type is empty, which gives "Ordinateur".
  const type = machine?.is_mobile_app ? 'mobile_app' : (machine?.device_type ?? '');
  return {
    isApp: type === 'mobile_app',
    label: DEVICE_LABELS[type] ?? 'Ordinateur',
    icon: getDeviceIcon(type),
  };
}

export function summaryFigures(summary: AuditLogSummary | null, listed: number) {
  // `??` lets a real 0 stand. A total of 0 stays 0 even with 41 rows listed, and
  // `devices.mobile_app` of 0 beats an action count of 12. Tablets count as mobile: 3 and 2 make
  // 5.
  const devices = summary?.devices ?? {};
  return {
    totalLogs: summary?.total_logs ?? listed,
    todayLogs: summary?.today_logs ?? 0,
    multiProfileActions: summary?.multi_profile_actions_count ?? 0,
    desktopCount: devices.desktop ?? 0,
    mobileAppCount: devices.mobile_app ?? summary?.mobile_app_actions_count ?? 0,
    mobileCount: (devices.mobile ?? 0) + (devices.tablet ?? 0),
  };
}

/** The role of somebody who is signed in; the journal's filter calls the accountants otherwise. */
export function formatRoleLabel(role: string | null | undefined): string {
  // No role at all, empty text included, means that the system acted. A role without an option is
  // shown as it came.
  if (!role) return 'Système';
  if (role === 'accounting') return 'Comptable';
  return roleOptions.find(({ value }) => value === role)?.label ?? role;
}

/** After its last row is gone, the page that was shown no longer exists: the last one that does. */
export function pageInstead(reply: {
  data?: readonly unknown[] | null;
  current_page: number;
  last_page: number;
}): number | null {
  const { data, current_page, last_page } = reply;
  // An empty page 3 of 2 gives 2. Page 1 of 1 is simply empty and gives null, as does a last page
  // of 0, since there is no page 0 to read. Missing `data` counts as empty.
  return !data?.length && current_page > last_page && last_page > 0 ? last_page : null;
}
