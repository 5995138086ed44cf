import { ROLES, type User } from '../accounts.ts';
import { paged, type Section } from '../section.ts';
import type { Fields, Row } from '../store.ts';

export default {
  /** Some people have never opened the link that proves their address. */
  seed(school) {
    for (const { id, created_at } of school.list<{ created_at: string }>('users'))
      if (id % 5) school.change('users', id, { email_verified_at: created_at });
  },

  routes(api) {
    api.get('/platform/users', ({ school: { store }, query, only }) => {
      only(['super_admin']);
      const schools = new Map(
        store
          .school(0)
          .list<{ name: string }>('schools')
          .map(({ id, name }) => [id, { id, name }]),
      );
      const words = query['search']?.trim().toLowerCase() ?? '';
      const role = ROLES.find((name) => name === query['role']);
      const vadovoId = Number(query['vadovo_id']) || null;
      const users = store
        .everywhere<User>('users')
        .filter(
          (user) =>
            (!role || user.role === role) &&
            (!vadovoId || user.vadovo_id === vadovoId) &&
            [user.name, user.email].some((text) => text.toLowerCase().includes(words)),
        )
        .sort((a, b) => a.name.localeCompare(b.name, 'fr'))
        .map((user) => ({ ...view(user), vadovo: schools.get(user.vadovo_id) ?? null }));
      return paged(users, query);
    });
  },
} satisfies Section;

function view(user: Row<User>) {
  const { id, name, email, role } = user;
  const { email_verified_at = null, created_at } = user as unknown as Fields;
  return { id, name, email, role, email_verified_at, created_at };
}
