/*
 * Describes announcements as they are read, filtered and written, and translates between the roles
 * they target and the groups that a form can tick. The table of groups is the shared base: both
 * directions of the translation and the badges run through it. A group may stand for several
 * roles, so going from roles to groups and back can add roles.
 */
import { UserRole } from '../core/roles';

/** Days are written year-month-day. */
export interface Announcement {
  id: number;
  title: string;
  body: string | null;
  notice_date: string;
  publish_on: string;
  attachment_url: string | null;
  target_roles: UserRole[];
  is_published: boolean;
  created_at: string;
  creator: AnnouncementCreator | null;
}

interface AnnouncementCreator {
  first_name?: string | null;
  last_name?: string | null;
  name?: string | null;
  email?: string | null;
}

export interface AnnouncementListFilter {
  target_role?: string;
  date_from?: string;
  date_to?: string;
  search?: string;
}

export interface AnnouncementInput {
  title: string;
  body: string | null;
  notice_date: string;
  publish_on: string;
  attachment_url?: string | null;
  target_roles: UserRole[];
  is_published: boolean;
}

interface AudienceGroup {
  readonly id: string;
  readonly roles: readonly UserRole[];
  readonly labelKey: string;
}

/**
 * The order here is the order of the roles sent and of the badges. No role stands in two groups,
 * which keeps the roles sent free of duplicates.
 */
export const audienceGroups: readonly AudienceGroup[] = [
  { id: 'student', roles: ['student'], labelKey: 'announcements.audience.student' },
  { id: 'parent', roles: ['parent'], labelKey: 'announcements.audience.parent' },
  { id: 'teacher', roles: ['teacher'], labelKey: 'announcements.audience.teacher' },
  { id: 'admin', roles: ['vadovo_admin', 'founder'], labelKey: 'announcements.audience.admin' },
  { id: 'accounting', roles: ['accounting'], labelKey: 'announcements.audience.accounting' },
];

type Audience = Readonly<Record<string, boolean>>;

/**
 * A group missing from the audience counts as not ticked. Student and admin ticked give 'student',
 * 'vadovo_admin', 'founder'.
 */
export function audienceToRoles(audience: Audience): UserRole[] {
  return audienceGroups.filter(({ id }) => audience[id]).flatMap(({ roles }) => roles);
}

/** A group counts as addressed when one of its roles is. */
export function rolesToAudience(targetRoles: readonly UserRole[] | null | undefined): Audience {
  // Without a list of roles the answer is false for each role, so nobody is addressed.
  const isMeant = (role: UserRole) => !!targetRoles?.includes(role);
  // Each group gets an entry, true or false. A role that belongs to no group leaves no trace.
  return Object.fromEntries(audienceGroups.map(({ id, roles }) => [id, roles.some(isMeant)]));
}

/**
 * Returns translation keys, not finished texts.
 */
export function audienceBadges({ target_roles }: Announcement): string[] {
  const audience = rolesToAudience(target_roles);
  return audienceGroups.filter(({ id }) => audience[id]).map(({ labelKey }) => labelKey);
}

/**
 * Falls back from full name to name, to email, to a dash. The || also skips empty strings, which
 * ?? would keep.
 */
export function creatorLabel({ creator }: Announcement): string {
  // With first name 'Awa' and no last name this is 'Awa ' before trimming; with neither it is a
  // lone space, trimmed to an empty string.
  const fullName = `${creator?.first_name ?? ''} ${creator?.last_name ?? ''}`.trim();
  return fullName || creator?.name || creator?.email || '—';
}
