import { canOpen } from '../../core/access';
import { UserRole } from '../../core/roles';
import { sidebarData1 } from '../../school-data/administrator-menu';
import { canSeeSidebarSection } from './menu-sections';
import { ROLE_MENUS } from './role-menus';
import { SidebarMenuItem, SidebarSection } from '../../school-data/sidebar.model';

/** What the administrator of a revision group does not see; its founder does. */
export const REVISION_GROUP_HIDDEN_ENTRIES: readonly string[] = [
  'sidebar.parents',
  'sidebar.library',
  'sidebar.sports',
  'sidebar.players',
  'sidebar.transport',
  'sidebar.leaves',
  'sidebar.holidays',
];

/** The menu of a role; the whole table for a user without one. */
export function menuFor(role: UserRole | null, vadovoType?: string): readonly SidebarSection[] {
  if (!role) return sidebarData1;
  const hidden =
    role === 'vadovo_admin' && vadovoType === 'revision_group' ? REVISION_GROUP_HIDDEN_ENTRIES : [];
  const isFor = ({ restrictToRoles, route }: SidebarMenuItem) =>
    (!restrictToRoles?.length || restrictToRoles.includes(role)) &&
    (!route || canOpen(role, route));
  const sections =
    ROLE_MENUS[role] ??
    sidebarData1.filter((section) => canSeeSidebarSection(role, section.tittle));
  return sections
    .map((section) => ({
      ...section,
      menu: section.menu
        .filter((entry) => isFor(entry) && !hidden.includes(entry.menuValue))
        .map((entry) => ({ ...entry, subMenus: entry.subMenus?.filter(isFor) }))
        .filter(({ subMenus }) => !subMenus || subMenus.length),
    }))
    .filter((section) => section.menu.length);
}

interface MenuAddress {
  /** The path that is open, without its query. */
  path: string;
  base: string;
  page: string;
}

/**
 * In the menu itself an entry is marked by the first segment; inside a group a link is marked by its
 * address and a group by the second segment.
 */
export function isMarked(entry: SidebarMenuItem, inside: boolean, address: MenuAddress): boolean {
  const { route, base = [route?.split('/')[1]], page = [] } = entry;
  const within = !!route && `${address.path}/`.startsWith(`${route}/`);
  return within || (inside ? page.includes(address.page) : base.includes(address.base));
}
