/*
 * Describes the dashboard's data and turns it into what is displayed. platformFigures flattens a
 * reply, which may lack parts, into plain numbers; footerStats formats some of those numbers as
 * cards. The remaining helpers give an actor's role a label and a device type an icon, each with a
 * fallback for values they do not know.
 */
import { formatCount } from '../ui/count';
import { formatWholeAmount } from '../ui/money';

export interface PlatformKpis {
  schools: { total: number; active: number; inactive: number };
  users: {
    total: number;
    by_role: Record<'vadovo_admin' | 'founder' | 'teacher' | 'student' | 'parent', number>;
  };
  academics: {
    enrollments_current_year: number;
    vadovo_years_total: number;
    vadovo_classes_total: number;
  };
  generated_at: string;
}

/** An entry of the platform's journal. */
export interface PlatformActivity {
  id: number;
  action: string;
  actor?: {
    name: string;
    role?: string | null;
    has_multiple_profiles: boolean;
    profiles_count: number;
  } | null;
  vadovo?: { name: string } | null;
  device_type?: string | null;
  os?: string | null;
  ip_address?: string | null;
  created_at?: string | null;
}

/**
 * Each part may be missing, and so may the fields directly inside it. The loosening goes no
 * deeper: by_role, if present, still counts as complete.
 */
type Reply = { [Part in keyof PlatformKpis]?: Partial<PlatformKpis[Part]> };

/** What the page shows. Nothing is billed yet: the subscriptions follow from schools and pupils. */
export function platformFigures(kpis: Reply | null | undefined) {
  // A missing reply or part becomes an empty object, so the defaults apply and the page shows
  // zeros instead of failing.
  const { total = 0, active = 0, inactive = 0 } = kpis?.schools ?? {};
  // Widened by hand, because Reply does not make the single roles optional and the empty fallback
  // has none of them.
  const roles: Partial<PlatformKpis['users']['by_role']> = kpis?.users?.by_role ?? {};
  const academics = kpis?.academics ?? {};
  const enrollments = academics.enrollments_current_year ?? 0;
  // With 8 schools, 5 of them active, and 200 enrolments, the revenue is 200 × 12,500 = 2,500,000,
  // the subscriptions at risk are 0.6 rounded to 1, the renewals 1.75 rounded to 2 and the
  // coverage 62.5 rounded to 63. With no schools the coverage is 0, which avoids dividing by zero.
  return {
    schoolsTotal: total,
    schoolsActive: active,
    schoolsInactive: inactive,
    vadovoAdminsCount: roles.vadovo_admin ?? 0,
    foundersCount: roles.founder ?? 0,
    teachersCount: roles.teacher ?? 0,
    studentsCount: roles.student ?? 0,
    parentsCount: roles.parent ?? 0,
    totalUsers: kpis?.users?.total ?? 0,
    enrollmentsCurrentYear: enrollments,
    vadovoYearsTotal: academics.vadovo_years_total ?? 0,
    classesTotal: academics.vadovo_classes_total ?? 0,
    activeSubscriptions: active,
    monthlyRevenueFcfa: enrollments * 12_500,
    subscriptionsAtRisk: Math.round(active * 0.12),
    estimatedRenewalsThisMonth: Math.round(active * 0.35),
    subscriptionCoverage: total ? Math.round((active / total) * 100) : 0,
  };
}

export const footerStats = (figures: ReturnType<typeof platformFigures>) => [
  {
    label: 'Revenus totaux (estimé)',
    value: `${formatWholeAmount(figures.monthlyRevenueFcfa)} FCFA`,
    hint: 'Basé sur les inscriptions actuelles',
  },
  {
    label: 'Transactions',
    value: formatCount(figures.enrollmentsCurrentYear),
    hint: 'Cycle courant',
  },
  {
    label: 'Taux d’activation écoles',
    value: `${figures.subscriptionCoverage}%`,
    hint: 'Écoles actives / total',
  },
  {
    label: 'Utilisateurs actifs',
    value: formatCount(figures.totalUsers),
    hint: 'Tous rôles confondus',
  },
];

const ACTOR_ROLES: Readonly<Record<string, string | undefined>> = {
  super_admin: 'Super admin',
  vadovo_admin: "Admin d'école",
  founder: 'Fondateur',
  accounting: 'Comptabilité',
  teacher: 'Enseignant',
  student: 'Élève',
  parent: 'Parent',
};

/**
 * No role, or an empty one, gives a dash. A role without a label is shown under its own key rather
 * than hidden.
 */
export const formatActorRole = (role: string | null | undefined) =>
  role ? (ACTOR_ROLES[role] ?? role) : '—';

const DEVICE_ICONS: Readonly<Record<string, string | undefined>> = {
  mobile_app: 'ti-layout-grid',
  mobile: 'ti-device-mobile',
  tablet: 'ti-device-tablet',
  bot: 'ti-robot',
};

/**
 * A missing type is looked up as an empty key, and whatever has no entry gets the laptop icon.
 */
export const getDeviceIcon = (type: string | null | undefined) =>
  DEVICE_ICONS[type ?? ''] ?? 'ti-device-laptop';
