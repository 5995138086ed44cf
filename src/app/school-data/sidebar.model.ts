import { UserRole } from '../core/roles';

export interface SidebarSection {
  /** Key of the heading; the sections a role may see are listed by it. */
  tittle: string;
  menu: readonly SidebarMenuItem[];
}

/** A link when it has a route, a group when it has entries of its own. */
export interface SidebarMenuItem {
  menuValue: string;
  icon?: string;
  route?: string;
  /** First address segments that mark the entry; a link without them is marked by its own. */
  base?: readonly string[];
  /** Second address segments that mark a group inside a group. */
  page?: readonly string[];
  /** Who sees the entry; everybody when absent. */
  restrictToRoles?: readonly UserRole[];
  subMenus?: readonly SidebarMenuItem[];
}

/** An entry inside a group has no icon. */
export const link = (menuValue: string, route: string, icon?: string): SidebarMenuItem => ({
  menuValue,
  route,
  icon,
});

/** `base` holds the first address segments that mark it, with a blank between them. */
export const group = (
  menuValue: string,
  icon: string,
  base: string,
  subMenus: readonly SidebarMenuItem[],
): SidebarMenuItem => ({ menuValue, icon, base: base.split(' '), subMenus });

/** Entries that nobody but these roles sees. */
export const only = (
  restrictToRoles: readonly UserRole[],
  entries: readonly SidebarMenuItem[],
): readonly SidebarMenuItem[] => entries.map((entry) => ({ ...entry, restrictToRoles }));
