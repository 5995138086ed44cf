/*
 * Answers whether a role may see a section of the shared administrator menu. The title key leads
 * to a section id, and that id is looked up in the set of the role. Several titles may lead to one
 * id, so `sidebar.membership` and `sidebar.super_section_global` stand or fall together.
 */
import { isUserRole, UserRole } from '../../core/roles';

/** Sections of the administrator's menu: title key to section id. */
const SIDEBAR_SECTION_IDS: Readonly<Record<string, string>> = {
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

/**
 * The filter drops the empty pieces that `split` leaves, so an empty list gives an empty set.
 */
const words = (list: string) => new Set(list.split(' ').filter(Boolean));

const ROLE_SIDEBAR_SECTIONS: Record<UserRole, ReadonlySet<string>> = {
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

/**
 * False without a valid role. A title that the table lacks is shown to every valid role, so a new
 * section stays visible until it gets an id. For a founder `sidebar.finance_accounts` leads to
 * `finance`, which is not in LEADER_SECTIONS: false.
 */
export function canSeeSidebarSection(role: UserRole | null, titleKey: string): boolean {
  if (!isUserRole(role)) return false;
  const section = SIDEBAR_SECTION_IDS[titleKey];
  return section === undefined || ROLE_SIDEBAR_SECTIONS[role].has(section);
}
