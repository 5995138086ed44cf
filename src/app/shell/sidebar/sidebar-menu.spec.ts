/*
 * Checks which menu a role gets and when an entry counts as marked. The `menuFor` cases run on the
 * real menu table, so a change to the menu or to what a role can open may break them. The
 * `isMarked` cases bring small entries of their own.
 */
import { isMarked, menuFor, REVISION_GROUP_HIDDEN_ENTRIES } from './sidebar-menu';
import { SidebarMenuItem, SidebarSection } from '../../school-data/sidebar.model';

const entries = (menu: readonly SidebarSection[]) => menu.flatMap((section) => section.menu);
const keys = (list: readonly SidebarMenuItem[] = []) => list.map((entry) => entry.menuValue);

describe('menuFor', () => {
  it('leaves a role the entries of a group that are meant for it', () => {
    // Finds a group by its title key; an absent group ends as an empty list through the default of
    // `keys`.
    const group = (role: 'founder' | 'vadovo_admin', key: string) =>
      keys(entries(menuFor(role)).find((entry) => entry.menuValue === key)?.subMenus);
    expect(group('vadovo_admin', 'sidebar.dashboard')).toEqual(['sidebar.admin_dashboard']);
    expect(group('founder', 'sidebar.dashboard')).toEqual(['sidebar.founder_dashboard']);
  });

  it('hides seven entries from the administrator of a revision group', () => {
    const all = keys(entries(menuFor('vadovo_admin')));
    const left = keys(entries(menuFor('vadovo_admin', 'revision_group')));
    // `toEqual` compares the order too, so the constant has to list its keys in the order of the
    // menu.
    expect(all.filter((key) => !left.includes(key))).toEqual(REVISION_GROUP_HIDDEN_ENTRIES);
  });
});

describe('isMarked', () => {
  // It has no `base`, so the first segment of its route, `accounts`, takes that place.
  const link = { menuValue: 'a', route: '/accounts/transactions' };
  const report = {
    menuValue: 'a',
    route: '/attendance-report',
    base: ['attendance-report', 'staff-report'],
  };
  it.each([
    ['a link by its first segment', link, false, '/accounts/invoices', true],
    ['no link of another section', link, false, '/students/students-list', false],
    ['a link by a further segment', report, false, '/staff-report', true],
    ['a group by its segments', { menuValue: 'a', base: ['students'] }, false, '/students/x', true],
    ['a link in a group by its address', link, true, '/accounts/transactions/7', true],
    ['no sister with a longer name', link, true, '/accounts/transactions-2', false],
    [
      'a group in a group by the second segment',
      { menuValue: 'a', page: ['x'] },
      true,
      '/forms/x',
      true,
    ],
  ])('marks %s', (_case, entry, inside, path, marked) => {
    // '/accounts/transactions/7' gives base `accounts` and page `transactions`; '/staff-report'
    // has no second segment, so its page falls back to the default.
    const [, base, page = ''] = path.split('/');
    expect(isMarked(entry, inside, { path, base, page })).toBe(marked);
  });
});
