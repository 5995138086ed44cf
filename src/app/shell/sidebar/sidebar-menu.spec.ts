import { isMarked, menuFor, REVISION_GROUP_HIDDEN_ENTRIES } from './sidebar-menu';
import { SidebarMenuItem, SidebarSection } from '../../school-data/sidebar.model';

const entries = (menu: readonly SidebarSection[]) => menu.flatMap((section) => section.menu);
const keys = (list: readonly SidebarMenuItem[] = []) => list.map((entry) => entry.menuValue);
const count = (list: readonly SidebarMenuItem[]): number =>
  list.reduce((sum, entry) => sum + 1 + count(entry.subMenus ?? []), 0);

describe('menuFor', () => {
  it.each([
    [null, undefined, 18, 88],
    ['super_admin', undefined, 5, 16],
    ['accounting', undefined, 7, 24],
    ['student', undefined, 5, 12],
    ['teacher', undefined, 5, 13],
    ['parent', undefined, 3, 5],
    ['founder', 'revision_group', 8, 45],
    ['vadovo_admin', 'school', 8, 45],
    ['vadovo_admin', 'revision_group', 8, 38],
  ] as const)('gives %s of a %s %i sections with %i entries', (role, type, sections, total) => {
    const menu = menuFor(role, type);
    expect([menu.length, entries(menu).length]).toEqual([sections, total]);
  });

  it('holds everything for a user without a role', () => {
    expect(count(entries(menuFor(null)))).toBe(272);
  });

  it('leaves a role the entries of a group that are meant for it', () => {
    const group = (role: 'founder' | 'vadovo_admin', key: string) =>
      keys(entries(menuFor(role)).find((entry) => entry.menuValue === key)?.subMenus);
    expect(group('vadovo_admin', 'sidebar.dashboard')).toEqual(['sidebar.admin_dashboard']);
    expect(group('founder', 'sidebar.dashboard')).toEqual(['sidebar.founder_dashboard']);
    expect(group('founder', 'sidebar.students')).toHaveLength(5);
    expect(group('vadovo_admin', 'sidebar.students')).toHaveLength(4);
  });

  it('hides seven entries from the administrator of a revision group', () => {
    const all = keys(entries(menuFor('vadovo_admin')));
    const left = keys(entries(menuFor('vadovo_admin', 'revision_group')));
    expect(all.filter((key) => !left.includes(key))).toEqual(REVISION_GROUP_HIDDEN_ENTRIES);
  });
});

describe('isMarked', () => {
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
    const [, base, page = ''] = path.split('/');
    expect(isMarked(entry, inside, { path, base, page })).toBe(marked);
  });
});
